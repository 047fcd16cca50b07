// Which campaigns count for worlds or stages, for this player.
#pragma once

#include "game/data/master/event/campaign_trait.h"

namespace CQuestTrait {

// Those about quests that are in force for this player.
std::vector<const tCampaignParam*> SelectCampaigns(Time now);
// Of these, those that are for one of the records at least, in the order of the campaigns.
template <class Record>
std::vector<const tCampaignParam*> SelectCampaigns(Time now, const std::vector<const Record*>& records);

// What a stage costs under them.
int GetCost(Time now, const tStageParam& stage);

// Those for any planet of the story, of which the list of planets tells the first; and the others of a world.
std::vector<const tCampaignParam*> SelectPlanetCampaigns(Time now);
std::vector<const tCampaignParam*> SelectOwnCampaigns(Time now, const tWorldParam* world);

}  // namespace CQuestTrait
