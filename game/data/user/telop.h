/*
 * Holds the lines of the ticker in separate lists, with the text about a shared item beside them.
 */
#pragma once

#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

// A line of the ticker.
struct tTelopData {
    std::string text;
    uint32_t endTime = 0;

    static const Fields<tTelopData> kFields;
};

struct tTelopList : UserSection<tTelopList> {
    std::vector<tTelopData> friendTelops;
    std::vector<tTelopData> telops;
    std::vector<tTelopData> systemTelops;
    std::string shareItemTelop;

    // Empties `friendTelops` and `telops`; `systemTelops` and `shareItemTelop` keep what they
    // hold.
    void telop_clear();
};
