/*
 * Picks colosseum seasons for a rank or a moment and supplies their status texts and picture
 * names. A season has no dates of its own: it borrows the event of its world, so the time checks
 * go through GetWorldParam first. The Select overloads build on one another, one filtering by time
 * and another by rank, and both keep the order of the records they are given. At the end, the
 * ranking rewards are turned from script names into objects.
 */
#include "game/data/master/event/colosseum_param.h"

#include <algorithm>

#include "game/app/base/text/text.h"
#include "game/app/base/time/dates.h"
#include "game/data/master/event/reward_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/event_terms.h"

using namespace CGameTool;

// May give null, so the methods below test the result before reading the event.
const tWorldParam* tColosseumParam::GetWorldParam() const { return tWorldParam::Find(worldId); }

// Open is tested first, so a season for which several of the tests hold counts as open. Without a
// world it is kUnknown, which IsValid takes as a reason to leave the season out.
tColosseumParam::tOpenType tColosseumParam::IsOpenType(Time now) const {
    auto* world = GetWorldParam();
    if (!world) return kUnknown;
    if (MenuData::IsEnableEvent(world->eventId, now)) return kOpen;
    if (MenuData::IsEnableBeforeEvent(world->eventId, now)) return kBefore;
    if (MenuData::IsEnableAfterEvent(world->eventId, now)) return kAfter;
    return kUnknown;
}

// The announcement names the month, day and hour of the start, in that order, and the string
// record's format has to take them so. "error" comes back both for a missing world and for a
// season outside all three periods.
std::string tColosseumParam::GetStatusText(Time now) const {
    auto* world = GetWorldParam();
    if (!world) return "error";
    if (MenuData::IsEnableBeforeEvent(world->eventId, now)) {
        auto start = CAppTool::Date(MenuData::EventStartTime(world->eventId, now));
        return tStringParam::ValueWithFormat("Coloseum_Open_Before", start.month, start.day, start.hour);
    }
    if (MenuData::IsEnableEvent(world->eventId, now)) return tStringParam::Value("Coloseum_Open");
    if (MenuData::IsEnableAfterEvent(world->eventId, now)) return tStringParam::Value("Coloseum_Open_After");
    return "error";
}

// A null resourceId counts as empty text, since std::string must not be built from null; the name
// is then just "_a.png".
std::string tColosseumParam::GetRankBgId() const {
    return std::string(resourceId ? resourceId : "") + "_a.png";
}
std::string tColosseumParam::GetRankLineId() const {
    return std::string(resourceId ? resourceId : "") + "_b.png";
}

// Compares whole entries, not parts of the text: with "r1|r10" the rank "r1" matches the first
// entry and "r" matches none.
bool tColosseumParam::IsNowRank(const std::string& rankId) const {
    auto ranks = CAppTool::split(challengeId ? challengeId : "", "|");
    return std::count(ranks.begin(), ranks.end(), rankId) > 0;
}

// The base class picks the records for the moment, then the overload below drops those whose event
// is neither open, announced nor just over.
tColosseumParam::Records tColosseumParam::Select(Time now) { return Select(now, tMasterRecord::Select(now)); }

tColosseumParam::Records tColosseumParam::Select(Time now, const Records& records) {
    Records selected;
    for (auto* season : records)
        if (season->IsValid(now)) selected.push_back(season);
    return selected;
}

// Open ones first: the next season may begin while the last one is still told of.
tColosseumParam::Records tColosseumParam::Select(Time now, const std::string& rankId) {
    // Narrows by time first and by rank second; the inner call takes a time, the outer one a list.
    Records seasons = Select(Select(now), rankId);
    // The partition is stable, so each group keeps its order: announced A, open B, ended C, open D
    // becomes B, D, A, C.
    std::ranges::stable_partition(seasons, [now](auto* season) { return season->IsOpenType(now) == kOpen; });
    return seasons;
}

tColosseumParam::Records tColosseumParam::Select(const Records& records, const std::string& rankId) {
    Records selected;
    for (auto* season : records)
        if (season->IsNowRank(rankId)) selected.push_back(season);
    return selected;
}

// Leaves out the IsValid test that the overloads with a time apply, so seasons long past or far
// ahead stay in the list.
tColosseumParam::Records tColosseumParam::Select(const std::string& rankId) {
    return Select(tMasterRecord::Select(NowTime()), rankId);
}

// Nothing is kept in the record: each call goes through CRewardParam::create again, so hold on to
// the result rather than asking repeatedly.
CRewardParam* tRankingRewardParam::AchievementParam() const { return CRewardParam::create(achievement); }
CRewardParam* tRankingRewardParam::TotalRankParam() const { return CRewardParam::create(totalRank); }
CRewardParam* tRankingRewardParam::DailyRankParam() const { return CRewardParam::create(dailyRank); }
