/*
 * Stretches a picture over the node's content size while its edges keep their width. A sprite
 * inside supplies texture, rectangle and blending but is not drawn itself. Drawing cuts picture
 * and node along the same four lines each way, makes a grid of 16 vertices from them and sends its
 * nine fields as quads in one call.
 */
#include "engine/render/renderer.h"
#include "engine/render/sprite.h"
#include "engine/render/tint.h"

NineSliceSprite* NineSliceSprite::create(SpriteFrame* frame, const Rect& insets) {
    return makeRef<NineSliceSprite>(Sprite::createWithFrame(frame), insets);
}

NineSliceSprite* NineSliceSprite::create(const std::string& path, const Rect& insets) {
    return makeRef<NineSliceSprite>(Sprite::create(path), insets);
}

NineSliceSprite* NineSliceSprite::createWithFrameName(const std::string& frame, const Rect& insets) {
    return makeRef<NineSliceSprite>(Sprite::createWithFrameName(frame), insets);
}

NineSliceSprite::NineSliceSprite() {
    setAnchorPoint({0.5f, 0.5f});
    setOpacityModifyRGB(true);
}

bool NineSliceSprite::init() { return init(Sprite::create(), {}); }

bool NineSliceSprite::init(Sprite* picture, const Rect& insets) {
    // The create methods pass on what Sprite gives them, so a null picture ends here.
    if (!picture) return false;
    sprite_ = picture;
    insets_ = insets;
    setContentSize(getOriginalSize());
    return Node::init();
}

void NineSliceSprite::setInsets(const Rect& insets) { insets_ = insets; }

// The content size stays, so a new frame is stretched into the old size.
void NineSliceSprite::setFrame(SpriteFrame* frame) { sprite_->setFrame(frame); }

Size NineSliceSprite::getOriginalSize() const { return sprite_->getTextureRect().size(); }

void NineSliceSprite::draw(Renderer* renderer, const Mat4& transform, uint32_t flags) {
    Texture2D* texture = sprite_->getTexture();
    const Rect& rect = sprite_->getTextureRect();
    if (!texture || rect.width <= 0 || rect.height <= 0) return;
    Size size = getContentSize();
    Rect middle = insets_;
    // Without insets each edge takes a third of the picture.
    if (middle.width <= 0 && middle.height <= 0) {
        middle = {rect.width / 3, rect.height / 3, rect.width / 3, rect.height / 3};
    }

    // The four lines of the grid: in the picture from its upper left corner, and on the node from its lower
    // left. A node smaller than the two edges shows them squeezed.
    auto lines = [](float from, float to, float whole, float target) {
        // Clamped in this order, the lines stay inside the picture and never cross, even with
        // insets that are too large.
        from = std::clamp(from, 0.0f, whole);
        to = std::clamp(to, from, whole);
        float edges = from + whole - to;
        // Whole 30 with lines at 10 and 20 has edges of 20. On a target of 100 the lines fall at
        // 0, 10, 90 and 100; on 15 the scale is 0.75, and they fall at 0, 7.5, 7.5 and 15, so the
        // middle vanishes.
        float scale = edges > target ? target / edges : 1;
        return std::pair(std::array{0.0f, from, to, whole},
                         std::array{0.0f, from * scale, target - (whole - to) * scale, target});
    };
    auto [pixelX, x] = lines(middle.minX(), middle.maxX(), rect.width, size.width);
    auto [pixelY, y] = lines(middle.minY(), middle.maxY(), rect.height, size.height);

    Vertex grid[4][4];  // rows from the top
    Color4 color = getVertexColor(*this);
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) {
            // Rows count from the top, but the node's y goes up, hence the subtraction.
            grid[row][column] = {transform.apply(Vec2{x[column], size.height - y[row]}), color,
                                 sprite_->toTexCoord(rect, {pixelX[column], pixelY[row]})};
        }
    }
    std::array<Vertex, 36> quads;
    Vertex* corner = quads.data();
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            *corner++ = grid[row + 1][column];
            *corner++ = grid[row + 1][column + 1];
            *corner++ = grid[row][column];
            *corner++ = grid[row][column + 1];
        }
    }
    // A program state set on the inner sprite goes before that of the node.
    ProgramState* state = sprite_->getProgramState() ? sprite_->getProgramState() : getProgramState();
    renderer->drawQuads(getGlobalZOrder(), {texture, state, sprite_->getBlendFunc()}, quads);
}
