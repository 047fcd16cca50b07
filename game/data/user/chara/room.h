#pragma once

#include <string>

#include "game/data/user/section.h"

// A room where players breed together.
struct tUserRoom : UserSection<tUserRoom> {
    std::string roomId;
    int state = 0;
    int sendSlotId = 0;
    std::string sendBreedText;
    std::string eggText;
};
