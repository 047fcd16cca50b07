// The sample events last for a fortnight. For who plays longer they come again: the server moves the dates of
// its tables on, and delivers the tables that this changes as a new version of the resources, as a real one
// would.
#pragma once

#include "server/sample/value.h"

namespace server {

// Brings the tables, and the player's version of the resources, to the season of that time. Answers the
// folder of resources to serve: `own`, or once the first season is over `made`, which is filled as needed.
std::string beginSeason(long now, Value& player, const std::string& own, const std::string& made);

}  // namespace server
