/*
 * Narrows the campaigns about quests down to those that concern certain worlds or stages. The
 * plain SelectCampaigns makes the base list; the template filters it by records, and the cost of a
 * stage and both planet functions build on that.
 */
#include "game/data/rules/quest/quest_campaigns.h"

#include "game/data/rules/tutorial_util.h"

namespace CQuestTrait {

std::vector<const tCampaignParam*> SelectCampaigns(Time now) {
    constexpr unsigned kAboutQuests = 71;  // the bits of their kinds
    std::vector<const tCampaignParam*> campaigns = CCampaignTrait::Select(now, kAboutQuests);
    // Campaigns of type 0 are held back until the tutorial is finished, and so don't count in
    // GetCost before then either.
    if (!CTutorialUtil::IsFinished())
        std::erase_if(campaigns, [](const tCampaignParam* campaign) { return campaign->type == 0; });
    return campaigns;
}

template <class Record>
std::vector<const tCampaignParam*> SelectCampaigns(Time now, const std::vector<const Record*>& records) {
    std::vector<const tCampaignParam*> campaigns = SelectCampaigns(now);
    // One matching record is enough to keep a campaign. With no records at all none_of is true, so
    // nothing remains.
    std::erase_if(campaigns, [&](const tCampaignParam* campaign) {
        return std::none_of(records.begin(), records.end(), [&](const Record* record) {
            return CCampaignTrait::Contains(campaign, std::vector{record});
        });
    });
    return campaigns;
}

template std::vector<const tCampaignParam*> SelectCampaigns(Time, const std::vector<const tWorldParam*>&);
template std::vector<const tCampaignParam*> SelectCampaigns(Time, const std::vector<const tStageParam*>&);

int GetCost(Time now, const tStageParam& stage) {
    // The record type is spelled out because it can't be deduced from a list in braces.
    return CCampaignTrait::GetCost(SelectCampaigns<tStageParam>(now, {&stage}), &stage);
}

std::vector<const tCampaignParam*> SelectPlanetCampaigns(Time now) {
    std::vector<const tWorldParam*> planets = tWorldParam::Select(now);
    std::erase_if(planets, [](auto* world) { return world->eventType != tWorldParam::kNormal; });
    return SelectCampaigns(now, planets);
}

std::vector<const tCampaignParam*> SelectOwnCampaigns(Time now, const tWorldParam* world) {
    auto campaigns = SelectCampaigns<tWorldParam>(now, {world});
    // Removes just the first planet campaign; others that also cover this world stay.
    if (auto all = SelectPlanetCampaigns(now); !all.empty()) std::erase(campaigns, all.front());
    return campaigns;
}

}  // namespace CQuestTrait
