/*
 * Lets callers treat a player character and an enemy alike. The object holds a bare pointer to a
 * master record and a type that says which kind it is; CharaParam and EnemyParam are the way back
 * to the real type. Ask builds on them and runs one lambda on whichever record is there, or gives
 * a default when there is none. Values that only one kind has are read from that kind directly,
 * and the other gets a neutral answer.
 */
#include "game/data/master/chara/chara_param_union.h"

#include "game/data/master/chara/ability_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/quest/enemy_param.h"

// A null record makes the union empty, so that a failed lookup can be passed in directly.
CCharaParamUnion::CCharaParamUnion(const tCharaParam* chara)
    : type_(chara ? kChara : kNone), record_(chara) {}
CCharaParamUnion::CCharaParamUnion(const tEnemyParam* enemy)
    : type_(enemy ? kEnemy : kNone), record_(enemy) {}

CCharaParamUnion::CCharaParamUnion(CCharaParamUnion&& other) noexcept { *this = std::move(other); }

CCharaParamUnion& CCharaParamUnion::operator=(CCharaParamUnion&& other) noexcept {
    // The source is left empty. Moving an object onto itself keeps its record, because the old
    // value is written back after the exchange.
    type_ = std::exchange(other.type_, kNone);
    record_ = std::exchange(other.record_, nullptr);
    return *this;
}

// The prefix of the id decides which table is searched. An id that neither table knows leaves the
// present record in place; only null clears it. The assignments build a temporary union from the
// pointer and move it in.
void CCharaParamUnion::SetParam(const char* id) {
    if (!id) return Terminate();
    if (auto* chara = tCharaParam::IsValid(id) ? tCharaParam::Find(id) : nullptr) *this = chara;
    if (auto* enemy = tEnemyParam::IsValid(id) ? tEnemyParam::Find(id) : nullptr) *this = enemy;
}

void CCharaParamUnion::Reset(eType type) {
    // The pointer doesn't know its own type, so it must not outlive a change of type: it would be
    // cast to the wrong record. With the same type the record stays.
    if (type_ != type) record_ = nullptr;
    type_ = type;
}

const tCharaParam* CCharaParamUnion::CharaParam() const {
    // Null also when the type fits but no record is set, as after Reset. Callers therefore test
    // this pointer and not the type.
    return type_ == kChara ? static_cast<const tCharaParam*>(record_) : nullptr;
}
const tEnemyParam* CCharaParamUnion::EnemyParam() const {
    return type_ == kEnemy ? static_cast<const tEnemyParam*>(record_) : nullptr;
}

// What both kinds of records tell in the same way.
template <class Answer, class Get>
Answer CCharaParamUnion::Ask(Answer otherwise, Get get) const {
    // The lambda is compiled for both records, so a field or method that it uses must exist under
    // the same name in tCharaParam and tEnemyParam. Callers with a null default name the answer
    // type, which can't be deduced from nullptr.
    if (auto* chara = CharaParam()) return get(*chara);
    if (auto* enemy = EnemyParam()) return get(*enemy);
    return otherwise;
}

const tCharaBaseParam* CCharaParamUnion::FindBaseParam() const { return tCharaBaseParam::Find(BaseChara()); }
const tSpAttackParam* CCharaParamUnion::FindSpAttackParam() const { return tSpAttackParam::Find(SpAttack()); }
const tRareParam* CCharaParamUnion::FindRareParam() const {
    return CharaParam() ? CharaParam()->FindRareParam() : nullptr;
}
const tDNAParam* CCharaParamUnion::FindDNA(unsigned index) const {
    return CharaParam() ? CharaParam()->FindDnaParam(index) : nullptr;
}
int CCharaParamUnion::DNANum() const { return CharaParam() ? CharaParam()->HaveDNANum() : 0; }
CCharaParamUnion CCharaParamUnion::Evolution() const {
    // After the last stage the result is an empty union, whose Id is null.
    return CharaParam() ? CCharaParamUnion(CharaParam()->FindEvolution()) : CCharaParamUnion();
}

const char* CCharaParamUnion::Id() const {
    return Ask<const char*>(nullptr, [](auto& record) { return record.id; });
}
const char* CCharaParamUnion::Name() const {
    return Ask<const char*>(nullptr, [](auto& record) { return record.name; });
}
const char* CCharaParamUnion::BaseChara() const {
    return Ask<const char*>(nullptr, [](auto& record) { return record.sourceChara.OrNull(); });
}
std::string CCharaParamUnion::Resource() const {
    return Ask<std::string>("", [](auto& record) { return record.Resource(); });
}
unsigned CCharaParamUnion::Element() const {
    auto* base = FindBaseParam();
    // The element belongs to the creature, not to the record itself; 0 is kElementNone.
    return base ? base->element : 0;
}
// A character's record has no level, so it answers 0 here; HitPoint and AttackPoint take the level
// as an argument instead.
int CCharaParamUnion::Level() const { return EnemyParam() ? EnemyParam()->level : 0; }
unsigned CCharaParamUnion::Rare() const { return CharaParam() ? CharaParam()->rare : 0; }
int CCharaParamUnion::Assign() const { return CharaParam() ? CharaParam()->assign : 0; }
unsigned CCharaParamUnion::Production() const { return CharaParam() ? CharaParam()->production : 0; }
int CCharaParamUnion::Size() const { return CharaParam() ? CharaParam()->size : 0; }
float CCharaParamUnion::Scale() const {
    // An empty union has the neutral factor 1, not 0.
    return Ask(1.0f, [](auto& record) { return record.scale; });
}
int CCharaParamUnion::Costume() const {
    return Ask(1, [](auto& record) { return record.costume; });
}
int CCharaParamUnion::Weight() const {
    // This is bodyWeight; the weight field of tCharaParam is a different value.
    return Ask(0, [](auto& record) { return record.bodyWeight; });
}
int CCharaParamUnion::CharacterType() const {
    if (CharaParam()) return 1;
    int type = EnemyParam() ? EnemyParam()->type : 0;
    // Enemy types 3, 4 and 5 become 1, 2 and 3, so an enemy of type 3 answers the same as a
    // character. Other enemies and an empty union give 0.
    return type >= 3 && type <= 5 ? type - 2 : 0;
}

