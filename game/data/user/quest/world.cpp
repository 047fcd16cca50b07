/*
 * Answers questions about stage progress that is kept as bits, with the master data giving the
 * number of stages, and picks lists of worlds by their ids.
 */
#include "game/data/user/quest/world.h"

#include <bit>

#include "game/data/master/quest/world_param.h"

const Fields<tWorldData> tWorldData::kFields = {
    {"wld", &tWorldData::worldId},  {"op", &tWorldData::openBits}, {"pl", &tWorldData::playBits},
    {"cl", &tWorldData::clearBits}, {"tl", &tWorldData::tlValue},  {"c0", &tWorldData::completeBits},
};

// Shifting a 32-bit value by 32 or more is undefined, hence the check before it. With openBits 5,
// stages 0 and 2 are open.
bool tWorldData::IsOpen(unsigned stage) const { return stage < 32 && openBits >> stage & 1; }
bool tWorldData::IsClear(unsigned stage) const { return stage < 32 && clearBits >> stage & 1; }

bool tWorldData::IsAllClear() const {
    auto* world = tWorldParam::Find(worldId.c_str());
    return world && std::popcount(clearBits) >= world->stageMax;
}

bool tWorldData::IsCompleteClear(unsigned stage) const {
    auto* world = tWorldParam::Find(worldId.c_str());
    if (!world || stage >= 32 || static_cast<int>(stage) > world->stageMax) return false;
    // The bit must be set in all three words: 7, 5 and 4 leave only stage 2.
    return (completeBits[0] & completeBits[1] & completeBits[2]) >> stage & 1;
}

std::shared_ptr<tWorldData> tWorldListData::WorldData(TextView worldId) const {
    for (auto& world : worlds)
        if (world->worldId == worldId) return world;
    return nullptr;
}

void tWorldListData::NormalQuestMap(Records<tWorldData>* list) {
    *list = Instance().worlds;
    // The copied list shares its records with the player's own, but erasing here removes nothing
    // from that one.
    std::erase_if(*list, [](auto& world) {
        auto* param = tWorldParam::Find(world->worldId.c_str());
        return world->worldId.find("wrd01") == std::string::npos || !param || param->enable <= 0;
    });
}

void tWorldListData::EventQuestMap(Records<tWorldData>* list) {
    *list = Instance().worlds;
    std::erase_if(*list, [](auto& world) { return world->worldId.find("wrd02") == std::string::npos; });
}
