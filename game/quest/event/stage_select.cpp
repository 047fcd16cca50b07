/*
 * Lists the stages of one event world as story or battle entries, the last one found on top, below
 * a banner with the campaign and the time left. Initialize stores the world that the instance
 * methods read unchecked, so it has to succeed first. CollectRecords fills stages_, from which the
 * panels are built by index. ShowTimeLeft then compares now with listTime_, the moment of the last
 * collection, and rebuilds or empties the list when the event has opened or run out in between.
 * The battle that is tapped reaches the next screen through the shared tQuestGameData.
 */
#include "game/quest/event/stage_select.h"

#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/action_util.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/quest/quest_campaigns.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/rules/quest/quest_worlds.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/world.h"
#include "game/menu/bars/background.h"
#include "game/menu/routes/params/quest/stage_detail.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/event_trait.h"
#include "game/quest/quest_trait.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/telop.h"

namespace UI = CAppUIUtil;
namespace Quest = CGameTool::Quest;

namespace {

// Shows one half of an entry, and answers it.
Widget* showAs(Layout* panel, const char* half) {
    // Both halves are hidden first, so the result doesn't depend on what the panel showed before.
    for (auto* name : {"panel_story", "panel_battle"}) UI::Show(panel, name, false);
    return UI::Show(panel, half, true);
}

// The lock's text is written only while it shows. The button may be null, and then only the lock
// changes.
void showLock(Layout* panel, Widget* button, const tStageParam& stage, bool isLocked) {
    Widget* lock = UI::Show(panel, "panel_lock", isLocked);
    if (isLocked) UI::SetText(lock, "txt_lock", stage.UserConditionMessage(), /*withTags=*/true);
    if (button) button->setEnabled(!isLocked);
}

// Gives only the list's layout. The panels keep the path that the base class picks for kinds other
// than kList.
class CSimpleEventStageSelect : public CEventStageSelect {
    const char* GetJsonPath() const override { return "UI/event_stage_select_simple_4.json"; }
};

const CSceneFactoryMethod kScene("menu_simpleevent_stageselect", SceneOf<CSimpleEventStageSelect>,
                                 CEventStageSelect::MakeParam);

}  // namespace

Ref* CEventStageSelect::MakeParam(const std::string& worldId) {
    return CInitParam::create(tWorldParam::Find(worldId.c_str()));
}

// A missing parameter or world answers false before anything has changed: the quest top stays
// visible and nothing is saved.
bool CEventStageSelect::Initialize(Ref* param) {
    auto* given = CInitParam::Of(param);
    if (!given || !given->world) return false;
    world_ = given->world;
    CSceneManager::SetSceneVisible("menu_quest_top", false);
    nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Space);
    CQuestTrait::Memorize(world_);
    CQuestTrait::Save();

    // The shop needs this screen and the world's id, so it can only be made here and not with the
    // object. That is why it is optional.
    shop_.emplace(this, tShopGemParam::kQuest, world_->id);
    shop_->Initialize();
    shop_->BuildView(GetRoot(), CGameTool::NowTime());
    shop_->RebuildView(GetRoot(), CGameTool::NowTime());
    return true;
}

// The world is kept from Initialize. The shop is used unchecked, so Initialize must have succeeded
// before.
void CEventStageSelect::ReInitialize(Ref* param) {
    CMenuSelection::ReInitialize(param);
    shop_->RebuildView(GetRoot(), CGameTool::NowTime());
}

const char* CEventStageSelect::GetJsonPath(tJson kind) const {
    return kind == kList ? GetJsonPath() : "UI/event_stage_panel_3.json";
}

// Callers take a result above zero as open. A ticket world counts by its ticket, an event that is
// always on gets OverTime, and the others count to the limit of their eventId, which is not the
// world's id.
Time CEventStageSelect::SecondsLeft(Time now) const {
    if (world_->eventType == tWorldParam::kTicket) return Quest::TicketSecondsLeft(*world_, now);
    return gGetEventPanelState(world_, now) == nEventPanelState::Always
               ? CGameTool::ResourceData::OverTime()
               : CGameTool::MenuData::EventLimitSec(world_->eventId, now);
}

