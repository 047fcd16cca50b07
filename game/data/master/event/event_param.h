#pragma once

#include "game/data/master/master_record.h"

// When an event opens. How the fields combine is the business of CGameTool::MenuData::IsEnableEvent.
struct tEventParam : tMasterRecord<tEventParam> {
    const char* id;
    int8_t enable;
    RecordText name;
    RecordText text;
    RecordText openDate;  // weekdays, as in "SAT|SUN"; null: every day
    RecordText startTime;
    RecordText endTime;
    RecordText startTimes[4];  // times of day
    int openTime;              // minutes that each of them lasts
    unsigned beforeTime;       // seconds for which it is announced
    unsigned afterTime;
    unsigned monthlyFlg;

    Time StartTime() const;
    Time EndTime() const;
    // Seconds until the end; 0 outside of the event's term.
    Time CalcLimit(Time now) const;

    static bool IsEnableData(const tEventParam* record, Time now) { return !record || record->enable > 0; }
};

// A step of a challenge event. The steps of one event share its world.
struct tChallengeEventParam : tMasterRecord<tChallengeEventParam> {
    const char* id;  // "evc00001"
    RecordText worldId;
    RecordText name;
    RecordText nextId;
    int bgNo;
    int win;  // wins that lead here
    int cost;
    int charaCount;
    RecordText emblem;
    RecordText fieldEffectIds;
    RecordText stageAbility;
    RecordText rewardId[3];
    int rewardNum[3];

    using tMasterRecord::Find;
    using tMasterRecord::Select;
    static std::vector<const tChallengeEventParam*> Select(const char* worldId);
    // The step that the player has reached.
    static const tChallengeEventParam* Find(const char* worldId, int wins);
    static std::string GetName(const char* worldId, int wins);
    static int MaxWins(const char* worldId);
    std::vector<std::pair<std::string, int>> CollectRewards() const;

    static bool IsValid(const char* id);
    static unsigned IdToNo(const char* id);
    static std::string NoToId(unsigned number);
};
