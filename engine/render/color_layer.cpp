#include "engine/render/sprite.h"

ColorLayer* ColorLayer::create(Color4 color, Size size) { return makeRef<ColorLayer>(color, size); }

ColorLayer::ColorLayer() { setOpacityModifyRGB(true); }

bool ColorLayer::init(Color4 color, Size size) {
    setColor({color.r, color.g, color.b});
    setOpacity(color.a);
    setContentSize(size);
    return Node::init();
}

void ColorLayer::draw(Renderer* renderer, const Mat4& transform, uint32_t flags) {
    Size size = getContentSize();
    Color4 color = getVertexColor(*this);
    Vertex quad[] = {{transform.apply(Vec2{0, 0}), color, {0, 1}},
                     {transform.apply(Vec2{size.width, 0}), color, {1, 1}},
                     {transform.apply(Vec2{0, size.height}), color, {0, 0}},
                     {transform.apply(Vec2{size.width, size.height}), color, {1, 0}}};
    renderer->drawQuads(getGlobalZOrder(), {nullptr, getProgramState(), blend_}, quad);
}
