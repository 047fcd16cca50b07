/*
 * Holds the state of the colosseum: medals, retries, rivals, the battle log and the report of
 * attacks. Rivals are ordinary friend records, so tFriend::UpdateOne can renew their profile
 * characters along with those of friends.
 */
#pragma once

#include <string>
#include <vector>

#include "game/data/user/people/friend.h"

struct tColosseumReward {
    enum tKind { Win, Live, Bonus };
    // Neither this nor `value` has a default, so both must be given when a reward is made.
    tKind kind;
    std::string text;
    int value;  // medals
};

struct tColosseumLogData {
    int dfValue = 0;
    std::string name;
    int wpValue = 0;
    int alValue = 0;
    int apValue = 0;
    int epValue = 0;
    uint32_t time = 0;

    static const Fields<tColosseumLogData> kFields;
};

// Who attacked while the player was away.
struct tColosseumDefenseLogInfo {
    struct tEntry {
        std::string name;
        bool poValue = false;

        static const Fields<tEntry> kFields;
    };

    int bcValue = 0;
    int poValue = 0;
    std::vector<tEntry> entries;

    static const Fields<tColosseumDefenseLogInfo> kFields;
};

struct tColosseumData : UserSection<tColosseumData> {
    int medal = 0;
    int total = 0;  // medals won or lost by the last battle
    int retry = 0;
    int max = 0;  // retries allowed
    bool reValue = false;
    std::vector<tColosseumReward> rewards;
    Records<tFriendData> rivals;
    // A number, while the rivals carry their ids as text; tFriendData::IdToNum converts between
    // the two.
    uint64_t targetUserId = 0;
    std::string colosseumId;
    int logPage = 0;
    int matchCount = 0;
    std::vector<tColosseumLogData> logs;
    bool hasDefenseReport = false;  // not shown yet
    tColosseumDefenseLogInfo defenseInfo;
    int state = 0;
};
