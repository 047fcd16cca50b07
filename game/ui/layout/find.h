// Finding the widgets of a layout by the names that the designer gave them.
//
//     CAppUIUtil::GetText(root, "txt_main")     by name
//     CAppUIUtil::GetText(root, 3)              by number: "txt_3"; number 0 is "txt" or "txt_0"
//
// The search goes through the whole tree, the root included, depth first, and takes the first widget of that
// name; children that are no widgets are passed over with all that hangs on them. Whatever isn't there, or is
// of another kind, is null, and every function of CAppUIUtil bears null. Names that are not found are noted
// (engine/base/missing.h).
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/widgets.h"

class ScrollView;

namespace CAppUIUtil {

// A name or a number.
struct Key {
    Key(int n) : number(n) {}
    Key(const char* text) : name(text ? text : "") {}
    Key(const std::string& text) : name(text) {}
    Key(std::string_view text) : name(text) {}

    std::string_view name;
    std::optional<int> number;
};

// Null without a note when nothing has that name.
Widget* FindWidget(Widget* root, std::string_view name);
Widget* GetWidget(Widget* root, std::string_view name);
// Among the direct children only, and of any node.
Widget* getWidgetByName(Node* node, std::string_view name);

// What stands before the number: "txt" for "txt_3". Only these kinds are numbered.
template <class Kind>
inline constexpr const char* kNumberedName = "";
template <>
inline constexpr const char* kNumberedName<TextBMFont> = "txt";
template <>
inline constexpr const char* kNumberedName<Layout> = "panel";
template <>
inline constexpr const char* kNumberedName<ImageView> = "img";
template <>
inline constexpr const char* kNumberedName<Button> = "button";
template <>
inline constexpr const char* kNumberedName<CheckBox> = "checkbox";

// For what not every layout has: makes no note.
template <class Kind>
Kind* GetOrNull(Widget* root, std::string_view name) {
    return dynamic_cast<Kind*>(FindWidget(root, name));
}

void noteMissing(Widget* root, std::string_view name, Widget* found);

template <class Kind>
Kind* Get(Widget* root, Key key) {
    std::string numbered;
    if (key.number) {
        if (*key.number == 0) {
            if (auto* bare = GetOrNull<Kind>(root, kNumberedName<Kind>)) return bare;
        }
        numbered = kNumberedName<Kind> + ("_" + std::to_string(*key.number));
        key.name = numbered;
    }
    Widget* found = FindWidget(root, key.name);
    auto* result = dynamic_cast<Kind*>(found);
    if (!result) noteMissing(root, key.name, found);
    return result;
}

inline TextBMFont* GetText(Widget* root, Key key) { return Get<TextBMFont>(root, key); }
inline Layout* GetLayout(Widget* root, Key key) { return Get<Layout>(root, key); }
inline ImageView* GetImage(Widget* root, Key key) { return Get<ImageView>(root, key); }
inline Button* GetButton(Widget* root, Key key) { return Get<Button>(root, key); }
inline CheckBox* GetCheckBox(Widget* root, Key key) { return Get<CheckBox>(root, key); }
ScrollView* GetScrollView(Widget* root, std::string_view name);
Slider* GetSlider(Widget* root, std::string_view name);
LoadingBar* GetLoadingBar(Widget* root, std::string_view name);
TextBMFont* GetTextOrNull(Widget* root, std::string_view name);

// The root first, then each child's subtree.
Widget* find(Widget* root, const std::function<bool(Widget*)>& fits);
void foreach(Widget* root, const std::function<void(Widget*, int depth)>& function, int depth = 0);
// The root and its direct children.
void foreachChild(Widget* root, const std::function<void(Widget*)>& function);

// The first text in the tree; on a button its caption.
TextBMFont* getTypedWidget(Widget* root);
TextBMFont* GetButtonText(Button* button);

// Whether a point of the world lies on the widget as it is without any scale; edges count as inside.
bool Collide(Widget* widget, Vec2 point);

}  // namespace CAppUIUtil
