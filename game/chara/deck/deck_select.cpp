// "menu_deckselect": the last step before a battle. The player turns to a deck that the stage allows and sets
// out.
#include "game/menu/routes/params/chara/deck_select.h"

#include "game/app/base/dice.h"
#include "game/app/base/text/text.h"
#include "game/app/scene/fade.h"
#include "game/chara/deck/deck_design.h"
#include "game/data/device/save_data.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/user/chara/deck.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/net/net_param.h"
#include "game/quest/event_trait.h"
#include "game/quest/quest_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/touch/long_tap.h"
#include "game/ui/widget/telop.h"

namespace {

// The name of the request scene pushed first, and of the battle scene that follows once it has
// answered.
struct tRoad {
    const char *request, *battle;
};

// Works on the shared tQuestGameData, which Initialize fills if it is given a match. Each turn of
// a page goes through CallbackMoveStart, which checks and remembers the deck. The battle button
// leads through CallbackBattleButton and the check of the cost to SetOut, which sends the request
// and moves on to the battle.
class CDeckSelect : public CMenuDialogBaseNode {
public:
    using CInitParam = CDeckSelectParam;

    bool Initialize(Ref* param);
    void ReInitialize(Ref* param);
    void AnimeIn(Done done = nullptr) override {
        if (!IsShow()) ScaleAnimeIn(std::move(done));  // it stays under what it opens
    }
    // Taps the battle button in about half of the calls.
    void AutoPlayExec() override {
        if (CAppTool::RandRate(0.5f)) CAppUIUtil::FakeTap(battleButton_);
    }

private:
    std::string StageName() const;
    void ShowCost();
    tRoad ChooseRoad() const;
    void CallbackMoveStart();
    void CallbackBattleButton();
    void SetOut();
    void TutorialPlay();

