#pragma once

#include "game/data/user/people/friend.h"
#include "game/menu/routes/params/social/profile.h"

// Copies the player of a profile from the first of the lists of its data type that has them. When none has,
// the record stays as it is.
void BuildFriendData(const tProfileView& view, tFriendData& player);
