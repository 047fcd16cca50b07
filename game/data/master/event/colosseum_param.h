#pragma once

#include "game/data/master/master_record.h"

class CRewardParam;

// A season of the colosseum for players of certain ranks.
struct tColosseumParam : tMasterRecord<tColosseumParam> {
    const char* id;
    int8_t enable;
    RecordText name;
    RecordText worldId;      // whose event is the season's
    RecordText challengeId;  // the ranks, separated by "|"
    RecordText rankingId;
    RecordText fieldEffectIds;
    RecordText resourceId;
    RecordText icon;
    RecordText background;
    int exp;
    int charaExp;
    int gold;
    int8_t matchingType;

    const tWorldParam* GetWorldParam() const;
    enum tOpenType { kOpen, kBefore, kAfter, kUnknown };  // announced before, just over after
    tOpenType IsOpenType(Time now) const;
    bool IsValid(Time now) const { return IsOpenType(now) != kUnknown; }
    std::string GetStatusText(Time now) const;
    std::string GetRankBgId() const;
    std::string GetRankLineId() const;
    bool IsNowRank(const std::string& rankId) const;

    using Records = std::vector<const tColosseumParam*>;
    // Seasons that are open, announced or just over; with a rank, those of the rank.
    static Records Select(Time now);
    static Records Select(Time now, const Records& records);
    static Records Select(Time now, const std::string& rankId);
    static Records Select(const Records& records, const std::string& rankId);
    // Every enabled season of the rank, whenever it is.
    static Records Select(const std::string& rankId);

    static bool IsEnableData(const tColosseumParam* record, Time now) {
        return !record || record->enable > 0;
    }
};

// The rewards of an event's rankings, each the name of a script (reward_param.h).
struct tRankingRewardParam : tMasterRecord<tRankingRewardParam> {
    const char* id;
    RecordText achievement;
    RecordText totalRank;
    RecordText dailyRank;
    int totalThreshold;  // a player below it sees a message in place of an empty list
    int dailyThreshold;

    CRewardParam* AchievementParam() const;
    CRewardParam* TotalRankParam() const;
    CRewardParam* DailyRankParam() const;
};
