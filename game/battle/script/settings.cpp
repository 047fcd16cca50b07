/*
 * Runs a battle's settings script once and answers what it set. The script gets a raw pointer to
 * the tSettings part of a CSettings, together with the index names it needs, and its function
 * "settings" fills in the values. The static getters read that instance through Now(), or fixed
 * neutral values while there is none, so callers need no check of their own.
 */
#include "game/battle/script/settings.h"

#include "game/app/script/lua.h"
#include "game/app/stage/screen.h"
#include "game/battle/lua/modules.h"

namespace nsBattle::nsScript {
namespace {

using S = tSettings;

// These names have to be set before "settings" runs, because the script uses them as indices.
// Several share a number: PLAYER4, HELPER1, RIVAL1 and RESCUE1 are all 3, so setting one of them
// overwrites the others' slot.
constexpr std::pair<const char*, int> kGlobals[] = {
    {"PLAYER1", S::PLAYER1},   {"PLAYER2", S::PLAYER2},     {"PLAYER3", S::PLAYER3},
    {"PLAYER4", S::PLAYER4},   {"HELPER1", S::HELPER1},     {"RIVAL1", S::RIVAL1},
    {"RIVAL2", S::RIVAL2},     {"RIVAL3", S::RIVAL3},       {"RESCUE1", S::RESCUE1},
    {"RESCUE2", S::RESCUE2},   {"RESCUE3", S::RESCUE3},     {"RANGE_S", S::RANGE_S},
    {"RANGE_M", S::RANGE_M},   {"RANGE_L", S::RANGE_L},     {"RANGE_EX_1", S::RANGE_EX_1},
    {"FRIEND_S", S::FRIEND_S}, {"FRIEND_M", S::FRIEND_M},   {"FRIEND_L", S::FRIEND_L},
    {"OTHERS", S::OTHERS},     {"TIMING_1", S::TIMING_1},   {"TIMING_2", S::TIMING_2},
    {"TIMING_3", S::TIMING_3}, {"WEIGHT_S", S::WEIGHT_S},   {"WEIGHT_M", S::WEIGHT_M},
    {"WEIGHT_L", S::WEIGHT_L}, {"WEIGHT_XL", S::WEIGHT_XL}, {"ZAKO_S", S::ZAKO_S},
    {"ZAKO_L", S::ZAKO_L},
};

// What holds without a battle.
const tSettings kNeutral = [] {
    tSettings neutral;
    // The struct's own defaults serve a script that leaves values out and differ from these: there
    // the icon scale is 0 and the capacity 4.
    neutral.userIconScale = 1;
    neutral.highlightColor = {0, 0, 0, 168};
    neutral.capacity = 0;
    return neutral;
}();

const tSettings& Now() { return CSettings::mpInstance ? *CSettings::mpInstance : kNeutral; }

// Scripts and records supply the indices, so both ends are checked. An index of -1, or one equal
// to N, gives the fallback, which is a zero value unless the caller names another.
template <class T, size_t N>
T At(const std::array<T, N>& table, int index, T otherwise = {}) {
    return index >= 0 && index < static_cast<int>(N) ? table[index] : otherwise;
}

// Scripts count in the design's places, whose middle is that of the screen.
Vec2 ToWorld(Vec2 place) { return place + CAppTool::WidgetResolutionOffsetVecForX(1); }

}  // namespace

CSettings* CSettings::create(const std::string& script) {
    auto* settings = makeRef<CSettings>();
    settings->initWithLua(script);
    return settings;
}

void CSettings::initWithLua(const std::string& script) {
    tSettings& values = *this;
    // Assigning through the base reference resets the settings alone and leaves the Node and
    // singleton parts as they are.
    values = {};
    auto host = CAppLua::create(script, tolua_vexaBattle_open);
    // The pointer loses its type here, so it must be taken from the tSettings reference: the
    // address of the whole object may differ under multiple inheritance.
    host->SetGlobal("gInstance", static_cast<void*>(&values));
    for (auto [name, value] : kGlobals) host->SetGlobal(name, value);
    host->Func("settings");
}

Rect CSettings::Field() { return {ToWorld(Now().field.origin()), Now().field.size()}; }
// A wrong member gives a row of zeros and a wrong range a zero place. Either is still moved into
// the world, so the answer is then the offset itself.
Vec2 CSettings::Location(int member, int range) { return ToWorld(At(At(Now().location, member), range)); }
int CSettings::SpaceshipBasis(int member) { return At(Now().spaceshipBasis, member); }
Vec2 CSettings::SpaceshipOffset(int member) { return At(Now().spaceshipOffset, member); }
Rect CSettings::AttackRange(int range) { return At(Now().attackRange, range); }
float CSettings::SpecialAttackRange(int range) { return At(Now().specialAttackRange, range); }
tSettings::tSpan CSettings::HelperAppearanceTime(int helperType) {
    return At(Now().helperAppearanceTime, helperType);
}
float CSettings::CharacterScale() { return Now().characterScale; }
Vec2 CSettings::UserIconOffset() { return Now().userIconOffset; }
float CSettings::UserIconScale() { return Now().userIconScale; }
float CSettings::KnockbackDistance() { return Now().knockbackDistance; }
// The neutral table holds zeros, hence the separate test: without a battle the answer is 1, as it
// is for an index outside the table.
float CSettings::DropTiming(int timing) { return mpInstance ? At(Now().dropTiming, timing, 1.0f) : 1; }
float CSettings::Weight(int weightClass) { return At(Now().weight, weightClass); }
Size CSettings::ZakoSize(int type) { return At(Now().zakoSize, type); }
float CSettings::ZakoHitTiming(int type) { return At(Now().zakoHitTiming, type); }
Color4 CSettings::HighlightColor() { return Now().highlightColor; }
tSettings::tSpan CSettings::WanderingTime() { return Now().wanderingTime; }
float CSettings::TrackingTime() { return Now().trackingTime; }
int CSettings::Capacity() { return Now().capacity; }

}  // namespace nsBattle::nsScript
