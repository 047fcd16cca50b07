// "menu_colosseum_top": the player's medals, place, battle points and decks. From here a match is looked for.
// A season that opens or ends meanwhile changes the screen under the player's eyes.
#include "engine/action/actions.h"
#include "game/app/base/flow/state_machine.h"
#include "game/app/base/text/texts.h"
#include "game/app/base/time/dates.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/chara/deck/deck_design.h"
#include "game/data/device/save_data.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/status.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/list/list_units.h"
#include "game/menu/menu_trait.h"
#include "game/menu/routes/params/versus/colosseum.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/help_pages.h"
#include "game/net/net_param.h"
#include "game/quest/event_trait.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/versus/colosseum/bp_row.h"
#include "game/versus/colosseum/helper.h"

namespace nsColosseum {
namespace {

using namespace CGameTool::MenuData;
using tOpenType = tColosseumParam::tOpenType;

// Works in two stages: Initialize finds the season and sets up what works without a world, and
// Build, run through the season check, fills the rest. After that states_ decides what is shown,
// and its update step compares the clock with the season. world_ doubles as the sign that Build
// has run.
class CTop : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref*);

private:
    void Build();
    void SetButtonFunc();
    void InitState();
    // Worked out afresh from the clock on each call, so it can be ahead of states_.State(); that
    // gap is how AwaitOpening and UpdateClocks notice a change.
    tOpenType OpenType() const { return season_->IsOpenType(CGameTool::NowTime()); }
    CColosseumInitParam* Param() const { return CColosseumInitParam::create(season_); }

    void InitUIStateCommon(tOpenType type);
    void SetState_Befor();
    void AwaitOpening();
    void SetState_Open();
    void SetState_End();
    void UpdateClocks();
    void InitMedalUi();
    void InitRankingUi();
    void InitRegistDefenseButton();

    void PushButton_Back();
    void PushButton_ToEnemySelect();
    void PushButton_RegistDefence();
    void SetRunReduceBPAnime();

    const tColosseumParam* season_ = nullptr;
    const tWorldParam* world_ = nullptr;  // null while there is nothing to show
    CAppStateMachine<tOpenType> states_;
    CDeckSelectDesign decks_;
    CBPUI points_;
    CUnitNumber numbers_;
    // Starts at a value the clock does not show, so that the first UpdateClocks draws everything.
    Time shownTime_ = -1;
};

bool CTop::Initialize(Ref* param) {
    CMenuDialogBase::Initialize(this, "UI/event_colosseum_top.json");
    FadeAnimeIn();
    season_ = Helper::SeasonOf(param);
    // Stays hidden until Build shows it, so that a season that fails the check does not leave a
    // half-filled screen in sight.
    Visible(false);
    Helper::DelegateParamInvalidIfToHome([this] { Build(); }, season_);
    gPlayBGM("bgm_002_home");
    // Set here and not in SetButtonFunc, so that the way back exists even if Build has not run.
    OnBack([this] { PushButton_Back(); });
    if (tColosseumData::Instance().hasDefenseReport) CSceneManager::SafePush("menu_colosseum_attackedreport");
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    return true;
}

void CTop::ReInitialize(Ref*) {
    // Without a world Build has not run, and the decks and numbers below have not been set up.
    if (!world_) return;
    Helper::InitBackGround(season_);  // a list of aliens has shown its own
    decks_.ReInitialize();
    InitMedalUi();
    InitRankingUi();
    InitRegistDefenseButton();
}

// The order matters: world_ comes first because the banner and the entry steps of the states read
// it, and the decks come before InitState because SetState_End resets their figures.
void CTop::Build() {
    Visible(true);
    world_ = season_->GetWorldParam();
    SetButtonFunc();
    Helper::InitDecks(GetRoot(), decks_, season_, tUserStatus::Instance().deckNo,
                      [this] { InitRegistDefenseButton(); });
    Helper::InitGrade(GetRoot(), season_);
    CAppUIUtil::SetImageAuto(GetRoot(), "img_banner", world_->GetImagePath());
    InitState();
    Helper::InitBackGround(season_);
    if (CTutorialUtil::IsNeedTutorial(CTutorialUtil::kColosseum))
        CTutorialUtil::CreateHelp(CTutorialUtil::kColosseum);
}

