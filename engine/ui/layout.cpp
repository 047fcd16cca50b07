#include "engine/render/renderer.h"
#include "engine/ui/widgets.h"

Layout* Layout::create() { return makeRef<Layout>(); }

Layout::Layout() { Node::setAnchorPoint({0, 0}); }

void Layout::visit(Renderer* renderer, const Mat4& parent, uint32_t parentFlags) {
    if (!isVisible()) return;
    if (!clips_) return Widget::visit(renderer, parent, parentFlags);
    renderer->pushClip((parent * getTransform()).apply(Rect({}, getContentSize())));
    Widget::visit(renderer, parent, parentFlags);
    renderer->popClip();
}

void Layout::draw(Renderer* renderer, const Mat4& transform, uint32_t flags) {
    if (background_ == Background::None) return;
    Color3 tint = getDisplayedColor();
    int alpha = backgroundOpacity_ * getDisplayedOpacity() / 255;
    if (alpha == 0) return;
    auto part = [&](int color, int tinted) {
        return static_cast<uint8_t>(color * tinted / 255 * alpha / 255);
    };
    Color4 color{part(backgroundColor_.r, tint.r), part(backgroundColor_.g, tint.g),
                 part(backgroundColor_.b, tint.b), static_cast<uint8_t>(alpha)};
    auto [width, height] = getContentSize();
    Vertex quad[] = {{transform.apply(Vec2{0, 0}), color, {}},
                     {transform.apply(Vec2{width, 0}), color, {}},
                     {transform.apply(Vec2{0, height}), color, {}},
                     {transform.apply(Vec2{width, height}), color, {}}};
    renderer->drawQuads(getGlobalZOrder(), {}, quad);
}

bool Layout::clipsAway(Vec2 worldPoint) const { return clips_ && !hitTest(worldPoint); }

Widget* Layout::createCloneInstance() { return Layout::create(); }

void Layout::copySpecialProperties(Widget* model) {
    auto* panel = static_cast<Layout*>(model);
    background_ = panel->background_;
    backgroundColor_ = panel->backgroundColor_;
    backgroundOpacity_ = panel->backgroundOpacity_;
    clips_ = panel->clips_;
}
