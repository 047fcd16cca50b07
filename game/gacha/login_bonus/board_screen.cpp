// Both login boards. A tap stamps today's slots, a dialog tells each reward, a full board turns to its next
// page, and another tap closes the screen. A preview only shows them.
#include "game/app/base/flow/call.h"
#include "game/app/base/flow/step_queue.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/app/scene/fade.h"
#include "game/app/stage/screen.h"
#include "game/data/user/goods/shop.h"
#include "game/gacha/login_bonus/board_card.h"
#include "game/gacha/login_bonus/reward_dialogs.h"
#include "game/menu/routes/params/gacha/login_bonus_board.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/text.h"

using namespace nsLoginBonus;

namespace {

// Runs the daily and the total login board in one dialog. Initialize fills both from
// tUserLoginBonus; unless it is a preview, ScheduleRewards queues stamps, reward dialogs and page
// turns, and the first tap starts the queue. Each step has to hand control on through steps_, or
// the rest would not follow. The dialog outlives the screen, so onExit cuts its callbacks, and a
// weak pointer guards the way back from a reward dialog. The second scene wraps the boards and
// then goes on to the shop's advertising.
tPage currentPage(Kind kind) {
    const tUserLoginBonus& bonus = tUserLoginBonus::Instance();
    Rewards rewards = GetBonusTypeList(bonus.totalGold, kind);
    return kind == kDaily ? tPage{GetNormalizeDailyDates(rewards)}
                          : GetNormalizeTotalDates(rewards, bonus.totalDays);
}

class CLoginBonus : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    void onExit() override;

private:
    // The queued steps hold references to these, so they must keep their place in boards_ as long
    // as steps_ can run.
    struct tBonusMember {
        Kind kind;
        const char *panel, *title;
        Slots slots;
        CLoginBonusOnce card;
        std::vector<int> today;  // the slots to be stamped: two rewards may fall on one day
    };

    void AddBackground();
    void InitLoginBoard(tBonusMember& board);
    void ScheduleRewards();
    void ShowReward(const tBonusMember& board, int slot);
    void AwaitTap(Done then);

    tBonusMember boards_[2] = {{kDaily, "panel_daily", gLoginBonus_Daily},
                               {kTotal, "panel_total", gLoginBonus_Total}};
    RefPtr<CCommonDialog> dialog_;
    RefPtr<Layout> tapPanel_;
    CStepQueue steps_;
    bool isPreview_ = false;
};

bool CLoginBonus::Initialize(Ref* param) {
    auto* given = CLoginBonusBoardParam::Of(param);
    isPreview_ = given && given->isPreview;
    if (given && given->isNormal) AddBackground();
    InitializeEmptyLayout();
    dialog_ = CreateCommonDialog("UI/title_loginbonus_2.json",
                                 CCommonDialog::kAutoRelease | CCommonDialog::kAttach);
    for (tBonusMember& board : boards_) InitLoginBoard(board);
    // Both boards need at least one slot. If either has none, the scene closes before the dialog
    // is animated in and before a step is queued.
    if (boards_[0].slots.empty() || boards_[1].slots.empty()) {
        PopScene();
        return true;
    }
    gFadeInNext(nullptr);
    dialog_->AnimeIn();
    if (isPreview_) {
        AwaitTap([this] { PopScene(); });
    } else {
        // Fills the queue before there is a tap that can start it.
        ScheduleRewards();
        AwaitTap(steps_.Continuation());
    }
    return true;
}

void CLoginBonus::onExit() {
    // It closes after this screen has gone, so nothing in it may call back.
    if (tapPanel_) tapPanel_->setTouchEnabled(false);
    for (auto& child : dialog_->getChildren()) child->cleanup();
    dialog_->AnimeOut();
    // currentPage reads this data, so no board may be drawn from here on.
    tUserLoginBonus::Instance().clear();
}

void CLoginBonus::AddBackground() {
    auto* picture = ImageView::create("UI/bg/bg_cmn02.png", PictureSource::File);
    picture->setContentSize(CAppTool::DesignWinSize());
    picture->setAnchorPoint({0, 0});
    picture->setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
    addChild(picture);
}

