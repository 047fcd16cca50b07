// Effects on layouts: made at their place, exchanged, and taken away by their own functions.
#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "game/ui/xae/xae.h"

namespace CXaeTrait {

// Placed like the layouts (game/app/stage/screen.h), under its own name or another one.
CAppXae* Create(const std::string& effect, const std::string& nodeName = "");
// Hidden at once; gone in the next frame, so an effect may delete itself while it tells something.
void Delete(CAppXae* effect);
// Puts it in the place of the parent's effect of the same name.
Node* Replace(Node* parent, CAppXae* effect);

// Shows another picture in place of one of its textures: a frame of a loaded sheet, or a file.
void SetImagePath(CAppXae* effect, const std::string& texture, const std::string& image);
template <class Map>
void SetImagePath(CAppXae* effect, const Map& imagesByTexture) {
    for (auto& [texture, image] : imagesByTexture) SetImagePath(effect, texture, image);
}

// For SetLayerMarkerReceived: a function for each marker. One that answers true has heard enough.
using MarkerFunctions = std::unordered_map<std::string, CAppXae::MarkerFunction>;
CAppXae::MarkerFunction CreateMarkerEvent(MarkerFunctions functions);

}  // namespace CXaeTrait
