// The player's figures as menus show them, and what happens around a menu, a battle or a purchase.
//
// More of CGameTool::MenuData: player_points.h (stamina and the like), event_terms.h (events), home_income.h.
#pragma once

#include <string>

#include "game/app/base/time/time.h"
#include "game/data/user/quest/quest.h"

namespace CGameTool::MenuData {

// --- The deck in use ---
int UseCharaDeck();
void UseCharaDeck(int deck);

// --- Counts and limits ---
int NextExp(int rank);  // experience that leads to the next rank
int MaxFriend(int rank);
int NumGem();
int NumGold();
int NumMergedItem(const std::string& itemId);  // all gems count as one item
int CardMaxMax();
int PresentMax();
// "1,234" of gold, "1234" of anything else.
std::string ItemNumStr(const std::string& itemId, int count);
bool IsParent(int slotId);  // in a breed machine
int GetSpaceShipNum();
bool UpdateGetTreeTime(Time now);
int GetMissionClearNum(Time now);  // cleared ones whose reward waits
// Whether the player can ask one of them to be a friend.
bool IsEnableFriendRequest(const Records<tFriendData>& players);

// The digits of a rank stand without gaps beside their picture.
template <class Number, class Image>
void SetRankMargin(Number* number, Image* image) {
    if (number && image) number->SetMargin(0);
}

// --- The deck that last went into battle; the save data remembers it ---
void SaveBtlBeforeCharaOne(int deck);
tQuestCharaData GetBeforeCharaOne(int slot);

// --- Before the last battle or purchase, and now ---
int GetBeforeUserRank();
int GetBeforeUserExp();
int GetBeforeUserApMax();
int GetBeforeUserFriendMax();
int GetBeforeUserAlienMax();
int GetBeforeUserTotalBuyGem();
int GetBeforeChallengeWins();
int GetAfterUserRank();
int GetAfterUserExp();
int GetAfterUserAp();
int GetAfterUserApMax();
int GetAfterUserFriendMax();
int GetAfterUserAlienMax();
int GetAfterUserTotalBuyGem();
int GetAfterChallengeWins();

}  // namespace CGameTool::MenuData
