#pragma once

#include "game/data/master/master_record.h"

struct tSpaceshipParam : tMasterRecord<tSpaceshipParam> {
    const char* id;      // "shi0001"
    RecordText eventId;  // it is offered during this event
    uint8_t enable;
    int getType;
    int getCondition;
    int achievement;
    RecordText resource;
    RecordText name;
    int shipType;
    unsigned eventRewardType;
    RecordText commentId;  // text keys
    RecordText getCommentId;

    using tMasterRecord::Find;
    // The enabled ships; with `withEvent` only those that are offered now.
    static void Find(Time now, std::vector<const tSpaceshipParam*>* list, bool withEvent);
    static bool IsValid(const char* id);
    static unsigned IdToNo(const char* id);
    static std::string NoToId(unsigned number);
    static int GetShipType(const char* id);

    unsigned GetIndex() const;
    std::string GetName() const { return name; }
    const char* GetUnit() const;
    // Pictures; a stand-in for one that is missing, or that is still loading.
    std::string GetImagePath() const;
    std::string GetIconPath() const;
    std::string GetMapImagePath() const;
    static std::string GetImagePath(const char* id);
    static std::string GetIconPath(const char* id);
    static std::string GetMapImagePath(const char* id);
    static std::string GetLoadingIconPath();
    static std::string GetLoadingDexPath();

    static bool IsEnableData(const tSpaceshipParam* record, Time now);
    static bool IsEnableData2(const tSpaceshipParam* record, Time now) { return record->enable != 0; }
};

// What a ship's class gives the player. "ssc_0000" is the class of those without one.
struct tSpaceshipClassParam : tMasterRecord<tSpaceshipClassParam> {
    const char* id;
    int shipClass;
    int shorteningHatch;
    int goldTankLimit;
    int goldUnitMax;

    // The highest that so many ships reach.
    static const tSpaceshipClassParam* FindClass(int ships);
    // Three achievements make a class.
    static const tSpaceshipClassParam* FindAchieve(int achievement);
    // -1 for an unknown class.
    static int GoldUnitMax(const char* id);
    static int GoldTankLimit(const char* id);
    static int MaxProductGold();
    static void FindMaxProductGoldFrameList(std::vector<const tSpaceshipClassParam*>* list);
};
