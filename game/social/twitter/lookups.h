// Three scenes that show nothing but the busy sign while Twitter is asked, and then go.
#pragma once

#include <functional>

#include "game/app/platform/twitter.h"
#include "game/app/scene/scene_param.h"

using tTwitterIds = std::vector<uint64_t>;

// "get_twitter_following_userid_t": whom the player follows. After an error, which is told, nobody.
struct tFollowingLookup {
    std::function<void(tTwitterIds, bool more)> done;
    unsigned count = 0;
};
using CFollowingLookupParam = TSceneParam<tFollowingLookup>;

// "get_twitter_lookup_user_t": the accounts' names, and from the server which of them play. Both go into
// tFriend.
struct tUserLookup {
    std::function<void(bool)> done;
    tTwitterIds ids;
};
using CUserLookupParam = TSceneParam<tUserLookup>;

// "menu_twitterfriendship_t": who follows whom. It gets the ids, and hands the rest to the screen below.
struct tFriendshipLookup {
    tTwitterIds ids;
    std::vector<nsTwitter::tFriendship> relations;
    bool ok = false;
};
using CFriendshipLookupParam = TSceneParam<tFriendshipLookup>;