void CTop::SetButtonFunc() {
    // Wraps a handler so that the season is checked at the moment of the tap, not when the button
    // is set up; the screen may have stood open for long in between.
    auto inSeason = [this](std::function<void()> act) {
        return [this, act] { Helper::DelegateParamInvalidIfToHome(act, season_); };
    };
    // Not wrapped in inSeason, as PushButton_ToEnemySelect makes its own, different check: the
    // season must be open and not merely valid.
    OnTap("button_challenge", Se::Decide, [this] { PushButton_ToEnemySelect(); });
    OnTap("button_1", Se::Decide,
          inSeason([this] { CGameTool::Scene::Push<nsScreen::CColosseumRewardList>(this, Param()); }));
    OnTap("button_2", Se::Decide,
          inSeason([this] { PushScene("menu_colosseumbattleinfo", /*animated=*/true, Param()); }));
    OnTap("button_4", Se::Decide, inSeason([this] { PushButton_RegistDefence(); }));
    OnTap("button_question", Se::Decide, [] { CTutorialUtil::CreateHelp(CTutorialUtil::kColosseum); });
}

// --- Announced, open, over ---

void CTop::InitState() {
    states_.Regist(tOpenType::kBefore,
                   {.entry = [this] { SetState_Befor(); }, .update = [this] { AwaitOpening(); }});
    states_.Regist(tOpenType::kOpen,
                   {.entry = [this] { SetState_Open(); }, .update = [this] { UpdateClocks(); }});
    // Has no update step: the end of the season is final for this screen.
    states_.Regist(tOpenType::kAfter, {.entry = [this] { SetState_End(); }});
    // The first state comes from the clock, so a player who enters in mid-season starts in kOpen
    // without passing through kBefore.
    states_.State(OpenType());
    schedule("CColosseum_Top::Schedule", [this](float) { states_.Update(); });
}

void CTop::AwaitOpening() {
    // Not above a request that may still be tried again.
    if (OpenType() != tOpenType::kOpen || !CSceneManager::IsCurrentScene("menu_colosseum_top")) return;
    // Sent once for each opening, since the change of state on the next line ends the calls to
    // AwaitOpening.
    CSceneManager::SafePush("colosseum_top_t");
    states_.State(tOpenType::kOpen);
}

// The part that the three entry steps share. Each calls it first and then fills the panel that it
// has made visible.
void CTop::InitUIStateCommon(tOpenType type) {
    // The battle points and their clock lie in the first of these.
    ShowWidget("panel_insession", type == tOpenType::kOpen);
    ShowWidget("panel_before", type == tOpenType::kBefore);
    ShowWidget("panel_end", type == tOpenType::kAfter);
    ShowWidget("img_txtfrm", type == tOpenType::kOpen);
    for (const char* name : {"img_deckno", "panel_node", "button_3", "button_4"})
        ShowWidget(name, type != tOpenType::kAfter);
    CAppUIUtil::SetButtonStateGray(GetButton("button_2"), type != tOpenType::kBefore);
    InitMedalUi();
    InitRankingUi();
}

void CTop::SetState_Befor() {
    InitUIStateCommon(tOpenType::kBefore);
    Time now = CGameTool::NowTime();
    CAppUIUtil::SetText(GetRoot(), "txt_open_detail", season_->GetStatusText(now), /*withTags=*/true);

    // There may be no story stage at this time, and the layout may fail to load; in both cases the
    // status text stands alone.
    const tStageParam* story = CEventTrait::FindEnableStoryStageParamId(now, world_->id);
    Widget* place = GetWidget("panel_storypos");
    Layout* entry = story ? CAppTool::AddLayout(place, "UI/event_stage_panel_3.json") : nullptr;
    if (!entry) return;
    CAppUIUtil::Show(entry, "panel_battle", false);
    CEventTrait::SetLayoutStory(story, entry, WithSound(Se::Decide, [this, story] {
                                    CGameTool::Scene::PopPushStoryColosseum(world_->id, story->id);
                                }));
}

void CTop::SetState_Open() {
    InitUIStateCommon(tOpenType::kOpen);
    // The row needs its maximum before it can show the present points.
    points_.Init(GetRoot(), MaxBp());
    points_.Update(NowBp(world_));
}

void CTop::SetState_End() {
    InitUIStateCommon(tOpenType::kAfter);
    CAppUIUtil::SetText(GetRoot(), "txt_no_quest", season_->GetStatusText(CGameTool::NowTime()),
                        /*withTags=*/true);
    decks_.ResetCharaSpine();
}

void CTop::UpdateClocks() {
    Time now = CGameTool::NowTime();
    // The states are updated far more often than the clock moves on, so the texts are set only
    // when the time differs from the last one shown.
    if (std::exchange(shownTime_, now) == now) return;
    // Comes before the texts, so that no remaining time is worked out for a season that is over.
    if (OpenType() == tOpenType::kAfter) return states_.State(tOpenType::kAfter);

    if (now == 0)
        SetText("txt_ato", tStringParam::Value("EmptyDna"));
    else
        CEventTrait::SetRemainTimeTxt(now, CAppUIUtil::GetText(GetRoot(), "txt_ato"), world_->eventId);

    int points = NowBp(world_);
    // While a match is being asked for, the row is held at the old points (see
    // PushButton_ToEnemySelect), and this must not overwrite it. The clock below goes on
    // regardless.
    if (!points_.IsFixBP()) points_.Update(points);
    SetText("txt_bp_time",
            CAppTool::RemainingTimeBySecond(BpRemainSec(world_), CAppTool::kAsMinutesAndSeconds));
    // With full points nothing is left to wait for, so the clock is hidden.
    ShowWidget("txt_bp_time", points < MaxBp());
}

