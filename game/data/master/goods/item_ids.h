// The items that the game itself knows; all others are only records.
#pragma once

namespace nsItemId {

constexpr const char* kFreeGem = "itm0001";
constexpr const char* kBoughtGem = "itm0002";
constexpr const char* kGold = "itm0003";

}  // namespace nsItemId
