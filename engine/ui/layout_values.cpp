/*
 * Turns JSON values into the types that widgets take, with one `read` for each type. The simple
 * readers check the JSON type and copy the value; the others are built on them, through
 * readNumbers for arrays and readChoice for words. A reader that answers false may already have
 * changed its result, so callers must not use it then. The number is put in by the string reader,
 * and thereby also reaches picture names, colors and words.
 */
#include "engine/ui/layout_values.h"

#include <rapidjson/document.h>

#include <cmath>

namespace layout_value {
namespace {

// The array must have exactly as many entries as there are results, which are filled in order. An
// entry that fails leaves those before it written.
bool readNumbers(In in, std::initializer_list<float*> results) {
    if (!in.value.IsArray() || in.value.Size() != results.size()) return false;
    rapidjson::SizeType i = 0;
    for (float* result : results) {
        if (!read({in.value[i++], in.number}, *result)) return false;
    }
    return true;
}

// Words must match exactly, so "Left" is refused where "left" is meant, and the result stays
// untouched.
template <class Choice>
bool readChoice(In in, Choice& result, std::initializer_list<std::pair<const char*, Choice>> choices) {
    std::string text;
    if (!read(in, text)) return false;
    for (auto& [name, choice] : choices) {
        if (text != name) continue;
        result = choice;
        return true;
    }
    return false;
}

}  // namespace

bool read(In in, bool& result) {
    result = in.value.IsTrue();
    return in.value.IsBool();
}

bool read(In in, int& result) {
    // 3.0 is refused too, since rapidjson keeps it as a double.
    if (!in.value.IsInt()) return false;
    result = in.value.GetInt();
    return true;
}

bool read(In in, float& result) {
    if (!in.value.IsNumber()) return false;
    result = in.value.GetFloat();
    // A number too large for a float ends up infinite and is refused here.
    return std::isfinite(result);
}

bool read(In in, uint8_t& result) {
    // 256 is refused instead of wrapping round to 0.
    if (!in.value.IsUint() || in.value.GetUint() > 255) return false;
    result = static_cast<uint8_t>(in.value.GetUint());
    return true;
}

bool read(In in, Vec2& result) { return readNumbers(in, {&result.x, &result.y}); }

bool read(In in, Size& result) { return readNumbers(in, {&result.width, &result.height}); }

bool read(In in, Rect& result) {
    return readNumbers(in, {&result.x, &result.y, &result.width, &result.height});
}

bool read(In in, Scale& result) {
    // A single number serves both axes; anything else must be a pair.
    if (!read(in, result.x)) return readNumbers(in, {&result.x, &result.y});
    result.y = result.x;
    return true;
}

bool read(In in, Borders& result) {
    if (read(in, result.left)) {
        result.top = result.right = result.bottom = result.left;
        return true;
    }
    return readNumbers(in, {&result.left, &result.top, &result.right, &result.bottom});
}

// Appends, so the result must come in empty. With the number "3", "item_*" gives "item_3"; with an
// empty number the star stays.
bool read(In in, std::string& result) {
    if (!in.value.IsString()) return false;
    for (char c : std::string_view(in.value.GetString(), in.value.GetStringLength())) {
        if (c == '*' && !in.number.empty())
            result += in.number;
        else
            result += c;
    }
    return true;
}

bool read(In in, PictureName& result) {
    if (!read(in, result.name)) return false;
    // A slash marks a path, so "ui/ok.png" is a file and "ok.png" the name of a frame.
    bool file = result.name.find('/') != std::string::npos;
    result.source = file ? PictureSource::File : PictureSource::Frame;
    return true;
}

// "#rgb", "#rrggbb" or "#rrggbbaa".
bool read(In in, Color4& result) {
    std::string text;
    if (!read(in, text) || text.size() < 4 || text[0] != '#') return false;
    // std::stoul alone would take a sign or stop quietly at the first wrong character.
    if (text.find_first_not_of("0123456789abcdefABCDEF", 1) != std::string::npos) return false;
    std::string digits = text.substr(1);
    // Each digit is doubled: "#f80" becomes ff8800, then ff8800ff, which gives 255, 136, 0, 255.
    if (digits.size() == 3) digits = {digits[0], digits[0], digits[1], digits[1], digits[2], digits[2]};
    if (digits.size() == 6) digits += "ff";
    // Eight digits fit an unsigned long, so std::stoul can't overflow below.
    if (digits.size() != 8) return false;
    unsigned long all = std::stoul(digits, nullptr, 16);
    auto part = [all](int shift) { return static_cast<uint8_t>(all >> shift); };
    result = {part(24), part(16), part(8), part(0)};
    return true;
}

bool read(In in, HAlign& result) {
    return readChoice(in, result,
                      {{"left", HAlign::Left}, {"center", HAlign::Center}, {"right", HAlign::Right}});
}

bool read(In in, VAlign& result) {
    return readChoice(in, result,
                      {{"top", VAlign::Top}, {"center", VAlign::Center}, {"bottom", VAlign::Bottom}});
}

bool read(In in, ScrollView::Direction& result) {
    using Direction = ScrollView::Direction;
    return readChoice(in, result,
                      {{"none", Direction::None},
                       {"vertical", Direction::Vertical},
                       {"horizontal", Direction::Horizontal},
                       {"both", Direction::Both}});
}

}  // namespace layout_value
