// The buttons on another player's profile, by how the two stand to each other.
#pragma once

#include <functional>
#include <vector>

#include "game/menu/routes/params/social/profile.h"

class Widget;
struct tFriendData;

namespace CProfileRequestButtonDetail {

enum tRequestStatus { kStranger, kFriend, kRealFriend, kAsked, kAskedReal, kAsking, kAskingReal };
tRequestStatus FindRequestStatus(const std::string& userId);

struct tButton {
    const char* captionKey;
    std::function<void()> action;  // none: it can't be pressed
};
std::vector<tButton> MakeButtonParameters(tRequestStatus status, const tFriendData& player,
                                          tProfileView::tLayoutType layoutType);

// One button stands in the middle of the panel; of more, the first and the last stand at its sides.
void SetUi(Widget* panel, const tFriendData& player, tProfileView::tLayoutType layoutType);

}  // namespace CProfileRequestButtonDetail
