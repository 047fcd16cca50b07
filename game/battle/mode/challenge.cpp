/*
 * Fights one rival party from the quest data in each wave and presents both players by name and
 * picture. SetupStatus() settles the stage, SetupWave() makes the two plates and registers
 * ShowVersus(), and SetupCharacter_Enemy() brings on the wave's party and fills the plates. When
 * the wave asks for the versus effect, the plates are tied to its layers. PlaceOf() and TryFind()
 * translate between fighters' tags and their places in opposite directions; both rest on
 * `firstRivalTag_`, which must be set before the first rival is placed.
 */
#include "game/battle/mode/challenge.h"

#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/battle/actor/player.h"
#include "game/battle/mode/scene.h"
#include "game/battle/rules/stage.h"
#include "game/battle/rules/status.h"
#include "game/battle/rules/utility.h"
#include "game/battle/script/settings.h"
#include "game/battle/ui/null_tracer.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/xae/xae_manager.h"

namespace nsBattle::nsScene {
namespace {

constexpr int kFirstRivalPlace = nsScript::CSettings::RIVAL1;

// Hides the node in two ways. follow() takes back the first and leaves the opacity as it is.
void hide(Node* node) {
    if (!node) return;
    node->setVisible(false);
    node->setOpacity(0);
}

void follow(Node* node, CAppXae* effect, const std::string& layer) {
    if (!node) return;
    // The old tracer may be bound to an earlier effect, and a second one beside it would also pull
    // at the node. So there is one at a time, found by its name.
    if (Node* old = node->getChildByName("nulltracer")) old->removeFromParent();
    node->addChild(nsUI::CXaeNullTracer::create(effect, layer), 0, "nulltracer");
    node->setVisible(true);
}

}  // namespace

// Derived modes run their constructors after this one and overwrite the fields in which they
// differ.
CChallenge::CChallenge() {
    mode_.settingsFileName = "lua/battle_settings_challenge.lua";
    mode_.winNetworkName = "battle_challenge_success_t";
    mode_.loseNetworkName = "battle_challenge_failure_t";
    mode_.characterShowListingType = mode_.balloonListingType = CRoster::kActive | CRoster::kEverybody;
}

void CChallenge::SetupStatus() {
    CMain::SetupStatus();
    step_ = tChallengeEventParam::Find(tQuestGameData::Instance().challengeId.c_str());
    // Without a challenge step the stage stays as it was; derived modes then set their own after
    // this call.
    if (step_) SetStage(step_->worldId, nsStage::gCreate(step_));
}

void CChallenge::SetStage(const char* worldId, const tStageParam& stage) {
    // The stage is copied into the member because the status gets its address. A caller's
    // temporary would be gone after this call. A second call simply replaces the first stage.
    stage_ = stage;
    CStatus::CWorld::Set(tWorldParam::Find(worldId));
    CStatus::CStage::Set(&stage_);
}

void CChallenge::SetupFieldEffect() {
    if (step_) SetFieldEffects(step_->fieldEffectIds);
}

int CChallenge::CountWaves() const { return static_cast<int>(tQuestGameData::Instance().rivals.size()); }

void CChallenge::SetupWave() {
    CMain::SetupWave();
    own_ = CreatePlate();
    opponent_ = CreatePlate();
    wave_->SetShowListener(CWave::VERSUS, [this](int) { return ShowVersus(); });
}

// --- Rivals ---

void CChallenge::SetupCharacter_Enemy(int wave) {
    const std::vector<tRivalData>& parties = tQuestGameData::Instance().rivals;
    // Beyond the last party nobody is added, and the plates keep their former text.
    if (wave >= std::ssize(parties)) return;
    SetupCharacter_Rival(parties[wave]);
    own_.Fill(tUserStatus::Instance());
    opponent_.Fill(parties[wave]);
}

void CChallenge::SetupCharacter_Rival(const tRivalData& party) {
    CRoster::Members& rivals = roster_.Aliens().onField;
    for (const tRivalCharaData& chara : party.charas) {
        CTargetable* rival = nsCharacter::CRival::create(chara);
        if (!rival) continue;
        WireAlienOf(party, rival, CRoster::kEnemySide);
        // The first rival that could be created gives the wave its base tag and brings the ship.
        // This relies on the field being empty at the start of the wave, or the base would stay
        // that of an earlier party.
        if (rivals.empty()) {
            firstRivalTag_ = rival->getTag();
            BringsShip(rival);
        }
        StandAt(rival, PlaceOf(rival, 0));
        rivals.emplace_back(rival);
    }
    nsUtility::gDiscover(party.charas);
}

// Tags grow from party to party; the rivals' places, and their numbers in the script, are the same in each
// wave.
int CChallenge::PlaceOf(const CTargetable* fighter, int index) const {
    // If the wave's first rival has tag 7, the one with tag 9 stands two places after
    // `kFirstRivalPlace`. For rivals the index that was passed in is ignored.
    return fighter->Type() == nsCharacter::kRival ? kFirstRivalPlace + fighter->getTag() - firstRivalTag_
                                                  : index;
}

// The reverse of PlaceOf(). Places below the first rival's are tags of the player's side; from
// there on, place `kFirstRivalPlace` + 2 with a base tag of 7 looks for tag 9. Taking the other
// side out of the mask keeps equal numbers from being mixed up.
CMain::CTargetable* CChallenge::TryFind(unsigned mask, int index) const {
    if (index < kFirstRivalPlace) return roster_.FindByTag(mask & ~CRoster::kEnemySide, index);
    return roster_.FindByTag(mask & ~CRoster::kPlayerSide, firstRivalTag_ + index - kFirstRivalPlace);
}

// --- Who against whom ---

CChallenge::tPlate CChallenge::CreatePlate() {
    Layout* panel = CAppTool::pWidgetLayout("UI/battle_user_icon_2.json", 1);
    // If the layout can't be loaded, the plate's pointers stay null. Fill() and follow() check for
    // that, so the battle goes on without it.
    if (!panel) return {};
    addChild(panel);
    panel->setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
    tPlate plate{panel, TextBMFont::create(), CAppUIUtil::GetImage(panel, "user_icon_base")};
    plate.name->setFont("UI/font_01.fnt");
    plate.name->setFontSize(44);
    plate.name->setAnchorPoint({0.5f, 0.5f});
    panel->addChild(plate.name);
    CAppTool::SetCascadeColorEnabled(panel, true);
    CAppTool::SetCascadeOpacityEnabled(panel, true);
    hide(plate.name);
    hide(plate.icon);
    return plate;
}

void CChallenge::tPlate::Fill(const tProfileData& player) const {
    if (!panel) return;
    name->setString(player.name);
    CImageTrait::SetData(panel, "btl_user_icon", player);
}

void CChallenge::tPlate::Follow(CAppXae* effect, const std::string& side) const {
    follow(name, effect, side + "_name");
    follow(icon, effect, side + "_icon");
}

Node* CChallenge::ShowVersus() {
    // From the second time on, the effect is still a child of the wave and is played again. The
    // name given at its creation is what this lookup finds.
    auto* effect = dynamic_cast<CAppXae*>(wave_->getChildByName("versus"));
    if (effect) {
        effect->Play();
    } else {
        effect = CAppXaeManager::Create("bf001_009", wave_.get());
        effect->setName("versus");
    }
    own_.Follow(effect, "1p");
    opponent_.Follow(effect, "2p");
    return effect;
}

const CSceneFactoryMethod kScene("battle_challenge", ISceneFactoryMethod<TScene<CChallenge>>);

}  // namespace nsBattle::nsScene
