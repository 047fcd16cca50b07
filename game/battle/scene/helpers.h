// Who may come to help in a quest.
#pragma once

#include "game/battle/script/settings.h"
#include "game/data/user/people/friend.h"

namespace nsBattle::nsScene {

Records<tFriendData> gGetUserFriendList();
bool gIsFriend(const tFriendData* player);
// The sooner a friend has played, the sooner the settings let them arrive.
nsScript::tSettings::tHelperType gHelperType(const tFriendData* player);
// Friends who have played since they last helped, and then those whom the server has offered.
Records<tFriendData> gHelperCandidates();
// `all` without the players of `used`.
Records<tFriendData> gDifferenseHelpers(Records<tFriendData> all, const Records<tFriendData>& used);

}  // namespace nsBattle::nsScene
