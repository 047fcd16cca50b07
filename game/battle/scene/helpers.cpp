/*
 * Gathers the players who may help in a quest from the user's friends and the quest's own offers,
 * grades them by friendship and time since they last played, and takes out those already used.
 */
#include "game/battle/scene/helpers.h"

#include "game/app/base/time/durations.h"
#include "game/data/user/quest/quest.h"

namespace nsBattle::nsScene {

Records<tFriendData> gGetUserFriendList() {
    const tFriend& known = tFriend::Instance();
    Records<tFriendData> all = known.realFriends;
    all.insert(all.end(), known.friends.begin(), known.friends.end());
    return all;
}

bool gIsFriend(const tFriendData* player) { return player && tFriend::Instance().IsFriend(player->userId); }

nsScript::tSettings::tHelperType gHelperType(const tFriendData* player) {
    using Settings = nsScript::tSettings;
    // Null counts as no friend, so it leaves here before the player is read below.
    if (!gIsFriend(player)) return Settings::OTHERS;
    Time away = CAppTool::BeforeSec(player->GetLastPlayTime());
    // Both bounds are inclusive: exactly 6 hours is still FRIEND_S, 7 hours give FRIEND_M and 25
    // give FRIEND_L.
    return away <= 6 * kHour    ? Settings::FRIEND_S
           : away <= 24 * kHour ? Settings::FRIEND_M
                                : Settings::FRIEND_L;
}

Records<tFriendData> gHelperCandidates() {
    Records<tFriendData> candidates = gGetUserFriendList();
    // Equal times stay in. The offered players added below skip this test.
    std::erase_if(candidates, [](auto& player) { return player->lhValue > player->GetLastPlayTime(); });
    const Records<tFriendData>& offered = tQuestGameData::Instance().helpers;
    candidates.insert(candidates.end(), offered.begin(), offered.end());
    return candidates;
}

Records<tFriendData> gDifferenseHelpers(Records<tFriendData> all, const Records<tFriendData>& used) {
    std::erase_if(all, [&](auto& player) { return tFriend::Find(used, player->userId) != nullptr; });
    return all;
}

}  // namespace nsBattle::nsScene
