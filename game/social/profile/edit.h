// Between the player's own profile, the dialog that edits it ("menu_profile_edit") and the three screens that
// choose its picture, background and emblem. Those write their choice into the status themselves.
#pragma once

#include <functional>

#include "game/app/scene/scene_param.h"

struct tProfileEdit {
    // After each choice, for the profile behind the dialog.
    std::function<void()> onChosen;
};
using CProfileEditParam = TSceneParam<tProfileEdit>;

// What a screen hands back when something was chosen.
struct tProfileChoice {
    bool isSaved = true;  // the server knows it; otherwise "OK" will send it
};
using CProfileChoiceParam = TSceneParam<tProfileChoice>;
