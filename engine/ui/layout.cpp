/*
 * A panel that may fill itself with one colour and cut off children that stick out. Clipping works
 * on drawing through visit, and clipsAway answers the same question for a point.
 */
#include "engine/render/renderer.h"
#include "engine/render/tint.h"
#include "engine/ui/widgets.h"

Layout* Layout::create() { return makeRef<Layout>(); }

Layout::Layout() { Node::setAnchorPoint({0, 0}); }

void Layout::visit(Renderer* renderer, const Mat4& parent, uint32_t parentFlags) {
    if (!isVisible()) return;
    if (!clips_) return Widget::visit(renderer, parent, parentFlags);
    Rect area = (parent * getTransform()).apply(Rect({}, getContentSize()));
    // Skips the whole subtree, which is right only because clipped children can't show outside the
    // area. Returning before pushClip keeps push and pop paired.
    if (!renderer->isSeen(area)) return;
    renderer->pushClip(area);
    Widget::visit(renderer, parent, parentFlags);
    renderer->popClip();
}

void Layout::draw(Renderer* renderer, const Mat4& transform, uint32_t flags) {
    if (background_ == Background::None) return;
    Color3 own = backgroundColor_;
    // Brings 0 to 255 down to 0 to 1, so an opacity of 51 becomes 0.2 before tinting.
    Color4 color =
        tinted({own.r / 255.0f, own.g / 255.0f, own.b / 255.0f, backgroundOpacity_ / 255.0f}, *this);
    if (color.a == 0) return;
    renderer->drawRect(getGlobalZOrder(), {}, transform, getContentSize(), color);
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