void CTop::InitMedalUi() {
    // A negative count is raised to 0 before it becomes unsigned; -1 would otherwise turn into a
    // huge number.
    unsigned medals = std::max(tColosseumData::Instance().medal, 0);
    numbers_.Query(GetImage("img_medal_num"), medals)->SetValue(medals);
}

void CTop::InitRankingUi() {
    // A place of 0 means that the player has none: then the text shows and the digits hide. For
    // any other place it is the other way round.
    const unsigned place = Helper::OwnPlace(season_);
    CAppUIUtil::SetText(GetRoot(), "txt_ranking_no_data",
                        place ? "" : CGameTool::Caption("gQuestRanking_NoData", gQuestRanking_NoData));
    ImageView* digit = GetImage("img_ranking_num");
    CAppUIUtil::Show(digit, place > 0);
    if (!place) return;
    UINumber* rank = numbers_.Query(digit, place);
    // Picks the golden digits, for example "num_gld03.png" for 3. It is set before the value, so
    // that the value is drawn with them.
    rank->SetTextureSelector([](unsigned value) { return FormatText("num_gld0%d.png", value); });
    rank->SetValue(place);
}

// The button can be pressed only while the deck in view is not yet the defending one. The answer
// depends on both numbers, so this must run again when either changes: the callback given to
// InitDecks and ReInitialize see to that.
void CTop::InitRegistDefenseButton() {
    bool defends = decks_.GetCurrentIndex() == static_cast<int>(tUserStatus::Instance().colosseumDeckNo);
    CAppUIUtil::SetButtonState(GetButton("button_4"), !defends);
}

// --- Buttons ---

void CTop::PushButton_Back() {
    // world_ is tested first because without Build there are neither states nor decks to ask.
    // After the season the deck panel is hidden, and the slot is left as it was.
    if (world_ && states_.State() != tOpenType::kAfter)
        tSaveData::Instance().SetLastDeckSlot(decks_.GetCurrentIndex());
    FadeAnimeOut(CGameTool::Scene::ToHomeWithBars);
}

void CTop::PushButton_RegistDefence() {
    // Written before the push, so that the pushed scene already finds the new number in the
    // player's status.
    tUserStatus::Instance().colosseumDeckNo = decks_.GetCurrentIndex();
    CSceneManager::SafePush("colosseum_defense_deck_t");
}

// Asks for the points first and for the season second, so a player without points gets the message
// and stays here. The rest runs only if the season is still open.
void CTop::PushButton_ToEnemySelect() {
    int points = NowBp(world_);
    if (points <= 0) {
        auto* dialog = CCommonDialog::Message(tStringParam::ValueConvertByBR("Colosseum_NoBP"), "OK",
                                              CCommonDialog::kOnce);
        dialog->CloseOnTap("button_1", Se::Decide);
        return addChild(dialog);
    }
    auto match = [this, points] {
        tSaveData::Instance().SetLastDeckSlot(decks_.GetCurrentIndex());
        // Holds the row at the points from before the match, say 3, so that a clock tick does not
        // show the lower number before SetRunReduceBPAnime plays the fall.
        points_.ValidFixBP(points);
        // The back key is off while the request runs, as leaving now would pull the screen from
        // under its callbacks. Both failure callbacks turn it on again.
        EnableKeyback(false);
        addChild(CMenuTrait::CreateTouchMask("matching"));
        auto failed = [this] { EnableKeyback(true); };
        CSceneManager::SafePush("colosseum_matching_t",
                                CNetParam::create(
                                    nullptr, [this] { SetRunReduceBPAnime(); }, failed, failed));
    };
    Helper::DelegateNotOpenIfToHome(match, season_);
}

// Runs when the matching request has succeeded. The next screen comes only after the row has
// finished its animation and a further 0.2 seconds, so that the player sees the points go.
void CTop::SetRunReduceBPAnime() {
    points_.RunReduceBPAnime([this] {
        auto goOn = [this] { ReplaceScene("menu_colosseum_enemyselect", /*animated=*/true, Param()); };
        stopAllActions();
        runAction(Sequence::create({Wait::create(0.2f), Call::create(goOn)}));
    });
}

const CSceneFactoryMethod kScene("menu_colosseum_top", SceneOf<CTop>);

}  // namespace
}  // namespace nsColosseum
