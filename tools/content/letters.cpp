/*
 * Draws single characters with FreeType. The constructor opens the font at one pixel size and sets
 * up a stroker; draw() turns a glyph into rows of cover values, widening it first if an outline is
 * asked for. Calls of draw() share the face and the stroker, and each overwrites what the last one
 * left there.
 */
#include "tools/content/letters.h"

#include <ft2build.h>

#include <cmath>
#include <stdexcept>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

struct OutlineFont::Impl {
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    FT_Stroker stroker = nullptr;
};

OutlineFont::OutlineFont(const std::string& path, int pixels) : impl_(std::make_unique<Impl>()) {
    // FreeType returns 0 for success, so the chain stops at the first step that fails. No
    // destructor runs when a constructor throws, hence the library is released here, and an opened
    // face with it.
    if (FT_Init_FreeType(&impl_->library) || FT_New_Face(impl_->library, path.c_str(), 0, &impl_->face) ||
        FT_Set_Pixel_Sizes(impl_->face, 0, pixels) || FT_Stroker_New(impl_->library, &impl_->stroker)) {
        FT_Done_FreeType(impl_->library);
        throw std::runtime_error("no font " + path);
    }
}

OutlineFont::~OutlineFont() {
    // The stroker goes before the library it was made from; the face is released along with the
    // library.
    FT_Stroker_Done(impl_->stroker);
    FT_Done_FreeType(impl_->library);
}

int OutlineFont::getAscent() const { return static_cast<int>(impl_->face->size->metrics.ascender >> 6); }

int OutlineFont::getHeight() const { return static_cast<int>(impl_->face->size->metrics.height >> 6); }

bool OutlineFont::has(char32_t character) const { return FT_Get_Char_Index(impl_->face, character) != 0; }

LetterImage OutlineFont::draw(char32_t character, float outline) const {
    LetterImage result;
    FT_Glyph glyph;
    if (FT_Load_Char(impl_->face, character, FT_LOAD_NO_BITMAP) || FT_Get_Glyph(impl_->face->glyph, &glyph))
        return result;
    // The advance is in 65536ths of a pixel. Adding half a pixel rounds it: 7.5 becomes 8.
    result.advance = static_cast<int>((glyph->advance.x + 0x8000) >> 16);
    if (outline > 0) {
        FT_Stroker_Set(impl_->stroker, std::lround(outline * 64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, impl_->stroker, /*inside=*/false, /*destroy=*/true);
    }
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        auto image = reinterpret_cast<FT_BitmapGlyph>(glyph);
        result.width = static_cast<int>(image->bitmap.width);
        result.height = static_cast<int>(image->bitmap.rows);
        result.left = image->left;
        result.top = image->top;
        for (int y = 0; y < result.height; ++y) {
            // Rows in the bitmap may be padded, so they are copied one by one; cover holds exactly
            // width bytes a row.
            const unsigned char* row = image->bitmap.buffer + y * image->bitmap.pitch;
            result.cover.insert(result.cover.end(), row, row + result.width);
        }
    }
    FT_Done_Glyph(glyph);
    return result;
}
