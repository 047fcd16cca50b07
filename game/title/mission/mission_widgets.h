// What the list and the dialog of missions both show.
#pragma once

#include "game/title/mission/mission_trait.h"

class Widget;

namespace nsMenu::nsMission {

// Once for a layout: its "img_bar" gets round ends.
void PresetProgress(Widget* panel);
// "img_bar" and "txt_num".
void ShowProgress(Widget* panel, const tMissionOne& entry);
// The icon, and "txt_kake" in a panel that is hidden for what has no quantity.
void ShowReward(Widget* panel, const tMissionParam& step, const char* icon, const char* countPanel);

}  // namespace nsMenu::nsMission
