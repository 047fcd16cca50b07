// Once a week each friend who still plays brings rewards, the more the closer the two are on Twitter.
#pragma once

#include <string>

#include "game/app/base/time/time.h"
#include "game/app/platform/twitter.h"

namespace nsFollowBonus {

using tRelation = nsTwitter::tFriendship::tRelation;

// When the week began in which the time lies.
Time GetReceiptTime(Time now);
bool IsActive(Time lastLogin, Time now);
unsigned RewardCount(tRelation relation);
// Lower ones are listed first: mutual, followed by the player, following the player, neither; then the same
// of those who are not active.
int StatusOf(tRelation relation, bool isActive);

// Of the bonus' texts and constants: BonusKey("Caption.", Both) is
// "Friend.Twitter.Follow.Bonus.Caption.Friend".
std::string BonusKey(const std::string& name);
std::string BonusKey(const std::string& name, tRelation relation);

// The help that both of its screens offer.
void ShowHelp();

}  // namespace nsFollowBonus
