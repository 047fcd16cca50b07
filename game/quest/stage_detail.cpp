// "menu_questsolomultiselect": what waits in the stage that the quest's data names, and the button that leads
// to the choice of the deck if there is room for new aliens and stamina enough. A challenge shows less.
#include "game/menu/routes/params/quest/stage_detail.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/base/time/dates.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/battle/actor/alien.h"
#include "game/battle/actor/zako.h"
#include "game/chara/helper.h"
#include "game/data/device/save_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/world.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/net/net_param.h"
#include "game/quest/event_trait.h"
#include "game/quest/quest_trait.h"
#include "game/quest/raid_icon.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/index_view.h"
#include "game/ui/touch/long_tap.h"

namespace {

namespace UI = CAppUIUtil;
namespace MenuData = CGameTool::MenuData;

// Sets the width of the list and also the last index to which the arrow leads, so both change
// together.
constexpr int kDropsInView = 5;
// The values are those of an enemy's type, and their order matters: wordFor takes everything from
// kSmall to kLesserAlien as one range.
enum eEnemyKind { kSmall, kLarge, kLesserAlien, kAlien, kBoss };

// Traits tell the same three kinds apart (CCharaParamUnion::CharacterType).
const char* wordFor(int kind) {
    if (kind >= kSmall && kind <= kLesserAlien) return gQuestInfo_Zako;
    return kind == kAlien ? gQuestInfo_Alien : kind == kBoss ? gQuestInfo_Boss : "";
}

// Those of a raid boss that can be met here come first.
std::vector<std::string> dropsOf(const tStageParam& stage, const tRaidBossParam* raidBoss) {
    std::vector<std::string> ids;
    std::vector<CRaidTrait::tAddDropItem> extra;
    // Adds a raid boss's own drops to `extra`, from which those with a number above 0 are taken
    // before the stage's.
    CRaidTrait::Transform(raidBoss, &extra);
    for (auto& drop : extra)
        if (drop.num > 0) ids.push_back(drop.id);
    // Id and probability belong together by index, and a drop with probability 0 isn't listed.
    for (size_t i = 0; i < std::size(stage.dropId); ++i)
        if (stage.dropProbability[i] > 0) ids.push_back(stage.dropId[i]);
    // The list ends at the first empty id, and whatever stands behind it goes too: a, empty, b
    // leaves just a. If none is empty, the search gives the end and nothing is erased.
    ids.erase(std::ranges::find(ids, ""), ids.end());
    return ids;
}

class CQuestSoloMultiSelect : public CMenuDialogBaseNode {
public:
    using CInitParam = CStageDetailParam;

    bool Initialize(Ref* param);
    // Back from another scene only the price is worked out anew, since stamina or campaigns may
    // have changed meanwhile. Stage, boss and drops stay as Initialize built them.
    void ReInitialize(Ref*) { ShowCost(); }
    void AnimeOut(Done done = nullptr) override { ScaleAnimeOut(std::move(done)); }

private:
    void ShowCost();
    void ShowChallenge(const tWorldParam& world);
    void ShowStage(const tStageParam& stage);
    void ShowBoss(const tEnemyParam& boss, bool isKnown);
    void InitEnemySpine(const tEnemyParam& boss, bool isKnown);
    void ShowCampaign(const tStageParam& stage);
    void InitDropItemScrollView(const std::vector<std::string>& ids);
    void ScrollDrops(int step);
    void CallbackMoveStart();
    void CallBackSoloButton();
    void TutorialPlay();

