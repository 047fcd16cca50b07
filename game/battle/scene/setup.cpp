/*
 * Builds a battle from a queue of steps and applies the player's settings again when play returns
 * to it. The first pass runs inside Initialize, and a scheduled callback runs the later ones until
 * the queue is empty. The order counts: CStatus comes before the steps that read the world and
 * stage, the layer before the wave that borrows its panels, and the party before its opening
 * abilities are run. Parts of the HUD are made just when the layer has a panel for them, so their
 * pointers are checked for null before later use.
 */
#include "game/app/base/flow/step_queue.h"
#include "game/app/base/time/speed.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/battle/rules/status.h"
#include "game/battle/rules/utility.h"
#include "game/battle/scene/main.h"
#include "game/battle/scene/route.h"
#include "game/battle/script/settings.h"
#include "game/battle/script/special_attack.h"
#include "game/battle/ui/commentary.h"
#include "game/battle/ui/header.h"
#include "game/battle/ui/hit_point.h"
#include "game/battle/ui/marks.h"
#include "game/battle/ui/popups.h"
#include "game/battle/ui/status_panel.h"
#include "game/data/device/save_data.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/chara/battle_data.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/menu_temp.h"
#include "game/menu/bars/background.h"
#include "game/menu/config_base.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"

namespace nsBattle::nsScene {
namespace {

// Which of the guide's lines fit.
int occasionOf(const tWorldParam* world) {
    constexpr int kQuest = 0, kGreatBoss = 1, kRivals = 2;
    // An event type, unlike the three occasions above: a world whose eventType is 2 gives
    // kGreatBoss, not kRivals.
    constexpr int kBossEvent = 2;
    // A missing world counts as kNormal, which has no case of its own and so falls to kQuest.
    switch (world ? world->eventType : tWorldParam::kNormal) {
        case kBossEvent:
        case tWorldParam::kRaid:
            return kGreatBoss;
        case tWorldParam::kChallenge:
        case tWorldParam::kColosseum:
        case tWorldParam::kFriendBattle:
            return kRivals;
        default:
            return kQuest;
    }
}

}  // namespace

CMain::CMain() { CGameTool::BattleData::Begin(); }

// Gives back what the constructor and the battle took. The battle data ends last, after the
// fighters have been terminated.
CMain::~CMain() {
    // Fighters hold each other through their buffers.
    for (CTargetable* fighter : roster_.List(~0u)) fighter->Terminate();
    // The pause is static state, so one still held by the battle window would outlast this scene.
    CAppSpeed::Pause(false, CAppSpeed::kBattleWindow);
    CGameTool::BattleData::End();
}

void CMain::StoreCharaData() const {
    CMenuTemp::Instance().SetQuestCharaData(CGameTool::MenuData::UseCharaDeck());
}

void CMain::Initialize(Ref* param) {
    // A retried battle passes its old wave in here. Any other param, or null, leaves wave_ empty,
    // and SetupWave then makes a new one.
    wave_ = dynamic_cast<CWave*>(param);
    // The flag says whether the pass stops after the step. The first pass runs from SetupPool
    // through SetupWave; each later step then has a pass to itself.
    constexpr bool kGoesOn = false, kEndsPass = true;
    setup_ = {
        {&CMain::SetupPool, kGoesOn},        {&CMain::SetupQuestData, kGoesOn},
        {&CMain::SetupSettings, kGoesOn},    {&CMain::SetupStatus, kGoesOn},
        {&CMain::SetupBackground, kGoesOn},  {&CMain::SetupLayer, kGoesOn},
        {&CMain::SetupFieldEffect, kGoesOn}, {&CMain::SetupWave, kEndsPass},
        {&CMain::SetupEnemySet, kEndsPass},  {&CMain::SetupDrop, kEndsPass},
        {&CMain::SetupCharacter, kEndsPass}, {&CMain::TriggerCommonDna, kEndsPass},
        {&CMain::Start, kEndsPass},          {&CMain::StartUpdate, kEndsPass},
    };
    // Run at once, so that the layer and the wave exist when Initialize returns.
    RunSetupPass();
    schedule("setupschedule", [this](float) { RunSetupPass(); });
}

// A pass a frame, so that no frame is long.
void CMain::RunSetupPass() {
    while (!setup_.empty()) {
        // The step leaves the queue before it runs, so no later pass can run it again.
        tStep step = takeFront(setup_);
        (this->*step.run)();
        if (step.endsPass) return;
    }
}

// Passes what CStatus has recorded on to the wave, then resets it so that the same answer doesn't
// act twice. The wave must exist by then. The settings are read again because they may have
// changed meanwhile.
void CMain::ReInitialize() {
    if (CStatus::Revived()) wave_->Revive();
    if (CStatus::Gaveup()) wave_->Fail();
    if (CStatus::Retired()) wave_->Retire();
    if (CStatus::Retried()) wave_->Retry();
    CStatus::ResetResult();
    SetupGraphicsLevel();
    SetupElementRelation();
}

// The back key acts as the menu button, but not while the touch mask is up, which is from the end
// of a wave until the next has begun.
void CMain::KeybackClicked() {
    Layout* mask = layer_->Get(CLayer::kTouchMask);
    if (mode_.hasMenu && mask && !mask->isVisible() && header_) callIfSet(header_->GetMenuClickedListener());
}

// --- The steps ---

void CMain::SetupPool() {
    addChild(TPool<nsUI::CBalloon>::create());
    addChild(TPool<nsUI::CNumberDamage>::create());
    addChild(TPool<nsUI::CNumberCritical>::create());
    addChild(TPool<nsUI::CNumberRecovery>::create());
    addChild(TPool<nsUI::CSelection>::create());
    addChild(TPool<nsUI::CUserIcon>::create());
}

// Clears what WaveListener_Succeeded will fill in. The ids of world and stage and roValue are left
// alone, since later steps read them.
void CMain::SetupQuestData() {
    tQuestGameData& quest = tQuestGameData::Instance();
    quest.skillCount = quest.spCount = quest.liveCount = quest.playCount = quest.moveValue = 0;
    quest.autoFlag = true;
    quest.failureHelpers.clear();
    quest.foundList.clear();
}

void CMain::SetupSettings() { addChild(nsScript::CSettings::create(mode_.settingsFileName)); }

void CMain::SetupStatus() {
    const tQuestGameData& quest = tQuestGameData::Instance();
    addChild(CStatus::create(quest.worldId.c_str(), quest.stageId.c_str()));
}

void CMain::SetupBackground() {
    nsUtility::gChangeBackground(CStatus::CWorld::Param(), CStatus::CStage::Param());
    // Hidden for as long as the battle lasts; WaveListener_Finished shows it again.
    if (auto* behind = CGlobalBgManager::pInstance()) behind->setVisible(false);
}

std::string CMain::BackgroundImagePath() const {
    return nsUtility::gGetBackgroundImagePath(CStatus::CWorld::Param(), CStatus::CStage::Param());
}

void CMain::SetupLayer() {
    layer_ = CLayer::create(mode_.layerFileName);
    addChild(layer_);
    if (Layout* far = layer_->Get(CLayer::kFar)) far->setClickFunction([this](Widget*) { HideSelection(); });
    CAppUIUtil::SetTextureWithFile(layer_->Find<ImageView>(CLayer::kBackground, "img_background"),
                                   BackgroundImagePath());
    // CSpecialAttack keeps these two panels statically, so each battle has to hand over its own.
    nsScript::CSpecialAttack::ForegroundLayer(layer_->Get(CLayer::kSpecialAttackFore));
    nsScript::CSpecialAttack::BackgroundLayer(layer_->Get(CLayer::kSpecialAttackBack));
    SetupHud();
}

// All of it begins hidden.
void CMain::SetupHud() {
    if (layer_->Get(CLayer::kSelection)) {
        // Without autoHide it stays until the scene itself hides it, as HideSelection does for a
        // tap on the far panel.
        selection_ = RegisterSelection(nullptr, /*autoHide=*/false);
        selection_->Hide();
    }
    if (layer_->Get(CLayer::kUserIcon)) {
        userIcon_ = RegisterUserIcon(nullptr, /*autoHide=*/false);
        userIcon_->Hide();
    }
    if (Layout* panel = layer_->Get(CLayer::kStatus)) {
        panel->addChild(statusPanel_ = nsUI::CStatus::create());
        statusPanel_->Hide();
    }
    if (Layout* panel = layer_->Get(CLayer::kGameSpeed)) {
        panel->addChild(gameSpeed_ = nsUI::CGameSpeed::create());
        gameSpeed_->Hide();
    }
    if (Layout* panel = layer_->Get(CLayer::kCommentary))
        panel->addChild(commentary_ = nsUI::CCommentary::create(occasionOf(CStatus::CWorld::Param())));
    if (Layout* panel = layer_->Get(CLayer::kHeader)) {
        panel->addChild(header_ = nsUI::CHeader::create());
        header_->Hide();
        // KeybackClicked calls this same listener, so the key and the button sound alike and open
        // the same menu.
        header_->SetMenuClickedListener([] {
            gPlaySE("se_003_tap");
            CSceneManager::SafePush("battle_menu_top");
        });
    }
}

void CMain::SetupFieldEffect() {
    if (const tStageParam* stage = CStatus::CStage::Param()) SetFieldEffects(stage->fieldEffectIds);
}

void CMain::SetFieldEffects(RecordText ids) {
    // Ids are parted by "|": "a|b" gives two effects. With null ids the effects stay as they were.
    if (ids) fieldEffects_ = nsFieldEffect::gTransform(CStringTrait::Split(ids.c_str(), "|"));
}

// roValue is the route: 1 and 2 pick the second and third rows, anything else the first. Slots
// "a", "b", "" count as 2 waves; without a stage there are 0.
int CMain::CountWaves() const {
    return gCountWaves(CStatus::CStage::Param(), tQuestGameData::Instance().roValue);
}

void CMain::SetupWave() {
    // A wave kept from a retried battle is used as it is, yet everything below is attached anew,
    // since its old roster and layers belonged to the scene before.
    if (!wave_) wave_ = CWave::create(CountWaves());
    addChild(wave_.get());
    wave_->setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
    wave_->Attach(CStatus::CWorld::Param());
    wave_->Attach(CStatus::CStage::Param());
    wave_->Attach(fieldEffects_);
    // Getters rather than lists: neither the party nor the enemies have been set up at this point.
    wave_->SetPlayersGetter(roster_.Getter(CRoster::kPlayerSide));
    wave_->SetEnemiesGetter(roster_.Getter(CRoster::kEnemySide));
    wave_->SetLayer(CWave::DIRECTION, layer_->Find<Layout>(CLayer::kDirection, "panel_effect"));
    wave_->SetLayer(CWave::FOREGROUND, layer_->Find<Layout>(CLayer::kStageEffectFore, "panel_effect"));
    wave_->SetLayer(CWave::BACKGROUND, layer_->Find<Layout>(CLayer::kStageEffectBack, "panel_effect"));
    ConnectWave();
}

void CMain::SetupCharacter() {
    SetupCharacter_Player();
    SetupCharacter_Helper();
}

// For the party alone, once a battle. Enemies run the same abilities in WaveListener_Beginning, as
// each wave brings new ones.
void CMain::TriggerCommonDna() {
    for (CTargetable* fighter : roster_.List(CRoster::kActive | CRoster::kPlayerSide)) {
        nsUtility::gAbilityCheckAndExec(nsAbility::kBattleStart, fighter);
        fighter->Fix();
    }
}

// --- What the player has chosen in the settings ---

void CMain::SetupGraphicsLevel() {
    uint32_t level = tSaveData::Instance().GetGraphicsLevel();
    // Full effects are the default, so a level that is neither middle nor low gets both kinds.
    graphics_ = CTargetable::kModelEffects | CTargetable::kSpecialAttackEffects;
    if (level == CConfigBase::kMiddle) graphics_ = CTargetable::kSpecialAttackEffects;
    if (level == CConfigBase::kLow) graphics_ = 0;
    roster_.ForEach(CRoster::kPresent | CRoster::kEntering | CRoster::kEverybody,
                    [this](CTargetable* fighter) { fighter->GraphicsLevel(graphics_); });
}

void CMain::SetupElementRelation() {
    // The saved flag means "hide", hence the negation. It reaches just the gauges that exist now,
    // so each new wave calls this again.
    bool shown = !tSaveData::Instance().IsOptionFlag(tSaveData::kElementRelation);
    if (header_) header_->SetElementRelationEnabled(shown);
    for (auto& gauge : gauges_) gauge->SetElementRelationEnabled(shown);
}

}  // namespace nsBattle::nsScene
