/*
 * Works out which rewards a login board shows and on which days. The daily board numbers its
 * rewards by their place; the total board is cut into pages of ten from the run of days that
 * CCalendar hands out. CCalendar needs the rewards sorted by day, as GetBonusTypeList leaves them.
 */
#include "game/gacha/login_bonus/boards.h"

namespace nsLoginBonus {

namespace {

constexpr size_t kPageSlots = 10;
constexpr int kMostLoginDays = 36525;  // a century

// Hands out the rewards in the order of their days; of two on one day the one that repeats comes first.
class CCalendar {
public:
    explicit CCalendar(const Rewards& rewards) {
        for (auto* reward : rewards)
            (reward->interval > 0 ? repeating_ : once_).push_back({reward, reward->day});
    }

    bool IsOver() const { return once_.empty() && repeating_.empty(); }
    // Must not be called once IsOver is true, as it would read the front of an empty list.
    tSlot Next() {
        if (repeating_.empty() || (!once_.empty() && once_.front().day < repeating_.front().day)) {
            tSlot slot = once_.front();
            once_.erase(once_.begin());
            return slot;
        }
        tSlot slot = repeating_.front();
        // A reward for day 10 with interval 10 comes back for day 20. With a single reward on day
        // 15 the order is 10, 15, 20.
        repeating_.front().day += slot.reward->interval;
        std::ranges::stable_sort(repeating_, {}, &tSlot::day);
        return slot;
    }

private:
    Slots once_, repeating_;
};

}  // namespace

Rewards GetBonusTypeList(const std::string& group, Kind kind) {
    Rewards rewards;
    tLoginbonusRewardParam::Find(&rewards);
    std::erase_if(rewards,
                  [&](auto* reward) { return !(reward->loginBonusId == group) || reward->type != kind; });
    std::ranges::stable_sort(rewards, {}, &tLoginbonusRewardParam::day);
    return rewards;
}

Slots GetNormalizeDailyDates(const Rewards& rewards) {
    Slots slots;
    // The day is the place in the list, counted from 1, whatever day the reward itself names.
    for (auto* reward : rewards) slots.push_back({reward, std::ssize(slots) + 1});
    return slots;
}

tPage GetNormalizeTotalDates(Rewards rewards, int loginDays) {
    // Repeating rewards never run out, so this limits how many pages the loop walks through.
    loginDays = std::min(loginDays, kMostLoginDays);
    CCalendar calendar(rewards);
    for (bool isFirst = true;; isFirst = false) {
        Slots slots;
        while (slots.size() < kPageSlots && !calendar.IsOver()) slots.push_back(calendar.Next());
        // With one reward every 3 days from day 3, the first page ends on day 30: 25 logins get
        // it, 31 get the second, from 33 to 60. Without rewards IsOver comes first and keeps
        // back() from an empty page.
        if (calendar.IsOver() || slots.back().day >= loginDays) return {slots, isFirst};
    }
}

}  // namespace nsLoginBonus
