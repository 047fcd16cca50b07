/*
 * Adds up a kind's original value, food and boost and scales the sum, anew on each call, as the
 * base for the adjustment factor.
 */
#include "game/data/rules/chara/personality.h"

#include <numeric>

#include "game/data/master/string_param.h"
#include "game/data/rules/chara/battle_data.h"

CCharaPersonality::CCharaPersonality() : foodLimit_(tConstParam::Value("eatFoodNumMax", 1)) {}

void CCharaPersonality::Reset() {
    original_.fill(0);
    food_.fill(0);
    boost_.fill(0);
    // A rate of 0 would wipe out the whole value.
    rate_.fill(10000);
}

void CCharaPersonality::Original(const int (&values)[kKinds]) {
    std::copy(std::begin(values), std::end(values), original_.begin());
}

unsigned CCharaPersonality::FoodAll() const { return std::accumulate(food_.begin(), food_.end(), 0u); }

void CCharaPersonality::Boost(unsigned kind, int amount, int rate) {
    boost_[Clamp(kind)] = amount;
    rate_[Clamp(kind)] = rate;
}

int CCharaPersonality::CalcPersonality(unsigned kind) const {
    kind = Clamp(kind);
    // The 64-bit start keeps negative parts from turning unsigned beside the food. 40 + 3 + 7 at
    // 12000 gives 60.
    return (int64_t(original_[kind]) + food_[kind] + boost_[kind]) * rate_[kind] / 10000;
}

float CCharaPersonality::CalcPersonalityAdjustment(unsigned kind) const {
    return CGameTool::BattleData::CalcPersonalityAdjustment(Clamp(kind), CalcPersonality(kind));
}
