// What the lower layers ask of the ones above them. Who can do it puts a function here; until then nothing
// happens.
#pragma once

#include "engine/base/callback.h"

namespace upcalls {

// The bars that stand above and below every menu, after a change of scene.
inline Callback<void()> updateGlobalMenuButtons;

// Whether a tutorial points at something, which takes the back key away.
inline Callback<bool()> isTutorialShown;

}  // namespace upcalls
