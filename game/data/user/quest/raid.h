#pragma once

#include <string>
#include <utility>
#include <vector>

#include "game/data/user/people/friend.h"

struct tRaidBossData {
    std::string bossId;
    std::string ownerId;   // who found it
    uint32_t popTime = 0;  // its number among the owner's bosses
    uint32_t hp = 0;
    uint32_t hpMax = 0;
    uint32_t size = 0;
    uint32_t bc = 0;
    uint32_t dc = 0;
    uint32_t endTime = 0;
    int rt = 0;
    bool isFirst = false;

    static const Fields<tRaidBossData> kFields;
};

// A boss that the player has found.
struct tRaidMyStageData {
    Records<tFriendData> helpers;
    tRaidBossData boss;
    bool isRescueAsked = false;
};
void ReadValue(Json stage, tRaidMyStageData& out);

// A boss that somebody else has found and asks for help with.
struct tRaidOtherStageData {
    std::shared_ptr<tFriendData> finder = std::make_shared<tFriendData>();
    tRaidBossData boss;
    int answer = 0;
};

struct tRaidRescuedData {
    std::string name;
    uint32_t score = 0;
    bool isWin = false;

    static const Fields<tRaidRescuedData> kFields;
};

struct tRaidRescueItem {
    std::string itemId;
    uint32_t param1 = 0;

    static const Fields<tRaidRescueItem> kFields;
};

struct tRaidStartUpData {
    std::string eventId;  // empty while no raid runs
    uint32_t popTime = 0;
    bool isPop = false;
    bool isRescue = false;
    bool isRescueList = false;
};

// What came of the bosses that the player has helped with.
struct tRaidRescuedResult {
    std::vector<tRaidRescuedData> rescued;
    std::vector<tRaidRescueItem> rescueItems;
    bool isWin = false;
};

struct tRaidBattleResult {
    uint32_t scodValue = 0;  // points for the damage
    uint32_t scobValue = 0;  // points for the destruction
};

// The raid's own stamina, as it was at a time.
struct tRaidBattlePoint {
    int raidPoint = 0;
    int raidPointMax = 0;
    uint32_t raidPointTime = 0;
};

struct tRaidData : UserSection<tRaidData> {
    tRaidStartUpData startUp;
    Records<tRaidMyStageData> myStages;
    Records<tRaidOtherStageData> otherStages;
    tRaidRescuedResult rescuedResult;
    tRaidBattleResult battleResult;
    tRaidBattlePoint battlePoint;

    std::vector<std::pair<std::string, int>>
        sendAcceptList;  // the stages that are accepted: owner and number
    uint32_t sendBossHp = 0;
    int acceptResult = 0;
    int newBossPop = -1;  // the own boss that the player has last seen alive
    int startState = 0;
};
