// "menu_map": the planets of the story, one at a time. A swipe or an arrow leads to the neighbour, a tap on a
// stage to its story or its details. Opened without a world, after a quest, it first shows the way on.
#include <deque>

#include "engine/action/actions.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/app/stage/screen.h"
#include "game/data/device/save_data.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/menu_trait.h"
#include "game/menu/routes/params/quest/stage_detail.h"
#include "game/menu/routes/params/quest/world_map.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/quest/map/world_map.h"
#include "game/quest/quest_trait.h"
#include "game/quest/raid_icon.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/tap.h"
#include "game/ui/layout/text.h"

namespace {

using namespace CAppUIUtil;

// The world on show and the one shown before it, so that turning back needs no new build.
constexpr size_t kCachedMaps = 2;
constexpr int kMapZ = 100, kFrameZ = 300;
constexpr float kTurnSeconds = 0.5f, kTutorialDelay = 1;
constexpr const char* kFirstStage = "stg01000101";

void showBars() {
    if (auto* bars = CGlobalMenuManager::pInstance()) bars->RequestVisible(/*show=*/true, /*animate=*/true);
}

// Runs the screen: it keeps the list of worlds, the last maps built and the frame around them. A
// turn goes from the flick through the curtain to `ChangeWorld` and back to Idle. In the other two
// states flicks, the back button and the touches on the map are shut out.
class CWorldMapManager : public Node {
public:
    using CInitParam = CWorldMapParam;
    enum class eState { Idle, ChangingWorld, ShowingWay };

    bool init(Ref* param);
    using Node::init;
    void ReInitialize() { SetState(eState::Idle); }
    bool IsIdle() const { return state_ == eState::Idle; }
    void BackButtonCallback();

private:
    void InitUI();
    void SetState(eState state);
    CWorldMap* Shown() const { return maps_.empty() ? nullptr : maps_.back().get(); }

    void CallbackLeftFlick(bool next);
    void Fade(Vec2 from, Vec2 to, bool cover, std::function<void()> done);
    void ChangeWorld();
    void ShowHeader(const tWorldParam* world);
    void ScrollButtonUpdate();
    void ShowWay();

    void CallbackStageClick(unsigned number);
    void ToStageConfirmation(const tStageParam& stage);

    void StartTutorial();
    void ArmTutorial();

