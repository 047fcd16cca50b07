// Which campaigns count for worlds or stages, for this player.
#pragma once

#include "game/data/master/event/campaign_trait.h"

namespace CQuestTrait {

// Kinds of campaigns, by the bits of their numbers, that concern quests.
inline constexpr unsigned kCampaignTypes = 71;

// Those that are for one of the records at least, in the order of the campaigns.
template <class Record>
std::vector<const tCampaignParam*> SelectCampaigns(Time now, const std::vector<const Record*>& records);

// Those for any planet of the story, of which the list of planets tells the first; and the others of a world.
std::vector<const tCampaignParam*> SelectPlanetCampaigns(Time now);
std::vector<const tCampaignParam*> SelectOwnCampaigns(Time now, const tWorldParam* world);

}  // namespace CQuestTrait
