#pragma once

#include "game/data/rules/tutorial_util.h"

namespace CTutorialUtil {
// The pages that explain a feature, one after the other.
void CreateHelp(eTutorialNo first, unsigned pages = 3);
}  // namespace CTutorialUtil
