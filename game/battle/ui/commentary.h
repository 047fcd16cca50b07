// The guide comments on a battle, in the balloon that it has at home.
//
// Its parent is a panel that holds "panel_diridi_node", where the balloon stands, and a widget whose name is
// "json:" and the balloon's layout.
#pragma once

#include <optional>

#include "engine/scene/node.h"
#include "game/app/base/time/timer.h"
#include "game/battle/ui/commentary_lines.h"

class CHomeCommentary;

namespace nsBattle {
namespace nsCharacter {
class CTargetable;
}

namespace nsUI {

class CCommentary : public Node {
public:
    enum tEvent {
        kOtherCondition = -1,
        kWaveBegan,
        kWinning,
        kLosing,
        kFallen,
        kSpecialAttack,
        kHelperEntered,
        kHelperComing,
        kPoisoned,
        kStunned,
        kWeakened,
        kLongWait,
        kRevived,
    };
    using tRenamer = std::map<std::string, std::string>;
    static inline const tRenamer nEmptyRenamer;

    static CCommentary* create(int occasion);
    CCommentary();
    ~CCommentary() override;
    const char* GetClassName() const { return "CCommentary"; }
    void initWithOccasion(int occasion) { lines_.Load(occasion); }
    void onEnter() override;

    // Says a line for the event, if one wins its draw, for three seconds. The situation is the kind of wave.
    void Start(int event, int situation, const tRenamer& names = nEmptyRenamer);
    // With the names of the actor and its player.
    void Start(int event, int situation, const nsCharacter::CTargetable* actor);
    void Progress(float time);

private:
    CCommentaryLines lines_;
    std::unique_ptr<CHomeCommentary> speech_;
    CAppTimer timer_;
    std::optional<unsigned> spoken_;  // the priority of the line that is to be stopped
};

}  // namespace nsUI
}  // namespace nsBattle
