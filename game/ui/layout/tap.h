// Buttons with their sound.
//
//     CAppUIUtil::OnTap(panel, "button_1", Se::Decide, [this] { Buy(); });
//
// Screens and dialogs have the same as a member, for their own layout.
#pragma once

#include "game/ui/layout/find.h"

// What a tap sounds like.
enum class Se {
    None,
    Decide,  // "se_001_decide"
    Cancel,  // "se_002_cancel"
    Tap,     // "se_003_tap"
    Error,   // "se_005_error"
};
void gPlaySE(Se sound);
// The sound, then the function.
std::function<void()> WithSound(Se sound, std::function<void()> function);

namespace CAppUIUtil {

// Any widget will do, also a picture or a panel: it takes touches from now on. Binding again replaces what
// was bound. Answers the widget; by number it is a button.
Widget* OnTap(Widget* widget, Se sound, std::function<void()> function);
Widget* OnTap(Widget* root, Key key, Se sound, std::function<void()> function);

}  // namespace CAppUIUtil
