// Which spaceships a player is shown, and what he is told about getting one.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/app/base/time/time.h"

struct tSpaceshipParam;

namespace nsMenu::nsSpaceship {

// A ship's "GetType".
enum eGetType {
    kBoughtWithGems = 0,
    kByGemTotal = 1,
    kInShop = 4,
    kHidden = 6,
    kByMission = 7,
    kByEvent = 100
};
// With kByMission its "GetCondition", which is the type of the mission.
enum eCondition { kQuest = 4, kLibrary = 7, kLogin = 9 };

// The last three digits of its id.
unsigned ShipNumber(const tSpaceshipParam& ship);
bool IsOwned(const tSpaceshipParam& ship);
bool IsEventOpen(const tSpaceshipParam& ship, Time now);

// His own and those that he can get next: of a series only the first that he lacks. Ships of running events
// lead.
std::vector<const tSpaceshipParam*> ListAnalys(Time now);

// How he has got it.
std::string GetObtainCondition(const tSpaceshipParam& ship, Time now);

// What he must do for it. Empty texts are not shown.
struct tRequirement {
    std::string heading, text;
    std::optional<std::pair<int, int>> progress;  // so many of so many
};
// From the dex a quest ship names its own step of the mission, else the step that the player is at.
tRequirement GetRequirement(const tSpaceshipParam& ship, bool isFromDex, Time now);

}  // namespace nsMenu::nsSpaceship
