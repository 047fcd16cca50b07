// A game that outlives the server.
#pragma once

#include "server/sample/value.h"

namespace server {

struct SavedGame {
    Value player;
    long clockOffset = 0;  // how the world's clock stands to the real one
    long latest = 0;       // the world's time of the last request
    long lead = 0;         // on top of the offset, since the real clock has gone back
    // A request whose reply was lost comes again with the same id, and must not be paid twice.
    std::string lastRequest = "";
    Value lastReply = {};

    // The world's time at one of the real clock. It never goes back: when that clock ran ahead and was set
    // right, the world's goes on from where it was. Nor does it leap when one that lagged is set right.
    long worldTime(long realTime);

    // No value when there is no file. A damaged one is set aside under another name, with a message.
    static std::optional<SavedGame> load(const std::string& path);
    // Replaces the file whole or not at all, and answers which.
    bool save(const std::string& path) const;
};

}  // namespace server
