// Another player on any screen. The layout part is "UI/player_panel.json":
//
//     {"panel": "panel_1", "size": [520, 136], "children": [{"use": "UI/player_panel.json"}]}
//
//     FillPlayerPanel(panel, *player);
#pragma once

#include "engine/ui/widgets.h"
#include "game/data/user/people/friend.h"

// Fills what the panel has of picture ("img_icon_2") with relation ("img_frm_2"), name, sex, rank, comment,
// last login, helper ("img_icon_1") and emblem ("panel_emblem_right"). Both pictures get the panel's tag.
void FillPlayerPanel(Widget* panel, const tFriendData& player);
// For players who are known by less than a friend's record; without the last login.
void FillPlayerPanel(Widget* panel, const std::string& userId, const tProfileData& profile,
                     const std::string& charaId, unsigned charaLevel);

// How a player stands to the one at this device. Guests have no frame.
namespace CFriendWidget {

const char* GetFriendTypeBackImgPath(tFriend::eFriendType type);
// "img_frm_2" and "txt_ym". Answers the panel.
Widget* FriendTypeSetUp(Widget* panel, tFriend::eFriendType type);
Widget* FriendTypeSetUp(Widget* panel, const std::string& userId);
void FriendTypeSetUp(TextBMFont* label, ImageView* frame, const std::string& userId);

// Behind a comment: the player's own words have another colour.
Color3 GetBallonColor(const std::string& userId);
void SetBalloonColor(ImageView* balloon, const std::string& userId);
// Of its "img_balloon_1".
void SetBalloonColor(Widget* panel, const std::string& userId);

}  // namespace CFriendWidget
