#pragma once

#include "game/data/master/event/campaign_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/user/status.h"

// Which campaigns count for a player, a world or a stage, and what they say.
class CCampaignTrait {
public:
    enum tOptions { kAnyLines = 0, kSingleLine = 1 };
    using Ids = std::vector<std::string>;
    using Text = std::pair<std::string, bool>;  // false when the campaign has nothing to say
    template <class Record>
    using Records = std::vector<const Record*>;

    // Whether the player's level fits.
    static bool Match(const tCampaignParam* campaign, const tUserStatus& status);
    // Those of some types (`tCampaignParam::Find`) that are in force for this player.
    static Records<tCampaignParam> Select(Time now, unsigned types);
    // What the campaign is for, in byte order.
    static Ids GetTargetIds(const tCampaignParam* campaign);
    template <class Record>
    static Ids GetIds(const Records<Record>& records) {
        Ids ids;
        for (auto* record : records) ids.push_back(record->id);
        return ids;
    }
    // Whether it is for all of them. A campaign for a world is one for its stages.
    static bool Contains(const Ids& targets, const Ids& ids);
    static bool Contains(const tCampaignParam* campaign, const Records<tWorldParam>& worlds);
    static bool Contains(const tCampaignParam* campaign, const Records<tStageParam>& stages);

    // What a battle costs under the best of the campaigns.
    static int GetCost(const Records<tCampaignParam>& campaigns, const tStageParam* stage);
    static int GetCost(const Records<tCampaignParam>& campaigns, const tChallengeEventParam* step);

    // The campaign's texts for a world or stage, with the figures filled in.
    static Text GetMessage(const tCampaignParam* campaign, const tWorldParam* world, tOptions options);
    static Text GetMessage(const tCampaignParam* campaign, const tStageParam* stage, tOptions options);
    static Text GetDetail(const tCampaignParam* campaign, const tWorldParam* world, tOptions options);
    static Text GetDetail(const tCampaignParam* campaign, const tStageParam* stage, tOptions options);
};