    // As they were when the screen opened.
    Records<tWorldData> worlds_;
    Records<tFriendData> friends_;
    size_t index_ = 0;
    std::deque<RefPtr<CWorldMap>> maps_;  // the last one is shown
    Layout* root_ = nullptr;              // a child
    const CQuestRaidIcon raidIcon_{CGameTool::NowTime()};
    eState state_ = eState::Idle;
    bool tutorialMayBegin_ = false;
};

bool CWorldMapManager::init(Ref* param) {
    auto* given = CInitParam::Of(param);
    // Without a parameter the world comes from the saved stage number, less its last two digits:
    // 10203 gives 102.
    std::string worldId =
        given ? given->worldId : tWorldParam::NoToId(tSaveData::Instance().GetStageNum() / 100);
    tWorldListData::NormalQuestMap(&worlds_);
    // An id that isn't in the list leaves the index at 0, the first world.
    for (size_t i = 0; i < worlds_.size(); ++i)
        if (worlds_[i]->worldId == worldId) index_ = i;
    // The real friends come first because the order counts later: on each stage the first friend
    // gets the ship with his picture, the others only empty frames behind it.
    for (auto* list : {&tFriend::Instance().realFriends, &tFriend::Instance().friends})
        friends_.insert(friends_.end(), list->begin(), list->end());

    InitUI();
    if (!root_) return false;
    ChangeWorld();
    showBars();
    StartTutorial();
    given ? ArmTutorial() : ShowWay();
    return true;
}

void CWorldMapManager::InitUI() {
    root_ = CAppTool::pWidgetLayout("UI/quest_stage_choice_4.json", 1);
    if (root_) addChild(root_, kFrameZ);
    for (bool next : {false, true}) {
        auto flick = [this, next] { CallbackLeftFlick(next); };
        // No tap sound here, since the callback plays its own, and only when there is a neighbour
        // to turn to.
        Widget* arrow = OnTap(root_, next ? "button_scroll2" : "button_scroll1", Se::None, flick);
        CAppActionUtil::CursorLRMove(arrow, !next);
    }
    if (Layout* curtain = GetLayout(root_, "panel_fuchi")) {
        // Lets the fade of the panel reach the pictures in it.
        curtain->setCascadeOpacityEnabled(true);
        curtain->setVisible(false);
    }
    CAppActionUtil::BalloonScaling(GetWidget(root_, "img_bdg_bonus"), 0.8f, 1.2f);
    OnTap(root_, "button_back", Se::None, [this] { BackButtonCallback(); });
}

// State and touches go together. `ChangeWorld` calls this with the unchanged state to bring a map
// that has just come to the front in line.
void CWorldMapManager::SetState(eState state) {
    state_ = state;
    if (Shown()) Shown()->SetTouchEnable(IsIdle());
}

void CWorldMapManager::BackButtonCallback() {
    if (!IsIdle()) return;
    gPlaySE(Se::Cancel);
    gFadeOut([] {
        if (CSceneManager::SearchScene("menu_quest_top"))
            CSceneManager::SafePop();
        else
            CSceneManager::SafeReplace("menu_quest_top");
    });
}

// --- From world to world ---

void CWorldMapManager::CallbackLeftFlick(bool next) {
    // The test adds to the index instead of taking from the size, which would wrap around for an
    // empty list.
    if (!IsIdle() || (next ? index_ + 1 >= worlds_.size() : index_ == 0)) return;
    gPlaySE("se_004_swipe");
    index_ += next ? 1 : -1;
    // Set before the curtain moves, so that a second flick during the turn is dropped.
    SetState(eState::ChangingWorld);

    Layout* curtain = GetLayout(root_, "panel_fuchi");
    float width =
        curtain && curtain->getChildrenCount() ? curtain->getChildren()[0]->getContentSize().width : 0;
    // Far enough to be out of sight: a curtain of 700 on a design 640 wide starts 1340 to the
    // right for the next world, 1340 to the left for the previous one.
    Vec2 side{(next ? 1 : -1) * (width + CAppTool::DesignWinSize().width), 0};
    Fade(side, {}, true, [this, side] {
        // The frame that covers everything is drawn before the next map is built.
        scheduleOnce("change_world", [this, side](float) {
            ChangeWorld();
            Shown()->ScrollToCurrentStage();
            showBars();
            // Goes on in the same direction: what came from the right leaves to the left. Touches
            // open again only at its end.
            Fade({}, -side, false, [this] { SetState(eState::Idle); });
        });
    });
}

// Moves the curtain; the places count from where it covers the screen.
void CWorldMapManager::Fade(Vec2 from, Vec2 to, bool cover, std::function<void()> done) {
    Layout* curtain = GetLayout(root_, "panel_fuchi");
    // Without a curtain the turn still has to go on, or the state would never return to Idle.
    if (!curtain) return done();
    // The place that covers the screen: (-320, -480) for a design of 640 by 960. `from` and `to`
    // are added to it.
    Vec2 rest{-CAppTool::DesignWinSize().width / 2, -CAppTool::DesignWinSize().height / 2};
    curtain->stopAllActions();
    curtain->setVisible(true);
    curtain->setPosition(rest + from);
    curtain->setOpacity(cover ? 0 : 255);
    auto* move = Spawn::create(
        {MoveTo::create(kTurnSeconds, rest + to), FadeTo::create(kTurnSeconds, cover ? 255 : 0)});
    // A curtain that covers is not hidden at the end, for it must stay up while the next map is
    // built.
    curtain->runAction(Sequence::create(
        {Ease::create(kCubicOut, move), cover ? nullptr : Hide::create(), Call::create(done)}));
}

// Brings the map of `index_` to the front, from the cache or newly built. The deque runs from the
// map longest unseen to the one shown, so its first entry is the one to drop.
void CWorldMapManager::ChangeWorld() {
    ScrollButtonUpdate();
    if (worlds_.empty()) return ShowHeader(nullptr);
    const tWorldData& progress = *worlds_[index_];
    // Has to come before the deque changes, while the last entry is still the old map.
    if (Shown()) Shown()->setVisible(false);

    // A map carries its world's id as its name, set in `CWorldMap::init`.
    auto cached = std::ranges::find_if(maps_, [&](auto& map) { return map->getName() == progress.worldId; });
    if (cached != maps_.end()) {
        // Moves the found map to the end and keeps the order of the rest: A, B becomes B, A.
        std::rotate(cached, cached + 1, maps_.end());
        Shown()->setVisible(true);
    } else {
        if (maps_.size() == kCachedMaps) {
            // The parent holds the map too, so dropping it from the deque alone would leave it in
            // the scene.
            maps_.front()->removeFromParent();
            maps_.pop_front();
        }
        maps_.push_back(CWorldMap::Create(progress, friends_));
        addChild(Shown(), kMapZ);
        Shown()->onFlick = [this](bool next) { CallbackLeftFlick(next); };
        Shown()->onStageClick = [this](unsigned number) { CallbackStageClick(number); };
    }
    // A new map hasn't heard of the state yet; during a turn this keeps its touches off.
    SetState(state_);
    ShowHeader(tWorldParam::Find(progress.worldId.c_str()));
}

void CWorldMapManager::ShowHeader(const tWorldParam* world) {
    Time now = CGameTool::NowTime();
    raidIcon_.InitUI(root_, world, now);
    SetText(root_, "txt_plt", world ? world->name.str() : "");
    CAppUIUtil::Show(root_, "img_icon_zok", world != nullptr);
    CCampaignTrait::Text notice;
    if (world) {
        SetImageAuto(root_, "img_icon_zok", CGameTool::ElementIconStr(world->element));
        auto campaigns = CQuestTrait::SelectOwnCampaigns(now, world);
        if (!campaigns.empty())
            notice = CCampaignTrait::GetMessage(campaigns[0], world, CCampaignTrait::kAnyLines);
    }
    CAppUIUtil::Show(root_, "panel_campaign", notice.second);
    SetText(root_, "txt_bonus", notice.first, /*withTags=*/true);
}

void CWorldMapManager::ScrollButtonUpdate() {
    SetVisible(root_, "button_scroll1", index_ > 0);
    SetVisible(root_, "button_scroll2", index_ + 1 < worlds_.size());
}

// `StageClear` calls back at once when there is no way to show, so the hidden frame returns then
// too.
void CWorldMapManager::ShowWay() {
    if (!Shown()) return ArmTutorial();
    SetState(eState::ShowingWay);
    root_->setVisible(false);
    Shown()->StageClear([this] {
        root_->setVisible(true);
        showBars();
        SetState(eState::Idle);
        ArmTutorial();
    });
}

// --- Into a stage ---

void CWorldMapManager::CallbackStageClick(unsigned number) {
    gPlaySE(Se::Decide);
    const std::string& worldId = tQuestGameData::Instance().worldId = worlds_[index_]->worldId;
    auto* stage = tStageParam::Find(worldId.c_str(), number);
    if (!stage) return;
    tQuestGameData::Instance().nextText.clear();  // after a defeat no way is to be shown, not an older one
    if (!stage->IsStory()) return ToStageConfirmation(*stage);
    // Remembers the stage as the player's place: the ship stands there when the map is next built,
    // and a screen opened without a parameter finds its world by it.
    tSaveData::Instance().SetStageNum(tStageParam::IdToNo(stage->id));
    CGameTool::Scene::PopPushStoryQuest(worldId, stage->id);
}

void CWorldMapManager::ToStageConfirmation(const tStageParam& stage) {
    tQuestGameData& quest = tQuestGameData::Instance();
    quest.stageId = stage.id;
    quest.challengeId.clear();
    bool cleared = worlds_[index_]->IsClear(stage.GetInWorldNo());
    CSceneManager::SafePush("menu_questsolomultiselect", CStageDetailParam::create(cleared));
}

// --- Tutorials. They take all touches at once, and begin when the player has had a look. ---

void CWorldMapManager::StartTutorial() {
    using namespace CTutorialUtil;
    auto mayBegin = [this] { return tutorialMayBegin_; };
    auto says = [](const char* key) { return tStringParam::ValueConvertByBR(key); };

    auto toStage = [&](eTutorialNo tutorial, unsigned number, const std::string& text) {
        if (!Shown() || !IsNeedTutorial(tutorial)) return;
        // Held weakly, as the icon goes with its map when that falls out of the cache; the step
        // then gets null.
        WeakPtr icon = Shown()->FindStageWidget(tWorldParam::ToStageId(Shown()->getName().c_str(), number));
        if (!icon) return;
        Shown()->SetScrollPos(kFirstStage);
        CTutorialTrait::Lead(tutorial, {{.ready = mayBegin,
                                         .text = text,
                                         .target = [icon] { return icon.get(); },
                                         .then = [this, number] { CallbackStageClick(number); }}});
    };
    toStage(kFirstBattle, 1, says("Tutorial_OpeningBattle_Start_03"));
    // Who won his first battle in an event still begins here.
    toStage(kSecondBattle, Shown() && worlds_[index_]->IsClear(1) ? 2 : 1, "");

    // Turns the texts into steps and ends with the home button: three texts make four steps.
    auto toHome = [&](eTutorialNo tutorial, std::initializer_list<const char*> texts) {
        std::vector<tTutorialStep> steps;
        for (const char* key : texts) steps.push_back({.ready = mayBegin, .text = says(key)});
        steps.push_back(
            {.target = CTutorialTrait::BarButton(nsMenu::nsGlobal::kHome),
             .then = WithSound(Se::Decide, [] { CSceneManager::SafePopPush("glmenu", "menu_home"); })});
        CTutorialTrait::Lead(tutorial, steps);
    };
    toHome(kFirstGacha, {"Tutorial_OpeningBattle_End_00"});
    toHome(kFirstBreeding,
           {"Tutorial_SecondBattle_End_00", "Tutorial_SecondBattle_End_01", "Tutorial_SecondBattle_End_02"});
}

// Only raises the flag; the steps that ask for it were handed over by `StartTutorial` before.
void CWorldMapManager::ArmTutorial() {
    scheduleOnce(
        "tutorial", [this](float) { tutorialMayBegin_ = true; }, kTutorialDelay);
}

class CMenuWorldScene : public CSceneBase {
public:
    // The scene opens even when the manager could not be made; then the back key stays off.
    bool Initialize(Ref* param) override {
        if (Widget* mask = CMenuTrait::CreateTouchMask("mask")) addChild(mask);
        CSceneManager::SetSceneVisible("menu_quest_top", false);  // after a quest it opens unseen beneath
        gFadeInNext(nullptr);
        manager_ = makeRef<CWorldMapManager>(param);
        if (manager_) addChild(manager_);
        addChild(nsMenu::nsGlobal::CTemporaryBackground::create(nsMenu::nsGlobal::tBackgroundType::None));
        return true;
    }
    void ReInitialize(Ref*) override {
        if (manager_) manager_->ReInitialize();
    }
    bool IsEnableKeyback() const override { return manager_ && manager_->IsIdle(); }
    void KeyBackClicked() override {
        if (manager_) manager_->BackButtonCallback();
    }

private:
    CWorldMapManager* manager_ = nullptr;  // a child
};

const CSceneFactoryMethod kScene("menu_map", ISceneFactoryMethod<CMenuWorldScene>,
                                 [](const std::string& id) -> Ref* {
                                     // No id means no parameter, and that makes `init` take the
                                     // saved stage and show the way.
                                     return id.empty() ? nullptr : CWorldMapParam::create(id);
                                 });

}  // namespace
