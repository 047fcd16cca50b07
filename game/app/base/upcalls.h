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

// The button that tweets a picture of the screen, for players with a login to Twitter.
inline Callback<void(bool)> showScreenshotButton;
// Into Twitter with the player's account, without asking.
inline Callback<void(uint64_t account)> logInToTwitter;
// What was looked up on Twitter about players is forgotten.
inline Callback<void()> forgetProfiles;

// Whether a tutorial points at something, which takes the back key away.
inline Callback<bool()> isTutorialShown;

}  // namespace upcalls
