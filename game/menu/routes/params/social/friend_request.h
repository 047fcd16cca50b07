// For "menu_friendrequest": the helpers of a quest, who may be asked to be friends.
#pragma once

#include "game/app/scene/scene_param.h"
#include "game/data/user/people/friend.h"

struct tFriendRequest {
    Records<tFriendData> players;
    const char* requestScene = "menu_friendrequest_friend_t";
};
using CFriendRequestParam = TSceneParam<tFriendRequest>;
