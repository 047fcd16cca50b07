// A stage has up to three routes, each a row of waves; the server says which one is taken.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "game/data/master/quest/stage_param.h"

namespace nsBattle::nsScene {

// The five slots of a route; "" for an empty one. An unknown route is the first.
inline std::vector<std::string> gWaveSlots(const tStageParam* stage, int route) {
    std::vector<std::string> ids;
    if (!stage) return ids;
    for (RecordText id : route == 1 ? stage->waveId2 : route == 2 ? stage->waveId3 : stage->waveId1)
        ids.emplace_back(id.c_str());
    return ids;
}

// Up to the first empty slot.
inline int gCountWaves(const tStageParam* stage, int route) {
    std::vector<std::string> ids = gWaveSlots(stage, route);
    return static_cast<int>(std::ranges::find(ids, "") - ids.begin());
}

}  // namespace nsBattle::nsScene
