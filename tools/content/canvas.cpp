/*
 * Blends colours and letters into a canvas of floats and encodes it as PNG. A Paint passed in or
 * out holds plain colour beside its alpha, while the stored pixels are premultiplied: blend() and
 * set() multiply on the way in, at() and toPng() divide on the way out, and draw() copies the
 * stored form as it is. Code that touches pixels_ directly must keep to that form.
 */
#include "tools/content/canvas.h"

#include <png.h>

#include <stdexcept>

#include "engine/base/utf8.h"
#include "tools/content/letters.h"

// Without the last two digits part(7) starts at the end of the text and the alpha becomes 1:
// "#ff8000" gives r 1, g 128/255, b 0, a 1.
Paint Paint::parse(const std::string& text) {
    if (text.size() < 7 || text[0] != '#') throw std::runtime_error("no colour: " + text);
    auto part = [&](size_t at) {
        return at < text.size() ? std::stoi(text.substr(at, 2), nullptr, 16) / 255.0f : 1.0f;
    };
    return {part(1), part(3), part(5), part(7)};
}

Paint Paint::lighter(float amount) const {
    Paint end = amount > 0 ? Paint{1, 1, 1, a} : Paint{0, 0, 0, a};
    return mixed(end, std::abs(amount));
}

Paint Paint::mixed(const Paint& o, float share) const {
    return {r + (o.r - r) * share, g + (o.g - g) * share, b + (o.b - b) * share, a + (o.a - a) * share};
}

void Canvas::blend(int x, int y, const Paint& paint) {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return;
    Paint& pixel = pixels_[size_t{1} * y * width_ + x];
    float rest = 1 - paint.a;
    // Half-opaque white over an empty pixel stores 0.5 in all four fields; at() divides by the
    // alpha and gets white back.
    pixel = {paint.r * paint.a + pixel.r * rest, paint.g * paint.a + pixel.g * rest,
             paint.b * paint.a + pixel.b * rest, paint.a + pixel.a * rest};
}

// Replaces the pixel, alpha included. Unlike blend() it doesn't check the place: x and y must lie
// on the canvas.
void Canvas::set(int x, int y, const Paint& paint) {
    pixels_[size_t{1} * y * width_ + x] = {paint.r * paint.a, paint.g * paint.a, paint.b * paint.a, paint.a};
}

void Canvas::draw(const Canvas& picture, int left, int top) {
    if (picture.pixels_.empty()) return;
    // Goes one step beyond each side and takes the nearest edge pixel there, so the canvas needs
    // one more pixel around the picture: left and top must be at least 1.
    for (int y = -1; y <= picture.height_; ++y) {
        for (int x = -1; x <= picture.width_; ++x) {
            int fromX = std::clamp(x, 0, picture.width_ - 1), fromY = std::clamp(y, 0, picture.height_ - 1);
            pixels_[size_t{1} * (top + y) * width_ + left + x] =
                picture.pixels_[size_t{1} * fromY * picture.width_ + fromX];
        }
    }
}

void Canvas::overlay(const Canvas& picture, int left, int top) {
    for (int y = 0; y < picture.height_; ++y) {
        for (int x = 0; x < picture.width_; ++x) {
            if (Paint paint = picture.at(x, y); paint.a > 0) blend(left + x, top + y, paint);
        }
    }
}

void Canvas::mirror() {
    for (auto row = pixels_.begin(); row != pixels_.end(); row += width_) std::reverse(row, row + width_);
}

void Canvas::write(const std::string& words, const Paint& paint, const Paint& edge, float height) {
    std::u32string text = utf8::decode(words);
    if (text.empty()) return;
    // Shrinks by about a tenth until the words take at most 92% of the width: 48, 43, 38 and so
    // on. Size 7 is used however wide they are; a height below 7 draws nothing.
    for (int size = static_cast<int>(height); size >= 7; size = std::min(size - 1, size * 9 / 10)) {
        OutlineFont font(OutlineFont::kDefault, size);
        int width = 0;
        for (char32_t character : text) width += font.draw(character).advance;
        if (width > width_ * 92 / 100 && size > 7) continue;
        const float bold = size / 48.0f, outline = bold + 1 + size / 24.0f;
        // Every line of words has room for a "p", so that all stand alike and none is cut.
        int below = 0;
        if (words.size() > 2 && std::ranges::any_of(words, [](char c) { return c >= 'a' && c <= 'z'; })) {
            LetterImage letter = font.draw(U'p', outline);
            below = letter.height - letter.top;
        }
        int left = (width_ - width) / 2;
        int base = std::min((height_ - font.getHeight()) / 2 + font.getAscent(), height_ - below);
        auto draw = [&](float spread, const Paint& color) {
            int pen = left;
            for (char32_t character : text) {
                LetterImage letter = font.draw(character, spread);
                for (int y = 0; y < letter.height; ++y) {
                    for (int x = 0; x < letter.width; ++x) {
                        blend(pen + letter.left + x, base - letter.top + y,
                              color.faded(letter.cover[y * letter.width + x] / 255.0f));
                    }
                }
                pen += letter.advance;
            }
        };
        // All outlines come first, or the edge of one letter would cover the letter before it.
        draw(outline, edge);
        draw(bold, paint);
        return;
    }
}

std::string Canvas::toPng() const {
    std::string bytes;
    bytes.reserve(pixels_.size() * 4);
    auto add = [&](float part) {
        bytes += static_cast<char>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
    };
    for (const Paint& pixel : pixels_) {
        // An empty pixel is divided by 1, not by 0.
        float alpha = pixel.a > 0 ? pixel.a : 1;
        add(pixel.r / alpha);
        add(pixel.g / alpha);
        add(pixel.b / alpha);
        add(pixel.a);
    }
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    image.width = width_;
    image.height = height_;
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    // The macro gives an upper bound; libpng puts the true length into `size`, to which the file
    // is cut.
    std::string file(PNG_IMAGE_PNG_SIZE_MAX(image), 0);
    png_alloc_size_t size = file.size();
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, bytes.data(), 0, nullptr))
        throw std::runtime_error(image.message);
    file.resize(size);
    return file;
}
