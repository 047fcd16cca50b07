// The tower's floors around the one that the player has got to, above the stories of its event. The way in
// leads through the server, which tells that floor and its rivals.
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_factory.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/tower.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/relay.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/quest/event/stage_select.h"
#include "game/quest/quest_trait.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/versus/tower/numbers.h"
#include "game/versus/tower/params.h"

namespace UI = CAppUIUtil;

namespace nsTowerChallenge {
namespace {

// Asks the server before the floors are shown. Until isAnswered_ is set, Step pushes
// "menu_towerchallenge_top_t" with a callback that sets it; a Step after that replaces this scene
// by the floors and hands on the param that it was given.
class CTowerChallengeInvoker : public CRelay {
public:
    void AnimeIn(Done) override {}

private:
    void Step(Ref* param) override {
        if (isAnswered_) return ReplaceScene("menu_towerchallenge_top", /*animated=*/false, param);
        // Stored ahead of the push, while the param is at hand. When no world is given, the id
        // that is already there stays.
        if (auto* given = CEventStagesParam::Of(param); given && given->world)
            tQuestGameData::Instance().worldId = given->world->id;
        PushScene("menu_towerchallenge_top_t", /*animated=*/false,
                  CNetParam::create(nullptr, [this] { isAnswered_ = true; }));
    }

    bool isAnswered_ = false;
};

// Shows floors and stories in one list of panels, the highest floor first and the stories after
// the lowest. A floor has no record of its own in that list, so its number comes from the index of
// its panel alone.
class CTowerChallengeTop : public CEventStageSelect {
public:
    bool Initialize(Ref* param) override;
    void ReInitialize(Ref* param) override;

private:
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/towerchallenge_top.json" : "UI/towerchallenge_stage_panel.json";
    }
    unsigned CollectRecords(Time now) override;
    void SetLayoutBattle(unsigned index, const tStageParam& stage, Layout* panel) override;
    void BuildOtherLayout(Layout* layout) override;
    ScrollView* CreateProductView(Layout* layout, unsigned count) override;
    std::function<void()> CreateReturnEvent() override;

    void BuildIcon(Widget* floor);
    void Decide();

    // Set in Initialize. The panels, the list of rewards and Decide take the current floor and its
    // step from here.
    tFloors floors_;
    const tStageParam floorStage_{};  // stands for every floor in the list of stages
    CTowerChallengeUtility utility_;
};

bool CTowerChallengeTop::Initialize(Ref* param) {
    if (!CEventStageSelect::Initialize(param)) return false;
    nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Tower);
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowTop);
    tQuestGameData::Instance().challengeId.clear();
    // world_ is read only after the base class has succeeded.
    floors_ = {tChallengeEventParam::Select(world_->id), tTowerData::Instance().CurrentFloor() - 1,
               static_cast<int>(tConstParam::Value("Tower.Challenge.Floor.Lower", 3))};
    // The panel of the current floor, counted from the top: with top 12 and current 10 it is panel
    // 2. A current floor above the top would give a negative index, so that the first panel is
    // taken instead.
    FocusProductPanel(std::max(floors_.top - floors_.current, 0));
    return true;
}

void CTowerChallengeTop::ReInitialize(Ref* param) {
    RefreshProductPanel();
    CEventStageSelect::ReInitialize(param);
    // This way does not lead through Initialize, so the tower's background is set here as well.
    nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Tower);
}

unsigned CTowerChallengeTop::CollectRecords(Time now) {
    CEventStageSelect::CollectRecords(now);
    std::erase_if(stages_, [](auto* stage) { return !stage->IsStory(); });  // they would show as floors
    // The same pointer goes in once for each floor. It points to a member, so it holds as long as
    // this scene does. The floors must stand in front: SetLayoutBattle counts from index 0.
    stages_.insert(stages_.begin(), floors_.Count(), &floorStage_);
    // The count that the base class returned no longer fits, after the erasing and inserting.
    return stages_.size();
}

