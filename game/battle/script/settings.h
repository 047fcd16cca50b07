// The places and times of a battle, as its settings script tells them once. It lives as a child of the
// battle. An index outside its table gives the same as no battle at all.
#pragma once

#include <array>
#include <utility>

#include "engine/scene/node.h"
#include "game/app/base/singleton.h"

namespace nsBattle::nsScript {

struct tSettings {
    // Scripts know these by the same names.
    enum tMember {
        PLAYER1 = 0,
        PLAYER2,
        PLAYER3,
        PLAYER4,
        HELPER1 = 3,
        RIVAL1 = 3,
        RIVAL2,
        RIVAL3,
        RESCUE1 = 3,
        RESCUE2,
        RESCUE3,
        kMembers
    };
    enum tRange { RANGE_S, RANGE_M, RANGE_L, RANGE_EX_1, kRanges };
    enum tHelperType { FRIEND_S, FRIEND_M, FRIEND_L, OTHERS, kHelperTypes };
    enum tDropTiming { TIMING_1, TIMING_2, TIMING_3, kDropTimings };
    enum tWeight { WEIGHT_S, WEIGHT_M, WEIGHT_L, WEIGHT_XL, kWeights };
    enum tZakoType { ZAKO_S, ZAKO_L, kZakoTypes };
    using tSpan = std::pair<float, float>;  // seconds, from and to

    Rect field;
    std::array<std::array<Vec2, kRanges>, kMembers> location{};
    std::array<int, kMembers> spaceshipBasis{};
    std::array<Vec2, kMembers> spaceshipOffset{};
    std::array<Rect, kRanges> attackRange{};
    std::array<float, kRanges> specialAttackRange{};
    std::array<tSpan, kHelperTypes> helperAppearanceTime{};
    float characterScale = 1;
    Vec2 userIconOffset;
    float userIconScale = 0;
    float knockbackDistance = 0;
    std::array<float, kDropTimings> dropTiming{};
    std::array<float, kWeights> weight{};
    std::array<Size, kZakoTypes> zakoSize{};
    std::array<float, kZakoTypes> zakoHitTiming{};
    Color4 highlightColor{0, 0, 0, 0};
    tSpan wanderingTime;
    float trackingTime = 0;
    int capacity = 4;
};

class CSettings : public tSettings, public Node, public TSingleton<CSettings> {
public:
    // What a faulty script has set before its fault stays.
    static CSettings* create(const std::string& script);
    const char* GetClassName() const { return "CSettings"; }
    void initWithLua(const std::string& script);

    // These two are in the world; all others are as the script gave them.
    static Rect Field();
    // Where a member stands whose attack has that range.
    static Vec2 Location(int member, int range);
    // The range at whose place the member's ship lands.
    static int SpaceshipBasis(int member);
    static Vec2 SpaceshipOffset(int member);
    static Rect AttackRange(int range);
    static float SpecialAttackRange(int range);  // a radius
    static tSpan HelperAppearanceTime(int helperType);
    static float CharacterScale();
    static Vec2 UserIconOffset();
    static float UserIconScale();
    static float KnockbackDistance();
    static float DropTiming(int timing);
    static float Weight(int weightClass);
    static Size ZakoSize(int type);
    static float ZakoHitTiming(int type);
    static Color4 HighlightColor();
    static tSpan WanderingTime();
    // For so long an actor walks before it thinks again.
    static float TrackingTime();
    // How many of the player's side stand on the field.
    static int Capacity();
};

}  // namespace nsBattle::nsScript
