#pragma once

#include <string>

#include "game/data/user/people/friend.h"

// The player's own place in a ranking. The names follow the order in which the values arrive, not what they
// mean.
struct tUserRankingData {
    std::string userId;      // the ranking's id
    uint32_t time = 0;       // good until
    int score = 0;           // state: 1 once the ranking has been counted
    uint32_t scoreTime = 0;  // the score
    uint32_t rank = 0;
    bool isIn = false;

    bool IsCounted() const { return score == 1; }
    // 0 while the player has none, whatever the last one was.
    unsigned Place() const { return IsCounted() && isIn ? rank : 0; }
    void Reset() { *this = {}; }
};

struct tRankingListData {
    std::string rankingId;
    uint32_t time = 0;  // good until
    int entryCount = 0;
    Records<tFriendData> players;

    void Reset() { *this = {}; }
};

struct tRankingData : UserSection<tRankingData> {
    enum nType { Total, Daily };
    enum nKind { Top, Around };  // the first places, or those around the player

    Records<tUserRankingData> own[2];       // by type
    Records<tRankingListData> lists[2][2];  // by kind and type

    std::string sendWorldId;
    int sendType = Total;
    int sendKind = Top;

    // Null when the server has not told it yet, and for a type or kind that doesn't exist.
    std::shared_ptr<tUserRankingData> UserData(int type, const std::string& rankingId) const;
    std::shared_ptr<tRankingListData> ListData(int kind, int type, const std::string& rankingId) const;
    void Clear();
};