    UIIndexView* drops_ = nullptr;  // in the layout
    int dropIndex_ = 0;
    Widget* start_ = nullptr;
};

// The world decides between two layouts, and everything after the base's Initialize looks for its
// widgets in the one loaded there. Without a world it counts as a stage; without a stage only the
// name, the cost and the button are set up.
bool CQuestSoloMultiSelect::Initialize(Ref* param) {
    auto* given = CInitParam::Of(param);
    const tQuestGameData& quest = tQuestGameData::Instance();
    auto* world = quest.FindWorld();
    bool isChallenge = world && world->eventType == tWorldParam::kChallenge;
    CMenuDialogBase::Initialize(
        this, isChallenge ? "UI/quest_stage_nodata_2.json" : "UI/quest_stage_detaile_4.json", 0,
        nBackMask::Dark);
    OnBack([this] { PopScene(); });
    start_ = OnTap(isChallenge ? "button_1" : "button_2", Se::Decide, [this] { CallBackSoloButton(); });

    SetText("txt_plt", world ? world->name.str() : "");
    ShowCost();
    schedule(
        "cost", [this](float) { ShowCost(); }, 1);  // stamina comes back, and campaigns end
    if (isChallenge) {
        ShowChallenge(*world);
    } else if (auto* stage = quest.FindStage()) {
        ShowStage(*stage);
        // InitUI sets up the raid's icon and also gives the raid boss, if there is one, whose
        // drops are then listed with those of the stage.
        InitDropItemScrollView(dropsOf(
            *stage, CQuestRaidIcon(CGameTool::NowTime()).InitUI(GetRoot(), world, CGameTool::NowTime())));
        // Only a parameter that says the stage is cleared shows the boss as it is. Without a
        // parameter it appears as a silhouette.
        if (auto* boss = CQuestTrait::FindBossEnemyParam(stage)) ShowBoss(*boss, given && given->isCleared);
    }
    // The tutorial points at the button, so it waits until the screen has come in.
    AnimeIn([this] { TutorialPlay(); });
    return true;
}

// Runs at the start, once a second and on every return. It therefore has to give the same result
// when repeated, and it carries the campaign's notice along, so that one that has ended disappears
// within about a second.
void CQuestSoloMultiSelect::ShowCost() {
    int cost = CQuestTrait::UpdateCost();
    UI::SetTextTag(UI::GetText(GetRoot(), "txt_stm_num"),
                   FormatText(MenuData::NowAp() < cost ? "$c{RED}%d" : "$c{WHITE}%d", cost));
    if (auto* stage = tQuestGameData::Instance().FindStage()) ShowCampaign(*stage);
}

void CQuestSoloMultiSelect::ShowChallenge(const tWorldParam& world) {
    unsigned wins = CGameTool::Quest::ChallengeWins(world.id);
    // Keeps the number of wins from before the battle in the saved data.
    tSaveData::Instance().SetBeforeChallengeWins(wins);
    std::string step = tChallengeEventParam::GetName(world.id, wins);
    SetText("txt_stage", step.empty() ? gQuestRanking_NoRank : CAppTool::StringConvertByBR(step));
}

void CQuestSoloMultiSelect::ShowStage(const tStageParam& stage) {
    using namespace CGameTool;
    SetText("txt_stage", CAppTool::StringConvertByBR(stage.questName));
    SetText("txt_danger_num", std::to_string(stage.difficulty));
    // The layout's own text is the format into which the time goes. Once filled it is no format
    // any more, so this can run only once for a layout.
    SetText("txt_clear3", FormatText(GetText("txt_clear3").c_str(),
                                     TimeStr(stage.speedTime, kHours | kMinutes | kSeconds)));
    auto progress = tWorldListData::Instance().WorldData(tQuestGameData::Instance().worldId);
    for (unsigned star = 0, number = stage.GetInWorldNo(); star < 3; ++star) {
        // Each star has a word of bits with one bit for each stage of the world. For stage number
        // 5 and a word of 32, 32 >> 5 & 1 is 1, so the star is earned. Numbers from 32 on count as
        // not earned, which keeps the shift within 32 bits.
        bool isEarned = progress && number < 32 && progress->completeBits[star] >> number & 1;
        // Only missing stars get another picture; an earned one keeps the picture from the layout.
        if (!isEarned)
            CImageTrait::LoadData(GetRoot(), FormatText("img_icn_str%d", star + 1), "icn_acv02.png");
    }
}

// The cheapest of those that lower the cost.
void CQuestSoloMultiSelect::ShowCampaign(const tStageParam& stage) {
    auto campaigns = CQuestTrait::SelectCampaigns<tStageParam>(CGameTool::NowTime(), {&stage});
    // Only campaigns of type 0 stay in the choice.
    std::erase_if(campaigns, [](auto* campaign) { return campaign->type != 0; });
    // Gives the end for an empty list, which is why it is compared before use. The notice then
    // stays at its default and still goes to the widgets, so the text of an ended campaign doesn't
    // linger.
    auto best = std::ranges::min_element(campaigns, {}, &tCampaignParam::value);
    CCampaignTrait::Text notice;
    if (best != campaigns.end())
        notice = CCampaignTrait::GetDetail(*best, &stage, CCampaignTrait::kSingleLine);
    ShowWidget("img_pop_start", notice.second);
    UI::SetText(GetRoot(), "txt_pop", notice.first, /*withTags=*/true);
}

void CQuestSoloMultiSelect::ShowBoss(const tEnemyParam& boss, bool isKnown) {
    SetText("txt_name", boss.name);
    SetText("txt_boss", wordFor(boss.type));
    if (auto* creature = boss.FindBaseParam())
        CImageTrait::LoadData(GetRoot(), "img_icon_zok", CGameTool::ElementIconStr(creature->element));
    InitEnemySpine(boss, isKnown);
}

void CQuestSoloMultiSelect::InitEnemySpine(const tEnemyParam& boss, bool isKnown) {
    using namespace nsBattle::nsCharacter;
    Widget* place = GetWidget(boss.type == kBoss ? "panel_2_boss" : "panel_1_zako");
    // A generic lambda, because the three classes of models come in as different pointer types.
    // The scale is multiplied with the model's own: a boss that has 2 ends up with 0.9. A type
    // outside the enum puts nothing in place.
    auto put = [&](auto* model, float scale) {
        if (!place || !model) return;
        place->addChild(model);
        model->setPositionX(place->getContentSize().width / 2);
        model->setScale(model->getScaleX() * scale, model->getScaleY() * scale);
        if (!isKnown) model->ToSilhouette();
    };
    if (boss.type == kSmall || boss.type == kLarge) put(CZako::create(&boss), 1);
    if (boss.type == kLesserAlien || boss.type == kAlien) put(CAlien::create(&boss), 1);
    if (boss.type == kBoss) put(CBoss::create(&boss), 0.45f);
}

// --- What can be found here ---

void CQuestSoloMultiSelect::InitDropItemScrollView(const std::vector<std::string>& ids) {
    // The strong reference is needed: the model is taken out of its parent below and then cloned
    // for each drop.
    RefPtr<Layout> model = UI::GetLayout(UI::FindWidget(GetRoot(), "scrollview_1"), "panel_2");
    // The arrows get their functions only further down, so without a model nothing can reach
    // ScrollDrops while drops_ is null.
    if (!model) return;
    Size cell = model->getContentSize();
    drops_ = UIIndexView::create();
    drops_->Initialize(/*loop=*/false, ids.size(), ScrollView::Direction::Horizontal, cell,
                       {cell.width * kDropsInView, cell.height}, {});
    drops_->setPosition(model->getPosition());
    model->getParent()->addChild(drops_);
    model->removeFromParent();
    for (auto& id : ids) {
        Widget* panel = model->clone();
        panel->setPosition(0, 0);
        // A drop without a record still takes its place in the list, with the error icon.
        auto* item = tItemParam::Find(id.c_str());
        CImageTrait::LoadData(panel, "img_itm", item ? item->GetIconPath() : tItemParam::tIconErrorPath);
        UI::LongTapEvent2(0.5f, panel, nullptr, [this, id] {
            AnimeMode(nAnimeMode::None);  // this screen stays, so it needn't come back
            CGameTool::Scene::PushItemDetail(id);
        });
        drops_->AddIndex(panel);
    }
    drops_->setBounceEnabled(true);
    drops_->SetCulling(false);
    drops_->SetFreeScroll(true);
    drops_->setPlayArea({15, 0});
    drops_->addEventListenerIndexMoveStart([this](UIIndexView*) { CallbackMoveStart(); });
    CAppActionUtil::CursorLRMove(OnTap("button_scroll1", Se::None, [this] { ScrollDrops(-1); }), false);
    CAppActionUtil::CursorLRMove(OnTap("button_scroll2", Se::None, [this] { ScrollDrops(1); }), true);
    // Nothing has moved yet, but the arrows must be right from the start.
    CallbackMoveStart();
}

void CQuestSoloMultiSelect::ScrollDrops(int step) {
    int index = drops_->GetCurrentIndex() + step;
    // The last step forward leads to the index at which the final five drops are in view: with 8
    // drops that is 3, and a step to 4 is refused. A step back has no such limit, so it also works
    // from an index beyond that.
    if (index < 0 || (step > 0 && index > drops_->NumItems() - kDropsInView)) return;
    drops_->MoveToIndex(index, /*animated=*/true, /*fire=*/true);
}

void CQuestSoloMultiSelect::CallbackMoveStart() {
    int index = drops_->GetCurrentIndex();
    // The listener may report a move that ends at the same index; the sound comes only with a new
    // one. The call at the end of the setup is silent too, as both values are 0.
    if (std::exchange(dropIndex_, index) != index) gPlaySE("se_004_swipe");
    UI::SetVisible(GetRoot(), "button_scroll1", index > 0);
    // With 8 drops the right arrow is there for index 0 to 2 and gone from 3 on.
    UI::SetVisible(GetRoot(), "button_scroll2", index < drops_->NumItems() - kDropsInView);
}

// --- On to the deck ---

void CQuestSoloMultiSelect::CallBackSoloButton() {
    // The checks run in order and the first that fails decides what opens: the event must still be
    // open, the aliens must not be over their limit, and the stamina must suffice. Only then comes
    // the deck.
    if (!CEventTrait::IsOpenOrToHome(tQuestGameData::Instance().FindWorld())) return;
    const tUserStatus& player = tUserStatus::Instance();
    // Worked out at the tap, as the price on the screen may be up to a second old. With a cost of
    // 30 and 12 points there, 18 are missing.
    int cost = CQuestTrait::UpdateCost(), missing = cost - MenuData::NowAp();
    // Exactly at the limit the player may still go on; only beyond it the excess has to be dealt
    // with first.
    if (player.charaNum > player.charaMax) return CSceneManager::SafePush("menu_excesschara");
    // If even full stamina is below the cost, say 50 against 60, filling it up wouldn't help, so
    // there is just a notice. The back key is off while it is open and comes back with its
    // closing.
    if (missing > 0 && MenuData::MaxAp() < cost) {
        EnableKeyback(false);
        CCommonDialogEx::create(gQuestDialog_APShortage, [this] { EnableKeyback(true); });
    } else if (missing > 0) {
        // Here a full bar would be enough, so the player is offered the part that is missing.
        CQuestTrait::OfferStamina(this, missing);
    } else if (tUserDeck::Instance().isDeckChanged) {
        // A deck that has been changed goes by way of the update, with its net parameters, and not
        // straight to the choice.
        PushScene("menu_updatedeck_t", /*animated=*/true,
                  nsCharaHelper::CreateNetParamUpdateDeck(nullptr, nullptr));
    } else {
        PushScene("menu_deckselect");
    }
}

// Both tutorials point at the start button and end in the same method as a tap on it, so the
// checks for stamina and aliens apply there as well.
void CQuestSoloMultiSelect::TutorialPlay() {
    auto lead = [this](CTutorialUtil::eTutorialNo tutorial, const std::string& text) {
        CTutorialTrait::Lead(tutorial, {{.text = text,
                                         .target = [this] { return start_; },
                                         .then = WithSound(Se::Decide, [this] { CallBackSoloButton(); })}});
    };
    lead(CTutorialUtil::kFirstBattle, tStringParam::ValueConvertByBR("Tutorial_OpeningBattle_Start_04"));
    lead(CTutorialUtil::kSecondBattle, "");
}

// For a look at it: the text is the id of a stage or of a challenge's world.
Ref* paramFor(const std::string& id) {
    tQuestGameData& quest = tQuestGameData::Instance();
    // Both get the id at first. For a stage the world is then replaced by the stage's own, while
    // for a challenge's world it is already right.
    quest.worldId = quest.stageId = id;
    if (auto* stage = tStageParam::Find(id.c_str())) quest.worldId = stage->GetWorldId();
    return CStageDetailParam::create(CGameTool::Quest::IsClear(id));
}

const CSceneFactoryMethod kScene("menu_questsolomultiselect", SceneOf<CQuestSoloMultiSelect>, paramFor);

}  // namespace
