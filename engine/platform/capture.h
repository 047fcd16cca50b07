// Pictures of what is on the screen.
#pragma once

#include <functional>
#include <string>

#include "engine/render/bitmap.h"

// After the next frame is drawn, writes it as a PNG, without the bars of a very long phone. A relative name
// lies under the writable path. `done` gets (success, full path) in phase a of the frame after.
void captureScreen(const std::string& path, std::function<void(bool, const std::string&)> done);

// What the last frame has drawn. For tests and tools that advance the frames themselves; empty without a
// graphics context.
Bitmap readScreen();
