// Nodes that show a picture, a piece of one, or a colour.
//
// Pictures are premultiplied, so opacity dims their colours too: "opacity modifies the colour" is on for
// these nodes.
#pragma once

#include <string>

#include "engine/render/sprite_frame.h"
#include "engine/render/vertex.h"
#include "engine/scene/node.h"

class Sprite : public Node {
public:
    static Sprite* create();
    // Null when the picture is missing.
    static Sprite* create(const std::string& path);
    static Sprite* createWithFrameName(const std::string& frame);
    static Sprite* createWithFrame(SpriteFrame* frame);
    static Sprite* createWithTexture(Texture2D* texture);
    static Sprite* createWithTexture(Texture2D* texture, const Rect& rect, bool rotated = false);

    Sprite();
    bool init() override;
    virtual bool initWithTexture(Texture2D* texture, const Rect& rect, bool rotated);

    virtual void setTexture(Texture2D* texture);
    // Shows the whole picture; keeps the old one when the new one is missing.
    bool setTexture(const std::string& path);
    virtual Texture2D* getTexture() const { return texture_.get(); }
    void setFrame(SpriteFrame* frame);
    // Pixels of the texture, y from the top. The rectangle may be larger than a repeating texture. Of a
    // rotated piece it gives the size before it was turned by 90 degrees clockwise.
    void setTextureRect(const Rect& rect) { setTextureRect(rect, false, rect.size()); }
    virtual void setTextureRect(const Rect& rect, bool rotated, Size size);
    const Rect& getTextureRect() const { return rect_; }
    bool isTextureRectRotated() const { return rotated_; }
    // Where a place of the picture, in pixels from its upper left corner as it is shown, lies in the texture.
    Vec2 toTexCoord(const Rect& rect, Vec2 pixel) const;

    void setFlippedX(bool flipped);
    void setFlippedY(bool flipped);
    bool isFlippedX() const { return flippedX_; }
    bool isFlippedY() const { return flippedY_; }
    virtual void setBlendFunc(const BlendFunc& blend) { blend_ = blend; }
    virtual const BlendFunc& getBlendFunc() const { return blend_; }

    // The picture is stretched over the content size.
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

protected:
    // Writes the corner coordinates for a rectangle of the texture.
    virtual void setTextureCoords(const Rect& rect);
    void displayedColorChanged() override;

    Color4 vertexColor_;
    std::array<Vec2, 4> texCoords_;  // lower left, lower right, upper left, upper right

private:
    RefPtr<Texture2D> texture_;
    Rect rect_;
    BlendFunc blend_;
    bool rotated_ = false, flippedX_ = false, flippedY_ = false;
};

// A picture whose corners keep their size while the middle stretches.
class NineSliceSprite : public Node {
public:
    static NineSliceSprite* create(SpriteFrame* frame, const Rect& insets = {});
    static NineSliceSprite* create(const std::string& path, const Rect& insets = {});
    static NineSliceSprite* createWithFrameName(const std::string& frame, const Rect& insets = {});

    NineSliceSprite();
    bool init() override;
    bool init(Sprite* picture, const Rect& insets);

    // The rectangle that stretches, in pixels of the picture, y from the top; an empty one is the middle
    // third.
    void setInsets(const Rect& insets);
    const Rect& getInsets() const { return insets_; }
    // Keeps the insets.
    void setFrame(SpriteFrame* frame);
    // The sprite that carries picture, flips, blend pair and program state. It has no parent; colour and
    // place are those of the nine-slice sprite.
    Sprite* getSprite() const { return sprite_.get(); }
    Size getOriginalSize() const;

    void setBlendFunc(const BlendFunc& blend) { sprite_->setBlendFunc(blend); }
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    RefPtr<Sprite> sprite_;
    Rect insets_;
};

class ColorLayer : public Node {
public:
    static ColorLayer* create(Color4 color, Size size);
    ColorLayer();
    bool init(Color4 color, Size size);
    using Node::init;

    void setBlendFunc(const BlendFunc& blend) { blend_ = blend; }
    const BlendFunc& getBlendFunc() const { return blend_; }
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    BlendFunc blend_;
};
