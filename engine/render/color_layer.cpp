/*
 * Draws a rectangle of the node's content size without a texture. The alpha of the given colour
 * becomes the node's opacity, and draw gets the final colour from getVertexColor.
 */
#include "engine/render/renderer.h"
#include "engine/render/sprite.h"
#include "engine/render/tint.h"

ColorLayer* ColorLayer::create(Color4 color, Size size) { return makeRef<ColorLayer>(color, size); }

ColorLayer::ColorLayer() { setOpacityModifyRGB(true); }

bool ColorLayer::init(Color4 color, Size size) {
    setColor({color.r, color.g, color.b});
    setOpacity(color.a);
    setContentSize(size);
    return Node::init();
}

void ColorLayer::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    renderer->drawRect(getGlobalZOrder(), {nullptr, getProgramState(), blend_}, transform, getContentSize(),
                       getVertexColor(*this));
}
