// Bitmap fonts: one picture with all letters and a text file that says where each lies.
#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/render/texture.h"

class BitmapFont : public Ref {
public:
    struct Letter {
        Rect rect;  // pixels of the picture, y from the top
        Vec2 offset;
        float advance = 0;
    };

    // Cached by path; null when missing.
    static BitmapFont* load(const std::string& path);
    // Forgets the cached fonts; labels keep theirs.
    static void forgetAll();

    Texture2D* getTexture() const { return texture_.get(); }
    float getLineHeight() const { return lineHeight_; }
    // Null for a sign that the font does not have.
    const Letter* find(char32_t character) const;
    float getKerning(char32_t first, char32_t second) const;

private:
    bool parse(const std::string& text, const std::string& folder);

    RefPtr<Texture2D> texture_;
    float lineHeight_ = 0;
    std::unordered_map<char32_t, Letter> letters_;
    std::unordered_map<uint64_t, float> kernings_;
};
