// What the server has said to an operation on a friend: the scene "menu_friendaccept" (CFriendAccept).
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

// tFriend::friendResult; result_dialog.cpp has words for the others.
enum eFriendResponse { kFriendDone = 1, kFriendOwnListFull = 2, kFriendNoFriend = 5, kFriendDoneAtOnce = 13 };

inline bool IsFriendSuccess(int code) { return code == kFriendDone || code == kFriendDoneAtOnce; }

// What it says after a success.
struct tFriendDialogText {
    std::string message, buttonText;
};
using CDialogText = TSceneParam<tFriendDialogText>;

// What it says after anything else.
tFriendDialogText FriendErrorText(int code);
