/*
 * Walks widget trees depth first, to find one widget or to run a function on many. The typed
 * getters go through Get, which notes what is missing, while FindWidget, find and getWidgetByName
 * stay silent. The searches stop at the first match; foreach and foreachChild go on to the end and
 * allow for a function that changes the tree.
 */
#include "game/ui/layout/find.h"

#include "engine/base/missing.h"
#include "engine/ui/scroll_view.h"

namespace CAppUIUtil {

Widget* FindWidget(Widget* root, std::string_view name) {
    if (!root || root->getName() == name) return root;
    for (auto& child : root->getChildren()) {
        // Most are neither wanted nor have children, and a cast costs more than all the rest.
        if (child->getName() != name && child->getChildren().empty()) continue;
        // A node of the right name that is no widget doesn't end the search: the next child is
        // tried.
        auto* widget = dynamic_cast<Widget*>(child.get());
        if (Widget* found = widget ? FindWidget(widget, name) : nullptr) return found;
    }
    return nullptr;
}

void noteMissing(Widget* root, std::string_view name, Widget* found) {
    // A null root makes no note, so one missing panel isn't followed by a note for each widget
    // sought in it.
    if (!root) return;
    std::string note = std::string(name) + " in " + root->getName();
    missing::report("widget", found ? note + " is of another kind" : note);
}

Widget* GetWidget(Widget* root, std::string_view name) { return Get<Widget>(root, name); }

Widget* getWidgetByName(Node* node, std::string_view name) {
    if (!node) return nullptr;
    for (auto& child : node->getChildren()) {
        if (child->getName() != name) continue;
        if (auto* widget = dynamic_cast<Widget*>(child.get())) return widget;
    }
    return nullptr;
}

// Defined here because the cast needs the whole class, which the header only declares.
ScrollView* GetScrollView(Widget* root, std::string_view name) { return Get<ScrollView>(root, name); }

Slider* GetSlider(Widget* root, std::string_view name) { return Get<Slider>(root, name); }

LoadingBar* GetLoadingBar(Widget* root, std::string_view name) { return Get<LoadingBar>(root, name); }

TextBMFont* GetTextOrNull(Widget* root, std::string_view name) { return GetOrNull<TextBMFont>(root, name); }

Widget* find(Widget* root, const std::function<bool(Widget*)>& fits) {
    if (!root || fits(root)) return root;
    for (auto& child : root->getChildren()) {
        auto* widget = dynamic_cast<Widget*>(child.get());
        if (Widget* found = widget ? find(widget, fits) : nullptr) return found;
    }
    return nullptr;
}

void foreach(Widget* root, const std::function<void(Widget*, int)>& function, int depth) {
    if (!root) return;
    // Keeps the widget alive should the function remove it from its parent.
    RefPtr<Widget> held(root);
    function(root, depth);
    // Copied after the call, so children that the function has just added are visited, and later
    // changes to the list don't disturb the loop.
    Node::Children children = root->getChildren();
    for (auto& child : children) {
        if (auto* widget = dynamic_cast<Widget*>(child.get())) foreach(widget, function, depth + 1);
    }
}

void foreachChild(Widget* root, const std::function<void(Widget*)>& function) {
    if (!root) return;
    RefPtr<Widget> held(root);
    function(root);
    Node::Children children = root->getChildren();
    for (auto& child : children) {
        if (auto* widget = dynamic_cast<Widget*>(child.get())) function(widget);
    }
}

TextBMFont* getTypedWidget(Widget* root) {
    return dynamic_cast<TextBMFont*>(
        find(root, [](Widget* widget) { return dynamic_cast<TextBMFont*>(widget) != nullptr; }));
}

TextBMFont* GetButtonText(Button* button) { return getTypedWidget(button); }

bool Collide(Widget* widget, Vec2 point) {
    if (!widget) return false;
    Size size = widget->getContentSize();
    Vec2 anchor = widget->getAnchorPointInPoints();
    // Scaling leaves the anchor point in place, so the unscaled rectangle is laid out from there:
    // with the anchor at (50, 20) inside and (200, 100) in the world, a size of 100 by 40 covers
    // (150, 80) to (250, 120).
    return Rect(widget->toWorld(anchor) - anchor, size).contains(point);
}

}  // namespace CAppUIUtil
