// What every call to Twitter names: the player's account and the game's keys.
#pragma once

#include "game/app/platform/user_string.h"
#include "game/data/user/status.h"

namespace nsTwitter {

inline uint64_t OwnId() { return tUserStatus::Instance().TwitterIdToS64(); }
inline const std::string& ConsumerKey() { return CSorvelUser::getString(CSorvelUser::kTwitterKey); }
inline const std::string& ConsumerSecret() { return CSorvelUser::getString(CSorvelUser::kTwitterSecret); }

}  // namespace nsTwitter
