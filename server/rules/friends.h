#pragma once

#include "server/frame/verbs.h"

namespace server {

// Those of both grades.
Value friendsOf(const Value& player);

// The bond with a friend grows once a day, and each level that it completes leaves a present. Answers the
// entry for the list "frbp", which the game shows after a raid; nothing for who is no friend.
Value growBond(Call& call, const std::string& id, long points);

}  // namespace server
