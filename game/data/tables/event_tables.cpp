/*
 * Describes the tables of events, campaigns, challenges, raids and the colosseum, all but the
 * ranking rewards as JSON. The field list for drops is built first, because the raid boss table
 * copies it into two of its groups while it is being constructed. Objects of one source are
 * initialized from top to bottom, which assures that order. Each table then files its description
 * under its record type, where TableDescription::Get finds it by index.
 */
#include "game/data/master/event/campaign_param.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/event/raid_param.h"
#include "game/data/tables/table_description.h"

namespace {

using tDrop = tRaidBossParam::tDrop;

// Offsets here count from the start of a tDrop, not of the raid boss record. A member of element i
// lies at the group's offset, plus i times the group's size, plus the member's own offset: with a
// group at 100, elements of 12 bytes and a member at 4, element 2 has it at 128. Keep the list in
// this source; the order of initialization between sources is not fixed, and an unbuilt list could
// be copied as empty.
const std::vector<Field<tDrop>> drop = {
    {"ID", &tDrop::id},
    {"Num", &tDrop::num},
    {"Probability", &tDrop::probability},
};

// Nothing ties a key to the name of its member, so pairing "StartTime" with startTimes would
// compile. Check such near twins by eye.
const JsonTable<tEventParam> events{
    "event_list2",
    {
        {"Id", &tEventParam::id},
        {"Enable", &tEventParam::enable},
        {"Name", &tEventParam::name},
        {"Text", &tEventParam::text},
        {"OpenDate", &tEventParam::openDate},
        {"StartTime", &tEventParam::startTime},
        {"EndTime", &tEventParam::endTime},
        {"StartTimes", &tEventParam::startTimes},
        {"OpenTime", &tEventParam::openTime},
        {"BeforeTime", &tEventParam::beforeTime},
        {"AfterTime", &tEventParam::afterTime},
        {"MonthlyFlg", &tEventParam::monthlyFlg},
    },
};

// No field here passes a third argument, so each has a defaultValue of 0. Without a finish
// function, no step is described for after the reading.
const JsonTable<tCampaignParam> campaigns{
    "campaign_list2",
    {
        {"Id", &tCampaignParam::id},
        {"Enable", &tCampaignParam::enable},
        {"EventId", &tCampaignParam::eventId},
        {"Message", &tCampaignParam::message},
        {"Detail", &tCampaignParam::detail},
        {"Type", &tCampaignParam::type},
        {"Value", &tCampaignParam::value},
        {"Target", &tCampaignParam::target},
        {"TargetArea", &tCampaignParam::targetArea},
        {"Restriction", &tCampaignParam::restriction},
        {"RestrictionValue", &tCampaignParam::restrictionValue},
        {"RestrictionCompare", &tCampaignParam::restrictionCompare},
    },
};

const JsonTable<tChallengeEventParam> challengeSteps{
    "challengeevent_list2",
    {
        {"Id", &tChallengeEventParam::id},
        {"WorldId", &tChallengeEventParam::worldId},
        {"Name", &tChallengeEventParam::name},
        {"NextId", &tChallengeEventParam::nextId},
        {"BgNo", &tChallengeEventParam::bgNo},
        {"Win", &tChallengeEventParam::win},
        {"Cost", &tChallengeEventParam::cost},
        {"CharaCount", &tChallengeEventParam::charaCount},
        {"Emblem", &tChallengeEventParam::emblem},
        {"FieldEffectIDs", &tChallengeEventParam::fieldEffectIds},
        {"StageAbility", &tChallengeEventParam::stageAbility},
        {"RewardId", &tChallengeEventParam::rewardId},
        {"RewardNum", &tChallengeEventParam::rewardNum},
    },
};

// Passing drop as the third argument selects the constructor for groups, which copies the list, so
// both groups own their members. Without it the build stops with "name the members", as tDrop has
// no FieldType of its own. Keys are stored exactly as written: evening out WorldID and
// CompSizeListId would change the key.
const JsonTable<tRaidBossParam> raidBosses{
    "raidboss_list",
    {
        {"Id", &tRaidBossParam::id},
        {"Enable", &tRaidBossParam::enable},
        {"TimeLimit", &tRaidBossParam::timeLimit},
        {"MinSize", &tRaidBossParam::minSize},
        {"MaxSize", &tRaidBossParam::maxSize},
        {"MinHitPoint", &tRaidBossParam::minHitPoint},
        {"MaxHitPoint", &tRaidBossParam::maxHitPoint},
        {"MinAttackPoint", &tRaidBossParam::minAttackPoint},
        {"MaxAttackPoint", &tRaidBossParam::maxAttackPoint},
        {"MinBattlePoint", &tRaidBossParam::minBattlePoint},
        {"MaxBattlePoint", &tRaidBossParam::maxBattlePoint},
        {"MinBonusPoint", &tRaidBossParam::minBonusPoint},
        {"MaxBonusPoint", &tRaidBossParam::maxBonusPoint},
        {"SizeUp", &tRaidBossParam::sizeUp},
        {"MaxLevel", &tRaidBossParam::maxLevel},
        {"NeedLevelUpDestroy", &tRaidBossParam::needLevelUpDestroy},
        {"GrowthCurveID", &tRaidBossParam::growthCurveId},
        {"LuckyName", &tRaidBossParam::luckyName},
        {"LuckyCostume", &tRaidBossParam::luckyCostume},
        {"StageName", &tRaidBossParam::stageName},
        {"WorldID", &tRaidBossParam::worldId},
        {"StageID", &tRaidBossParam::stageId},
        {"CompSizeListId", &tRaidBossParam::compSizeListId},
        {"AddDropItem", &tRaidBossParam::addDropItem, drop},
        {"RescueBonusItem", &tRaidBossParam::rescueBonusItem, drop},
    },
};

// The slot is chosen by record type alone. A second table for tRaidBossCompSizeParam would replace
// this description without any error.
const JsonTable<tRaidBossCompSizeParam> raidBossSizes{
    "raidbosscompsize_list",
    {
        {"Id", &tRaidBossCompSizeParam::id},
        {"Resource", &tRaidBossCompSizeParam::resource},
        {"Name", &tRaidBossCompSizeParam::name},
        {"Size", &tRaidBossCompSizeParam::size},
    },
};

const JsonTable<tColosseumParam> seasons{
    "colosseum_list3",
    {
        {"Id", &tColosseumParam::id},
        {"Enable", &tColosseumParam::enable},
        {"Name", &tColosseumParam::name},
        {"WorldId", &tColosseumParam::worldId},
        {"ChallengeId", &tColosseumParam::challengeId},
        {"RankingId", &tColosseumParam::rankingId},
        {"FieldEffectIDs", &tColosseumParam::fieldEffectIds},
        {"ResourceId", &tColosseumParam::resourceId},
        {"Icon", &tColosseumParam::icon},
        {"Background", &tColosseumParam::background},
        {"Exp", &tColosseumParam::exp},
        {"CharaExp", &tColosseumParam::charaExp},
        {"Gold", &tColosseumParam::gold},
        {"MatchingType", &tColosseumParam::matchingType},
    },
};

// The 40 states the size of a record in the file. Changing it merely to satisfy the assertion
// would leave the file's records at their old size.
const ImageTable<tRankingRewardParam, 40> rankingRewards{
    "rankingreward_list",
    {
        {"Id", &tRankingRewardParam::id},
        {"Achievement", &tRankingRewardParam::achievement},
        {"TotalRank", &tRankingRewardParam::totalRank},
        {"DailyRank", &tRankingRewardParam::dailyRank},
        {"TotalThreshold", &tRankingRewardParam::totalThreshold},
        {"DailyThreshold", &tRankingRewardParam::dailyThreshold},
    },
};

}  // namespace
