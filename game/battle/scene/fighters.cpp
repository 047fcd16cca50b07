/*
 * Sets up the fighters of both sides and takes the enemies away again. Wire gives a fighter what
 * both sides need, WireAlienOf adds what comes from a profile, and SettingPlayer the listeners
 * that comment on the player's side. Players go straight into onField, whereas a helper is drawn
 * by lot, made, and put on the schedule until its time. SetupEnemySet must fill waveIds_ before
 * enemies are set up, since ClassifyEnemies looks up a wave there; RemoveEnemies clears away what
 * was registered for them.
 */
#include "game/app/base/dice.h"
#include "game/battle/actor/player.h"
#include "game/battle/actor/zako.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/rules/status.h"
#include "game/battle/rules/utility.h"
#include "game/battle/scene/helpers.h"
#include "game/battle/scene/main.h"
#include "game/battle/scene/route.h"
#include "game/battle/script/special_attack.h"
#include "game/battle/ui/commentary.h"
#include "game/battle/ui/hit_point.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"

namespace nsBattle::nsScene {
namespace {

using namespace nsCharacter;
using nsScript::CSettings;
using nsUI::CCommentary;
using Event = CTargetable::tEventData;

// Enemies of one entry stand on a small circle around its place.
Vec2 placeInRing(int number, int count) {
    constexpr float kRadius = 32;
    // For 4 enemies the angles are 0, 90, 180 and 270 degrees; a single one stands 32 to the right
    // of the place. count is at least 1, as the caller's loop runs below it.
    float angle = static_cast<float>(number) * 2 * kPi / static_cast<float>(count);
    return Vec2{std::cos(angle), std::sin(angle)} * kRadius;
}

}  // namespace

// --- What all have ---

void CMain::Wire(CTargetable* fighter, unsigned side) {
    // The side's bits are taken out of everybody, so both sides are wired by the same code.
    fighter->SetTargetListGetter(roster_.Getter(CRoster::kEverybody & ~side));
    fighter->SetFriendListGetter(roster_.Getter(side));
    // Callers that set listeners of their own after this have to repeat what these do.
    fighter->SetDefendListener([this](const Event& event) { DefendListener(event); });
    fighter->SetDeadListener([this](const Event& event) { SetTouchable(event.actor, false); });
    fighter->WanderingTime(CSettings::WanderingTime());
    fighter->Attach(CreateTouchPanel(fighter));
    fighter->setScale(CSettings::CharacterScale());
    fighter->Attach(RegisterSpecialAttack(fighter->Param().FindSpAttackParam()));
    fighter->Attach(RegisterHitPointGuage(fighter));
    fighter->setTag(Guid());
    layer_->Add(CLayer::kCharacter, fighter);
}

void CMain::WireAlienOf(const tProfileData& owner, CTargetable* fighter, unsigned side) {
    // First, since it gives the tag by which the commands are found below.
    Wire(fighter, side);
    fighter->ManualMode();
    fighter->TurnRight();
    // Until Reveal, when the ship has brought the fighter.
    fighter->setVisible(false);
    fighter->Attach(nsFieldEffect::gSelect(fieldEffects_, fighter->Param()));
    fighter->ProfileData(owner);
    fighter->Spaceship(owner.spaceshipId);
    fighter->User(owner.name);
    commands_[fighter->getTag()].Enabled(true);
}

CMain::tActors CMain::Sort(tActors list) {
    std::ranges::sort(list, {}, &Node::getTag);
    return list;
}

// In a raid those who come later outnumber the places; they take them from the first on.
void CMain::StandAt(CTargetable* fighter, int place) {
    nsUtility::gAbsoluteLocation(
        fighter, CSettings::Location(place % CSettings::kMembers, fighter->Param().AttackRange()));
}

void CMain::Lead(CTargetable* fighter, CTargetable::tRun run) {
    commands_[fighter->getTag()].Push(fighter->RunTo(std::move(run)));
}

// --- The player's side ---

// The guide has an eye on these.
void CMain::SettingPlayer(const tProfileData& owner, CTargetable* fighter) {
    WireAlienOf(owner, fighter, CRoster::kPlayerSide);
    fighter->SetDefendListener([this](const Event& event) {
        DefendListener(event);
        // The value of the blow is added back to get the points before it, so only the blow that
        // crosses 30% is commented. With a maximum of 1000, a blow of 100 that leaves 250 comes
        // from 350 and counts; the next one, from 250, doesn't. Healing is below 0 and gives a
        // still lower figure, so it brings no comment.
        float low = 0.3f * static_cast<float>(event.actor->HitPointMax());
        auto left = static_cast<float>(event.actor->HitPoint());
        if (left < low && left + static_cast<float>(event.defend.value) >= low)
            Comment(CCommentary::kWeakened, event.actor);
    });
    fighter->SetDeadListener([this](const Event& event) {
        SetTouchable(event.actor, false);
        if (event.actor->Type() == kPlayer) ++playersLost_;
        Comment(CCommentary::kFallen, event.actor);
    });
    fighter->SetSpecialAttackListener([this](const Event& event) {
        ++specialAttacksUsed_;
        Comment(CCommentary::kSpecialAttack, event.actor);
    });
    fighter->SetAbnormalListener([this](const Event& event) {
        Comment(event.condition == kStun     ? CCommentary::kStunned
                : event.condition == kPoison ? CCommentary::kPoisoned
                                             : CCommentary::kOtherCondition,
                event.actor);
    });
    fighter->SetAttackElapsedListener([this, fighter](float before, float now) {
        constexpr float kLong = 15;
        // True in the one step that passes 15, so a wait isn't commented again as it goes on.
        if (before < kLong && now >= kLong) Comment(CCommentary::kLongWait, fighter);
    });
}

void CMain::SetupCharacter_Player() {
    CRoster::Members& party = roster_.Players().onField;
    for (int slotId : tUserDeck::Instance().DeckData(CGameTool::MenuData::UseCharaDeck()).slotIds) {
        auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId);
        // Slots without a character that can be made are skipped, so the front is the first who is
        // really there.
        if (CTargetable* player = SetupCharacter_Player(chara.get())) party.emplace_back(player);
    }
    if (!party.empty()) BringsShip(party.front().get());
}

