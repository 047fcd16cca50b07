/*
 * Holds what the ticker tells as a list that turns round. Choose fills it with notices and player
 * ids, MeetPlayers loads the players behind those ids, and Next drops what is over and hands out
 * the front. A player's order counts as over while the id is not among the loaded players, so
 * MeetPlayers has to run before Next.
 */
#include "game/menu/bars/telop_queue.h"

#include <algorithm>
#include <random>

#include "game/app/base/dice.h"
#include "game/data/master/string_param.h"

namespace {

// Without an end a notice lasts.
bool isOver(const tTelopData& notice, Time now) { return notice.endTime != 0 && notice.endTime <= now; }

std::vector<std::string> chooseUsers(Time now) {
    const Time primary = tConstParam::Value("Telop.Condition.Primary", 1);
    const Time secondary = tConstParam::Value("Telop.Condition.Secondary", 1);
    std::vector<std::string> fresh, others;
    const tFriend& known = tFriend::Instance();
    for (auto* friends : {&known.realFriends, &known.friends}) {
        for (auto& player : *friends) {
            // With primary 100 and secondary 500, a comment of age 60 is fresh, one of age 300
            // goes to the others and one of age 700 is left out. A comment time in the future is
            // skipped.
            Time age = now - static_cast<Time>(player->commentTime);
            if (age < 0) continue;
            if (age <= primary) {
                fresh.push_back(player->userId);
            } else if (age <= secondary) {
                others.push_back(player->userId);
            }
        }
    }
    // These players join whatever the age of their comment.
    for (auto& player : known.telopPlayers) others.push_back(player->userId);

    std::mt19937 random(CAppTool::MakeRandU());
    // Each group is shuffled by itself, so the fresh ones stay in front once the lists are joined.
    std::ranges::shuffle(fresh, random);
    std::ranges::shuffle(others, random);
    fresh.insert(fresh.end(), others.begin(), others.end());
    return fresh;
}

}  // namespace

void CTelopQueue::Choose(Time now) {
    orders_.clear();
    const tTelopList& telops = tTelopList::Instance();
    for (auto* notices : {&telops.telops, &telops.systemTelops, &telops.friendTelops}) {
        for (auto& notice : *notices) {
            if (!isOver(notice, now)) orders_.push_back({notice, ""});
        }
    }
    for (auto& userId : chooseUsers(now)) orders_.push_back({{}, userId});
}

void CTelopQueue::MeetPlayers() {
    players_.clear();
    const tFriend& known = tFriend::Instance();
    for (auto* players : {&known.realFriends, &known.friends, &known.telopPlayers}) {
        // emplace keeps the first entry for an id, so a real friend's data wins over the later
        // lists.
        for (auto& player : *players) players_.emplace(player->userId, player);
    }
}

bool CTelopQueue::IsOver(const tOrder& order, Time now) const {
    return order.userId.empty() ? isOver(order.notice, now) : !players_.contains(order.userId);
}

CTelopQueue::tEntry CTelopQueue::Next(Time now) {
    // Whatever stays has its player in players_, so the at() below finds it.
    std::erase_if(orders_, [&](const tOrder& order) { return IsOver(order, now); });
    if (orders_.empty()) return {};
    // From A, B, C the list becomes B, C, A and A is told; the next call tells B.
    std::rotate(orders_.begin(), orders_.begin() + 1, orders_.end());
    const tOrder& order = orders_.back();
    if (order.userId.empty()) return {order.notice.text, nullptr};
    return {"", players_.at(order.userId)};
}
