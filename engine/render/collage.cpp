/*
 * Hands out places on a grid of 128 by 128 cells to small pictures and copies their pixels there
 * later. Looking up a picture without a piece leads to add, which searches the taken cells,
 * removes the longest unseen pieces until there is room, and links picture and piece to each
 * other. No pixels move then: getName uploads what the present context lacks, so it has to run
 * after the lookups and before the drawing.
 */
#include "engine/render/collage.h"

#include <GLES2/gl2.h>

Collage& Collage::get() {
    // Never destroyed: pictures may leave it to the very end.
    static Collage& collage = *new Collage;
    return collage;
}

CollagePiece* Collage::add(Texture2D& picture) {
    constexpr int kLongest = 1024, kLargest = 1024 * 640;
    const int width = picture.width_, height = picture.height_;
    if (!picture.isPlain() || std::max(width, height) > kLongest || width * height > kLargest) return nullptr;
    if (frame_ < picture.nextTry_) return nullptr;

    // Two pixels more for the edge on both sides, rounded up to whole cells: 30 pixels need 2
    // cells, 31 need 3.
    auto cells = [](int pixels) { return (pixels + 2 + kCell - 1) / kCell; };
    CollagePiece piece{};
    piece.picture = &picture;
    piece.columns = cells(width);
    piece.rows = cells(height);
    while (!findRoom(piece)) {
        // The one that nobody has seen for the longest time makes room, unless the screen still shows it.
        auto oldest = std::ranges::min_element(pieces_, {}, &CollagePiece::lastFrame);
        // A piece used in this frame or the last one stays. If even the oldest is that young, the
        // picture waits 60 frames, so that a full collage is not searched again at every draw.
        if (oldest == pieces_.end() || oldest->lastFrame + 1 >= frame_) {
            picture.nextTry_ = frame_ + 60;
            return nullptr;
        }
        remove(*oldest->picture);
    }
    constexpr float kSide = kCell * kCells;
    piece.origin = {(piece.column * kCell + 1) / kSide, (piece.row * kCell + 1) / kSide};
    piece.size = {width / kSide, height / kSide};
    mark(piece, true);
    // The picture keeps this pointer, which holds because a list does not move its elements when
    // others come or go.
    return picture.piece_ = &pieces_.emplace_back(piece);
}

void Collage::remove(Texture2D& picture) {
    CollagePiece* piece = std::exchange(picture.piece_, nullptr);
    if (!piece) return;
    mark(*piece, false);
    pieces_.remove_if([&](const CollagePiece& each) { return &each == piece; });
}

// The first free place from the top.
bool Collage::findRoom(CollagePiece& piece) const {
    for (piece.row = 0; piece.row + piece.rows <= kCells; ++piece.row) {
        std::bitset<kCells> taken;
        for (int i = 0; i < piece.rows; ++i) taken |= taken_[piece.row + i];
        for (int column = 0, free = 0; column < kCells; ++column) {
            // Counts the free cells in a row up to this column. With columns 0 and 1 taken and a
            // width of 3, the count reaches 3 at column 4, and the place begins at 4 + 1 - 3 = 2.
            free = taken[column] ? 0 : free + 1;
            piece.column = column + 1 - free;
            if (free == piece.columns) return true;
        }
    }
    return false;
}

void Collage::mark(const CollagePiece& piece, bool taken) {
    for (int row = piece.row; row < piece.row + piece.rows; ++row)
        for (int i = 0; i < piece.columns; ++i) taken_[row][piece.column + i] = taken;
}

unsigned Collage::getName() {
    if (!name_.get()) {
        GLuint name = 0;
        glGenTextures(1, &name);
        name_.set(name);
        glBindTexture(GL_TEXTURE_2D, name);
        constexpr int kSide = kCell * kCells;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, kSide, kSide, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    }
    // A new piece has context 0 and one from a lost context an older number, so both are uploaded
    // here.
    for (CollagePiece& piece : pieces_) {
        if (piece.context == gl::getContext()) continue;
        glBindTexture(GL_TEXTURE_2D, name_.get());
        upload(piece);
    }
    return name_.get();
}

// With its edge pixels once more around it: so its end looks as if the picture stood alone.
void Collage::upload(CollagePiece& piece) {
    const int width = piece.picture->width_, height = piece.picture->height_;
    const Bitmap* picture = &piece.picture->getPixels();
    Bitmap nothing;
    if (picture->width != width || picture->height != height)  // broken, or a new file
        picture = &(nothing = Bitmap::create(width, height));
    auto put = [&](int x, int y, int columns, int rows, const void* pixels) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, piece.column * kCell + 1 + x, piece.row * kCell + 1 + y, columns,
                        rows, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    };
    const auto* pixels = reinterpret_cast<const uint32_t*>(picture->pixels.data());
    put(0, 0, width, height, pixels);
    put(0, -1, width, 1, pixels);
    put(0, height, width, 1, pixels + width * (height - 1));
    // Two longer than the picture is high: clamping y repeats the corner pixels above and below.
    std::vector<uint32_t> side(height + 2);
    for (int x : {0, width - 1}) {
        for (int y = -1; y <= height; ++y) side[y + 1] = pixels[width * std::clamp(y, 0, height - 1) + x];
        put(x == 0 ? -1 : width, -1, 1, height + 2, side.data());
    }
    piece.picture->closeFile();
    piece.context = gl::getContext();
}
