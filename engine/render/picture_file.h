// A picture file on its way to the graphics card.
#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "engine/render/bitmap.h"

class PictureFile {
public:
    explicit PictureFile(const std::string& path);

    // Width and height alone, which stand at the beginning; (0, 0) when it is no picture.
    Bitmap measure() const { return Bitmap::measure(bytes_.get(), size_); }
    // Whoever comes first decodes it, the others wait for him. From any thread. Empty for a broken file.
    const Bitmap& decode();

private:
    size_t size_ = 0;
    std::unique_ptr<unsigned char[]> bytes_;  // until it is decoded
    std::once_flag begun_;
    Bitmap bitmap_;
};
