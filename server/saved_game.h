// A game that outlives the server.
#pragma once

#include "server/sample/value.h"

namespace server {

struct SavedGame {
    Value player;
    long clockOffset = 0;  // how the world's clock stands to the real one
    // A request whose reply was lost comes again with the same id, and must not be paid twice.
    std::string lastRequest = "";
    Value lastReply = {};

    // No value when there is no file. A damaged one is set aside under another name, with a message.
    static std::optional<SavedGame> load(const std::string& path);
    // Replaces the file whole or not at all, and answers which.
    bool save(const std::string& path) const;
};

}  // namespace server