void CLoginBonus::InitLoginBoard(tBonusMember& board) {
    int loginDays = tUserLoginBonus::Instance().totalDays;
    // The ninth login gives (9 - 1) % 7 + 1 = 2 on the daily board, while the total board goes on
    // counting with 9.
    int64_t day = board.kind == kDaily ? DayOfWeek(loginDays) : loginDays;
    tPage page = currentPage(board.kind);
    board.slots = page.slots;
    Widget* panel = dialog_->Enable(board.panel, true);
    CAppUIUtil::SetText(panel, "txt_totalday", FormatText(board.title, day));
    // In a preview today's slot has its stamp already.
    int today = board.card.Initialize(panel, isPreview_ && day > 0 ? day + 1 : day, board.slots,
                                      /*leadsIn=*/board.kind == kDaily || !page.isFirst);
    if (isPreview_ || today < 0) return;
    // Initialize answers the last slot of the day, so the others of that day lie before it.
    for (int slot = 0; slot <= today; ++slot)
        if (board.slots[slot].day == day) board.today.push_back(slot);
    board.card.MarkToday(today);
}

// The stamps of both boards come first, then the reward dialogs, then the page turns, and at the
// end the tap that closes the screen.
void CLoginBonus::ScheduleRewards() {
    for (tBonusMember& board : boards_) {
        for (int slot : board.today)
            steps_.Add([this, &board, slot] { board.card.PlayDateStamp(slot, steps_.Continuation()); });
    }
    for (tBonusMember& board : boards_) {
        for (int slot : board.today) steps_.Add([this, &board, slot] { ShowReward(board, slot); });
    }
    for (tBonusMember& board : boards_) {
        // Only a board whose last slot is stamped today turns. On the seventh day of a week that
        // is slot 6, and 6 + 1 equals the 7 slots.
        if (board.today.empty() || board.today.back() + 1 != std::ssize(board.slots)) continue;
        steps_.Add([this, &board] {
            // The total page is chosen by this number. If a page ends on day 30, then 30 still
            // gives that page and 31 moves on to the next, if there is one.
            ++tUserLoginBonus::Instance().totalDays;
            board.card.PlaySwitchDateBorad(currentPage(board.kind).slots, steps_.Continuation());
        });
    }
    steps_.Add([this] {
        AwaitTap([this] {
            // The scene is popped only if the call reports that it has not been replaced.
            if (!CGameTool::Scene::ReplaceGetSpaceShipDialog()) PopScene();
        });
    });
}

void CLoginBonus::ShowReward(const tBonusMember& board, int slot) {
    const tLoginbonusRewardParam& reward = *board.slots[slot].reward;
    // The reward dialog calls this after its closing animation, when the boards may be gone or out
    // of the scene. The queue goes on only if they are still there.
    auto goOn = [self = WeakPtr(this)] {
        if (self && self->getParent()) self->steps_.Next();
    };
    PushScene("menu_loginbonusdialog", true,
              CLoginRewardParam::create(goOn, board.kind, reward.rewardId.str(), reward.count, slot));
}

void CLoginBonus::AwaitTap(Done then) {
    // Made at the first wait and shared by the later ones. It hangs on the dialog and not on this
    // scene, so it is still there while the dialog closes, and onExit has to switch it off.
    if (!tapPanel_) {
        tapPanel_ = Layout::create();
        tapPanel_->setName("panel_tap");
        tapPanel_->setContentSize(CAppTool::DesignWinSize());
        tapPanel_->setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
        dialog_->addChild(tapPanel_.get());
    }
    dialog_->Visible("txt_tap", true);
    CAppUIUtil::OnTap(tapPanel_.get(), Se::Tap, [this, then] {
        // Comes before then(), which may wait for another tap on the same panel; done afterwards,
        // it would switch that one off.
        tapPanel_->setTouchEnabled(false);
        dialog_->Visible("txt_tap", false);
        then();
    });
}

// In the middle of play the boards are followed by what the shop has to advertise.
class CTutorialLoginBonus : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref*) {
        InitializeEmptyLayout();
        // Noted before the boards open, so what happens to the list meanwhile makes no difference.
        advertises_ = !tShop::Instance().goodsDialogs.empty();
        PushScene("menu_loginbonus", false, CLoginBonusBoardParam::create());
        return true;
    }
    void ReInitialize(Ref*) {
        // Only the first return from the boards counts; later calls do nothing.
        if (std::exchange(isOver_, true)) return;
        // The registered call copies the flag and does not hold this, so it can run without the
        // node.
        CAppCall::RegistOnce([advertises = advertises_] {
            if (!advertises || !CGameTool::ShopInduction::ReplaceShopInductionScene(nullptr, nullptr))
                CSceneManager::SafePop();
        });
    }

private:
    bool advertises_ = false, isOver_ = false;
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_loginbonus", SceneOf<CLoginBonus>},
    {"menu_tutorial_loginbonus", SceneOf<CTutorialLoginBonus>},
};

}  // namespace
