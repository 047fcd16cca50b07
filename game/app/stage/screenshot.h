#pragma once

#include <functional>
#include <string>

namespace CAppTool {

// Saves the next frame as a picture in the storage folder, no taller than the design. `done` gets whether it
// worked and the full path.
void ScreenShot(std::function<void(bool success, const std::string& path)> done, const std::string& name);

}  // namespace CAppTool
