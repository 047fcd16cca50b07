// What a deployment chooses: addresses of servers, keys that are shared with them or with the Android side.
#pragma once

#include <string>

namespace settings {

// The environment variable VEXA_<name>, else the standard value.
std::string get(const std::string& name, const std::string& standard);

}  // namespace settings
