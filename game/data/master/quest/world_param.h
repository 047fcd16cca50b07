#pragma once

#include "game/data/master/master_record.h"

// A planet of the quest map, or the stages of an event.
struct tWorldParam : tMasterRecord<tWorldParam> {
    enum eEventType {
        kNormal = 0,
        kBossPoint = 2,
        kUrgent = 3,  // listed before the others
        kTicket = 5,
        kChallenge = 6,
        kColosseum = 7,
        kFriendBattle = 8,
        kRaid = 9,
        kTower = 10,
    };
    // A bonus for battles in which one of the characters takes part.
    struct tAccompanyBonusChara {
        int value;
        std::vector<std::string> charaIds;
    };

    const char* id;  // "wrd000101"; "wrd01..." are the planets of the story
    RecordText eventId;
    RecordText resourceId;  // its banner
    int8_t enable;
    int eventType;
    RecordText name;
    RecordText extendedInfo;
    int element;
    int stageMax;
    int initStageInfo;  // the highest stage that is open from the start; 0: all
    int type;           // number of its planet picture, map and backgrounds
    RecordText mapItem;
    int releaseTime;
    int playerNum;
    RecordText rankingId;
    int8_t reflectHome;
    int8_t listing;
    RecordText eventBonusChara;
    int userCondition;  // what opens it: 1 clearing a stage, 2 the player's rank
    RecordText userConditionValue;

    static bool IsValid(const char* id);
    static unsigned IdToNo(const char* id);
    static std::string NoToId(unsigned number);
    static unsigned IdToTag(const char* id);
    static std::string ToStageId(const char* worldId, unsigned stage);

    // Whether the player chooses a stage there, or a floor. Those of the other later kinds only describe the
    // battle to come.
    bool HasStagesToChoose() const { return eventType < kChallenge || eventType == kTower; }
    // 0 means yes in both fields.
    bool IsReflectHome() const { return reflectHome == 0; }
    bool IsListing() const { return listing == 0; }
    std::string GetImagePath() const { return GetImagePath(this); }
    static std::string GetImagePath(const tWorldParam* world);
    std::string GetPlanetImagePath() const;
    Time FindStartTime(Time now) const;
    // What the player must do to open it.
    std::string UserConditionMessage() const;
    std::vector<tAccompanyBonusChara> TryConvertAccompanyBonusCharas() const;

    static bool IsEnableData(const tWorldParam* record, Time now) { return !record || record->enable > 0; }
};
