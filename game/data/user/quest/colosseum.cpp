/*
 * Ties the short keys of the colosseum's battle log and defense report to their fields.
 */
#include "game/data/user/quest/colosseum.h"

const Fields<tColosseumLogData> tColosseumLogData::kFields = {
    {"df", &tColosseumLogData::dfValue}, {"na", &tColosseumLogData::name},
    {"wp", &tColosseumLogData::wpValue}, {"al", &tColosseumLogData::alValue},
    {"ap", &tColosseumLogData::apValue}, {"ep", &tColosseumLogData::epValue},
    {"ts", &tColosseumLogData::time},
};

// "po" is a flag for a single entry, but a number in the report around it.
const Fields<tColosseumDefenseLogInfo::tEntry> tColosseumDefenseLogInfo::tEntry::kFields = {
    {"na", &tEntry::name}, {"po", &tEntry::poValue}};

const Fields<tColosseumDefenseLogInfo> tColosseumDefenseLogInfo::kFields = {
    {"bc", &tColosseumDefenseLogInfo::bcValue},
    {"po", &tColosseumDefenseLogInfo::poValue},
    {"li", &tColosseumDefenseLogInfo::entries},
};