unsigned CEventStageSelect::CollectRecords(Time now) {
    stages_.clear();
    // Kept even when no stage is found, because ShowTimeLeft asks whether the event was open at
    // this moment.
    listTime_ = now;
    if (SecondsLeft(now) > 0) tStageParam::Find_OpenStage(world_->id, now, &stages_);
    // Stages found as 1, 2, 3 are listed as 3, 2, 1, so index 0 is the last one.
    std::ranges::reverse(stages_);
    return stages_.size();
}

// The time may have run out since the stages were collected.
ScrollView* CEventStageSelect::CreateProductView(Layout* layout, unsigned) {
    // The given count is ignored. Panels index into stages_, and ShowTimeLeft may have emptied it
    // since, so a stale count would read past its end.
    return CMenuSelection::CreateProductView(layout, stages_.size());
}

// --- The entries ---

void CEventStageSelect::BuildProductPanel(Layout* panel, unsigned index) {
    // stages_ holds pointers, so the reference means the stage itself. Callbacks that capture it
    // don't depend on the vector, which may be cleared while the panel still exists.
    const tStageParam& stage = *stages_[index];
    stage.IsStory() ? SetLayoutStory(stage, panel) : SetLayoutBattle(index, stage, panel);
}

void CEventStageSelect::SetLayoutStory(const tStageParam& stage, Layout* panel) {
    Widget* story = showAs(panel, "panel_story");
    // The sound is wrapped around the callback here because CEventTrait binds the button without
    // one.
    CEventTrait::SetLayoutStory(&stage, story, WithSound(Se::Decide, [this, &stage] {
        CGameTool::Scene::PopPushStoryQuest(world_->id, stage.id);
    }));
    // Replaces the unescaped name that CEventTrait has just written.
    UI::SetText(story, "txt_story_num", CStringTrait::Escape(stage.questName));
    bool isLocked = !Quest::IsPassUserCondition(stage.id);
    // Must follow CEventTrait::SetLayoutStory, which enables the button: the other way round a
    // locked story could be tapped.
    showLock(panel, UI::GetButton(story, "button_story"), stage, isLocked);
    if (!isLocked) return;
    for (auto* board : {"img_board_new", "img_board_clear"}) UI::Show(story, board, false);
}

void CEventStageSelect::FillBattle(Layout* panel, const tStageParam& stage, int cost, bool isLocked) {
    Widget* battle = showAs(panel, "panel_battle");
    Widget* button =
        UI::OnTap(battle, "button_quest", Se::Decide, [this, &stage] { StageConfirmationCallback(stage); });
    showLock(panel, button, stage, isLocked);
    // The boards start hidden and stay so for a locked stage. SetLayoutBattle turns them on
    // afterwards for one that is open.
    for (auto* board : {"img_board_new", "img_board_clear", "img_board_complete"})
        UI::Show(battle, board, false);
    UI::SetText(battle, "txt_difficulty", CStringTrait::Escape(stage.questName));
    SetApMonitor(battle, cost);
    UI::CreateTelop(UI::GetScrollView(battle, "scroll"), "txt_content", Quest::DeckConditionMessage(&stage),
                    tConstParam::Value("telopOneSecondMove", 100));
}

void CEventStageSelect::SetLayoutBattle(unsigned, const tStageParam& stage, Layout* panel) {
    bool isLocked = !Quest::IsPassUserCondition(stage.id);
    FillBattle(panel, stage, CQuestTrait::GetCost(CGameTool::NowTime(), stage), isLocked);
    if (isLocked) return;
    Widget* battle = UI::GetWidget(panel, "panel_battle");
    auto progress = tWorldListData::Instance().WorldData(world_->id);
    UI::Show(battle, "img_board_new", !Quest::IsPlay(stage.id));
    UI::Show(battle, "img_board_clear", Quest::IsClear(stage.id));
    // A world without progress data shows no complete board. The lookup goes by the stage's number
    // in its world, not by its id.
    UI::Show(battle, "img_board_complete", progress && progress->IsCompleteClear(stage.GetInWorldNo()));
}

