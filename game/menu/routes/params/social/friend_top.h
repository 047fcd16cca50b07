// For "menu_friendtop".
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

// Selects the top or the friend list, with a user id that starts empty.
struct tFriendTop {
    enum tKind { kTop = 0, kFriendList = 1 };

    tKind kind = kTop;
    std::string userId;
};
using CFriendTopParam = TSceneParam<tFriendTop>;
