// The sample events last for a fortnight. For who plays longer they come again: the server moves the dates of
// its tables on, and delivers the tables that this changes as a new version of the resources, as a real one
// would.
#pragma once

#include "server/sample/value.h"

namespace server {

class Seasons {
public:
    // Copies the server's resources to where they are served from, and new versions are added.
    Seasons(const std::string& resources, const std::string& served);
    // Brings the tables, and the player's version of the resources, to the season of that time.
    void turn(long now, Value& player);

private:
    std::string served_;
    long season_ = 0;  // of the tables
};

}  // namespace server
