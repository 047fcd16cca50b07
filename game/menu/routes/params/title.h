// What the screens around the menus are opened with.
#pragma once

#include <cstdint>
#include <string>

#include "game/app/scene/scene_param.h"

struct tMenuTop {
    // What it leads to at once.
    enum tKind {
        kTop = 0,
        kShips,
        kItems,
        kProfile,
        kSettings,
        kHowToPlay,
        kOfficialSite,
        kOfficialCommunity,
    };

    tKind kind = kTop;
};
using CMenuTopParam = TSceneParam<tMenuTop>;

// One tutorial after a quest.
struct tDueTutorial {
    uint32_t number = 0;  // CTutorialUtil::eTutorialNo
};
using CDueTutorialParam = TSceneParam<tDueTutorial>;

struct tOfferPrompt {
    int placement = 0;         // CGameTool::nTapjoyPlacementID
    bool tellsScreen = false;  // the screen below is shown again at the end
};
using COfferPromptParam = TSceneParam<tOfferPrompt>;

struct tMissionDialog {
    std::string missionId;
};
using CMissionDialogParam = TSceneParam<tMissionDialog>;
