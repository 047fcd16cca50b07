/*
 * Works out the gold saved at home from a start time, a pace and a tank limit, instead of counting
 * it up. The figures sit in two caches, one from master constants and one from the player's state,
 * where a zero marks a figure as not yet worked out. Each public getter refreshes first, directly
 * or through Total.
 */
#include "game/data/user/goods/piggy_bank.h"

#include "game/app/base/time/durations.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/status.h"

namespace {

Time Start() { return tUserStatus::Instance().productGoldTime; }

}  // namespace

void tPiggyBank::ResetByNetwork() {
    savingsPace = 0;
    limit = 0;
    fullTime = 0;
}

void tPiggyBank::ResetByMaster() {
    collectableTime = 0;
    addingInterval = 0;
    maxSteps = 0;
    savingsPaceLimit = 0;
}

void tPiggyBank::RefreshByMaster() {
    collectableTime = tConstParam::Value("collectableProductGoldTime", 1);
    // The interval is a divisor here and in Total, so it must be at least 1.
    addingInterval = std::max(1u, tConstParam::Value("productGoldAddingDelimitedTime", 1));
    maxSteps = tConstParam::Value("calcProductGoldDurationLimit", 1) / addingInterval;
    savingsPaceLimit = tConstParam::Value("ProductGold.SavingsPaceLimit", -1);
}

void tPiggyBank::RefreshByNetwork() {
    auto& charas = tUserChara::Instance().charas;
    // Only the first charaMax characters earn; those beyond the capacity add nothing, and a
    // negative capacity counts as 0.
    size_t earners = std::min<size_t>(std::max(0, tUserStatus::Instance().charaMax), charas.size());
    unsigned produced = 0;
    for (size_t i = 0; i < earners; ++i) produced += tCharaParam::Production(charas[i]->charaId.c_str());
    // A pace of 1 when nothing is produced keeps the cache from looking unset.
    savingsPace = produced == 0 ? 1 : std::min(produced, savingsPaceLimit);

    auto* ship = tSpaceshipClassParam::FindClass(CMenuTemp::Instance().MySpaceShipNum());
    // The fallback of 1 likewise keeps the limit from reading as unset.
    limit = ship ? ship->goldTankLimit : 1;

    // The table may limit the pace to 0.
    Time steps = (Time(limit) * 100 + savingsPace - 1) / std::max(savingsPace, 1);
    // Steps are rounded up: limit 50 at pace 30 takes 5029 / 30 = 167 steps. If that is more than
    // maxSteps, saving stops before the tank is full, so there is no full time.
    fullTime = savingsPace == 0 || steps > maxSteps ? kEndless : Start() + steps * addingInterval;
}

// Master figures come first, because the network ones are computed from the interval, the step
// limit and the pace limit.
void tPiggyBank::Refresh(bool force) {
    if (force || !IsEnableCache_Master()) RefreshByMaster();
    if (force || !IsEnableCache_Network()) RefreshByNetwork();
}

int tPiggyBank::Total(Time now) {
    Refresh(false);
    Time first = Start() + addingInterval;
    if (now < first) return 0;
    if (fullTime != kEndless && now >= fullTime) return limit;
    // The first interval already counts as one step. With interval 10 and pace 250, 35 after the
    // start gives 25 / 10 + 1 = 3 steps, and 750 / 100 = 7 gold.
    Time steps = std::min<Time>((now - first) / addingInterval + 1, maxSteps);
    return std::max<Time>(steps, 1) * savingsPace / 100;
}

float tPiggyBank::Rate(Time now) {
    // Total must run before `limit` is read, since it refreshes it.
    int total = Total(now);
    return limit == 0 ? 0 : static_cast<float>(total) / limit;
}

int tPiggyBank::Limit() {
    Refresh(false);
    return limit;
}

int tPiggyBank::SavingsPace() {
    Refresh(false);
    return savingsPace;
}

bool tPiggyBank::IsCollectable(Time now) {
    Refresh(false);
    return now >= Start() + collectableTime;
}

Time tPiggyBank::RemainTime() {
    Refresh(false);
    return fullTime == kEndless ? 0 : fullTime - CGameTool::NowTime();
}
