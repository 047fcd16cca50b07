// The items that the game itself knows; all others are only records.
#pragma once

namespace nsItemId {

constexpr const char* kFreeGem = "itm0001";
constexpr const char* kBoughtGem = "itm0002";
constexpr const char* kGold = "itm0003";

}  // namespace nsItemId

// What can be paid for, as records of `tUseItemParam`.
namespace nsUseItemId {

constexpr const char* kBreedEnergy = "itu0001";
constexpr const char* kStamina = "itu0002";
constexpr const char* kDnaDeletion = "itu0004";
constexpr const char* kAlienPlaces = "itu0005";
constexpr const char* kFriendPlaces = "itu0006";
// The second to the fifth.
constexpr const char* kBreedMachines[] = {"itu0007", "itu0008", "itu0009", "itu0010"};
constexpr const char* kBattleContinue = "itu0013";
constexpr const char* kBattleRetry = "itu0014";
constexpr const char* kOneSP = "itu0016";
constexpr const char* kAllSP = "itu0017";

}  // namespace nsUseItemId
