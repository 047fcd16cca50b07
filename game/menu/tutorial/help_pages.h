#pragma once

#include "game/data/rules/tutorial_util.h"

namespace CTutorialUtil {
// The three pages that explain a feature, one after the other.
void CreateHelp(eTutorialNo first);
}  // namespace CTutorialUtil
