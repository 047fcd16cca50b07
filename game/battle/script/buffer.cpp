/*
 * Carries a buffer through its life on an actor. Start resets it and acts once, Progress adds up
 * milliseconds and acts again at each interval, and when the time is over it purges the ability
 * and stops. The script runs beside these steps and calls back to play effects or set a tint. Stun
 * and poison keep this course but work out their own length, and each changes one step: stun what
 * happens as time passes, poison what happens when it acts.
 */
#include "game/battle/script/buffer.h"

#include "game/app/script/lua.h"
#include "game/battle/actor/targetable.h"
#include "game/battle/lua/modules.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/script/settings.h"
#include "game/data/master/chara/ability_param.h"
#include "game/ui/xae/xae_manager.h"

namespace nsBattle::nsScript {

using nsCharacter::tParamOne;

// Defined here because the header only declares CAppLua, and its unique_ptr needs the whole type
// to delete it.
CBuffer::CBuffer() = default;
CBuffer::~CBuffer() = default;

CBuffer* CBuffer::create(const tBuffParam* record) {
    auto* buffer = makeRef<CBuffer>();
    buffer->initWithParam(record);
    return buffer;
}

void CBuffer::initWithParam(const tBuffParam* record) {
    record_ = record;
    ability_ = record ? record->FindAbility() : nullptr;
    // Dropping the script makes the next call load the one that belongs to the new record.
    script_ = nullptr;
}

void CBuffer::SetSource(CTargetable* source) { source_ = source; }
void CBuffer::SetTarget(CTargetable* target) { target_ = target; }

std::string CBuffer::Name() const { return record_ ? record_->name.str() : ""; }
int CBuffer::Type() const { return record_ ? record_->type : kUnlisted; }
int CBuffer::ExecTime() const { return record_ ? record_->time : 0; }
// A buffer without an ability is the same as no other, not even itself.
bool CBuffer::IsSame(const CBuffer& other) const { return ability_ && ability_->IsSame(other.ability_); }

// The script is loaded when it is first needed: every actor has a stun and a poison, and few ever suffer
// them.
void CBuffer::CallScript(const char* function) {
    if (!record_ || !record_->script) return;
    if (!script_) {
        script_ = CAppLua::create("lua/buffer/" + record_->script + ".lua", tolua_vexaBuffer_open);
        // A bare pointer is enough, as the buffer owns the script and outlives it.
        script_->SetGlobal("gInstance", static_cast<void*>(this));
        script_->SetGlobal("HEAD", HEAD);
        script_->SetGlobal("FOOT", FOOT);
        script_->SetGlobal("ON", ON);
        script_->SetGlobal("OFF", OFF);
    }
    script_->Func(function);
}

// --- Its time ---

void CBuffer::Start() {
    elapsed_ = tick_ = 0;
    enabled_ = true;
    // Cleared before `begin`, so that a colour set there is kept.
    tint_.reset();
    Update();
    CallScript("begin");
    AbilityExec();
}

void CBuffer::Progress(float time) {
    if (!enabled_) return;
    // Time comes in seconds and is kept in whole milliseconds: 0.5 adds 500.
    elapsed_ = gTruncate(static_cast<float>(elapsed_) + time * 1000);
    tick_ = gTruncate(static_cast<float>(tick_) + time * 1000);
    // luaSetColor only stores the colour; it reaches the actor here, at every step.
    if (tint_ && target_) target_->setColor(*tint_);
    if (!record_) return;

    // A long step catches up: with an interval of 1000 and a tick of 2500 it acts twice and keeps
    // 500. An interval of 0 never acts, as it would loop for ever. enabled_ is tested each time
    // because acting may stop the buffer.
    while (enabled_ && record_->interval > 0 && tick_ >= record_->interval) {
        tick_ -= record_->interval;
        CallScript("exec");
        AbilityExec();
    }
    // Tested after the intervals, so one that falls due at the very end still acts. The ability is
    // purged here because Stop leaves it.
    if (enabled_ && elapsed_ >= ExecTime()) {
        AbilityPurge();
        Stop();
    }
}

void CBuffer::Stop() {
    CallScript("finish");
    if (tint_ && target_) target_->setColor(Color3::kWhite);
    // Looping effects would never end by themselves; the others may play out.
    StopEffects([](auto& entry) { return entry.second.loops; });
    enabled_ = false;
}

void CBuffer::AbilityExec() {
    if (ability_ && target_) target_->BuffAbilityRegist(ability_);
}

void CBuffer::AbilityPurge() {
    if (ability_ && target_) target_->BuffAbilityPurge(ability_);
}

// --- Its effects ---

template <class Test>
void CBuffer::StopEffects(Test test) {
    std::erase_if(effects_, [&](auto& entry) {
        if (!test(entry)) return false;
        // Detached while the map still holds the node, before its entry is erased.
        entry.second.node->removeFromParent();
        return true;
    });
}

// Also frees the names of ended effects, since luaPlay ignores a name that is still listed.
void CBuffer::Update() {
    StopEffects([](auto& entry) { return entry.second.node->IsFinished(); });
}

void CBuffer::luaPlay(const char* name, int position, float x, float y, int loop) {
    if (!name || effects_.contains(name)) return;
    CAppXae* effect = CAppXae::create(CAppXae::FixName(name));
    effects_[name] = {effect, loop == ON};
    effect->Play(0, loop == ON);
    if (!target_) return;

    float scale = CSettings::CharacterScale();
    // The effect becomes a child of the actor, so its place is in the actor's own units: a hit
    // height of 300 at a vertical scale of 0.5 gives 600.
    float height = position == HEAD ? target_->HitRect().height / target_->getScaleY() : 0;
    effect->setPosition(scale * x, height + scale * y);
    // Undoes the character scale that the effect would take over from its parent: 0.5 is met with
    // 2.
    effect->setScale(1 / scale);
    target_->addChild(effect);
    // One that plays once may outlast the buffer.
    if (loop != ON) CAppXaeManager::Regist(effect);
}

void CBuffer::luaStop(const char* name) {
    if (name) StopEffects([name](auto& entry) { return entry.first == name; });
}

// --- Stun and poison ---

int CAbnormal::AdjustedTime(int givenPair, int takenPair) const {
    // Named with its class on purpose: the virtual ExecTime of stun and poison calls this method
    // and would never return.
    int time = CBuffer::ExecTime();
    auto adjust = [&](const CTargetable* actor, int index) {
        if (!actor) return;
        tParamOne::tPair pair = actor->Status().final.extras[index];
        // The fixed part is added first, then the rate. From 5000, a value of 1000 and a rate of
        // -0.5 give 3000; neither part can take the time below 0. The bearer's pair works on what
        // the giver's has left.
        time = std::max(0, gSum(time, pair.value));
        time = gTruncate(static_cast<float>(time) * std::max(0.0f, 1 + gRate(pair.rate)));
    };
    adjust(GetSource(), givenPair);
    adjust(GetTarget(), takenPair);
    return time;
}

namespace nsAbnormal {

bool CStun::init() {
    initWithParam(tBuffParam::Find("buff_jp_stun_01"));
    return true;
}

int CStun::ExecTime() const { return AdjustedTime(tParamOne::kStunTimeGiven, tParamOne::kStunTimeTaken); }

void CStun::Progress(float time) {
    CBuffer::Progress(time);
    // Repeated at every step, not just at the start.
    if (GetTarget()) GetTarget()->Unthink();
}

bool CPoison::init() {
    initWithParam(tBuffParam::Find("buff_jp_poison_01"));
    return true;
}

int CPoison::ExecTime() const {
    return AdjustedTime(tParamOne::kPoisonTimeGiven, tParamOne::kPoisonTimeTaken);
}

// Replaces the granting of an ability with damage. A maximum of 5020 gives a base of 100, and one
// below 50 gives 0. Without a giver the victim counts as its own attacker.
void CPoison::AbilityExec() {
    CTargetable* victim = GetTarget();
    if (!victim) return;
    nsDamage::tData tick{.base = gTruncate(static_cast<float>(victim->HitPointMax()) * 0.02f),
                         .location = nsUtility::gAbsoluteCenter(victim),
                         .attacker = GetSource() ? GetSource() : victim,
                         .defender = victim};
    nsDamage::gCalculate(&tick, nsDamage::kPoisonTick, nsDamage::kCaseColumn);
    victim->Defend(tick);
}

}  // namespace nsAbnormal
}  // namespace nsBattle::nsScript
