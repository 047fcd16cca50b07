// A rectangle of one colour, stretched out of a small white picture: backdrops, fades, masks.
#pragma once

#include "engine/render/sprite.h"

class CAppWhiteSpriteIf {
public:
    void Initialize(Node* parent, Size size, Color4 color);
    void SetColor(Color3 color);
    void SetOpacity(uint8_t opacity);
    void SetRect(const Rect& rect);
    Rect GetRect() const;
    Sprite* GetSprite() const { return sprite_.get(); }

private:
    RefPtr<Sprite> sprite_;
    Size native_;
};

// The same as a node of its own, for actions that fade or tint it.
class CAppWhiteSprite : public Node {
public:
    static CAppWhiteSprite* create(Size size, Color4 color);
    bool init(Size size, Color4 color);

    void setColor(Color3 color) override { white_.SetColor(color); }
    void setOpacity(uint8_t opacity) override { white_.SetOpacity(opacity); }
    uint8_t getOpacity() const override;
    void setAnchorPoint(Vec2 anchor) override;

private:
    CAppWhiteSpriteIf white_;
};
