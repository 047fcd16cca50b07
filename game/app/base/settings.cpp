/*
 * Lets an environment variable, even an empty one, override a standard value.
 */
#include "game/app/base/settings.h"

#include <cstdlib>

std::string settings::get(const std::string& name, const std::string& standard) {
    const char* chosen = std::getenv(("VEXA_" + name).c_str());
    return chosen ? chosen : standard;
}
