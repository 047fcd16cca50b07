/*
 * Gives a widget one touch function that plays a sound and then runs the caller's function when
 * the touch ends.
 */
#include "game/ui/layout/tap.h"

#include "engine/base/callback.h"
#include "game/app/sound/sound.h"
#include "game/ui/layout/bind.h"

void gPlaySE(Se sound) {
    // Indexed by Se, so the order must match it; None has a null name and stays silent.
    constexpr const char* kNames[] = {nullptr, "se_001_decide", "se_002_cancel", "se_003_tap",
                                      "se_005_error"};
    if (const char* name = kNames[static_cast<int>(sound)]) gPlaySE(name);
}

std::function<void()> WithSound(Se sound, std::function<void()> function) {
    return [sound, function = std::move(function)] {
        gPlaySE(sound);
        callIfSet(function);
    };
}

namespace CAppUIUtil {

Widget* OnTap(Widget* widget, Se sound, std::function<void()> function) {
    if (!widget) return nullptr;
    widget->setTouchEnabled(true);
    widget->setTouchFunction(
        OnEnded([tapped = WithSound(sound, std::move(function))](Widget*) { tapped(); }));
    return widget;
}

Widget* OnTap(Widget* root, Key key, Se sound, std::function<void()> function) {
    // A numbered key is looked up among buttons, a name among widgets; null from either makes the
    // other overload return null.
    return OnTap(key.number ? GetButton(root, key) : GetWidget(root, key.name), sound, std::move(function));
}

}  // namespace CAppUIUtil
