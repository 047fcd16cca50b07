#pragma once

#include <string>

#include "game/data/user/section.h"

// The server's notice that stops events at once: a text that holds their ids.
struct tEmergency : UserSection<tEmergency> {
    std::string eventText;
    uint32_t count = 0;

    // Also true for an event whose id is a part of the text.
    bool FindEvent(const std::string& eventId) const;
    void Reset() { *this = {}; }
};
