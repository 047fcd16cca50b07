// "menu_raid_partyselect": the player turns to a deck below his boss and sets out. The server has the last
// word on whether the boss is still there, and SP enough.
#include "game/app/base/flow/call.h"
#include "game/chara/deck/deck_design.h"
#include "game/data/device/save_data.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/menu/abstract_top.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/versus/raid/params.h"
#include "game/versus/raid/top_parts.h"

namespace {

// Shows the raid boss above the deck chooser, stores the chosen deck, asks for the battle and acts
// on the answer. Control runs from the battle button through the pushed scene raidboss_start_t and
// comes back by callback, either to CheckStart or to the back button's handler. The verdict itself
// travels in tRaidData::startState, not as an argument. CheckStart turns it into one of two
// dialogs or into the fade that leads to the battle.
class CRaidPartySelect : public CAbstractTop {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref*) { decks_.ReInitialize(); }
    using CAbstractTop::AnimeIn;
    // It stays as it is between the server's answer and what follows from it.
    void AnimeIn(Done done = nullptr) override {
        // The exchange spends the flag, so one AnimeIn after a request is skipped and the next one
        // runs again. The skipped call drops its done without calling it.
        if (!std::exchange(hasAsked_, false)) CAbstractTop::AnimeIn(std::move(done));
    }

private:
    void InitPart(const tWorldParam* world);
    void PushButton_Back();
    void PushButton_BattleStart();
    void CheckStart();

    CDeckSelectDesign decks_;
    bool hasAsked_ = false;
};

bool CRaidPartySelect::Initialize(Ref* param) {
    using enum CDeckSelectDesign::eDesignType;
    const tQuestGameData& quest = tQuestGameData::Instance();
    CMenuDialogBase::Initialize(this, "UI/raid_partyselect.json");
    auto* given = CRaidPartySelectParam::Of(param);
    // Opened without a CRaidPartySelectParam, the scene is still built, with a null world.
    InitPart(given ? given->world : nullptr);

    auto* stage = quest.FindStage();
    const std::string effects = stage ? stage->fieldEffectIds.str() : "";
    decks_.Init(GetRoot(), GetWidget("panel_deck_node"),
                {.deck = CGameTool::MenuData::UseCharaDeck(),
                 .design = kPower | kCheckBoxes | kMoveButtons | kFieldEffects | kOwnDetail},
                effects, quest.worldId);

    OnBack([this] { PushButton_Back(); });
    OnTap("button_battle", Se::Decide, [this] { PushButton_BattleStart(); });
    OnTap("button_fieldeffect", Se::Decide,
          [this, effects] { CGameTool::FieldEffectDialog::PushScene(effects, decks_.GetNowDeckCharaIDs()); });
    // The button would open a list of nothing when the stage has no field effects or no stage was
    // found.
    ShowWidget("button_fieldeffect", !effects.empty());
    // Entry is without animation; PushButton_Back switches to Fade before it leaves.
    AnimeMode(nAnimeMode::None);
    AnimeIn();
    return true;
}

void CRaidPartySelect::InitPart(const tWorldParam* world) {
    using nsRaidTopParts::CDiscover;
    auto& stages = tRaidData::Instance().myStages;
    // The emptiness test has to come first, as it guards stages[0]. At endTime itself the boss
    // already counts as gone, and no boss is drawn.
    if (!stages.empty() && CGameTool::NowTime() < stages[0]->boss.endTime)
        CDiscover::create(GetRoot(), *stages[0], world, CDiscover::kPartySelect);
}

void CRaidPartySelect::PushButton_Back() {
    AnimeMode(nAnimeMode::Fade);
    ReplaceScene("raid_top_t");
}

void CRaidPartySelect::PushButton_BattleStart() {
    const int deck = decks_.GetCurrentIndex();
    CGameTool::MenuData::SaveBtlBeforeCharaOne(deck);
    CGameTool::MenuData::UseCharaDeck(deck);
    tSaveData::Instance().SetLastDeckSlot(deck);
    // Must be set before the push, because the AnimeIn that follows the request looks for it.
    hasAsked_ = true;
    CSceneManager::SafePush("raidboss_start_t",
                            CNetParam::create(
                                nullptr, [this] { CheckStart(); }, [this] { PushButton_Back(); }));
}

void CRaidPartySelect::CheckStart() {
    constexpr int kBossGone = 2, kTooLittleSP = 3;
    tRaidData& raid = tRaidData::Instance();
    // Reading also resets the state to 0, so an old verdict can't be taken for the answer to a
    // later request.
    const int state = std::exchange(raid.startState, 0);
    // In the next frame, when the request's scene has gone.
    auto tell = [](const char* scene, RefPtr<Ref> param) {
        // The lambda copies the RefPtr, which keeps the param alive until the next frame, after
        // this method has returned.
        CAppCall::RegistOnce([=] { CSceneManager::SafePush(scene, param.get()); });
    };
    // The dialog needs stages[0] for its boss, hence the test. State 3 passes over this branch and
    // tells of the SP; state 0 or 1 passes over both and reaches the fade below.
    if (!raid.myStages.empty() && state == kBossGone)
        return tell("menu_raid_timeout_dialog", CRaidBossParam::Create(this, raid.myStages[0]->boss));
    if (!raid.myStages.empty() && state == kTooLittleSP)
        return tell("menu_raid_shortage_sp_dialog", TMenuDialog<std::string>::CInitParam::Create(
                                                        this, tStringParam::Value("Raid_ShortageSP")));
    gAfterFade([] { gFadeOut([] { CSceneManager::SafePopPush("glmenu", "battle_raid"); }); });
}

const CSceneFactoryMethod kScene("menu_raid_partyselect", SceneOf<CRaidPartySelect>);

}  // namespace
