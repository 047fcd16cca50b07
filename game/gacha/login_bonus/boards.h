// What the two login boards show: the seven days of a week, and ten of the rewards for so many days in all.
#pragma once

#include "game/data/master/goods/loginbonus_param.h"

namespace nsLoginBonus {

enum Kind { kTotal, kDaily };
constexpr int kWeek = 7;

struct tSlot {
    const tLoginbonusRewardParam* reward;
    int64_t day;
};
using Slots = std::vector<tSlot>;
using Rewards = std::vector<const tLoginbonusRewardParam*>;

// Those of a group and kind, by their first day.
Rewards GetBonusTypeList(const std::string& group, Kind kind);

Slots GetNormalizeDailyDates(const Rewards& rewards);
// From 1 to 7; 0 before the first login.
inline int DayOfWeek(int loginDays) { return static_cast<int>((int64_t{loginDays} - 1) % kWeek) + 1; }

struct tPage {
    Slots slots;
    bool isFirst = true;
};
// The first ten in a row that reach up to this day. When the rewards run out, the last page that there is.
tPage GetNormalizeTotalDates(Rewards rewards, int loginDays);

}  // namespace nsLoginBonus
