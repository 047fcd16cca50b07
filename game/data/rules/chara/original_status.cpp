/*
 * Builds a status from an owned character, a rival's, a master record or an enemy, and works out
 * final values. Every way in begins with Reset and reaches StoreParameters once level, awakening
 * and DNA are set, since that reads the parameters for the level into original_. Where there is a
 * rarity, it comes before the DNA, whose slots it counts. Final() then combines original_ with
 * boosts_, which are filled separately, by CalcDNAParamForMenu or the boost functions.
 */
#include "game/data/rules/chara/original_status.h"

#include "game/app/base/numbers.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/dna_rules.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/people/rival.h"
#include "game/data/user/quest/raid.h"

// Leaves original_ alone, because StoreParameters replaces it as a whole.
void CCharaOriginalStatus::Reset() {
    param_.Terminate();
    rarity_ = nullptr;
    dna_.clear();
    level_ = 0;
    addedLevel_ = 0;
    addedLevelLimit_ = 0;
    levelLimit_ = 0;
    luck_ = 0;
    awake_ = 0;
    awakeRate_ = 0;
    personality_.Reset();
    boosts_.fill({});
}

void CCharaOriginalStatus::SetRarity(const CCharaParamUnion& param) {
    param_ = param;
    rarity_ = param_.FindRareParam();
    // Without a rarity both limits keep the 0 from Reset.
    if (!rarity_) return;
    levelLimit_ = rarity_->levelLimit;
    // With 4 stars and a value of 5, 20 levels can be added; if the constant is missing, it is one
    // per star.
    addedLevelLimit_ = rarity_->star * tConstParam::Value("eatFoodNumPerRare", 1);
}

// As many slots as the rarity has, empty ones included.
void CCharaOriginalStatus::SetDNA(const std::vector<std::string>& ids) {
    // An unknown id is stored as null, so those behind it keep their slots.
    for (auto& id : ids) dna_.push_back(tDNAParam::Find(id.c_str()));
    // One slot more than dnaFrameCnt: at 3, two ids become four entries, the last two null.
    // Surplus ids are cut off.
    if (rarity_) dna_.resize(rarity_->dnaFrameCnt + 1);
}

void CCharaOriginalStatus::StoreParameters() {
    if (rarity_) awakeRate_ = tCurveParam::Find(rarity_->awakeCorrectionRateId, awake_);
    for (unsigned kind = 0; kind < CCharaPersonality::kKinds; ++kind)
        personality_.Original(kind, param_.Personality(kind));
    // Added levels count like ordinary ones: level 50 with 5 added reads the parameters at 55.
    unsigned level = level_ + addedLevel_;
    // The order has to follow eBoost, as Final() uses one index for both original_ and boosts_.
    original_ = {param_.HitPoint(level), param_.AttackPoint(level), param_.AttackCount(),
                 static_cast<int>(param_.MoveSpeed())};
}

template <class Chara>
void CCharaOriginalStatus::SetChara(const Chara& chara) {
    Reset();
    SetRarity(tCharaParam::Find(chara.charaId.c_str()));
    level_ = chara.level;
    addedLevel_ = chara.bonusLevel;
    awake_ = chara.TimesAwakened();
    // Raised before the lookup, so dna_ points to the records of the higher levels. After two
    // awakenings, the first two ids go up by one level each where such a record exists.
    SetDNA(nsChara::DNA::AwakeLpUpDNA(awake_, {chara.dnaIds.begin(), chara.dnaIds.end()}));
    personality_.Food(0, chara.siValue);
    personality_.Food(1, chara.moValue);
    personality_.Food(2, chara.mvValue);
    StoreParameters();
}

void CCharaOriginalStatus::SetData(const tUserCharaOne& chara) {
    SetChara(chara);
    // Has to follow SetChara, whose Reset clears the luck.
    luck_ = chara.Luck();
}

void CCharaOriginalStatus::SetData(const tRivalCharaData& chara) { SetChara(chara); }

void CCharaOriginalStatus::SetData(const tCharaParam* chara) {
    Reset();
    SetRarity(chara);
    // A master record has no level of its own, so it takes the highest of its rarity, which
    // SetRarity has just stored.
    level_ = levelLimit_;
    std::vector<std::string> ids;
    if (chara)
        for (const char* id : chara->dna) ids.push_back(id ? id : "");
    SetDNA(ids);
    StoreParameters();
}

void CCharaOriginalStatus::SetData(const tEnemyParam* enemy) {
    Reset();
    param_ = enemy;
    level_ = param_.Level();
    levelLimit_ = 1;
    addedLevelLimit_ = 1;
    // Here entries without a record are left out, so places in dna_ needn't match those in the
    // enemy's list.
    if (enemy)
        for (const char* id : enemy->dna)
            if (auto* dna = tDNAParam::Find(id)) dna_.push_back(dna);
    StoreParameters();
}

void CCharaOriginalStatus::SetData(const tEnemyParam* enemy, const tRaidBossData& boss) {
    SetData(enemy);
    // Replaces what StoreParameters took from the enemy record; set any earlier, the boss's values
    // would be overwritten.
    original_[kHitPoint] = boss.hpMax;
    original_[kAttackPoint] = CRaidTrait::AttackPoint(boss);
}

int CCharaOriginalStatus::Size_Final() const {
    return CAppTool::LimitedSum(param_.Size(), personality_.CalcPersonality(0));
}

// Direct amounts come before the rate, where 10000 means unchanged: 1200 + 100 direct + 50 for
// awakening at a rate of 12000 gives 1620. The product is formed in 64 bits, and a fraction is cut
// off.
int CCharaOriginalStatus::Final(eBoost value, int awake) const {
    const tBoost& boost = boosts_[value];
    return (int64_t(original_[value]) + boost.direct + awake) * boost.rate / 10000;
}

// Either pointer may be null. Without a last evolution the present rarity counts as the last, and
// the result is false.
bool CCharaOriginalStatus::CalcEvolveStage(unsigned* now, unsigned* last) const {
    auto* chara = param_.CharaParam();
    auto* end = chara ? chara->FindLastEvolveCharaParam() : nullptr;
    unsigned lastRare = end ? end->rare : param_.Rare();
    if (now) *now = param_.Rare();
    if (last) *last = lastRare;
    return param_.Rare() < lastRare;
}

namespace {

// Stops at 0, where the unsigned difference would wrap round: 12 eaten with a limit of 10 leaves
// 0.
unsigned Left(unsigned limit, unsigned eaten) { return limit > eaten ? limit - eaten : 0; }

}  // namespace

unsigned CCharaOriginalStatus::Level_BoostFoodEatNum() const { return Left(addedLevelLimit_, addedLevel_); }

unsigned CCharaOriginalStatus::PersonalityFoodEatNum() const {
    return Left(personality_.FoodLimit(), personality_.FoodAll());
}

// A slot from kBoosts up is ignored, here and in the three functions below, so nothing is written
// outside the array.
void CCharaOriginalStatus::SetBoostData_Direct(unsigned slot, int amount) {
    if (slot < kBoosts) boosts_[slot].direct = amount;
}
void CCharaOriginalStatus::AddBoostData_Direct(unsigned slot, int amount) {
    if (slot < kBoosts) boosts_[slot].direct += amount;
}
void CCharaOriginalStatus::SetBoostData_Rate(unsigned slot, int rate) {
    if (slot < kBoosts) boosts_[slot].rate = rate;
}
void CCharaOriginalStatus::AddBoostData_Rate(unsigned slot, int rate) {
    if (slot < kBoosts) boosts_[slot].rate += rate;
}
