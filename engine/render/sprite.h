// Nodes that show a picture, a piece of one, or a colour.
#pragma once

#include <string>

#include "engine/render/renderer.h"
#include "engine/render/sprite_frame.h"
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
    // Keeps the old picture when the new one is missing.
    bool setTexture(const std::string& path);
    virtual Texture2D* getTexture() const { return texture_.get(); }
    void setFrame(SpriteFrame* frame);
    bool setFrame(const std::string& name);
    // Pixels of the texture, y from the top. The rectangle may be larger than a repeating texture.
    void setTextureRect(const Rect& rect) { setTextureRect(rect, false, rect.size()); }
    virtual void setTextureRect(const Rect& rect, bool rotated, Size untrimmed);
    const Rect& getTextureRect() const { return rect_; }
    bool isTextureRectRotated() const { return rotated_; }

    void setFlippedX(bool flipped);
    void setFlippedY(bool flipped);
    bool isFlippedX() const { return flippedX_; }
    bool isFlippedY() const { return flippedY_; }
    virtual void setBlendFunc(const BlendFunc& blend) { blend_ = blend; }
    virtual const BlendFunc& getBlendFunc() const { return blend_; }

    void setContentSize(Size size) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

protected:
    // Writes the corner coordinates of the quad for a rectangle of the texture.
    virtual void setTextureCoords(const Rect& rect);
    void displayedColorChanged() override;

    Vertex quad_[4];  // lower left, lower right, upper left, upper right; places in the node's own space

private:
    void updateCorners();

    RefPtr<Texture2D> texture_;
    Rect rect_;
    BlendFunc blend_;
    Vertex world_[4];
    bool rotated_ = false, flippedX_ = false, flippedY_ = false, changed_ = true;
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
    // The sprite that carries picture, flips and blend pair.
    Sprite* getSprite() const { return sprite_.get(); }
    Size getOriginalSize() const;

    void setContentSize(Size size) override;
    void setBlendFunc(const BlendFunc& blend) { sprite_->setBlendFunc(blend); }
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    RefPtr<Sprite> sprite_;
    Rect insets_;
};

class ColorLayer : public Node {
public:
    static ColorLayer* create(Color4 color, Size size);
    bool init(Color4 color, Size size);

    void setBlendFunc(const BlendFunc& blend) { blend_ = blend; }
    const BlendFunc& getBlendFunc() const { return blend_; }
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    BlendFunc blend_;
};
