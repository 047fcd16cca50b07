#pragma once

#include "game/data/user/section.h"

struct tTowerChallengeData {
    int floor = 0;  // cleared
    int CurrentFloor() const { return floor + 1; }
};

struct tTowerData : UserSection<tTowerData> {
    uint32_t wins = 0;
    uint32_t challengeTime = 0;

    // The floor that the player has got to.
    int CurrentFloor() const { return tTowerChallengeData{static_cast<int>(wins)}.CurrentFloor(); }
};
