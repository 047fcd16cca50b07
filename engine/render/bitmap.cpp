#include "engine/render/bitmap.h"

#include <cstdio>
// This one needs what stands above it.
#include <jpeglib.h>
#include <png.h>

#include <csetjmp>

#include "engine/platform/files.h"

namespace {

// Far above any picture of the game: a size beyond it comes from a broken file.
constexpr unsigned kMaxSide = 8192;

Bitmap decodePng(const uint8_t* data, size_t size) {
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, data, size)) return {};
    Bitmap result;
    if (image.width <= kMaxSide && image.height <= kMaxSide) {
        image.format = PNG_FORMAT_RGBA;
        result = Bitmap::create(static_cast<int>(image.width), static_cast<int>(image.height));
        if (!png_image_finish_read(&image, nullptr, result.pixels.data(), 0, nullptr)) result = {};
    }
    png_image_free(&image);

    for (size_t i = 0; i < result.pixels.size(); i += 4) {
        uint8_t* pixel = &result.pixels[i];
        if (pixel[3] == 255) continue;
        for (int c = 0; c < 3; ++c) pixel[c] = static_cast<uint8_t>((pixel[c] * pixel[3] + 127) / 255);
    }
    return result;
}

struct JpegError : jpeg_error_mgr {
    jmp_buf jump;
};

// Jumps out of the library at the first error, so nothing with a destructor may begin in here.
bool readJpeg(jpeg_decompress_struct& jpeg, JpegError& error, const uint8_t* data, size_t size,
              Bitmap& result) {
    if (setjmp(error.jump)) return false;
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, data, size);
    jpeg_read_header(&jpeg, TRUE);
    if (jpeg.image_width > kMaxSide || jpeg.image_height > kMaxSide) return false;
    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    result = Bitmap::create(static_cast<int>(jpeg.output_width), static_cast<int>(jpeg.output_height));
    while (jpeg.output_scanline < jpeg.output_height) {
        JSAMPROW row = &result.pixels[size_t{jpeg.output_scanline} * jpeg.output_width * 4];
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_decompress(&jpeg);
    return true;
}

Bitmap decodeJpeg(const uint8_t* data, size_t size) {
    jpeg_decompress_struct jpeg = {};
    JpegError error;
    jpeg.err = jpeg_std_error(&error);
    error.error_exit = [](j_common_ptr info) { longjmp(static_cast<JpegError*>(info->err)->jump, 1); };
    error.output_message = [](j_common_ptr) {};
    Bitmap result;
    bool complete = readJpeg(jpeg, error, data, size, result);
    jpeg_destroy_decompress(&jpeg);
    return complete ? result : Bitmap();
}

}  // namespace

Bitmap Bitmap::create(int width, int height) {
    return {width, height, std::vector<uint8_t>(size_t{4} * width * height)};
}

Bitmap Bitmap::decode(const uint8_t* data, size_t size) {
    if (size > 3 && data[0] == 0xFF && data[1] == 0xD8) return decodeJpeg(data, size);
    return data ? decodePng(data, size) : Bitmap();
}

bool Bitmap::savePng(const std::string& path) const {
    if (empty()) return false;
    // A PNG holds the colours before they were multiplied by alpha.
    std::vector<uint8_t> plain = pixels;
    for (size_t i = 0; i < plain.size(); i += 4) {
        int alpha = plain[i + 3];
        if (alpha == 255 || alpha == 0) continue;
        for (int c = 0; c < 3; ++c) {
            plain[i + c] = static_cast<uint8_t>(std::min(255, (plain[i + c] * 255 + alpha / 2) / alpha));
        }
    }
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    image.width = width;
    image.height = height;
    image.format = PNG_FORMAT_RGBA;
    std::vector<uint8_t> file(PNG_IMAGE_PNG_SIZE_MAX(image));
    png_alloc_size_t size = file.size();
    return png_image_write_to_memory(&image, file.data(), &size, 0, plain.data(), 0, nullptr) &&
           files::writeAtomically(path, file.data(), size);
}

Color4 Bitmap::at(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return {0, 0, 0, 0};
    const uint8_t* pixel = &pixels[(size_t{4} * y) * width + size_t{4} * x];
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}
