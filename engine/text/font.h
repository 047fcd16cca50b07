// Bitmap fonts: one picture with all letters and a text file that says where each lies.
//
//     picture font_01.png                            beside the text file
//     line 40                                        height of a line in pixels
//     letter 65 10 20 18 25 1 6 21                   code, place (x y width height, from the upper left
//     corner),
//                                                    offset from the pen and from the line's top, advance
//     more font_01_typed.fnt                         where other letters are, opened when one is wanted
#pragma once

#include <string>
#include <unordered_map>

#include "engine/render/texture.h"

class BitmapFont : public Ref {
public:
    struct Letter {
        Rect rect;  // pixels of the picture, y from the top; empty for a space
        Vec2 offset;
        float advance = 0;
        Texture2D* texture = nullptr;  // held by the font
    };

    // Cached by path; null when missing.
    static BitmapFont* load(const std::string& path);

    bool init(const std::string& path);

    float getLineHeight() const { return lineHeight_; }
    // Null for a sign that the font does not have.
    const Letter* find(char32_t character);

private:
    const Letter* findQuietly(char32_t character);

    std::string path_, morePath_;
    RefPtr<BitmapFont> more_;
    RefPtr<Texture2D> texture_;
    float lineHeight_ = 0;
    std::unordered_map<char32_t, Letter> letters_;
};
