#pragma once

#include "game/data/master/event/colosseum_param.h"

class CColosseumTrait {
public:
    // The season's two icons for the home screen's button; none when it doesn't name two.
    static std::map<bool, std::string> CreateTextureDict(const tColosseumParam* season);
};
