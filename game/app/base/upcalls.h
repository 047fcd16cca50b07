// What the lower layers ask of the ones above them. Who can do it puts a function here; until then nothing
// happens.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/callback.h"

namespace upcalls {

// The bars that stand above and below every menu.
inline Callback<void(bool)> refreshGlobalMenu;
inline Callback<void()> updateGlobalMenuButtons;
inline Callback<void(const std::string& scene)> updateGlobalTelop;
inline Callback<void(const std::string& scene)> updateGlobalBadge;

// Whether a tutorial points at something, which takes the back key away.
inline Callback<bool()> isTutorialShown;

}  // namespace upcalls
