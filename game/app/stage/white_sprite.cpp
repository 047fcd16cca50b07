/*
 * Stretches one sprite into a coloured rectangle. Initialize loads the sprite and notes its
 * natural size, from which SetRect and GetRect convert between rectangle and scale. Without the
 * picture the setters do nothing.
 */
#include "game/app/stage/white_sprite.h"

void CAppWhiteSpriteIf::Initialize(Node* parent, Size size, Color4 color) {
    sprite_ = Sprite::create("UI/w4.png");
    if (!sprite_) return;
    // Has to precede SetRect, which divides by it.
    native_ = sprite_->getContentSize();
    SetRect({{}, size});
    SetColor({color.r, color.g, color.b});
    SetOpacity(color.a);
    parent->addChild(sprite_.get());
}

void CAppWhiteSpriteIf::SetColor(Color3 color) {
    if (sprite_) sprite_->setColor(color);
}

void CAppWhiteSpriteIf::SetOpacity(uint8_t opacity) {
    if (sprite_) sprite_->setOpacity(opacity);
}

void CAppWhiteSpriteIf::SetRect(const Rect& rect) {
    if (!sprite_) return;
    // A picture 8 wide needs a scale of 80 to fill 640.
    sprite_->setScale(rect.width / native_.width, rect.height / native_.height);
    // With the anchor in the lower left corner, the position is the rectangle's origin; GetRect
    // relies on that.
    sprite_->setAnchorPoint({0, 0});
    sprite_->setPosition(rect.origin());
}

Rect CAppWhiteSpriteIf::GetRect() const {
    if (!sprite_) return {};
    return {sprite_->getPosition(),
            {native_.width * sprite_->getScaleX(), native_.height * sprite_->getScaleY()}};
}

CAppWhiteSprite* CAppWhiteSprite::create(Size size, Color4 color) {
    return makeRef<CAppWhiteSprite>(size, color);
}

bool CAppWhiteSprite::init(Size size, Color4 color) {
    white_.Initialize(this, size, color);
    return Node::init();
}

uint8_t CAppWhiteSprite::getOpacity() const {
    return white_.GetSprite() ? white_.GetSprite()->getOpacity() : 0;
}

void CAppWhiteSprite::setAnchorPoint(Vec2 anchor) {
    // Moves the sprite against this node, whose own anchor stays unchanged.
    if (white_.GetSprite()) white_.GetSprite()->setAnchorPoint(anchor);
}
