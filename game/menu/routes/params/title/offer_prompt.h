// For "menu_promotion_tapjoy".
#pragma once

#include "game/app/scene/scene_param.h"

struct tOfferPrompt {
    int placement = 0;         // CGameTool::nTapjoyPlacementID
    bool tellsScreen = false;  // the screen below is shown again at the end
};
using COfferPromptParam = TSceneParam<tOfferPrompt>;
