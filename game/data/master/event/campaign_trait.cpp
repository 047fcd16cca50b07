/*
 * Picks the campaigns that count for the player, checks what they cover, works out the reduced
 * cost and fills in their texts. Select narrows by time and type first and then by the player's
 * level. The Contains overloads for records gather ids and pass them to the one for plain ids,
 * which needs sorted targets. Cost and texts share costUnder, so the figure in a text is rounded
 * just like the cost that is charged under the same campaign.
 */
#include "game/data/master/event/campaign_trait.h"

#include "game/app/base/text/text.h"
#include "game/data/master/comparison.h"
#include "game/data/master/string_param.h"

namespace {

// Campaigns don't add up: the one of type 0 with the lowest value counts alone. Without any of
// that type the cost stays as it is.
int costUnder(const CCampaignTrait::Records<tCampaignParam>& campaigns, int cost) {
    const tCampaignParam* best = nullptr;
    for (auto* campaign : campaigns)
        if ((campaign->type & 255) == 0 && (!best || campaign->value < best->value)) best = campaign;
    if (!best) return cost;
    // The product is made in 64 bits because a cost times ten-thousandths can outgrow an int.
    int64_t scaled = int64_t(cost) * best->value;
    // Rounds up: a cost of 15 at 5000 gives 75000, then 84999, and so 8. A cost of 10 gives
    // exactly 50000, gets nothing added and becomes 5.
    return (scaled + (scaled % 10000 ? 9999 : 0)) / 10000;
}

// Fills in the figures and then handles the line breaks. A null text gives an empty string and
// false, which tells the caller that there is nothing to show.
CCampaignTrait::Text convert(TextOrNull text, std::vector<std::pair<const char*, int>> figures,
                             CCampaignTrait::tOptions options) {
    if (!text) return {"", false};
    std::string converted(text);
    for (auto [mark, figure] : figures)
        converted = tStringParam::Replace(converted, mark, std::to_string(figure));
    // For a single line the marks must go before StringConvertByBR sees them.
    if (options == CCampaignTrait::kSingleLine) converted = tStringParam::Replace(converted, "[BR]", "");
    return {CAppTool::StringConvertByBR(converted), true};
}

// A world has no single cost, so only the restriction's value is filled in and the cost marks
// would stay in the text. The unnamed parameter serves to choose the overload.
CCampaignTrait::Text convertFor(TextOrNull text, const tCampaignParam* campaign, const tWorldParam*,
                                CCampaignTrait::tOptions options) {
    return convert(text, {{"${制限値}", campaign->restrictionValue}}, options);
}

// Shows the effect of this campaign alone, even if another one is cheaper. For a stage that costs
// 20 and a value of 5000 the figures are 20 and 10. Without a stage the cost counts as 0.
CCampaignTrait::Text convertFor(TextOrNull text, const tCampaignParam* campaign, const tStageParam* stage,
                                CCampaignTrait::tOptions options) {
    int cost = stage ? stage->cost : 0;
    return convert(text,
                   {{"${基準値}", cost},
                    {"${変換値}", costUnder({campaign}, cost)},
                    {"${制限値}", campaign->restrictionValue}},
                   options);
}

}  // namespace

// Any restriction other than 1 lets everyone in. With comparison 0 and value 10, players from
// level 10 up match; a comparison that HoldsComparison doesn't know matches nobody.
bool CCampaignTrait::Match(const tCampaignParam* campaign, const tUserStatus& status) {
    return campaign->restriction != 1 ||
           HoldsComparison(campaign->restrictionCompare, status.level, campaign->restrictionValue);
}

CCampaignTrait::Records<tCampaignParam> CCampaignTrait::Select(Time now, unsigned types) {
    Records<tCampaignParam> campaigns;
    tCampaignParam::Find(now, &campaigns, types);
    std::erase_if(campaigns, [](auto* campaign) { return !Match(campaign, tUserStatus::Instance()); });
    return campaigns;
}

CCampaignTrait::Ids CCampaignTrait::GetTargetIds(const tCampaignParam* campaign) {
    Ids ids;
    if (campaign) campaign->AreaList(&ids);
    // Contains searches these ids with binary_search, which is only right on a sorted list.
    std::sort(ids.begin(), ids.end());
    return ids;
}

// Only the targets have to be sorted; the ids may come in any order and repeat. An empty list of
// ids counts as contained, even when there are no targets.
bool CCampaignTrait::Contains(const Ids& targets, const Ids& ids) {
    return std::all_of(ids.begin(), ids.end(),
                       [&](auto& id) { return std::binary_search(targets.begin(), targets.end(), id); });
}

bool CCampaignTrait::Contains(const tCampaignParam* campaign, const Records<tWorldParam>& worlds) {
    return Contains(GetTargetIds(campaign), GetIds(worlds));
}

// Either all the stages are listed by their own ids, or all their worlds are. A campaign that
// names one stage by id and covers another only through its world fails both tests.
bool CCampaignTrait::Contains(const tCampaignParam* campaign, const Records<tStageParam>& stages) {
    Ids targets = GetTargetIds(campaign), worlds;
    for (auto* stage : stages) worlds.push_back(stage->GetWorldId());
    return Contains(targets, GetIds(stages)) || Contains(targets, worlds);
}

// The stage must not be null here, unlike in the texts, where a missing one counts as cost 0.
int CCampaignTrait::GetCost(const Records<tCampaignParam>& campaigns, const tStageParam* stage) {
    return costUnder(campaigns, stage->cost);
}

// A challenge step follows the same rule and rounding as a stage; only its cost is read.
int CCampaignTrait::GetCost(const Records<tCampaignParam>& campaigns, const tChallengeEventParam* step) {
    return costUnder(campaigns, step->cost);
}

// The campaign must not be null. The type of the second argument decides which marks get filled
// in, so a bare nullptr would be ambiguous.
CCampaignTrait::Text CCampaignTrait::GetMessage(const tCampaignParam* campaign, const tWorldParam* world,
                                                tOptions options) {
    return convertFor(campaign->message, campaign, world, options);
}

CCampaignTrait::Text CCampaignTrait::GetMessage(const tCampaignParam* campaign, const tStageParam* stage,
                                                tOptions options) {
    return convertFor(campaign->message, campaign, stage, options);
}

CCampaignTrait::Text CCampaignTrait::GetDetail(const tCampaignParam* campaign, const tWorldParam* world,
                                               tOptions options) {
    return convertFor(campaign->detail, campaign, world, options);
}

// Differs from GetMessage only in the text it starts from; figures and line breaks are treated
// alike.
CCampaignTrait::Text CCampaignTrait::GetDetail(const tCampaignParam* campaign, const tStageParam* stage,
                                               tOptions options) {
    return convertFor(campaign->detail, campaign, stage, options);
}
