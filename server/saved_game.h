// A game that outlives the server: the player, and how the world's clock stands to the real one.
#pragma once

#include "server/sample/value.h"

namespace server {

struct SavedGame {
    Value player;
    long clockOffset = 0;

    // No value when there is no file. A damaged one is set aside under another name, with a message.
    static std::optional<SavedGame> load(const std::string& path);
    // Replaces the file whole or not at all.
    void save(const std::string& path) const;
};

}  // namespace server
