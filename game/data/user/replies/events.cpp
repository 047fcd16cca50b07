// Quests, the colosseum, raids, the tower and the rankings.
#include "game/data/user/emergency.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/quest/ranking.h"
#include "game/data/user/quest/tower.h"
#include "game/data/user/quest/world.h"
#include "game/data/user/replies/replies.h"

namespace {

// Shared by the ordinary quest result and the tower's. The extra experience is left out because
// the two bring it in different forms.
const Fields<tQuestGameData> kQuestResult = {
    {"ne", &tQuestGameData::nextText},
    {"gol", &tQuestGameData::gold},
    {"ex", &tQuestGameData::exp},
    {"br", &tQuestGameData::breedValue},
    {"s1", &tQuestGameData::score1},
    {"s2", &tQuestGameData::score2},
    {"s3", &tQuestGameData::score3},
    {"ic", &tQuestGameData::itemCount},
    {"cid", &tQuestGameData::resultCharaId},
    {"cnu", &tQuestGameData::resultCharaNum},
    {"mvr", &tQuestGameData::moveRate},
};

void ReadQuestResult(Json section) {
    ReadFields(section, kQuestResult, tQuestGameData::Instance());
    // An ordinary quest sends the extra experience as three single numbers, which become one list
    // in the order of their keys.
    tQuestGameData::Instance().extraExp = {section["ex1"].U32(), section["ex2"].U32(), section["ex3"].U32()};
}

void ReadChallengeEnd(Json section) {
    static const Fields<tChallengeEventQuest> kFields = {{"st", &tChallengeEventQuest::isEnd},
                                                         {"ced", &tChallengeEventQuest::endText}};
    tChallengeEventQuest& end = tQuestGameData::Instance().challengeEvent;
    // The record outlives the reply, so it is reset before anything of the new end is read into
    // it.
    end.Reset();
    ReadFields(section, kFields, end);
    // The rewards need a second pass, because the flag that decides whether they are read comes
    // out of the first one.
    if (end.isEnd) ReadFields(section, {{"rwd", &tChallengeEventQuest::rewards, "rwdct"}}, end);
}

// Kept apart from the other fields of a boss event's end because ReadRaidRewards uses it as well,
// without those fields.
const Fields<tBossEventQuest> kBossRewards = {{"rwd", &tBossEventQuest::rewardIds, "rwc", "id"}};

void ReadBossEventEnd(Json section) {
    static const Fields<tBossEventQuest> kFields = {{"en", &tBossEventQuest::isEnd},
                                                    {"add", &tBossEventQuest::added},
                                                    {"total", &tBossEventQuest::total},
                                                    {"bli", &tBossEventQuest::bonusCharas, "bct"}};
    tBossEventQuest& end = tQuestGameData::Instance().bossEvent;
    end.Reset();
    // The flag is looked up in the section itself, before any field is read. While the event has
    // not ended, the record stays as Reset has left it.
    if (!section["en"].Flag()) return;
    ReadFields(section, kFields, end);
    ReadFields(section, kBossRewards, end);
}

// Raids bring their rewards in the place of a boss event's.
void ReadRaidRewards(Json section) {
    tBossEventQuest& end = tQuestGameData::Instance().bossEvent;
    end.Reset();
    ReadFields(section, kBossRewards, end);
    // No end flag is read for a raid, so the reward count stands in for it: 2 rewards set isEnd,
    // and 0 leave it false.
    end.isEnd = section["rwc"].Count() > 0;
}

// A tower battle fills the same record as an ordinary quest, so the result that is read last
// replaces the values of the one before.
void ReadTowerResult(Json section) {
    tQuestGameData& quest = tQuestGameData::Instance();
    ReadFields(section, kQuestResult, quest);
    // Here ex1 is a list that comes with exNum, whereas ReadQuestResult takes ex1, ex2 and ex3 as
    // single numbers.
    ReadFields(section, {{"ex1", &tQuestGameData::extraExp, "exNum"}}, quest);
}

// Finds an entry by its id or adds one.
template <class Record>
Record& EntryOf(Records<Record>& entries, std::string Record::*id, const std::string& wanted) {
    // A known id gives back its existing record, so later replies update it in place and whoever
    // holds the shared pointer sees the new values.
    for (auto& entry : entries)
        if ((*entry).*id == wanted) return *entry;
    entries.push_back(std::make_shared<Record>());
    (*entries.back()).*id = wanted;
    // The reference is to the record that the pointer owns and not to a place in the list, so it
    // stays good when the list grows.
    return *entries.back();
}

// One section tells the player's total and daily place together. Both are filed under the same
// ranking id, but in separate lists by type, and they share the time from tm.
void ReadOwnRankings(Json section) {
    // The two tables must stand in the order of tRankingData's types, because the loop below uses
    // the type as the index: Total takes the keys with t, Daily those with d.
    static const Fields<tUserRankingData> kFields[] = {
        {{"tm", &tUserRankingData::time},
         {"te", &tUserRankingData::score},
         {"ts", &tUserRankingData::scoreTime},
         {"tr", &tUserRankingData::rank},
         {"ti", &tUserRankingData::isIn}},
        {{"tm", &tUserRankingData::time},
         {"de", &tUserRankingData::score},
         {"ds", &tUserRankingData::scoreTime},
         {"dr", &tUserRankingData::rank},
         {"di", &tUserRankingData::isIn}},
    };
    for (int type : {tRankingData::Total, tRankingData::Daily})
        ReadFields(
            section, kFields[type],
            EntryOf(tRankingData::Instance().own[type], &tUserRankingData::userId, section["id"].Text()));
}

void ReadRankingList(Json section) {
    int type = section["ty"].Int();
    int kind = section["ki"].Int();
    // Both numbers come from the reply and are used as array indexes below, so a pair out of range
    // is dropped before EntryOf can touch the lists.
    if (type < 0 || type > tRankingData::Daily || kind < 0 || kind > tRankingData::Around) return;
    tRankingListData& list = EntryOf(tRankingData::Instance().lists[kind][type], &tRankingListData::rankingId,
                                     section["id"].Text());
    list.time = section["ts"].U32();
    list.entryCount = section["en"].Int();
    // The players are replaced as a whole, while the record around them is reused when the ranking
    // is already known.
    list.players = ReadFriends(section["fr"]);
}

void ReadColosseumWin(Json section) {
    tColosseumData& colosseum = tColosseumData::Instance();
    colosseum.total = section["ttl"].Int();
    // Rewards are appended below, so those of the previous battle have to go first.
    colosseum.rewards.clear();
    using Reward = tColosseumReward;
    // Each key holds a number of medals, and the same key with _v holds the text that goes with
    // it. If win is 30, live is 0 and cb0 is 5, the list gets a Win entry with 30 and a Bonus
    // entry with 5, in the order given here.
    for (auto [key, kind] :
         std::initializer_list<std::pair<std::string, Reward::tKind>>{{"win", Reward::Win},
                                                                      {"live", Reward::Live},
                                                                      {"cb0", Reward::Bonus},
                                                                      {"cb1", Reward::Bonus},
                                                                      {"cb2", Reward::Bonus}})
        if (int medals = section[key].Int())
            colosseum.rewards.push_back({kind, section[key + "_v"].Text(), medals});
}

// A loss writes to the same total and rewards as a win. It brings no rewards, and clearing them
// keeps those of an earlier win from being taken for its own.
void ReadColosseumLoss(Json section) {
    tColosseumData& colosseum = tColosseumData::Instance();
    colosseum.total = section["loss"].Int();
    colosseum.rewards.clear();
}

void ReadColosseumDefence(Json section) {
    // An empty section changes nothing: an earlier report and its flag stay as they were. The flag
    // is only raised here and never lowered.
    if (section["ct"].Count() == 0) return;
    tColosseumData& colosseum = tColosseumData::Instance();
    colosseum.hasDefenseReport = true;
    colosseum.defenseInfo = ReadRecord<tColosseumDefenseLogInfo>(section);
}

// Serves both the rdpp section and the pop part of the raid event. The list is replaced and not
// extended, so afterwards it holds exactly one stage.
void ReadOwnRaidStage(Json section) {
    tRaidMyStageData stage;
    ReadValue(section, stage);
    tRaidData::Instance().myStages = {std::make_shared<tRaidMyStageData>(stage)};
}

// Both the home section and the raid event carry these keys, so either one brings the raid's
// stamina up to date.
const Fields<tRaidBattlePoint> kRaidPoints = {{"sp", &tRaidBattlePoint::raidPoint},
                                              {"spm", &tRaidBattlePoint::raidPointMax},
                                              {"spu", &tRaidBattlePoint::raidPointTime}};

// The section is flat but is split over two records, the start-up data and the battle points, by
// reading it once with each table.
void ReadRaidHome(Json section) {
    static const Fields<tRaidStartUpData> kFields = {{"eve", &tRaidStartUpData::eventId},
                                                     {"pop", &tRaidStartUpData::isPop},
                                                     {"popt", &tRaidStartUpData::popTime},
                                                     {"rsc", &tRaidStartUpData::isRescue},
                                                     {"rsl", &tRaidStartUpData::isRescueList}};
    ReadFields(section, kFields, tRaidData::Instance().startUp);
    ReadFields(section, kRaidPoints, tRaidData::Instance().battlePoint);
}

void ReadRaidEvent(Json section) {
    tRaidData& raid = tRaidData::Instance();
    ReadFields(section, kRaidPoints, raid.battlePoint);
    ReadOwnRaidStage(section["pop"]);
    raid.otherStages.clear();
    Json others = section["res"];
    // The list has been cleared by now, so a count of zero leaves no stages of others, rather than
    // those of the last reply.
    if (others["rrco"].Count() == 0) return;
    // The finders come in a list of their own and are joined to the bosses below, by the owner's
    // id.
    Records<tFriendData> finders = ReadFriends(others["fli"]);
    for (Json entry : others["rrli"]) {
        auto stage = std::make_shared<tRaidOtherStageData>();
        stage->boss = ReadRecord<tRaidBossData>(entry["common"]);
        stage->answer = entry["res"].Int();
        // A boss whose owner is not among the finders keeps the blank friend that its stage was
        // made with, so the pointer is not null in either case.
        for (auto& finder : finders)
            if (finder->userId == stage->boss.ownerId) stage->finder = finder;
        raid.otherStages.push_back(stage);
    }
}

void ReadRescueResult(Json section) {
    static const Fields<tRaidRescuedResult> kFields = {{"s_li", &tRaidRescuedResult::rescued},
                                                       {"r_li", &tRaidRescuedResult::rescueItems}};
    // The table below has no key for isWin, so the value from an earlier result would otherwise
    // live on.
    tRaidData::Instance().rescuedResult.isWin = false;
    ReadFields(section, kFields, tRaidData::Instance().rescuedResult);
    ReadRaidRewards(section);
}

// The points go to the raid's own data, but the rewards go to the boss event's record.
// ReadRescueResult puts its rewards there too, so the later of the two replaces the earlier.
void ReadRaidBattleResult(Json section) {
    static const Fields<tRaidBattleResult> kFields = {{"scod", &tRaidBattleResult::scodValue},
                                                      {"scob", &tRaidBattleResult::scobValue}};
    ReadFields(section, kFields, tRaidData::Instance().battleResult);
    ReadRaidRewards(section);
}

}  // namespace

