// All rules, as the server's door sees them.
#pragma once

#include "server/frame/rule.h"

namespace server {

struct Refusal {
    int code;
    std::string reason;
};

// Runs the rule of a path and what others add to it; false when it has none. Throws a Refusal.
bool runRules(const std::string& path, Call& call);
void seedDice(unsigned seed);

}  // namespace server