// Two labels carry the same cost and just one of them is visible. A panel that lacks either gets
// no monitor.
void CEventStageSelect::SetApMonitor(Widget* panel, int cost) {
    auto* enough = UI::SetTextOrNULL(panel, "txt_consumer_num_1", std::to_string(cost));
    auto* lacking = UI::SetTextOrNULL(panel, "txt_consumer_num_2", std::to_string(cost));
    if (!enough || !lacking) return;
    auto show = [=](float) {
        // With a cost of 10, 9 AP show the second label and 10 AP the first.
        lacking->setVisible(CGameTool::MenuData::NowAp() < cost);
        enough->setVisible(!lacking->isVisible());
    };
    // A panel that is filled again must drop the old monitor, which holds the earlier cost.
    panel->unschedule("ApMonitoring");
    panel->schedule("ApMonitoring", show);
    // Called at once, so the right label shows before the first tick.
    show(0);
}

// The ids go into the shared quest data before the push. The parameter itself carries only whether
// the stage has been cleared.
void CEventStageSelect::StageConfirmationCallback(const tStageParam& stage) {
    tQuestGameData& quest = tQuestGameData::Instance();
    quest.worldId = world_->id;
    quest.stageId = stage.id;
    PushScene("menu_questsolomultiselect", /*animated=*/true,
              CStageDetailParam::create(Quest::IsClear(stage.id)));
}

// --- Above the list ---

void CEventStageSelect::BuildOtherLayout(Layout* layout) {
    CImageTrait::LoadData(layout, "img_banner", world_->GetImagePath());
    if (CEventTrait::SetCampaign(layout, *world_))
        CAppActionUtil::BalloonScaling(UI::GetWidget(layout, "img_bdg_bonus"), 0.8f, 1.2f);
    ShowWidget("img_no_quest", stages_.empty());

    // A ticket world has an end even if its id counts as endless.
    bool ends = world_->eventType == tWorldParam::kTicket || !Quest::IsEndless(world_->id);
    ShowWidget("img_txtfrm", ends);
    // Stopped before the early return, so a rebuilt layout without an end keeps no timer from
    // before.
    unschedule("TimeMonitoring");
    if (!ends) return;
    // Without the reset, a rebuild within the same second would leave the new text unwritten.
    shownAt_.reset();
    schedule("TimeMonitoring", [this](float) { ShowTimeLeft(); });
    ShowTimeLeft();
}

void CEventStageSelect::ShowTimeLeft() {
    Time now = CGameTool::NowTime();
    // The timer may tick many times a second, but the rest runs only when the time has changed:
    // 100 after 100 returns, 101 goes on. An empty shownAt_ equals no time, so the first call
    // passes.
    if (std::exchange(shownAt_, now) == now) return;
    // A time of 0 counts as nothing left, which also empties the list below.
    const Time left = now != 0 ? SecondsLeft(now) : 0;
    TextBMFont* text = UI::GetText(GetRoot(), "txt_ato");
    if (now == 0)
        UI::SetTextTag(text, tStringParam::Value("EmptyDna"));
    else if (gGetEventPanelState(world_, now) == nEventPanelState::Before)
        UI::SetTextTag(text, CEventTrait::BeginText(world_->FindStartTime(now)));
    else
        CEventTrait::SetRemainTimeTxt(text, left);

    // The exchange hands SecondsLeft the previous moment and stores the new one. If nothing was
    // left at 99 and 3600 seconds are left at 100, the event has just opened and the list is
    // collected anew.
    const bool wasOpen = SecondsLeft(std::exchange(listTime_, now)) > 0;
    if (left > 0 && !wasOpen) {
        CreateProductView(GetRoot(), CollectRecords(now));
    } else if (left <= 0 && !stages_.empty()) {
        // Emptied before the refresh, so the list and the notice below agree that there are no
        // stages.
        stages_.clear();
        RefreshProductPanel(0, 0);
    }
    ShowWidget("img_no_quest", stages_.empty());
}

void CEventStageSelect::OnTapAway(const char* button, std::function<void()> open) {
    OnTap(button, Se::Decide, [this, open = std::move(open)] {
        // This screen is hidden before the other one opens.
        Show(false);
        open();
    });
}
