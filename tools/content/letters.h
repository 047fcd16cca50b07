// Letters of an outline font as pictures.
#pragma once

#include <memory>
#include <string>
#include <vector>

struct LetterImage {
    int width = 0, height = 0;
    int left = 0, top = 0;  // of the image, from the pen; upwards from the base line
    int advance = 0;
    std::vector<unsigned char> cover;
};

class OutlineFont {
public:
    static constexpr const char* kDefault = "/usr/share/fonts/truetype/vlgothic/VL-PGothic-Regular.ttf";

    OutlineFont(const std::string& path, int pixels);
    ~OutlineFont();

    int getAscent() const;  // above the base line
    int getHeight() const;  // of a line
    bool has(char32_t character) const;
    // Grown by `outline` pixels on every side.
    LetterImage draw(char32_t character, float outline = 0) const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};
