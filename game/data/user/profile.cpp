/*
 * Turns the Twitter and Facebook ids into numbers, 0 for an empty id, and searches the owned
 * emblems.
 */
#include "game/data/user/profile.h"

#include <algorithm>
#include <cstdlib>

uint64_t tProfileData::TwitterIdToS64() const { return std::strtoull(twitterId.c_str(), nullptr, 10); }
uint64_t tProfileData::FacebookIdToS64() const { return std::strtoull(facebookId.c_str(), nullptr, 10); }

bool tProfileData::HasEmblem(const std::string& id) const {
    return std::find(emblems.begin(), emblems.end(), id) != emblems.end();
}
