/*
 * Reads raid bosses, the player's own raid stages and rescue records, mostly through tables of
 * short keys.
 */
#include "game/data/user/quest/raid.h"

const Fields<tRaidBossData> tRaidBossData::kFields = {
    {"rdb", &tRaidBossData::bossId}, {"uid", &tRaidBossData::ownerId}, {"pop", &tRaidBossData::popTime},
    {"hp", &tRaidBossData::hp},      {"hpm", &tRaidBossData::hpMax},   {"sz", &tRaidBossData::size},
    {"bc", &tRaidBossData::bc},      {"dc", &tRaidBossData::dc},       {"end", &tRaidBossData::endTime},
    {"rt", &tRaidBossData::rt},      {"ft", &tRaidBossData::isFirst},
};

void ReadValue(Json stage, tRaidMyStageData& out) {
    // The boss's fields lie in an object of their own, while the rescue flag and helpers stand
    // beside it.
    out.boss = ReadRecord<tRaidBossData>(stage["common"]);
    out.isRescueAsked = stage["res"].Flag();
    // ReadFriends leaves out helpers without any character, so this list can be shorter than the
    // one received.
    out.helpers = ReadFriends(stage["resFri"]);
}

const Fields<tRaidRescuedData> tRaidRescuedData::kFields = {
    {"name", &tRaidRescuedData::name}, {"scr", &tRaidRescuedData::score}, {"win", &tRaidRescuedData::isWin}};

const Fields<tRaidRescueItem> tRaidRescueItem::kFields = {{"itemId", &tRaidRescueItem::itemId},
                                                          {"param1", &tRaidRescueItem::param1}};
