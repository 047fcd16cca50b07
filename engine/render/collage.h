// Small pictures side by side in one texture of the graphics card, so that a screen's letters, buttons and
// icons become one draw call.
#pragma once

#include <array>
#include <bitset>
#include <list>

#include "engine/render/texture.h"

struct CollagePiece {
    Texture2D* picture;
    Vec2 origin, size;  // where the picture lies; the whole texture is 1 wide and high
    unsigned lastFrame;
    int column, row, columns, rows;  // cells
    unsigned context;                // where its pixels are

    Vec2 toCollage(Vec2 texCoord) const {
        return {origin.x + texCoord.x * size.x, origin.y + texCoord.y * size.y};
    }
};

class Collage : public Texture2D {
public:
    static Collage& get();

    void beginFrame() { ++frame_; }
    // Where to draw the picture from in this frame; null when it stands in a texture of its own.
    const CollagePiece* find(Texture2D& picture) {
        CollagePiece* piece = picture.piece_ ? picture.piece_ : add(picture);
        if (piece) piece->lastFrame = frame_;
        return piece;
    }
    void remove(Texture2D& picture);

    // Brings the pixels of new pieces to the graphics card.
    unsigned getName() override;

private:
    static constexpr int kCell = 16, kCells = 128;  // pixels; every graphics card has textures of 2048

    Collage() { width_ = height_ = kCell * kCells; }
    CollagePiece* add(Texture2D& picture);
    bool findRoom(CollagePiece& piece) const;
    void mark(const CollagePiece& piece, bool taken);
    static void upload(CollagePiece& piece);

    unsigned frame_ = 0;
    std::list<CollagePiece> pieces_;
    std::array<std::bitset<kCells>, kCells> taken_;  // by row
};
