/*
 * Picks the campaigns that count for given worlds or stages, by narrowing all that run at the time
 * to those that fit a record, the tutorial and the player.
 */
#include "game/data/rules/quest_campaigns.h"

#include "game/data/rules/tutorial_util.h"

namespace CQuestTrait {
namespace {

// Kinds of campaigns, by the bits of their numbers, that concern quests.
constexpr unsigned kOfQuests = 71;

}  // namespace

template <class Record>
std::vector<const tCampaignParam*> SelectCampaigns(Time now, const std::vector<const Record*>& records) {
    std::vector<const tCampaignParam*> campaigns;
    tCampaignParam::Find(now, &campaigns, kOfQuests);
    std::erase_if(campaigns, [&](const tCampaignParam* campaign) {
        bool isForRecord = std::any_of(records.begin(), records.end(), [&](const Record* record) {
            // Records are tested one by one, so an empty list of records yields no campaigns.
            return CCampaignTrait::Contains(campaign, std::vector{record});
        });
        bool isTooEarly = campaign->type == 0 && !CTutorialUtil::IsFinished();
        return isTooEarly || !isForRecord || !CCampaignTrait::Match(campaign, tUserStatus::Instance());
    });
    return campaigns;
}

// The template's body is visible only here, so a further record type needs its own line or it
// won't link.
template std::vector<const tCampaignParam*> SelectCampaigns(Time, const std::vector<const tWorldParam*>&);
template std::vector<const tCampaignParam*> SelectCampaigns(Time, const std::vector<const tStageParam*>&);

}  // namespace CQuestTrait
