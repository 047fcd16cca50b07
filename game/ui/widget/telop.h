// Texts that are too long for their place and run through it.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/widgets.h"

class ScrollView;

namespace CAppUIUtil {

// Runs to and fro inside the view for ever, if it is wider than that; points a second.
TextBMFont* CreateTelop(ScrollView* view, std::string_view text, float speed);
TextBMFont* CreateTelop(ScrollView* view, std::string_view text, const std::string& markup, float speed);

// Comes in from the right, shows its whole length once, and leaves to the left. Then `done` runs.
void CreateTelop2(Widget* parent, Widget* widget, std::function<void()> done);
void CreateTelop2(Widget* parent, TextBMFont* text, const std::string& markup, std::function<void()> done);

// A text of several lines that can be scrolled when it is higher than the view. Without need its slider is
// hidden.
void CreateTextScroll(ScrollView* view, Widget* text, Slider* slider);

}  // namespace CAppUIUtil
