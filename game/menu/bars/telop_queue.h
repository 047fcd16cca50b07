// What the ticker tells, in turns: notices of the server, and what other players have written about
// themselves. It keeps what it has chosen, whatever replies do to the player's state meanwhile.
#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>

#include "game/app/base/time/time.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/telop.h"

class CTelopQueue {
public:
    // Chooses anew: notices first, then friends with a fresh comment, then the others.
    void Choose(Time now);
    // What is known about the players.
    void MeetPlayers();

    // A notice or a player, or neither when there is nothing to tell.
    struct tEntry {
        std::string notice;
        std::shared_ptr<tFriendData> player;
    };
    tEntry Next(Time now);

private:
    struct tOrder {
        tTelopData notice;
        std::string userId;  // of a player; then there is no notice
    };
    bool IsOver(const tOrder& order, Time now) const;

    std::deque<tOrder> orders_;
    std::map<std::string, std::shared_ptr<tFriendData>> players_;
};
