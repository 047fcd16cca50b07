// Other players as opponents in a battle.
#pragma once

#include "server/frame/verbs.h"

namespace server {

// With the three who defend him: the section "rvl", or an entry of "rvls".
Value rivalOf(const Value& person);

}  // namespace server
