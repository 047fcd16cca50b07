/*
 * Reacts to the states of the wave, with one listener for a state's opening and one for its
 * closing. A wave begins with everyone placed under manual control and is fought once they are set
 * to auto. A win leads to the next wave or to success, a loss to the continue menu or to failure.
 * Both outcomes are sent through a network scene, whose callback finishes the wave and so leads to
 * the quest's end. The roster's filters decide whom each step touches, and the touch mask keeps
 * the player out between fights.
 */
#include "game/app/base/dice.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/rules/status.h"
#include "game/battle/scene/helpers.h"
#include "game/battle/scene/main.h"
#include "game/battle/script/special_attack.h"
#include "game/battle/ui/commentary.h"
#include "game/battle/ui/header.h"
#include "game/battle/ui/hit_point.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/bars/background.h"
#include "game/net/net_param.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/xae/xae_manager.h"

namespace nsBattle::nsScene {
namespace {

using nsCharacter::CTargetable;
using nsUI::CCommentary;
using nsUtility::gAbilityCheckAndExec;
using nsUtility::gAbsoluteLocation;

// Each filter joins a place with a side. The success data shows how the last two party filters
// differ: kParty gives the living count, kWholeParty the count of all who played.
constexpr unsigned kFighting = CRoster::kActive | CRoster::kEverybody;
constexpr unsigned kParty = CRoster::kActive | CRoster::kPlayerSide;
constexpr unsigned kWholeParty = CRoster::kPresent | CRoster::kPlayerSide;
constexpr unsigned kEnemies = CRoster::kActive | CRoster::kEnemySide;

// The party faces right and obeys the scene instead of its own mind, until AutoMode is set again.
void takeOver(CTargetable* fighter) {
    fighter->TurnRight();
    fighter->ManualMode();
}

// Helpers fight on the players' side too but are of another type, so they aren't counted.
int countPlayers(const nsCharacter::tActors& fighters) {
    return static_cast<int>(std::ranges::count(fighters, nsCharacter::kPlayer, &CTargetable::Type));
}

}  // namespace

void CMain::ConnectWave() {
    using Listener = void (CMain::*)();
    static constexpr struct {
        CWave::tState state;
        Listener opening, closing;
    } kListeners[] = {
        {CWave::kBegin, &CMain::WaveListener_Beginning, &CMain::WaveListener_Began},
        {CWave::kWin, &CMain::WaveListener_Winning, &CMain::WaveListener_Won},
        {CWave::kLose, &CMain::WaveListener_Losing, &CMain::WaveListener_Lost},
        {CWave::kTransition, &CMain::WaveListener_Transitioning, &CMain::WaveListener_Transitioned},
        {CWave::kSucceed, &CMain::WaveListener_Succeeding, &CMain::WaveListener_Succeeded},
        {CWave::kFail, &CMain::WaveListener_Failing, &CMain::WaveListener_Failed},
        {CWave::kFinish, nullptr, &CMain::WaveListener_Finished},
        {CWave::kRevive, &CMain::WaveListener_Reviving, &CMain::WaveListener_Revived},
        {CWave::kArrive, &CMain::WaveListener_Arriving, &CMain::WaveListener_Arrived},
        {CWave::kRetry, nullptr, &CMain::WaveListener_Retried},
    };
    // A null entry becomes an empty listener, as for the opening of kFinish and kRetry. The others
    // capture this scene, which is why a wave carried into a new battle must be connected again.
    auto bind = [this](Listener listener) -> CWave::Listener {
        if (!listener) return nullptr;
        return [this, listener] { (this->*listener)(); };
    };
    for (auto [state, opening, closing] : kListeners)
        wave_->SetListeners(state, bind(opening), bind(closing));

    wave_->SetTriggerListener(CWave::DNA_ABILITY, [this](int tag) { return TriggerDnaAbility(tag); });
    wave_->SetTriggerListener(CWave::STAGE_ABILITY, [this](int index) { return TriggerStageAbility(index); });
    // Holds until a revival: WaveListener_Reviving puts ShowRevival in its place.
    wave_->SetShowListener(CWave::CHARACTER, [this](int index) { return ShowCharacter(index); });
    wave_->SetShowListener(CWave::HEADER, [this](int) {
        if (header_) header_->Show(mode_.hasMenu ? nsUI::CHeader::kWithMenu : nsUI::CHeader::kWithoutMenu);
        return nullptr;
    });
    ShowBalloonsOver(mode_.balloonListingType);
}

// The guide knows first and last waves, those with the final boss, and all others.
void CMain::Comment(int event, const CTargetable* about) {
    CWave::tWaveType type = wave_->WaveType();
    if (commentary_) commentary_->Start(event, type == CWave::MID_BOSS ? CWave::NORMAL : type, about);
}

// --- A wave begins ---

void CMain::WaveListener_Beginning() {
    SetupCharacter_Enemy(wave_->Current());
    // One list serves the whole opening. These enemies are new to the battle, so their
    // kBattleStart abilities run here rather than in TriggerCommonDna.
    tActors enemies = roster_.List(kEnemies);
    for (CTargetable* enemy : enemies) {
        gAbilityCheckAndExec(nsAbility::kBattleStart, enemy);
        enemy->Fix();
    }
    LineUpParty();
    for (CTargetable* enemy : enemies) {
        enemy->TurnLeft();
        enemy->ManualMode();
        enemy->Idle(false);
    }
    ShareDrops(enemies);

    if (header_) header_->Fix();
    if (gameSpeed_) gameSpeed_->Show();
    // The settings are applied again because the enemies of this wave didn't exist the last time.
    SetupGraphicsLevel();
    SetupElementRelation();
    // Current counts from 0, so the first wave is 0.
    CStatus::Wave(wave_->Current(), wave_->Maximum());
}

// Those who can walk come in from the left, each in its own time.
void CMain::LineUpParty() {
    int place = 0;
    for (CTargetable* member : Sort(roster_.List(mode_.waveSetupPlayerListingType))) {
        takeOver(member);
        StandAt(member, place++);
        // The fallen and the stunned have already been given their place, so the line keeps its
        // gaps; they just don't walk to it.
        bool hasFallen = roster_.FindByTag(CRoster::kStopped | CRoster::kPlayerSide, member->getTag());
        if (hasFallen || member->CheckAbnormal(kStun)) continue;
        float seconds = CAppTool::RandArea(1, 2);
        // StandAt has put the member where it should end up. It is moved back by the way it covers
        // in its time: at speed 200 and 1.5 seconds it starts 300 to the left and arrives just
        // then.
        Vec2 destination = gAbsoluteLocation(member);
        gAbsoluteLocation(member, destination - Vec2{member->MoveSpeed() * seconds, 0});
        Lead(member, {.destination = destination, .seconds = seconds});
    }
}

void CMain::WaveListener_Began() {
    roster_.ForEach(kFighting, [](CTargetable* fighter) { fighter->AutoMode(); });
    for (CTargetable* enemy : roster_.List(kEnemies)) {
        // Purged before they are registered, so that no enemy holds the same ability twice.
        enemy->AbilityPurge(nsAbility::kWaveStart);
        enemy->AbilityCheckAndRegist(nsAbility::kWaveStart);
    }
    layer_->Show(CLayer::kTouchMask, false);
    Comment(CCommentary::kWaveBegan);
}

Node* CMain::TriggerDnaAbility(int tag) {
    CTargetable* member = roster_.FindByTag(kParty, tag);
    if (!member) return nullptr;
    bool any = gAbilityCheckAndExec(nsAbility::kWaveStart, member);
    // From the second wave on both kinds run. The |= calls the second check even when the first
    // has already found something.
    if (wave_->Current() > 0) any |= gAbilityCheckAndExec(nsAbility::kLaterWaveStart, member);
    return any ? member : nullptr;
}

// What a stage does for the party between its waves.
Node* CMain::TriggerStageAbility(int index) {
    tActors party = Sort(roster_.List(kParty));
    // The index is a place in the sorted line, not a tag. With three standing, 0 to 2 are valid
    // and 3 gives null; so does any index in the first wave.
    if (wave_->Current() < 1 || index < 0 || index >= std::ssize(party)) return nullptr;
    const tStageParam* stage = CStatus::CStage::Param();
    for (const std::string& id : CStringTrait::Split(stage ? stage->stageAbility.c_str() : "", "|"))
        party[index]->ExecAbility(tAbilityParam::Find(id.c_str()), /*affects=*/false);
    return party[index];
}

// --- It is decided ---

void CMain::WaveListener_Winning() {
    roster_.ForEach(kFighting, [](CTargetable* fighter) {
        fighter->ManualMode();
        fighter->Idle(false);
    });
    HideSelection();
    layer_->Show(CLayer::kTouchMask, true);
}

void CMain::WaveListener_Won() { wave_->HasNext() ? wave_->Next() : wave_->Succeed(); }

void CMain::WaveListener_Losing() {
    WaveListener_Winning();
    Comment(CCommentary::kLosing);
}

void CMain::WaveListener_Lost() {
    const tStageParam* stage = CStatus::CStage::Param();
    // The wave isn't failed yet. ReInitialize passes the player's answer on to it when the battle
    // comes back.
    if (stage && stage->Continuable()) return CSceneManager::SafePush("battle_menu_continue");
    wave_->Fail();
}

void CMain::WaveListener_Transitioning() {
    constexpr float kLongest = 60;  // for one who can't move
    // Two screen widths take a member out of sight from wherever it stands on the screen. With a
    // way of 2000 and a speed of 400 it walks for 5 seconds; a speed of 0 would divide by zero, so
    // kLongest stands in.
    float way = 2 * CAppTool::WinSize().width;
    for (CTargetable* member : roster_.List(kParty)) {
        if (member->CheckAbnormal(kStun)) continue;
        float seconds = member->MoveSpeed() > 0 ? way / member->MoveSpeed() : kLongest;
        Lead(member, {.destination = gAbsoluteLocation(member) + Vec2{way, 0}, .seconds = seconds});
    }
}

void CMain::WaveListener_Transitioned() {
    // Commands, attacks and the selection may concern enemies, so they are dropped before the
    // enemies are removed.
    for (auto& [tag, command] : commands_) command.Clear();
    for (auto& attack : specialAttacks_) attack->Stop();
    ForgetSelection();
    RemoveEnemies();
}

// --- The party gets up again ---

void CMain::WaveListener_Reviving() {
    // The wave now shows its characters by reviving them, and what it passes is taken as a tag.
    wave_->SetShowListener(CWave::CHARACTER, [this](int tag) { return ShowRevival(tag); });
    int place = 0;
    // The fallen are lined up as well, so that each is in its place when ShowRevival brings it
    // back.
    for (CTargetable* member : Sort(roster_.List(kWholeParty))) {
        takeOver(member);
        StandAt(member, place++);
        member->Highlight();
    }
}

Node* CMain::ShowRevival(int tag) {
    CTargetable* member = roster_.FindByTag(CRoster::kStopped | CRoster::kPlayerSide, tag);
    if (!member) return nullptr;
    member->Revive();
    // Until it is moved between these lists the member still counts as stopped, and the filters
    // for active fighters would miss it. A tag that isn't among the stopped has returned null
    // above.
    CRoster::Move(member, roster_.Players().stopped, roster_.Players().onField);
    CAppXaeManager::Create("ef06_0000", member);
    return member;
}

// Ends the manual control and the highlight of the opening. The enemies are included, since they
// too wait out the revival.
void CMain::WaveListener_Revived() {
    for (CTargetable* fighter : roster_.List(kFighting)) {
        fighter->AutoMode();
        fighter->Lowlight();
        if (auto* gauge = fighter->HitPointGuage()) gauge->Show();
        SetTouchable(fighter, true);
    }
    layer_->Show(CLayer::kTouchMask, false);
    Comment(CCommentary::kRevived);
}

// The next battle takes over the wave, and its script with what that remembers.
void CMain::WaveListener_Retried() {
    // The wave travels as the new scene's param and arrives in Initialize. The scene is replaced
    // by one of its own name.
    if (auto* scene = dynamic_cast<CSceneBase*>(getParent()))
        CSceneManager::SafeReplace(scene->GetSceneName(), wave_.get(), /*endFirst=*/true);
}

// --- The outcome ---

void CMain::WaveListener_Succeeding() {
    for (CTargetable* member : roster_.List(kParty)) {
        if (auto* gauge = member->HitPointGuage()) gauge->Hide();
        member->RequestAbnormalPurge();
        member->RequestBufferPurge();
        member->Joy();
    }
    Comment(CCommentary::kWinning);
}

void CMain::WaveListener_Succeeded() {
    tQuestGameData& quest = tQuestGameData::Instance();
    quest.skillCount = specialAttacksUsed_;
    // The clock times 1000, so 12.5 becomes 12500. The cap of 2e9 keeps the value within an int,
    // as casting a larger float would be undefined.
    quest.spCount = static_cast<int>(std::min(clock_ * 1000, 2e9f));
    // True just when no player was lost.
    quest.autoFlag = playersLost_ == 0;
    quest.liveCount = countPlayers(roster_.List(kParty));
    quest.playCount = countPlayers(roster_.List(kWholeParty));
    quest.moveValue = BestPlayer();
    SendOutcome(tQuestEnd::kWon);
}

// Who has dealt and taken the most, counted from 1; 0 when nobody has.
int CMain::BestPlayer() const {
    int best = 0;
    int64_t most = 0;
    for (CTargetable* member : Sort(roster_.List(kWholeParty))) {
        // Summed in 64 bits, since two large int totals could overflow an int.
        int64_t score = int64_t{member->AttackedDamage().second} + member->DefendedDamage().second;
        // Helpers can't be best, and a tie stays with the earlier member. Scores 300, 500 and 500
        // for tags 0, 1 and 2 give 2, the second member.
        if (member->Type() == nsCharacter::kHelper || score <= most) continue;
        most = score;
        best = member->getTag() + 1;
    }
    return best;
}

void CMain::WaveListener_Failing() {
    // Who retires during a cut-in doesn't wait for it, and its blow falls no more.
    for (auto& attack : specialAttacks_)
        if (attack->IsBeginning()) attack->Stop();
    WaveListener_Winning();
}

void CMain::WaveListener_Failed() { SendOutcome(tQuestEnd::kLost); }

void CMain::SendOutcome(tQuestEnd::tRoute route) {
    // Kept for WaveListener_Finished, which runs after the network scene and passes it to the
    // quest's end.
    outcome_ = route;
    bool won = route == tQuestEnd::kWon;
    tQuestGameData& quest = tQuestGameData::Instance();
    quest.helpers = gDifferenseHelpers(quest.helpers, quest.failureHelpers);
    quest.battleValue = won ? tQuestGameData::Won : tQuestGameData::Lost;
    // Held weakly: if the wave is gone when the callback comes, nothing happens.
    auto finish = [wave = WeakPtr(wave_.get())] {
        if (wave) wave->Finish();
    };
    CSceneManager::SafePush(won ? mode_.winNetworkName : mode_.loseNetworkName,
                            CNetParam::create(nullptr, finish));
}

void CMain::WaveListener_Finished() {
    // Type and route are copied into the callback, so it doesn't need this scene.
    gFadeOut([type = mode_.questEnd, route = outcome_] {
        CSceneManager::SafeReplace("scenescheduler_questend", CQuestEndParam::create(type, route),
                                   /*endFirst=*/true);
    });
    if (auto* behind = CGlobalBgManager::pInstance()) behind->setVisible(true);
}

}  // namespace nsBattle::nsScene
