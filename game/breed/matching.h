// "menu_breed_matching_network": tells the server where the player is, and asks every few seconds whether
// somebody near by wants to breed too. The partner arrives in a spaceship. Whatever comes of it, the scene
// pops, and tUserBreed says what it was.
#pragma once

#include <functional>

#include "game/app/scene/scene_param.h"

namespace nsMenu {
class CBaseImpl;
}

namespace nsMenu::nsBreed {

struct tMatching {
    // Gets the scene's parts, so that the screen below can listen for the marker "chr": the partner is there.
    std::function<void(CBaseImpl&)> onStarted;
};
using CMatchingNetParam = TSceneParam<tMatching>;

}  // namespace nsMenu::nsBreed
