/*
 * Looks up widgets by name or number and changes their visibility, position, touch handling or
 * caption. Lookups give null for what isn't there and the functions here pass over null, so calls
 * can be chained without checks. The SetButton and SetButtonEvent forms all end in
 * SetButtonEvent(Button*, ...): the numbered ones first wrap their function, through
 * SetButtonEvent4 and OnEnded, into one that takes every touch event. The SetButton forms start
 * with findButton, which settles tag and caption before the function is bound.
 */
#include "game/ui/layout/bind.h"

namespace CAppUIUtil {

namespace {

// Answers the widget even when it has just been hidden, so null means only that there was none.
Widget* showAndEnable(Widget* widget, bool visible) {
    if (!widget) return nullptr;
    widget->setVisible(visible);
    widget->setEnabled(visible);
    return widget;
}

// Casting null gives null, so a widget that wasn't found answers false, like one of another kind.
// Whether the widget takes touches stays as it was, unlike with SetButtonEvent.
bool setTouchFunction(Widget* widget, TouchFunction function) {
    bool usual = dynamic_cast<Layout*>(widget) || dynamic_cast<PressWidget*>(widget) ||
                 dynamic_cast<ImageView*>(widget) || dynamic_cast<TextWidget*>(widget) ||
                 dynamic_cast<LoadingBar*>(widget) || dynamic_cast<Slider*>(widget);
    if (usual) widget->setTouchFunction(std::move(function));
    return usual;
}

// The button, and the tag that it is to get: callers count from an offset when they look it up by number.
Button* findButton(Widget* root, Key key, const char* caption, int& tag) {
    Button* button = GetButton(root, key);
    if (key.number && button) {
        // Changed through the reference too, so that the caller binds with the same tag: button 3
        // with tag 10 gets 13, with -1 it gets -1.
        tag = tag < 0 ? -1 : *key.number + tag;
        button->setTag(tag);
    }
    if (caption) SetButtonText(button, caption);
    return button;
}

}  // namespace

// --- Showing ---

Widget* SetVisible(Widget* root, std::string_view name, bool visible) {
    return showAndEnable(GetWidget(root, name), visible);
}

Widget* SetVisible(Node* layer, std::string_view name, bool visible) {
    return showAndEnable(getWidgetByName(layer, name), visible);
}

void Show(Widget* widget, bool visible) {
    if (widget) widget->setVisible(visible);
}

void ShowText(Widget* root, Key key, bool visible) { Show(GetText(root, key), visible); }

void ShowChild(Widget* root, std::string_view name, bool visible) {
    foreachChild(GetWidget(root, name), [visible](Widget* widget) { showAndEnable(widget, visible); });
}

void PosX(Widget* widget, float x) {
    if (widget) widget->setPositionX(x);
}

void PosY(Widget* widget, float y) {
    if (widget) widget->setPositionY(y);
}

// --- Taking touches ---

void TouchEnableAllChildren(Widget* root, bool enabled) {
    foreach(root, [enabled](Widget* widget, int) {
        // Only the button's own flag is asked, so a visible button inside a hidden panel is
        // switched too. Hidden buttons keep their state.
        if (widget->isVisible() && dynamic_cast<Button*>(widget)) widget->setEnabled(enabled);
    });
}

void TouchEnableAllChildren2(Widget* root, bool enabled) {
    foreach(root, [enabled](Widget* widget, int) { widget->setTouchEnabled(enabled); });
}

void TouchEnableAllChildren(Node* layer, bool enabled) {
    if (!layer) return;
    // A child that is no widget becomes null in the cast, and foreach then skips it with its
    // subtree.
    for (auto& child : layer->getChildren())
        TouchEnableAllChildren2(dynamic_cast<Widget*>(child.get()), enabled);
}

// --- Buttons ---

TouchFunction OnEnded(std::function<void(Widget*)> function) {
    // The wrapper is never empty, even around an empty function, so a button bound through it has
    // its touches switched on.
    return [function = std::move(function)](Widget* sender, TouchEvent event) {
        if (event == TouchEvent::Ended && function) function(sender);
    };
}

Button* SetButtonEvent(Button* button, TouchFunction function, int tag) {
    if (!button) return nullptr;
    if (tag >= 0) button->setTag(tag);
    // Asked before the move, which may leave the function empty.
    button->setTouchEnabled(static_cast<bool>(function));
    button->setTouchFunction(std::move(function));
    return button;
}

Button* SetButtonEvent(Widget* root, std::string_view name, TouchFunction function, int tag) {
    return SetButtonEvent(GetButton(root, name), std::move(function), tag);
}

Button* SetButtonEvent2(Button* button, std::function<void()> function) {
    return SetButtonEvent4(button, [function = std::move(function)](Widget*) {
        if (function) function();
    });
}

Button* SetButtonEvent3(Button* button, std::function<void(int)> function, int tag) {
    return SetButtonEvent4(
        button,
        [function = std::move(function)](Widget* sender) {
            // The tag is read when the finger lifts, not when the function is bound, so a button
            // tagged anew passes on its new number.
            if (function) function(sender->getTag());
        },
        tag);
}

Button* SetButtonEvent4(Button* button, std::function<void(Widget*)> function, int tag) {
    return SetButtonEvent(button, OnEnded(std::move(function)), tag);
}

Button* SetButton(Widget* root, Key key, const char* caption, TouchFunction function, int tag) {
    // A statement of its own, since findButton changes the tag: within one call the order of
    // evaluating arguments isn't fixed, and the old tag could be passed on.
    Button* button = findButton(root, key, caption, tag);
    return SetButtonEvent(button, std::move(function), tag);
}

Button* SetButton2(Widget* root, Key key, const char* caption, std::function<void()> function) {
    // Only there to be filled: a button found by number gets the tag -1, and the bound function
    // receives no tag.
    int tag = -1;
    return SetButtonEvent2(findButton(root, key, caption, tag), std::move(function));
}

Button* SetButton3(Widget* root, Key key, const char* caption, std::function<void(int)> function, int tag) {
    Button* button = findButton(root, key, caption, tag);
    return SetButtonEvent3(button, std::move(function), tag);
}

Button* SetButton4(Widget* root, Key key, const char* caption, std::function<void(Widget*)> function,
                   int tag) {
    Button* button = findButton(root, key, caption, tag);
    return SetButtonEvent4(button, std::move(function), tag);
}

TextBMFont* SetButtonText(Button* button, const std::string& caption) {
    TextBMFont* text = GetButtonText(button);
    if (text) text->setString(caption);
    return text;
}

void SetButtonTextColor(Button* button, Color3 color) {
    if (TextBMFont* text = GetButtonText(button)) text->setColor(color);
}

void SetButtonsInitialize(Button** buttons, const char* const* names, int count, Widget* root, Node* node,
                          const TouchFunction& function) {
    if (!buttons || !names || !root || !node) return;
    for (int i = 0; i < count; ++i) {
        buttons[i] = GetButton(root, names[i]);
        // The null stays in the array, so each index still matches its name.
        if (!buttons[i]) continue;
        buttons[i]->setTouchEnabled(true);
        buttons[i]->setTouchFunction(function);
    }
}

bool SetReleaseDelegate(Widget* root, std::string_view name, TouchFunction function) {
    return setTouchFunction(GetWidget(root, name), std::move(function));
}

bool SetReleaseDelegate(Node* layer, std::string_view name, TouchFunction function) {
    return setTouchFunction(getWidgetByName(layer, name), std::move(function));
}

// --- Check boxes ---

CheckBox* SetCheckBox(Widget* root, Key key, CheckBox::SelectFunction function) {
    CheckBox* box = GetCheckBox(root, key);
    if (!box) return nullptr;
    box->setSelectFunction(std::move(function));
    box->setTouchEnabled(true);
    return box;
}

CheckBox* SetCheckBox2(Widget* root, Key key, std::function<void()> onSelected,
                       std::function<void()> onUnselected) {
    return SetCheckBox(root, key, [=](CheckBox*, CheckBox::Event event) {
        // Any event other than Selected counts as unselecting.
        const auto& function = event == CheckBox::Event::Selected ? onSelected : onUnselected;
        if (function) function();
    });
}

}  // namespace CAppUIUtil
