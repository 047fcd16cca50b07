/*
 * Keeps the player's contacts as plain values, each a name with an item id and count.
 */
#pragma once

#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

struct tContactData {
    std::string name;
    std::string itemId;
    uint32_t itemCount = 0;

    static const Fields<tContactData> kFields;
};

struct tUserContact : UserSection<tUserContact> {
    std::vector<tContactData> contacts;
};
