/*
 * Reads the piggy bank's figures from the menu's shared data and works out when starlight can be
 * collected. GetTimes supplies the last pickup and the interval, on which both the remaining time
 * and the list of lights rest. Without an event ExistsStarLight gives at most one light, during
 * one it can give several at even steps.
 */
#include "game/data/rules/home_income.h"

#include "game/data/master/event/campaign_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/status.h"

std::pair<Time, Time> nsGameTool::nsMenuData::nsStarLight::GetTimes() {
    return {tUserStatus::Instance().starlightTime, tConstParam::Value("starlightRecoveryTime", 1)};
}

namespace CGameTool::MenuData {
namespace {

tPiggyBank& Bank() { return CMenuTemp::Instance().piggyBank; }

constexpr Time kForEver = 2147483647;

}  // namespace

int PiggyBankTotal(Time now) { return Bank().Total(now); }
float PiggyBankLoadingRatio(Time now) { return Bank().Rate(now); }
int PiggyBankSavingsPace_Original() { return Bank().SavingsPace(); }
float PiggyBankSavingsPace_CalcRate() { return Bank().SavingsPace() / 100.0f; }
int PiggyBankLimit() { return Bank().Limit(); }
bool IsCollectablePiggyBank(Time now) { return Bank().IsCollectable(now); }
Time PiggyBankRemainTime() { return Bank().RemainTime(); }

Time StarLightRemainingTime(Time now) {
    auto [last, interval] = nsGameTool::nsMenuData::nsStarLight::GetTimes();
    // Pickup at 1000, interval 600 and now 1200 leave 400; a clock before the pickup leaves more
    // than 600.
    return now < last || now - last < interval ? last + interval - now : 0;
}

bool IsCollectableStarLight(Time now) { return StarLightRemainingTime(now) == 0; }

std::vector<std::pair<Time, Time>> ExistsStarLight(Time now, const tCampaignParam* campaign) {
    auto [last, interval] = nsGameTool::nsMenuData::nsStarLight::GetTimes();
    Time ready = last + interval;
    std::vector<std::pair<Time, Time>> lights;
    auto* event = campaign ? tEventParam::Find(campaign->eventId) : nullptr;
    if (!event) {
        if (ready <= now) lights.push_back({ready, kForEver});
        return lights;
    }
    Time start = event->StartTime();
    Time end = event->EndTime();
    // A step of at least 1 keeps the loop below moving.
    Time step = std::max(1, campaign->restrictionValue);
    // A light that was ready by the start counts towards the campaign's number.
    if (ready <= start && campaign->value > 0) lights.push_back({ready, kForEver});
    // Start 1000, last pickup 900, step 100 and now 1250 give 1100 and 1200, if end and number
    // allow.
    for (Time time = std::max(start, last) + step;
         time < end && time <= now && lights.size() < campaign->value; time += step)
        lights.push_back({time, end});
    return lights;
}

}  // namespace CGameTool::MenuData