    CDeckSelectDesign decks_;
    // Stays at its defaults when no parameter comes; ShowCost takes an empty worldId to mean that
    // this isn't a match.
    tDeckSelect match_;
    // Keeps this value if the quest's world isn't found.
    int eventType_ = tWorldParam::kNormal;
    Button* battleButton_ = nullptr;  // in the layout
    // The first picks the tutorial's road in ChooseRoad, the second stops ReInitialize once the
    // battle is on its way.
    bool inTutorial_ = false, hasSetOut_ = false;
};

bool CDeckSelect::Initialize(Ref* param) {
    tQuestGameData& quest = tQuestGameData::Instance();
    // Without a parameter the quest data is used as the opener left it. With one it is overwritten
    // here, before the world and stage are looked up by it.
    if (auto* given = CInitParam::Of(param)) {
        match_ = *given;
        quest.worldId = match_.worldId;
        quest.stageId = match_.stageId;
        quest.cost = match_.cost;
        tFriend::Instance().sendUserId = match_.opponentId;
        tFriend::Instance().sendDeckValue = match_.opponentDeck;
    }
    auto* world = quest.FindWorld();
    auto* stage = quest.FindStage();
    std::string fieldEffectIds = stage ? stage->fieldEffectIds.str() : "";
    if (world) eventType_ = world->eventType;

    gFadeIn();
    CMenuDialogBase::Initialize(this, "UI/quest_deck_4.json", 0, nBackMask::Dark);
    SetText("txt_plt", world ? world->name.str() : "");
    SetText("txt_stage", CAppTool::StringConvertByBR(StageName()));
    ShowCost();
    schedule(
        "cost", [this](float) { ShowCost(); }, 1);  // a campaign may end
    OnTap("button_back", Se::Cancel, [this] { PopScene(); });
    OnBackKey([] { CSceneManager::SafePop(); }, Se::Decide);
    OnTap("button", Se::Decide, [this] { CallbackBattleButton(); });
    // Must be fetched before decks_.Init, which runs CallbackMoveStart at once and sets this
    // button's state.
    battleButton_ = GetButton("button");
    // The effects are copied into the callback, while the members are read at the tap, so the
    // dialog gets those of the deck then in view.
    OnTap("button_3", Se::Decide, [this, fieldEffectIds] {
        CGameTool::FieldEffectDialog::PushScene(fieldEffectIds, decks_.GetNowDeckCharaIDs());
    });
    ShowWidget("button_3", !fieldEffectIds.empty());

    int64_t last = tSaveData::Instance().GetLastDeckSlot();
    // A remembered slot at or above the present limit falls back to the first deck: with a limit
    // of 5, a saved 7 opens deck 0.
    int deck = last < tUserDeck::Instance().deckLimit ? last : 0;
    if (Widget* node = GetWidget("panel_node"))
        decks_.Init(GetRoot(), node, {deck, [this] { CallbackMoveStart(); }}, fieldEffectIds);
    // The tutorial is handed over as the callback of the opening animation instead of starting
    // beside it.
    ScaleAnimeIn([this] { TutorialPlay(); });
    return true;
}

void CDeckSelect::ReInitialize(Ref*) {
    // After setting out, neither the fade in nor the tutorial may interfere with the change to the
    // battle.
    if (hasSetOut_) return;
    gFadeIn();
    // Redraws the same deck without calling back, hence the call that follows.
    decks_.ReInitialize();
    CallbackMoveStart();  // a member may have evolved
    TutorialPlay();
}

// A challenge is named after its step and a friend battle after the opponent, who is looked up
// among the visitors if he was recommended. Whatever isn't found gives an empty text.
std::string CDeckSelect::StageName() const {
    const tQuestGameData& quest = tQuestGameData::Instance();
    if (eventType_ == tWorldParam::kChallenge) {
        auto* step = tChallengeEventParam::Find(quest.challengeId.c_str());
        return step ? step->name.str() : "";
    }
    if (eventType_ == tWorldParam::kFriendBattle) {
        const tFriend& people = tFriend::Instance();
        auto opponent = match_.userType == tDeckSelect::kRecommended
                            ? tFriend::Find(people.visitors, match_.opponentId)
                            : people.Find(match_.opponentId).first;
        return opponent ? opponent->name : "";
    }
    auto* stage = quest.FindStage();
    return stage ? stage->questName.str() : "";
}

void CDeckSelect::ShowCost() {
    // Matches have a price of their own, and a raid costs SP instead.
    if (match_.worldId.empty() && eventType_ != tWorldParam::kRaid) CQuestTrait::UpdateCost();
    SetText("txt_stm_num", std::to_string(tQuestGameData::Instance().cost));
}

// Runs for the first page, for turns and on return. A deck that the stage refuses disables the
// battle button and shows the reason, but is still made current and saved as the last one. Without
// a stage no condition applies.
void CDeckSelect::CallbackMoveStart() {
    using namespace CGameTool::Quest;
    int deck = decks_.GetCurrentIndex();
    auto* stage = tQuestGameData::Instance().FindStage();
    bool isAllowed = !stage || IsPassDeckCondition(stage->id, deck, decks_.GetCharaDeckUtil());
    ShowWidget("img_notopen", !isAllowed);
    if (!isAllowed)
        CAppUIUtil::CreateTelop(GetScroll(), "txt_open", DeckConditionMessage(stage),
                                tConstParam::Value("telopOneSecondMove", 100));
    CAppUIUtil::SetButtonState(battleButton_, isAllowed);
    decks_.SetCurrentDeckNo(deck);
    tSaveData::Instance().SetLastDeckSlot(deck);
}

// The tutorial is tested first and so wins over the type of the event. A raid shares the request
// of a normal battle but has its own scene, and what is left at the end is a friend battle.
tRoad CDeckSelect::ChooseRoad() const {
    if (inTutorial_) return {"battle_t", "battle_tutorial"};
    if (eventType_ == tWorldParam::kChallenge) return {"challengebattle_t", "battle_challenge"};
    if (eventType_ == tWorldParam::kRaid) return {"battle_t", "battle_raid"};
    if (eventType_ != tWorldParam::kFriendBattle) return {"battle_t", "battle"};
    return {"friendbattle_t",
            match_.userType == tDeckSelect::kRecommended ? "battle_recommendmatch" : "battle_friendmatch"};
}

// The event may have closed while the screen was open, so that is checked at the tap. The cost is
// brought up to date before it is passed on, and SetOut is only handed over as the continuation.
void CDeckSelect::CallbackBattleButton() {
    if (!CEventTrait::IsOpenOrToHome(tQuestGameData::Instance().FindWorld())) return;
    ShowCost();
    CQuestTrait::TryExecute(tQuestGameData::Instance().cost, CGameTool::MenuData::NowAp(),
                            CGameTool::MenuData::MaxAp(), this, [this] { SetOut(); });
}

// The members' state and the deck in use are recorded before the request is pushed. The road is
// chosen beforehand too and copied into the callbacks, so later changes to inTutorial_ don't
// affect it.
void CDeckSelect::SetOut() {
    CGameTool::MenuData::SaveBtlBeforeCharaOne(decks_.GetCurrentIndex());
    CGameTool::MenuData::UseCharaDeck(decks_.GetCurrentIndex());
    tRoad road = ChooseRoad();
    CSceneManager::SafePush(
        road.request, CNetParam::create(nullptr, [this, road] {
            // Set as soon as the answer is there, ahead of the fades, so that a ReInitialize in
            // between does nothing.
            hasSetOut_ = true;
            gAfterFade([road] { gFadeOut([road] { CSceneManager::SafePopPush("glmenu", road.battle); }); });
        }));
}

void CDeckSelect::TutorialPlay() {
    auto lead = [this](CTutorialUtil::eTutorialNo tutorial, const char* text) {
        return CTutorialTrait::Lead(tutorial,
                                    {{.text = tStringParam::ValueConvertByBR(text),
                                      .target = [this] { return battleButton_; },
                                      .then = WithSound(Se::Decide, [this] { CallbackBattleButton(); })}});
    };
    // The second tutorial is tried only if the first doesn't lead. The result is set anew on each
    // call, so the flag falls back to false when neither does.
    inTutorial_ = lead(CTutorialUtil::kFirstBattle, "Tutorial_OpeningBattle_Start_05") ||
                  lead(CTutorialUtil::kSecondBattle, "Tutorial_SecondBattle_Start_01");
}

// Constructing this object ties the scene's name to the class.
const CSceneFactoryMethod kScene("menu_deckselect", SceneOf<CDeckSelect>);

}  // namespace
