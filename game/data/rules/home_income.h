// What the home base earns while the player is away: the gold of the piggy bank and the starlight.
#pragma once

#include <utility>
#include <vector>

#include "game/app/base/time/time.h"

struct tCampaignParam;

namespace CGameTool::MenuData {

int PiggyBankTotal(Time now);
float PiggyBankLoadingRatio(Time now);  // how full it is, from 0 to 1
int PiggyBankSavingsPace_Original();    // in hundredths of gold
float PiggyBankSavingsPace_CalcRate();  // in gold
int PiggyBankLimit();
bool IsCollectablePiggyBank(Time now);
Time PiggyBankRemainTime();  // until it is full

Time StarLightRemainingTime(Time now);
bool IsCollectableStarLight(Time now);
// Each starlight that lies there: since when and until when. A campaign brings several.
std::vector<std::pair<Time, Time>> ExistsStarLight(Time now, const tCampaignParam* campaign);

}  // namespace CGameTool::MenuData

namespace nsGameTool::nsMenuData::nsStarLight {

// The last time it was picked up, and the seconds until the next.
std::pair<Time, Time> GetTimes();

}  // namespace nsGameTool::nsMenuData::nsStarLight
