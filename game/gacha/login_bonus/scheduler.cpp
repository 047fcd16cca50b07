// How a day begins: the cards of the login events, then the boards. Each is left out when it has nothing to
// show.
#include "game/app/base/flow/step_queue.h"
#include "game/app/platform/sdk_utils.h"
#include "game/data/user/goods/login_bonus.h"
#include "game/data/user/status.h"
#include "game/gacha/login_bonus/special.h"
#include "game/menu/routes/params/gacha/login_bonus_board.h"
#include "game/menu/routes/params/gacha/login_bonus_schedule.h"
#include "game/menu/scene_wrappers.h"

namespace {

// Leads through the start of a day as a queue of steps: event cards, boards, leaving. A step that
// opens a scene stops there, and ReInitialize takes the next one when control comes back; a step
// with nothing to show calls Next itself. A new step must do one of the two, or the queue stands
// still. The options in given_ keep their defaults when no parameter is passed.
class CLoginBonusScheduler : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        if (auto* given = CLoginBonusScheduleParam::Of(param)) given_ = *given;
        AnimeMode(nAnimeMode::None);
        steps_.Add([this] { ShowSpecial(); });
        steps_.Add([this] { ShowBoards(); });
        // If both steps before are skipped, this runs while Initialize is still at work, so the
        // pop is put off to a later call.
        steps_.Add([this] { scheduleOnce("Leave", [this](float) { PopScene(); }); });
        steps_.Next();
        return true;
    }
    void ReInitialize(Ref*) { steps_.Next(); }
    void onExit() override { Orul10n::SDKUtils::trackEventLaunchLoginBonus(userId_); }

private:
    void ShowSpecial() {
        if (tUserLoginBonus::Instance().events.empty()) return steps_.Next();
        PushScene("menu_loginbonusspecial", true, CLoginBonusSpecialParam::create(nullptr, given_.isPreview));
    }
    void ShowBoards() {
        // A preview opens the boards even when there is no bonus data.
        if (!given_.isPreview && !tUserLoginBonus::Instance().IsExsitData()) return steps_.Next();
        PushScene(given_.isTutorial ? "menu_tutorial_loginbonus" : "menu_loginbonus", true,
                  CLoginBonusBoardParam::create(given_.isPreview, /*isNormal=*/!given_.isPreview));
    }

    const std::string userId_ = tUserStatus::Instance().userId;
    tLoginBonusSchedule given_;
    CStepQueue steps_;
};

const CSceneFactoryMethod kScene("menu_loginbonusscheduler", SceneOf<CLoginBonusScheduler>);

}  // namespace
