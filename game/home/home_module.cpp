/*
 * Helpers that home modules share: one turns plain callbacks into touch handlers, the other starts
 * a named effect under a parent node.
 */
#include "game/home/home_module.h"

#include "game/ui/layout/widget_trait.h"
#include "game/ui/xae/xae_trait.h"

void CHomeModule::SetLongTapEvent(Widget* widget, std::function<void()> onTap,
                                  std::function<void()> onLongTap) {
    auto asTouch = [](std::function<void()> function) -> CWidgetTrait::Function {
        // An empty function has to become a null handler. Wrapped in the lambda it would look set,
        // and calling it would throw.
        if (!function) return nullptr;
        return [function](Widget*, Widget::TouchEvent) { function(); };
    };
    if (widget) CWidgetTrait::SetTapEvent(widget, asTouch(std::move(onTap)), asTouch(std::move(onLongTap)));
}

CAppXae* CHomeModule::PlayEffect(Node* parent, const char* path, const char* name, int animation, bool loop) {
    CAppXae* effect = CXaeTrait::Create(path, name);
    effect->setPosition(0, 0);
    effect->setTag(animation);
    effect->Play(animation, loop);
    CXaeTrait::Replace(parent, effect);
    return effect;
}
