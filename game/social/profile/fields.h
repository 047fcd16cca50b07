// What registering and editing a profile have in common.
#pragma once

#include <functional>

#include "game/data/user/profile.h"

class EditBox;
class Widget;

// "button_1" to "button_3" in "img_frmdlg6_2", one for each sex; the chosen one is dim and can't be pressed.
// A sex that doesn't exist has none chosen.
void SetUpSexButtons(Widget* root, eSex chosen, std::function<void(eSex)> onChosen);

// An edit box in place of the field. `onEdited` gets its text, cleaned and cut to the field's length.
EditBox* CreateProfileField(Widget* root, const char* field, const std::string& text,
                            std::function<void(const std::string&)> onEdited);
