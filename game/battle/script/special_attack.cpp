/*
 * Runs one special attack from its script's cut-in to its last hit. Start() enters Begin, and the
 * state machine goes on to Exec and End as the script functions return; Progress() must be called
 * each frame to drive script, states and effects. The subjects are chosen when Begin starts, and
 * each trigger or effect afterwards can narrow that set but not widen it. Hits, healing and buffs
 * all go through luaTrigger(), which counts down triggersLeft_. Owner, target and subjects are
 * held weakly, since actors may vanish while the attack runs.
 */
#include "game/battle/script/special_attack.h"

#include <algorithm>

#include "game/app/base/text/text.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/particle.h"
#include "game/app/stage/screen.h"
#include "game/battle/actor/targetable.h"
#include "game/battle/direction/appeared_ship.h"
#include "game/battle/lua/modules.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/script/settings.h"
#include "game/ui/xae/xae.h"

namespace nsBattle::nsScript {
namespace {

using namespace nsUtility;
using nsCharacter::CTargetable;
using nsCharacter::tActors;
using S = CSpecialAttack;

constexpr std::pair<const char*, int> kGlobals[] = {
    {"XAE", S::XAE},
    {"PARTICLE", S::PARTICLE},
    {"OWNER", S::OWNER},
    {"FULL", S::FULL},
    {"UNIT", S::UNIT},
    {"UNIT_INS", S::UNIT_INS},
    {"MULTI", S::MULTI},
    {"MULTI_INS", S::MULTI_INS},
    {"NEAR", S::NEAR},
    {"FAR", S::FAR},
    {"ON", S::ON},
    {"OFF", S::OFF},
    {"SCALE_OWNER", S::SCALE_OWNER},
    {"SCALE_NONE", S::SCALE_NONE},
    {"SCALE_TARGET", S::SCALE_TARGET},
};

// The record's byte that says whom the attack reaches. The basis is the target, or on its own side the owner.
enum nSubject : unsigned {
    kBasis = 1,
    kWeakest = 2,
    kAfflicted = 4,
    kAroundOwner = 8,  // else around the basis
    // Three bits that hold one number, not three flags: kLarge, 0x30, contains the bits of kSmall
    // and kMiddle. Compare only after masking. A subject of 0x32, for example, means the weakest
    // and everyone within the large range.
    kRangeKind = 0x70,
    kOwnSide = 0x80,
};
enum eRangeKind : unsigned { kSmall = 0x10, kMiddle = 0x20, kLarge = 0x30, kEverybody = 0x40, kExtra = 0x50 };
// With kOther a trigger does neither damage nor healing, but the last one still gives the buffs.
enum eTrigger { kDamages, kRecovers, kOther };
enum nCure { kCuresStun = 1, kCuresPoison = 2 };

// Among those of the settings; -1 when it doesn't go by distance.
int RangeOf(unsigned subject) {
    constexpr std::pair<unsigned, int> kRanges[] = {{kSmall, tSettings::RANGE_S},
                                                    {kMiddle, tSettings::RANGE_M},
                                                    {kLarge, tSettings::RANGE_L},
                                                    {kExtra, tSettings::RANGE_EX_1}};
    for (auto [kind, range] : kRanges)
        if (kind == (subject & kRangeKind)) return range;
    // Reached for kEverybody and for a record without a range kind.
    return -1;
}

float Health(const CTargetable* actor) {
    // A share, not an amount: 30 of 120 points is 0.25 and ranks as weaker than 20 of 40. The
    // floor of 1 prevents a division by zero.
    return static_cast<float>(actor->HitPoint()) / static_cast<float>(std::max(1, actor->HitPointMax()));
}

// Takes the effect out of the scene before the list drops its reference, so the pointer is still
// good for removeFromParent().
template <class Effect, class Test>
void Remove(std::vector<RefPtr<Effect>>& effects, Test test) {
    std::erase_if(effects, [&](auto& effect) {
        if (!test(effect)) return false;
        effect->removeFromParent();
        return true;
    });
}

}  // namespace

CSpecialAttack::CSpecialAttack() = default;
// The effects hang on layers or actors rather than on this widget, so they would stay in the scene
// if they were not removed here.
CSpecialAttack::~CSpecialAttack() { Stop(); }

CSpecialAttack* CSpecialAttack::create(const tSpAttackParam* record) {
    auto* attack = makeRef<CSpecialAttack>();
    return attack && attack->initWithParam(record) ? attack : nullptr;
}

bool CSpecialAttack::init() {
    auto begin = [this] {
        // The listener is called before the subjects are chosen, so whatever it changes about the
        // actors already counts.
        began_();
        tActors subjects = SubjectCharacters();
        subjects_.assign(subjects.begin(), subjects.end());
        script_.Run("begin", [this] { states_.State(tState::Exec); });
    };
    auto exec = [this] { script_.Run("exec", [this] { states_.State(tState::End); }); };
    auto end = [this] {
        // Counts with a copy, because luaTrigger() lowers triggersLeft_ itself.
        for (int left = triggersLeft_; left > 0; --left) luaTrigger();
        // Comes before Idle, so IsFinished() is still false while the listener runs.
        ended_();
        states_.State(tState::Idle);
    };
    states_.Regist(tState::Begin, {.begin = begin});
    states_.Regist(tState::Exec, {.begin = exec});
    states_.Regist(tState::End, {.entry = end});
    states_.State(tState::Idle);

    // The place from which effects for the whole screen count.
    Node* corner = Node::create();
    corner->setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
    // Kept as the user object so that luaPlay() can fetch it as the place for FULL.
    setUserObject(corner);
    return Widget::init();
}

bool CSpecialAttack::initWithParam(const tSpAttackParam* record) {
    if (!record || !record->script) return false;
    // Copied, so the caller's record need not outlive the attack.
    record_ = *record;
    script_.Open("lua/chara_sp/" + record->script + ".lua", tolua_vexaSpecialAttack_open, this);
    for (auto [name, value] : kGlobals) script_.Host().SetGlobal(name, value);
    return true;
}

void CSpecialAttack::SetOwner(CTargetable* owner) { owner_ = owner; }
void CSpecialAttack::SetTarget(CTargetable* target) { target_ = target; }

// --- Its course ---

void CSpecialAttack::Start() {
    // A record with a count of 0 still makes one hit.
    triggersLeft_ = std::max(record_.count, 1);
    states_.State(tState::Begin);
}

void CSpecialAttack::Progress(float time) {
    // Waiting time is counted down first and the script resumed last. The state update between
    // them may have ended the attack, hence the test before resuming.
    script_.CountDown(time);
    motionLeft_ = std::max(0.0f, motionLeft_ - time);
    states_.Update();
    auto hasEnded = [](auto& effect) { return effect->IsFinished(); };
    Remove(effects_, hasEnded);
    Remove(particles_, hasEnded);
    if (!IsFinished()) script_.ResumeIfDue();
}

void CSpecialAttack::Stop() {
    script_.Stop();
    // Goes straight to Idle, past End, whose entry would make the remaining hits and call the
    // ended listener.
    states_.State(tState::Idle);
    motionLeft_ = 0;
    auto any = [](auto&) { return true; };
    Remove(effects_, any);
    Remove(particles_, any);
}

// --- Whom it reaches ---

CTargetable* CSpecialAttack::Basis() const {
    return record_.subject & kOwnSide ? owner_.get() : target_.get();
}

CTargetable* CSpecialAttack::RangeBasis() const {
    return record_.subject & kAroundOwner ? owner_.get() : Basis();
}

bool CSpecialAttack::IsRangeBasis(const CTargetable* actor) const {
    return actor && RangeBasis() && RangeBasis()->getTag() == actor->getTag();
}

// Without a range kind the index is -1, which the settings answer with 0.
float CSpecialAttack::Radius() const { return CSettings::SpecialAttackRange(RangeOf(record_.subject)); }

// Picks the single subjects first and takes each out of the others, so nobody is chosen twice.
// With subject 0x13, the basis is taken, then the weakest of those who remain, then whoever else
// is within the small range.
tActors CSpecialAttack::SubjectCharacters() const {
    const unsigned subject = record_.subject;
    auto& getter = subject & kOwnSide ? friends_ : targets_;
    tActors others = getter ? getter() : tActors(), chosen;
    auto choose = [&](tActors::iterator actor) {
        // The basis may be missing from the list, or nobody may be left to choose from.
        if (actor == others.end()) return;
        chosen.push_back(*actor);
        others.erase(actor);
    };

    if (subject & kBasis) choose(std::ranges::find(others, Basis()));
    if (subject & kWeakest) choose(std::ranges::min_element(others, {}, Health));
    if (subject & kAfflicted) {
        auto afflicted = std::ranges::find_if(others, &CTargetable::IsAbnormal);
        // If nobody left is afflicted, the first of them is taken, so the place isn't lost.
        choose(afflicted != others.end() ? afflicted : others.begin());
    }
    Vec2 centre = gAbsoluteCenter(RangeBasis());
    float reach = Radius() * (owner_ ? owner_->getScaleX() / CSettings::CharacterScale() : 1);
    for (CTargetable* actor : others) {
        // The distance goes to the nearest point of the actor's box, so touching its edge is
        // enough. The test for a range matters: with a radius of 0, an actor whose box holds the
        // centre would otherwise still be chosen.
        if ((subject & kRangeKind) == kEverybody ||
            (RangeOf(subject) >= 0 &&
             centre.distance(gNearestLocation(gAbsoluteBoundingBox(actor), centre)) <= reach))
            chosen.push_back(actor);
    }
    // By tags, not by addresses: the order decides who gets which lot, and a battle must run the same way
    // twice.
    std::ranges::sort(chosen, {}, &Node::getTag);
    return chosen;
}

// Keeps those who are chosen both now and before. Somebody who walks into reach after the start is
// not hit, and one who has dropped out doesn't come back.
tActors CSpecialAttack::NarrowSubjects() {
    tActors left = SubjectCharacters();
    std::erase_if(left, [&](CTargetable* actor) {
        return std::ranges::none_of(subjects_, [actor](auto& subject) { return subject.get() == actor; });
    });
    subjects_.assign(left.begin(), left.end());
    return left;
}

// --- What it does to them ---

void CSpecialAttack::luaTrigger() {
    tActors subjects = NarrowSubjects();
    // The subjects are narrowed even when no hit is left; beyond that, surplus calls from the
    // script do nothing.
    if (triggersLeft_ == 0) return;
    // Buffs come once, with the last hit and before its damage. With a count of 3, it is the third
    // call that gives them.
    if (--triggersLeft_ == 0) AddBuffers(subjects);
    // Damage and healing use the owner without further checks, whereas buffs are requested even
    // when he is gone.
    if (!owner_) return;
    if (record_.trigger == kDamages) TriggerDamage(subjects);
    if (record_.trigger == kRecovers) TriggerRecovery(subjects);
}

// A fixed amount of 1 or more wins over the owner's strength. Needs an owner in the other case,
// which luaTrigger() has made sure of.
int CSpecialAttack::Amount() const {
    if (record_.amount >= 1) return record_.amount;
    return gTruncate(static_cast<float>(owner_->Strength()) * gRate(record_.strengthRate));
}

unsigned CSpecialAttack::Flags() const { return roots_ == kAbility ? 0u : nsDamage::kEverything; }

void CSpecialAttack::TriggerDamage(const tActors& subjects) {
    // Each strike turns the owner to its subject, so his former target is kept and put back after
    // the loop.
    CTargetable *owner = owner_.get(), *formerTarget = owner->Target();
    const nsDamage::tCase kind = record_.amount >= 1 ? nsDamage::kSpecialFixed : nsDamage::kSpecialRate;
    const nsDamage::tData model{.base = Amount(),
                                .stunPoint = record_.stunPoint,
                                .poisonPoint = record_.poisonPoint,
                                .attacker = owner};
    int absorbed = 0;
    for (CTargetable* subject : subjects) {
        owner->FixTarget(subject);
        // The function refers to locals and adds to absorbed, which is read after the loop, so it
        // has to run before Strike() returns.
        owner->Strike(subject, [&] {
            nsDamage::tData hit = model;
            // An attack on everybody has no direction: the hit is placed by the subject's own
            // centre, otherwise on the side nearest to the range basis.
            CTargetable* from = (record_.subject & kRangeKind) == kEverybody ? subject : RangeBasis();
            hit.location = gNearestLocation(gAbsoluteBoundingBox(subject), gAbsoluteCenter(from));
            hit.defender = subject;
            nsDamage::gCalculate(&hit, kind, Flags());
            // luaTrigger() has already counted this hit, so 0 means that it is the last one.
            if (triggersLeft_ > 0) hit.knockback = 0;  // they stay for the next hit
            subject->Defend(hit);
            // The rate is in ten-thousandths: 3000 worked at a rate of 500 gives back 150. The
            // product is taken in 64 bits because it may not fit into an int.
            absorbed = gSum(absorbed, int64_t(hit.working) * record_.absorptionRate / 10000);
            return hit.final;
        });
    }
    owner->FixTarget(formerTarget);
    // A negative final value heals. Nothing is sent when the sum comes to less than 1.
    if (absorbed >= 1) owner->Defend({.final = -absorbed, .location = gAbsoluteCenter(owner)});
}

void CSpecialAttack::TriggerRecovery(const tActors& subjects) {
    const nsDamage::tCase kind = record_.amount >= 1 ? nsDamage::kRecoveryFixed : nsDamage::kRecoveryRate;
    const int amount = Amount();
    for (CTargetable* subject : subjects) {
        // Healing is damage below zero, so it takes the same path through gCalculate() and
        // Defend().
        nsDamage::tData healing{.base = -amount,
                                .location = gAbsoluteCenter(subject),
                                .attacker = owner_.get(),
                                .defender = subject};
        nsDamage::gCalculate(&healing, kind, Flags());
        subject->Defend(healing);
        owner_->Account(subject, healing.final);
        // The cures are bits, so a value of 3 lifts both poison and stun.
        if (record_.cure & kCuresPoison) subject->RequestAbnormalPurge(kPoison);
        if (record_.cure & kCuresStun) subject->RequestAbnormalPurge(kStun);
    }
}

void CSpecialAttack::AddBuffers(const tActors& subjects) {
    // The record lists the ids in one string, parted by bars; each subject gets every one of them.
    std::vector<std::string> ids = CAppTool::split(record_.buffIds.str(), "|");
    for (CTargetable* subject : subjects)
        for (auto& id : ids) subject->RequestAddBuffer(tBuffParam::Find(id.c_str()), owner_.get());
}

// --- What it shows ---

void CSpecialAttack::luaPlay(int kind, const tPlayInfo& info) {
    if (!showsEffects_ || (kind != XAE && kind != PARTICLE) || !info.name) return;
    // Done for each kind of target, so even an effect on the owner alone forgets subjects who have
    // dropped out, and later triggers miss them.
    tActors subjects = NarrowSubjects();
    switch (info.target) {
        case OWNER:
            return Emit(kind, info, owner_.get());
        case FULL:
            return Emit(kind, info, static_cast<Node*>(getUserObject()));
        case UNIT:
        case UNIT_INS:
            return Emit(kind, info, Basis());
        case MULTI:
        case MULTI_INS:
            for (CTargetable* subject : subjects) Emit(kind, info, subject);
    }
}

void CSpecialAttack::Emit(int kind, const tPlayInfo& info, Node* place) {
    bool hangsOnIt = info.target == OWNER || info.target == UNIT_INS || info.target == MULTI_INS;
    // FAR goes before hanging on an actor: UNIT_INS with FAR lands in the background layer. A
    // place that has gone is caught by the next line.
    Node* parent = info.layer == FAR ? BackgroundLayer() : hangsOnIt ? place : ForegroundLayer();
    if (!place || !parent) return;

    Node* node;
    if (kind == XAE) {
        // The list's reference lets Progress() remove the effect when it has finished and Stop()
        // remove it early.
        CAppXae* effect = effects_.emplace_back(CAppXae::create(CAppXae::FixName(info.name))).get();
        effect->Play();
        effect->pPlayer()->SetStretchingTexel(true);
        node = effect;
    } else {
        node = particles_.emplace_back(CAppParticle::create(CAppParticle::FixName(info.name))).get();
    }
    parent->addChild(node);

    Node* influencer = info.scaleMode == SCALE_NONE     ? nullptr
                       : info.scaleMode == SCALE_TARGET ? place
                                                        : owner_.get();
    Vec2 scale{1, 1};
    if (influencer)
        scale = Vec2{std::abs(influencer->getScaleX()), std::abs(influencer->getScaleY())} /
                std::abs(CSettings::CharacterScale());
    // The place is held weakly: when the actor goes, the effect stays where it last was. The
    // scaled offset is fixed at the start.
    auto follow = [node, place = WeakPtr(place),
                   offset = Vec2{info.offset.x * scale.x, info.offset.y * scale.y}](float) {
        if (place) gAbsoluteLocation(node, gAbsoluteLocation(place.get()) + offset);
    };
    // Called once directly, since without tracking nothing else would place the effect.
    follow(0);
    if (info.tracking == ON) node->schedule("tracking", follow, 1 / 60.0f);
    node->setRotation(info.rotation);
    node->setScale(scale.x * info.scale.x, scale.y * info.scale.y);
}

void CSpecialAttack::luaPlaySE(const char* name) {
    if (name) gPlaySE(name);
}

void CSpecialAttack::luaSpaceship(float seconds, int withFrame) {
    if (!ForegroundLayer()) return;
    auto* ship =
        nsDirection::CAppearedShip::create(owner_ ? owner_->Spaceship() : "", seconds, withFrame == ON);
    ship->setFlippedX(true);
    ForegroundLayer()->addChild(ship);
}

void CSpecialAttack::luaShake(const char* effect, const char* layer) {
    if (effect && layer) shake_(effect, layer);
}

void CSpecialAttack::luaMotion() {
    // IsFinished() stays false until these seconds have run out, even if the script has ended
    // earlier.
    if (motion_) motionLeft_ = motion_();
}

}  // namespace nsBattle::nsScript
