#pragma once

#include "server/frame/verbs.h"

namespace server {

// Those of both grades.
Value friendsOf(const Value& player);

// The bond with a friend grows until it has completed a level, which leaves a present; then it rests for the
// day. Answers the entry for the list "frbp", which the game shows after a raid; nothing for who is no
// friend.
Value growBond(Call& call, const std::string& id, long points);

}  // namespace server
