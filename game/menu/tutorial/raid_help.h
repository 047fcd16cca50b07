#pragma once

namespace CRaidTrait {
// The three pages that explain the raid, one after the other.
void CreateHelp();
}  // namespace CRaidTrait
