// Which campaigns count for worlds or stages, for this player.
#pragma once

#include "game/data/master/campaign_trait.h"

namespace CQuestTrait {

// Those that are for one of the records at least, in the order of the campaigns.
template <class Record>
std::vector<const tCampaignParam*> SelectCampaigns(Time now, const std::vector<const Record*>& records);

}  // namespace CQuestTrait
