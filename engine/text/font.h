// Bitmap fonts: one picture with all letters and a text file that says where each lies.
//
//     line 40                                        height of a line in pixels
//     picture font_01.png                            beside the text file
//     letter 65 10 20 18 25 1 6 21                   code, place (x y width height, from the upper left
//                                                    corner), offset from the pen and from the line's top,
//                                                    advance; all in whole pixels
//     more font_01_typed.fnt                         where other letters are, opened when one is wanted
//     more font_01_typed_2.fnt 9632 9734             the same for codes from one to another
//
// A large font is a list of `more` without a picture of its own, so that a rare letter opens a small one.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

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
    struct More {
        std::string path;                     // until it is opened
        unsigned first = 0, last = 0x10ffff;  // codes
        RefPtr<BitmapFont> font;
    };

    const Letter* findQuietly(char32_t character);

    std::string path_;
    std::vector<More> more_;
    bool searching_ = false;
    RefPtr<Texture2D> texture_;
    float lineHeight_ = 0;
    std::unordered_map<char32_t, Letter> letters_;
};