int CCharaParamUnion::HitPoint() const {
    return Ask(0, [](auto& record) { return record.hp; });
}
int CCharaParamUnion::HitPoint(unsigned level) const {
    // Only characters grow along a curve. An enemy's record already holds its final hit points, so
    // the level is ignored.
    return CharaParam() ? CharaParam()->GetHp(level) : HitPoint();
}
int CCharaParamUnion::AttackPoint() const {
    return Ask(0, [](auto& record) { return record.attackPoint; });
}
int CCharaParamUnion::AttackPoint(unsigned level) const {
    // As with HitPoint, the level matters only for a character.
    return CharaParam() ? CharaParam()->GetAtk(level) : AttackPoint();
}
int CCharaParamUnion::AttackCount() const {
    return Ask(0, [](auto& record) { return record.attackCount; });
}
float CCharaParamUnion::AtkWait() const {
    return Ask(0.0f, [](auto& record) { return record.atkWait; });
}
float CCharaParamUnion::Critical() const {
    return Ask(0.0f, [](auto& record) { return record.critical; });
}
bool CCharaParamUnion::IsRangeAttack() const { return AttackType() == 1; }
int CCharaParamUnion::AttackType() const {
    return Ask(0, [](auto& record) { return record.attackType; });
}
int CCharaParamUnion::AttackRange() const {
    return Ask(0, [](auto& record) { return record.AttackRange(); });
}
Rect CCharaParamUnion::AttackRangeAdjustment() const {
    return Ask(Rect(), [](auto& record) { return record.AttackRangeAdjustment(); });
}
int CCharaParamUnion::MoveSpeedLevel() const {
    return Ask(0, [](auto& record) { return record.moveSpeed; });
}
float CCharaParamUnion::MoveSpeed() const {
    // The id shows whether there is a record. Without this test an empty union would get the
    // curve's value for level 0 instead of 0.
    return Id() ? tCurveParam::Find("cv_chara_speed_0000", MoveSpeedLevel()) : 0;
}
int CCharaParamUnion::SearchRangeLevel() const { return EnemyParam() ? EnemyParam()->searchRange : 0; }
float CCharaParamUnion::SearchRange() const {
    // Characters have no search range of their own and get the curve's value at level 0, which
    // need not be 0.
    return Id() ? tCurveParam::Find("cv_chara_search_0000", SearchRangeLevel()) : 0;
}

int CCharaParamUnion::Personality(unsigned kind) const {
    // The bound is tested before Ask because the lambda indexes an array of four.
    return kind < 4 ? Ask(0, [kind](auto& record) { return record.personality[kind]; }) : 0;
}
float CCharaParamUnion::PersonalityAdjustment(unsigned kind) const {
    static const char* const curves[] = {"cv_chara_personality_0000", "cv_chara_personality_0010",
                                         "cv_chara_personality_0020", "cv_chara_personality_0030"};
    // Each step of ten is one place in the curve: 37 reads place 3. Division rounds toward zero,
    // so -5 still reads place 0, while -10 gives -1 and is refused below.
    int index = Personality(kind) / 10;
    // The test of kind has to precede curves[kind], which has four entries.
    return Id() && kind < 4 && index >= 0 ? tCurveParam::Find(curves[kind], index) : 0;
}

const char* CCharaParamUnion::SpAttack() const {
    return Ask<const char*>(nullptr, [](auto& record) { return record.spAtkId.OrNull(); });
}
float CCharaParamUnion::SpAtkPointNeeded() const {
    return Ask(0.0f, [](auto& record) { return record.spAtkPoint; });
}
float CCharaParamUnion::SpAtkPointCharge() const {
    return Ask(0.0f, [](auto& record) { return record.spChargePoint; });
}
int CCharaParamUnion::AbnormalAttackPoint(unsigned kind) const {
    return Ask(0, [kind](auto& record) { return record.AbnormalAttackPoint(kind); });
}
float CCharaParamUnion::AbnormalAttackRate(unsigned kind) const {
    // The default of 0.0f makes the answer a float for both kinds, so the whole numbers of
    // characters are converted: 5 for kind 0, otherwise 0.
    return Ask(0.0f, [kind](auto& record) { return record.AbnormalAttackRate(kind); });
}
int CCharaParamUnion::AbnormalRegistPoint(unsigned kind) const {
    return Ask(0, [kind](auto& record) { return record.AbnormalRegistPoint(kind); });
}
