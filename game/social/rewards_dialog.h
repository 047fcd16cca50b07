// The dialogs that show up to three received rewards: "menu_friend_bondreward" and
// "menu_friendtwitterfollowbonusconfirm".
#pragma once

#include "game/menu/menu_dialog.h"

// Ids and counts.
using tReceivedRewards = std::vector<std::pair<std::string, unsigned>>;
using CReceivedRewardsParam = TMenuDialog<tReceivedRewards>::CInitParam;