CTargetable* CMain::SetupCharacter_Player(const tUserCharaOne* chara) {
    CPlayer* player = chara ? CPlayer::create(chara) : nullptr;
    if (player) SettingPlayer(tUserStatus::Instance(), player);
    return player;
}

void CMain::SetupCharacter_Helper() {
    const tStageParam* stage = CStatus::CStage::Param();
    if (!stage || !stage->IsPermittedHelper()) return;
    Records<tFriendData> candidates = gHelperCandidates();
    if (candidates.empty()) return;
    const auto& chosen = candidates[CAppTool::RandU(static_cast<uint32_t>(candidates.size()))];
    auto [earliest, latest] = CSettings::HelperAppearanceTime(gHelperType(chosen.get()));
    float time = CAppTool::RandArea(earliest, latest);
    // Only scheduled here: CallHelpers puts the helper into waiting when the time comes.
    if (CTargetable* helper = SetupCharacter_Helper(chosen)) roster_.schedule.push_back({helper, time});
}

CTargetable* CMain::SetupCharacter_Helper(const std::shared_ptr<tFriendData>& owner) {
    CHelper* helper = owner->Chara_Combat() ? CHelper::create(*owner) : nullptr;
    if (!helper) return nullptr;
    SettingPlayer(*owner, helper);
    StandAt(helper, std::min(helper->getTag(), CSettings::kMembers - 1));
    // By this entry Reveal and WaveListener_Arriving tell helpers from other fighters.
    helperFriends_[helper->getTag()] = owner;
    return helper;
}

// --- Enemies ---

