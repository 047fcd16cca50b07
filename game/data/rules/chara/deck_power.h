// The one number by which decks are compared: the strength and the hit points of all their members.
#pragma once

#include "game/data/user/section.h"

struct tFriendData;
struct tUserCharaOne;

namespace nsColosseum::Helper {

// Null ones are passed over.
int CalcDeckPower(const Records<tUserCharaOne>& charas);
// Of those who defend that player.
int CalcDeckPower(const tFriendData& player);
// 0 for a deck that the player doesn't have.
int CalcDeckPower(int deck);

}  // namespace nsColosseum::Helper
