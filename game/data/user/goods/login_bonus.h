/*
 * Holds what replies say about login rewards, in two independent groups within one section: the
 * board with its gold and day totals, and the events with their rewards. Each record type brings
 * its own key table, and each group has its own clearing method.
 */
#pragma once

#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

// What a day on the login board brings.
struct tLoginBonusItem {
    int day = 0;
    std::string itemId;
    int count = 0;

    static const Fields<tLoginBonusItem> kFields;
};

struct tLoginEventData {
    std::string eventId;
    int dcValue = 0;
    int ccValue = 0;
    int ndValue = 0;

    static const Fields<tLoginEventData> kFields;
};

struct tLoginEventRewardData {
    std::string eventId;
    int day = 0;
    std::string itemId;
    int count = 0;
    bool isEnd = false;

    static const Fields<tLoginEventRewardData> kFields;
};

struct tUserLoginBonus : UserSection<tUserLoginBonus> {
    std::string totalGold;
    std::string specialGold;
    int totalDays = 0;
    int specialDays = 0;
    std::vector<tLoginBonusItem> items;
    std::vector<tLoginEventData> events;
    std::vector<tLoginEventRewardData> eventRewards;

    // Looks at the board's items only: events or gold totals without items still give false.
    bool IsExsitData() const { return !items.empty(); }
    void clear();  // the board; events stay
    void clearEvent();
};
