// Which show a draw gets. The rarer its best egg, the more the show may give away, or hide.
#pragma once

#include "game/gacha/lottery/rules.h"

namespace nsGachaShow {

// The letter of a show, drawn by lot; empty for the plainest one. `weights` are those of the way to draw, if
// it has any.
std::string SelectDirection(const CGachaTrait::Eggs& eggs, TextOrNull weights);
// One of the shows makes rare eggs look common until they change.
CGachaTrait::Eggs RestrictRecords(CGachaTrait::Eggs eggs, const std::string& direction);

// What in each stage of the capture hints at something rare.
struct tStaging {
    bool goldAtArrival, rainbowHalo, goldWhileWaiting, shipExcited, goldAtCatch;

    bool operator==(const tStaging&) const = default;
};
tStaging CreateDirectionDict(const std::string& direction, size_t eggs);

}  // namespace nsGachaShow