// The stage is left unnamed because every floor has the same one; only the index tells them apart.
void CTowerChallengeTop::SetLayoutBattle(unsigned index, const tStageParam&, Layout* panel) {
    UI::Show(panel, "panel_story", false);
    UI::Show(panel, "panel_lock", false);
    Widget* battle = UI::Show(panel, "panel_battle", true);
    // Index 0 is the top floor and each further panel is one lower: with top 12, index 3 is floor
    // 9.
    int number = floors_.top - static_cast<int>(index);
    Widget* equal = UI::Show(battle, "panel_equal", number == floors_.current);
    Widget* higher = UI::Show(battle, "panel_higher", number > floors_.current);
    Widget* lower = UI::Show(battle, "panel_lower", number < floors_.current);
    // Picks the one of the three panels that has just been made visible, so that all below fills
    // in only what is seen.
    Widget* floor = number == floors_.current ? equal : number > floors_.current ? higher : lower;

    utility_.Show(floor, "img_floor_1", number);
    // Only the highest floor of the list can show a reward. The comparison comes first, so topStep
    // is not touched for the other floors.
    bool pays = number == floors_.top && !floors_.topStep->CollectRewards().empty();
    UI::Show(UI::FindWidget(floor, "panel_reward_node"), pays);
    if (floor == equal) BuildIcon(floor);

    const tChallengeEventParam* step = floors_.currentStep;
    // Without a current step there is no cost to show and nothing to start, so the button gets no
    // action.
    if (!step) return;
    if (floor == higher) UI::SetText(floor, "txt_consumer_num", std::to_string(step->cost));
    if (floor != equal) return;
    SetApMonitor(floor, step->cost);
    Button* button = UI::GetButton(floor, "button_quest");
    UI::OnTap(button, Se::Decide, [this] { Decide(); });
    if (Widget* light = UI::FindWidget(button, "img_light_frm"))
        button->schedule("light", [=](float) { light->setScale(button->getZoomScale()); });
}

void CTowerChallengeTop::BuildIcon(Widget* floor) {
    const auto& rivals = tQuestGameData::Instance().rivals;
    // The layout decides how many icons there are: the loop ends at the first number without a
    // panel. With three icons and two rivals the third is hidden; rivals beyond the last icon are
    // not shown.
    for (size_t i = 0; Widget* icon = UI::FindWidget(floor, "panel_icon_" + std::to_string(i)); ++i) {
        icon->setVisible(i < rivals.size());
        if (i < rivals.size()) CImageTrait::SetData(icon, "img_icon_2", rivals[i]);
    }
}

void CTowerChallengeTop::BuildOtherLayout(Layout* layout) {
    CEventStageSelect::BuildOtherLayout(layout);
    utility_.Show(layout, "img_reached", floors_.current);
    OnTap("button_1", Se::Decide, [this] {
        // A copy, since the erasing must not take floors out of floors_, which the panels still
        // use. Entries numbered 0 or less are no floors to be paid for.
        tFloorDict paying = floors_.dict;
        std::erase_if(paying, [](auto& floor) { return floor.first <= 0; });
        PushScene("menu_towerchallenge_reward", /*animated=*/true,
                  CRewardListParam::create(paying, floors_.current - 1));
    });
}

// However few floors there are, they stand on the ground.
ScrollView* CTowerChallengeTop::CreateProductView(Layout* layout, unsigned count) {
    ScrollView* view = CEventStageSelect::CreateProductView(layout, count);
    // With no panels, count - 1 would wrap around to a huge number, hence the test.
    Widget* lowest = count > 0 ? FindPanelByNo(count - 1) : nullptr;
    // Moves the view down by the height at which the lowest panel lies: a panel at 240 puts the
    // view at -240.
    if (view) view->setPositionY(lowest ? -lowest->getPositionY() : 0);
    return view;
}

std::function<void()> CTowerChallengeTop::CreateReturnEvent() {
    // The scene is popped from the callback of the fade, not beside it.
    return WithSound(Se::Cancel, [this] { FadeAnimeOut([this] { PopScene(); }); });
}

// Reached only from the button that SetLayoutBattle sets up when there is a current step, which is
// why currentStep is used without a test. Party selection is opened by the callback given to
// TryExecute.
void CTowerChallengeTop::Decide() {
    namespace Points = CGameTool::MenuData;
    CQuestTrait::TryExecute(floors_.currentStep->cost, Points::NowAp(), Points::MaxAp(), this, [this] {
        PushScene("menu_towerchallenge_partyselect", /*animated=*/true,
                  CPartySelectParam::create(floors_.currentStep));
    });
}

// The names must match those that scenes are opened by, as in CTowerChallengeInvoker::Step. Both
// scenes are registered with the same MakeParam, and the invoker passes its param on to the top
// unchanged.
const CSceneFactoryMethod kScenes[] = {
    {"menu_towerchallenge_invoker", SceneOf<CTowerChallengeInvoker>, CEventStageSelect::MakeParam},
    {"menu_towerchallenge_top", SceneOf<CTowerChallengeTop>, CEventStageSelect::MakeParam},
};

}  // namespace
}  // namespace nsTowerChallenge
