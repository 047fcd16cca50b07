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

// Red and blue lie in one number, each with room for its product. Without branches and divisions the compiler
// does several pixels at once.
void multiplyByAlpha(std::vector<uint8_t>& pixels) {
    constexpr uint32_t kRedAndBlue = 0xFF00FF;
    auto divideBy255 = [](uint32_t products) {  // both, rounded
        products += 0x800080;
        return (products + (products >> 8 & kRedAndBlue)) >> 8 & kRedAndBlue;
    };
    for (size_t i = 0; i < pixels.size(); i += 4) {
        uint32_t pixel;
        std::memcpy(&pixel, &pixels[i], 4);
        const uint32_t alpha = pixel >> 24;
        pixel = alpha << 24 | divideBy255((pixel & kRedAndBlue) * alpha) |
                divideBy255((pixel >> 8 & 0xFF) * alpha) << 8;
        std::memcpy(&pixels[i], &pixel, 4);
    }
}

struct Bytes {
    const uint8_t* next;
    size_t left;
};

void readBytes(png_structp png, png_bytep target, size_t size) {
    auto& bytes = *static_cast<Bytes*>(png_get_io_ptr(png));
    if (size > bytes.left) png_error(png, "the file ends too early");
    std::memcpy(target, bytes.next, size);
    bytes.next += size;
    bytes.left -= size;
}

// Jumps out of the library at the first error, so nothing with a destructor may begin in here.
bool readPng(png_structp png, png_infop info, Bytes& bytes, Bitmap& result) {
    if (setjmp(png_jmpbuf(png))) return false;
    png_set_read_fn(png, &bytes, readBytes);
    png_set_user_limits(png, kMaxSide, kMaxSide);
#ifdef PNG_IGNORE_ADLER32
    // Every chunk has a checksum; that over all of them together costs a quarter of the time.
    png_set_option(png, PNG_IGNORE_ADLER32, PNG_OPTION_ON);
#endif
    png_read_info(png, info);
    // Whatever it is, four bytes a pixel.
    png_set_expand(png);
    png_set_scale_16(png);
    png_set_gray_to_rgb(png);
    png_set_add_alpha(png, 255, PNG_FILLER_AFTER);
    const int passes = png_set_interlace_handling(png);
    png_read_update_info(png, info);
    result = Bitmap::create(static_cast<int>(png_get_image_width(png, info)),
                            static_cast<int>(png_get_image_height(png, info)));
    for (int pass = 0; pass < passes; ++pass)
        for (int y = 0; y < result.height; ++y)
            png_read_row(png, &result.pixels[size_t{4} * y * result.width], nullptr);
    return true;
}

Bitmap decodePng(const uint8_t* data, size_t size) {
    auto giveUp = [](png_structp png, png_const_charp) { png_longjmp(png, 1); };
    auto ignore = [](png_structp, png_const_charp) {};
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, giveUp, ignore);
    png_infop info = png_create_info_struct(png);
    Bytes bytes{data, size};
    Bitmap result;
    const bool complete = info && readPng(png, info, bytes, result);
    png_destroy_read_struct(&png, &info, nullptr);
    if (!complete) return {};
    multiplyByAlpha(result.pixels);
    return result;
}

// The size stands at a fixed place, behind the signature and the name of the first chunk.
Bitmap measurePng(const uint8_t* data, size_t size) {
    constexpr size_t kWidth = 16, kHeight = 20, kEnd = 24;
    if (size < kEnd || png_sig_cmp(data, 0, 8) != 0) return {};
    const unsigned width = png_get_uint_32(data + kWidth), height = png_get_uint_32(data + kHeight);
    if (width > kMaxSide || height > kMaxSide) return {};
    return {static_cast<int>(width), static_cast<int>(height), {}};
}

bool isJpeg(const uint8_t* data, size_t size) { return size > 3 && data[0] == 0xFF && data[1] == 0xD8; }

enum class Wanted { Size, Pixels };

struct JpegError : jpeg_error_mgr {
    jmp_buf jump;
};

// Jumps out of the library at the first error, so nothing with a destructor may begin in here.
bool readJpeg(jpeg_decompress_struct& jpeg, JpegError& error, const uint8_t* data, size_t size, Wanted wanted,
              Bitmap& result) {
    if (setjmp(error.jump)) return false;
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, data, size);
    jpeg_read_header(&jpeg, TRUE);
    if (jpeg.image_width > kMaxSide || jpeg.image_height > kMaxSide) return false;
    result.width = static_cast<int>(jpeg.image_width);
    result.height = static_cast<int>(jpeg.image_height);
    if (wanted == Wanted::Size) return true;
    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    result = Bitmap::create(result.width, result.height);
    while (jpeg.output_scanline < jpeg.output_height) {
        JSAMPROW row = &result.pixels[size_t{jpeg.output_scanline} * jpeg.output_width * 4];
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_decompress(&jpeg);
    return true;
}

Bitmap readJpeg(const uint8_t* data, size_t size, Wanted wanted) {
    jpeg_decompress_struct jpeg = {};
    JpegError error;
    jpeg.err = jpeg_std_error(&error);
    error.error_exit = [](j_common_ptr info) { longjmp(static_cast<JpegError*>(info->err)->jump, 1); };
    error.output_message = [](j_common_ptr) {};
    Bitmap result;
    bool complete = readJpeg(jpeg, error, data, size, wanted, result);
    jpeg_destroy_decompress(&jpeg);
    return complete ? result : Bitmap();
}

}  // namespace

Bitmap Bitmap::create(int width, int height) {
    return {width, height, std::vector<uint8_t>(size_t{4} * width * height)};
}

Bitmap Bitmap::measure(const uint8_t* data, size_t size) {
    return isJpeg(data, size) ? readJpeg(data, size, Wanted::Size) : measurePng(data, size);
}

Bitmap Bitmap::decode(const uint8_t* data, size_t size) {
    if (isJpeg(data, size)) return readJpeg(data, size, Wanted::Pixels);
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
