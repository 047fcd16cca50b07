// For the profile screen.
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

// One player's profile.
struct tProfileView {
    // What can be done there, by who it is and where it was opened.
    enum tLayoutType { kOwn, kOther, kStranger, kFriend, kLandlord };
    // Who knows the player.
    enum tDataType { kStatus, kFriends, kVisitors, kRanking, kRaid, kTicker, kSearch };

    std::string userId;
    tLayoutType layoutType = kOwn;
    tDataType dataType = kStatus;
};
using CProfileParam = TSceneParam<tProfileView>;
