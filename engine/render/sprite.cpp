/*
 * Works out four texture coordinates whenever the picture, rectangle or flip changes, so that
 * drawing only hands over stored values. The factories that take a picture end in initWithTexture;
 * later changes come back to setTextureCoords, which asks toTexCoord for each corner. A sprite
 * without a texture draws nothing.
 */
#include "engine/render/sprite.h"

#include "engine/render/renderer.h"
#include "engine/render/tint.h"

Sprite* Sprite::create() { return makeRef<Sprite>(); }

Sprite* Sprite::create(const std::string& path) { return createWithTexture(TextureCache::get().load(path)); }

Sprite* Sprite::createWithFrameName(const std::string& frame) {
    return createWithFrame(SpriteFrameCache::get().find(frame));
}

Sprite* Sprite::createWithFrame(SpriteFrame* frame) {
    return frame ? createWithTexture(frame->getTexture(), frame->getRect(), frame->isRotated()) : nullptr;
}

Sprite* Sprite::createWithTexture(Texture2D* texture) {
    return texture ? createWithTexture(texture, {{}, texture->getContentSize()}) : nullptr;
}

Sprite* Sprite::createWithTexture(Texture2D* texture, const Rect& rect, bool rotated) {
    Sprite* sprite = create();
    return sprite && sprite->initWithTexture(texture, rect, rotated) ? sprite : nullptr;
}

Sprite::Sprite() {
    setAnchorPoint({0.5f, 0.5f});
    setOpacityModifyRGB(true);
}

bool Sprite::init() { return Node::init(); }

bool Sprite::initWithTexture(Texture2D* texture, const Rect& rect, bool rotated) {
    if (!texture) return false;
    // The texture goes first, because toTexCoord divides by its size and gives zeros without one.
    setTexture(texture);
    setTextureRect(rect, rotated, rect.size());
    return true;
}

void Sprite::setTexture(Texture2D* texture) {
    texture_ = texture;
    // The rectangle stays; its coordinates are scaled anew, since the new texture may have another
    // size.
    if (texture) setTextureCoords(rect_);
}

bool Sprite::setTexture(const std::string& path) {
    Texture2D* texture = TextureCache::get().load(path);
    if (!texture) return false;
    setTexture(texture);
    setTextureRect({{}, texture->getContentSize()});
    return true;
}

void Sprite::setFrame(SpriteFrame* frame) {
    if (!frame) return;
    setTexture(frame->getTexture());
    setTextureRect(frame->getRect(), frame->isRotated(), frame->getRect().size());
}

void Sprite::setTextureRect(const Rect& rect, bool rotated, Size size) {
    // Both fields must be set before setTextureCoords, which reads the rotation through
    // toTexCoord.
    rect_ = rect;
    rotated_ = rotated;
    setContentSize(size);
    setTextureCoords(rect);
}

Vec2 Sprite::toTexCoord(const Rect& rect, Vec2 pixel) const {
    if (!texture_) return {};
    // Flips come before the turn, so they mirror the picture as shown, not as it stands in the
    // sheet.
    if (flippedX_) pixel.x = rect.width - pixel.x;
    if (flippedY_) pixel.y = rect.height - pixel.y;
    // A turned piece covers height by width pixels. With the rectangle (10, 20, 30, 40), pixel (0,
    // 0) lands on (50, 20), the upper right corner there; in a texture of 100 by 100 that gives
    // (0.5, 0.2).
    Vec2 place = rotated_ ? Vec2{rect.x + rect.height - pixel.y, rect.y + pixel.x} : rect.origin() + pixel;
    Size size = texture_->getContentSize();
    return {place.x / size.width, place.y / size.height};
}

void Sprite::setTextureCoords(const Rect& rect) {
    // Pixels count y from the top, so the lower corners take the full height.
    texCoords_[0] = toTexCoord(rect, {0, rect.height});
    texCoords_[1] = toTexCoord(rect, {rect.width, rect.height});
    texCoords_[2] = toTexCoord(rect, {0, 0});
    texCoords_[3] = toTexCoord(rect, {rect.width, 0});
}

void Sprite::setFlippedX(bool flipped) {
    flippedX_ = flipped;
    setTextureCoords(rect_);
}

void Sprite::setFlippedY(bool flipped) {
    flippedY_ = flipped;
    setTextureCoords(rect_);
}

void Sprite::displayedColorChanged() { vertexColor_ = getVertexColor(*this); }

void Sprite::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (!texture_) return;
    renderer->drawRect(getGlobalZOrder(), {texture_.get(), getProgramState(), blend_}, transform,
                       getContentSize(), vertexColor_, texCoords_);
}
