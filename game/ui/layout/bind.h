// Showing and hiding widgets, and binding functions to them.
//
// Most buttons want `OnTap` (game/ui/layout/tap.h), which also plays their sound. Those here are silent:
//
//     CAppUIUtil::SetButton2(root, "button_1", gCommonText_OK, [this] { Close(); });
//
// The numbered functions differ in what the bound function gets: 2 nothing, 3 the button's tag, 4 the button;
// they run when the finger lifts on it. The others get every touch event. Binding again replaces what was
// bound.
#pragma once

#include "game/ui/layout/find.h"
#include "game/ui/layout/tap.h"

namespace CAppUIUtil {

using TouchFunction = Widget::TouchFunction;
using TouchEvent = Widget::TouchEvent;

// --- Showing ---
// Visible and enabled, or neither. A layer's own children are found by the second form.
Widget* SetVisible(Widget* root, std::string_view name, bool visible);
Widget* SetVisible(Node* layer, std::string_view name, bool visible);
inline Widget* Show(Widget* root, std::string_view name, bool visible) {
    return SetVisible(root, name, visible);
}
// Only visible or not.
void Show(Widget* widget, bool visible);
template <class Kind>
void Show(const std::vector<Kind*>& widgets, bool visible) {
    for (Kind* widget : widgets) Show(widget, visible);
}
// For what not every layout has. Answers the widget only when it is there and shown, to be filled.
template <class Kind>
Kind* ShowIf(Widget* root, std::string_view name, bool visible) {
    Kind* widget = GetOrNull<Kind>(root, name);
    Show(widget, visible);
    return visible ? widget : nullptr;
}
void ShowText(Widget* root, Key key, bool visible);
// With its direct children.
void ShowChild(Widget* root, std::string_view name, bool visible);

void PosX(Widget* widget, float x);
void PosY(Widget* widget, float y);

// --- Taking touches ---
// Enables or disables all visible buttons of the tree.
void TouchEnableAllChildren(Widget* root, bool enabled);
// Switches touches on or off for every widget of the tree; of a layer, in the trees of its children.
void TouchEnableAllChildren2(Widget* root, bool enabled);
void TouchEnableAllChildren(Node* layer, bool enabled);

// --- Buttons ---
// A touch function that runs only when the finger lifts on the widget.
TouchFunction OnEnded(std::function<void(Widget*)> function);

// A tag of 0 or more is given to the button. The button takes touches exactly when there is a function.
Button* SetButtonEvent(Button* button, TouchFunction function, int tag = -1);
Button* SetButtonEvent(Widget* root, std::string_view name, TouchFunction function, int tag = -1);
Button* SetButtonEvent2(Button* button, std::function<void()> function);
Button* SetButtonEvent3(Button* button, std::function<void(int)> function, int tag = -1);
Button* SetButtonEvent4(Button* button, std::function<void(Widget*)> function, int tag = -1);

// Finds the button, gives it a caption unless that is null, and binds it. A button found by number n is
// tagged n + tag, or -1 when `tag` is negative; one found by name takes `tag` as it is.
Button* SetButton(Widget* root, Key key, const char* caption, TouchFunction function, int tag = -1);
Button* SetButton2(Widget* root, Key key, const char* caption, std::function<void()> function);
Button* SetButton3(Widget* root, Key key, const char* caption, std::function<void(int)> function,
                   int tag = -1);
Button* SetButton4(Widget* root, Key key, const char* caption, std::function<void(Widget*)> function,
                   int tag = -1);

TextBMFont* SetButtonText(Button* button, const std::string& caption);
void SetButtonTextColor(Button* button, Color3 color);

// Finds `count` buttons by their names, stores them and gives them all the same function.
void SetButtonsInitialize(Button** buttons, const char* const* names, int count, Widget* root, Node* node,
                          const TouchFunction& function);

// Any widget of the usual kinds, as a touch function. Answers whether there was one.
bool SetReleaseDelegate(Widget* root, std::string_view name, TouchFunction function);
bool SetReleaseDelegate(Node* layer, std::string_view name, TouchFunction function);

// --- Check boxes ---
CheckBox* SetCheckBox(Widget* root, Key key, CheckBox::SelectFunction function);
CheckBox* SetCheckBox2(Widget* root, Key key, std::function<void()> onSelected,
                       std::function<void()> onUnselected);

}  // namespace CAppUIUtil
