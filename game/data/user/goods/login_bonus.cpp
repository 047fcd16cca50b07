/*
 * Maps the login board's days and the login events to their reply keys, and empties the two groups
 * separately, so that one can be renewed without losing the other.
 */
#include "game/data/user/goods/login_bonus.h"

const Fields<tLoginBonusItem> tLoginBonusItem::kFields = {
    {"sd", &tLoginBonusItem::day}, {"id", &tLoginBonusItem::itemId}, {"ct", &tLoginBonusItem::count}};

const Fields<tLoginEventData> tLoginEventData::kFields = {{"id", &tLoginEventData::eventId},
                                                          {"dc", &tLoginEventData::dcValue},
                                                          {"cc", &tLoginEventData::ccValue},
                                                          {"nd", &tLoginEventData::ndValue}};

// The day and the event id together tell which reward an entry means; "ie" arrives as 0 or 1.
const Fields<tLoginEventRewardData> tLoginEventRewardData::kFields = {
    {"id", &tLoginEventRewardData::eventId}, {"da", &tLoginEventRewardData::day},
    {"ii", &tLoginEventRewardData::itemId},  {"in", &tLoginEventRewardData::count},
    {"ie", &tLoginEventRewardData::isEnd},
};

// Every board member is listed by hand, so a new one must be added here or it outlives the
// clearing.
void tUserLoginBonus::clear() {
    totalGold.clear();
    specialGold.clear();
    totalDays = 0;
    specialDays = 0;
    items.clear();
}

void tUserLoginBonus::clearEvent() {
    events.clear();
    eventRewards.clear();
}
