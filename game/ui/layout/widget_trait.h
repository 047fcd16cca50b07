// The widget tree by kinds.
//
//     CWidgetTrait::Find<Button>(root, "button_back")
//     CWidgetTrait::TryExecute<ImageView>(root, "img_new", [](ImageView* image) { image->setVisible(true);
//     });
#pragma once

#include <map>
#include <memory>

#include "game/ui/layout/find.h"
#include "game/ui/touch/long_tap.h"

namespace CWidgetTrait {

// --- Finding (game/ui/layout/find.h tells how) ---
template <class Kind>
Kind* Find(Widget* root, std::string_view name) {
    return CAppUIUtil::Get<Kind>(root, name);
}
// In the order of the names, with null for what is missing.
template <class Kind>
std::vector<Kind*> Find(Widget* root, const std::vector<std::string>& names) {
    std::vector<Kind*> found;
    for (auto& name : names) found.push_back(Find<Kind>(root, name));
    return found;
}
// Among the direct children only.
template <class Kind>
Kind* FindFromChild(Widget* root, std::string_view name) {
    return root ? dynamic_cast<Kind*>(root->getChildByName(name)) : nullptr;
}
template <class Kind>
std::vector<Kind*> FindFromChild(Widget* root, const std::vector<std::string>& names) {
    std::vector<Kind*> found;
    for (auto& name : names) found.push_back(FindFromChild<Kind>(root, name));
    return found;
}

// Calls the function if there is such a widget; answers whether. For what not every layout has.
template <class Kind, class Function>
bool TryExecute(Kind* widget, const Function& function) {
    if (widget) function(widget);
    return widget != nullptr;
}
template <class Kind, class Function>
bool TryExecute(Widget* root, std::string_view name, const Function& function) {
    return TryExecute(CAppUIUtil::GetOrNull<Kind>(root, name), function);
}

// The root first, then each child's subtree.
void Recurse(Widget* root, const std::function<void(Widget*)>& function);

// All of a kind below the root.
template <class Kind>
std::vector<Kind*> Select(Widget* root, const std::function<bool(Kind*)>& fits = nullptr) {
    std::vector<Kind*> found;
    Recurse(root, [&](Widget* widget) {
        auto* kind = dynamic_cast<Kind*>(widget);
        if (kind && widget != root && (!fits || fits(kind))) found.push_back(kind);
    });
    return found;
}

// --- Looks and touches ---
// The whole tree: enabled and white, or disabled and grey.
void SetEnabled(Widget* root, bool enabled);

// A tap, and a press held for half a second; see game/ui/touch/long_tap.h. Replaces an earlier one.
using Function = CLongtapNode::Function;
CLongtapNode* SetTapEvent(Widget* widget, Function onTap, Function onLongTap, Function onRelease = nullptr);
// `onPress` gets "began" when the press has been held, and "ended" when the finger lifts after that.
CLongtapNode* SetTouchEventListener(Widget* widget, Function onTap, Function onPress);

// Vanishes for a moment every two seconds.
void Blink(Widget* widget);

// --- Widgets held outside the tree ---
template <class Kind>
using Registry = std::map<Kind*, std::shared_ptr<Kind>>;

// Holds the widget until its entry goes; then its scheduled functions end too. False when it is held already.
template <class Kind>
bool Manage(Registry<Kind>& registry, Kind* widget) {
    if (!widget || registry.count(widget)) return false;
    auto letGo = [held = RefPtr<Kind>(widget)](Kind* kept) { kept->unscheduleAll(); };
    registry.emplace(widget, std::shared_ptr<Kind>(widget, letGo));
    return true;
}

}  // namespace CWidgetTrait
