/*
 * Ties the reply keys of a world's progress to its members, reads single stages out of the bits
 * and finds a world by its id.
 */
#include "game/data/user/world.h"

const Fields<tWorldData> tWorldData::kFields = {
    {"wld", &tWorldData::worldId},  {"op", &tWorldData::openBits}, {"pl", &tWorldData::playBits},
    {"cl", &tWorldData::clearBits}, {"tl", &tWorldData::tlValue},  {"c0", &tWorldData::completeBits},
};

// Bit n belongs to stage n: with `openBits` at 5, stages 0 and 2 are open. Stages from 32 on are
// never open, and the check keeps them out of the shift.
bool tWorldData::IsOpen(unsigned stage) const { return stage < 32 && openBits >> stage & 1; }
bool tWorldData::IsClear(unsigned stage) const { return stage < 32 && clearBits >> stage & 1; }

// Null when no world has the id.
std::shared_ptr<tWorldData> tWorldListData::WorldData(const std::string& worldId) const {
    for (auto& world : worlds)
        if (world->worldId == worldId) return world;
    return nullptr;
}