void CMain::SetupEnemySet() {
    waveIds_ = gWaveSlots(CStatus::CStage::Param(), tQuestGameData::Instance().roValue);
    // Closes the gaps, so that the index in waveIds_ is the number of the wave.
    std::erase(waveIds_, "");
}

// By the types of their enemies; entries of unknown enemies are left out.
std::multimap<int, CMain::tEntry> CMain::ClassifyEnemies(int wave) const {
    // Entries of one type keep the record's order, as a multimap adds equal keys at the end of
    // their range. A wave out of range or without a record gives an empty map.
    std::multimap<int, tEntry> entries;
    bool exists = wave >= 0 && wave < std::ssize(waveIds_);
    const tEnemyWaveParam* record = exists ? tEnemyWaveParam::Find(waveIds_[wave].c_str()) : nullptr;
    for (int number = 0; record && number < std::ssize(record->sets); ++number) {
        const tEnemyWaveParam::tSet& set = record->sets[number];
        if (const tEnemyParam* enemy = tEnemyParam::Find(set.enemyId))
            entries.emplace(enemy->type, tEntry{number, &set});
    }
    return entries;
}

void CMain::SetupCharacter_Enemy(int wave) {
    // An entry whose type is in none of these lists brings no enemies, so a new type has to be
    // added here.
    SetupCharacter_Enemy(wave, {0, 1}, CZako::create, roster_.SmallEnemies().onField);
    SetupCharacter_Enemy(wave, {2, 3}, CAlien::create, roster_.Aliens().onField);
    SetupCharacter_Enemy(wave, {4}, CBoss::create, roster_.Bosses().onField);
}

CMain::tActors CMain::SetupCharacter_Enemy(int wave, std::initializer_list<int> types, const tCreator& create,
                                           CRoster::Members& list) {
    tActors enemies;
    std::vector<const tEnemyParam*> met;
    for (auto& [type, entry] : ClassifyEnemies(wave)) {
        if (std::ranges::find(types, type) == types.end()) continue;
        const tEnemyWaveParam::tSet& set = *entry.second;
        const tEnemyParam* record = tEnemyParam::Find(set.enemyId);
        tActors ofEntry;
        for (int i = 0; i < set.count; ++i) {
            CTargetable* enemy = create(record);
            if (!enemy) continue;
            enemy->setPosition(set.Location() + placeInRing(i, set.count));
            ofEntry.push_back(enemy);
            met.push_back(record);
        }
        SettingDrop(ofEntry, entry);
        enemies.insert(enemies.end(), ofEntry.begin(), ofEntry.end());
    }
    for (CTargetable* enemy : enemies) {
        Wire(enemy, CRoster::kEnemySide);
        enemy->SetDeadListener([this](const Event& event) {
            SetTouchable(event.actor, false);
            Drop(event.actor);
        });
        list.emplace_back(enemy);
    }
    // met holds a record for each enemy made, so repeats are passed on as often as they came.
    nsUtility::gDiscover(met);
    return enemies;
}

void CMain::RemoveEnemies() {
    for (CTargetable* enemy : roster_.List(CRoster::kPresent | CRoster::kEnemySide)) {
        if (auto panel = touchPanels_.extract(enemy)) panel.mapped()->removeFromParent();
        // A raid boss's gauge hangs on a layer and would stay behind if only the enemy were
        // removed.
        if (nsUI::CHitPoint* gauge = enemy->HitPointGuage()) {
            gauge->removeFromParent();
            std::erase(gauges_, gauge);
        }
        // Attacks are told by their parent, so this must come while they still hang on the enemy.
        std::erase_if(specialAttacks_, [=](auto& attack) { return attack->getParent() == enemy; });
        commands_.erase(enemy->getTag());
        enemy->Terminate();
        enemy->removeFromParent();
    }
    // Last, as the roster holds the enemies while the loop works on them.
    roster_.SmallEnemies() = roster_.Aliens() = roster_.Bosses() = {};
}

}  // namespace nsBattle::nsScene
