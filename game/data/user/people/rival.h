#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/profile.h"

struct tRivalCharaData {
    std::string charaId;
    uint32_t level = 0;
    std::array<std::string, 5> dnaIds;
    uint32_t smValue = 0;
    int siValue = 0;  // personality food eaten: size, motivation, movement
    int moValue = 0;
    int mvValue = 0;
    int bonusLevel = 0;

    uint32_t TimesAwakened() const { return smValue; }

    static const Fields<tRivalCharaData> kFields;
};

// An opponent played by the game: another player's profile and characters.
struct tRivalData : tProfileData {
    std::vector<tRivalCharaData> charas;

    static const Fields<tRivalData> kFields;
};