// Sections whose keys match the fields of one record use Into, while the functions above serve
// those that need a reset, a check or a join. ReadReplySection searches this table last, so a key
// that also stood in the player, people or goods table would not reach its reader here.
const ReplySections kEventSections = {
    {"quest", Into<tWorldListData>({{"ql", &tWorldListData::worlds, "ct"}})},
    {"qst", Into<tQuestGameData>({{"ro", &tQuestGameData::roValue},
                                  {"wa", &tQuestGameData::waveDrops, "wact"},
                                  {"dr", &tQuestGameData::drops, "drct"}})},
    {"qurlt", ReadQuestResult},
    {"qrwd", Into<tQuestGameData>({{"rl", &tQuestGameData::rewards, "ct"}})},
    {"qlr", Into<tQuestGameData>({{"li", &tQuestGameData::luckBonuses, "ct"}})},
    {"cqe", ReadChallengeEnd},
    {"bqe", ReadBossEventEnd},
    {"urk", ReadOwnRankings},
    {"rkg", ReadRankingList},
    {"emgc", Into<tEmergency>({{"ct", &tEmergency::count}, {"ev", &tEmergency::eventText, "ct"}})},
    {"cstatus", Into<tColosseumData>({{"id", &tColosseumData::colosseumId},
                                      {"st", &tColosseumData::state},
                                      {"medal", &tColosseumData::medal},
                                      {"bretry", &tColosseumData::retry},
                                      {"max", &tColosseumData::max},
                                      {"re", &tColosseumData::reValue}})},
    {"cbs", Into<tColosseumData>({{"tuid", &tColosseumData::targetUserId}})},
    {"cbe", ReadColosseumWin},
    {"cbel", ReadColosseumLoss},
    {"col", Into<tColosseumData>({{"ma", &tColosseumData::matchCount}, {"li", &tColosseumData::logs, "ct"}})},
    {"cold", ReadColosseumDefence},
    {"rdhm", ReadRaidHome},
    {"rdev", ReadRaidEvent},
    {"rdpp", ReadOwnRaidStage},
    {"rdrs", ReadRescueResult},
    {"rdbs", Into<tRaidData>({{"sta", &tRaidData::startState}})},
    {"rdbr", ReadRaidBattleResult},
    {"rdra", Into<tRaidData>({{"ars", &tRaidData::acceptResult}})},
    {"twctop", Into<tTowerData>({{"win", &tTowerData::wins}, {"cha_t", &tTowerData::challengeTime}})},
    {"twcres", ReadTowerResult},
};
