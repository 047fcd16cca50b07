/*
 * Splits a marked-up text at each "$" into plain text and runs that are coloured or blink. Analyze
 * joins the pieces again while counting characters, so that a tag's start is its place in the
 * finished text. Unmarked hides a "$" behind a control character, which Analyze turns back only
 * after all tags are read.
 */
#include "game/app/base/text/color_tags.h"

#include "engine/base/utf8.h"
#include "game/app/base/text/text.h"

namespace CAppUIUtil {

namespace {

constexpr std::pair<std::string_view, Color3> kColors[] = {
    {"WHITE", {255, 255, 255}},  {"YELLOW", {255, 250, 158}}, {"RED", {255, 83, 127}},
    {"ORANGE", {255, 143, 117}}, {"PINK", {245, 143, 179}},   {"BLUE", {162, 248, 250}},
    {"PURPLE", {195, 143, 252}}, {"GREEN", {167, 250, 173}},  {"DARKPURPLE", {76, 16, 157}},
};

constexpr char kDollar = '\x1f';  // in the place of one that begins no tag

Color3 readColor(const std::string& name) {
    for (auto& [known, color] : kColors) {
        if (name == known) return color;
    }
    // Whatever is neither a known name nor six long is white. "FF8000" is read in pairs as 255,
    // 128, 0.
    if (name.size() != 6) return Color3::kWhite;
    auto part = [&](size_t at) {
        return static_cast<uint8_t>(std::strtol(name.substr(at, 2).c_str(), nullptr, 16));
    };
    return {part(0), part(2), part(4)};
}

}  // namespace

tColorTags Analyze(const std::string& markup) {
    tColorTags result;
    // split leaves out empty pieces, so the first piece follows a "$" only if the text begins with
    // one; every later piece does.
    bool tagged = markup.starts_with('$');
    int place = 0;
    for (std::string piece : CAppTool::split(markup, "$")) {
        tColorTags::tTag tag{place, 0, Color3::kWhite, false};
        bool isRun = false;
        if (std::exchange(tagged, true)) {
            // Without a closing brace there is no run, and "c{RED" stays in the text.
            size_t brace = piece.starts_with("c{") ? piece.find('}') : std::string::npos;
            if (brace != std::string::npos) {
                tag.color = readColor(piece.substr(2, brace - 2));
                piece.erase(0, brace + 1);
                isRun = true;
            } else if (piece[0] == 'f') {
                piece.erase(0, 1);
                tag.blink = isRun = true;
            } else if (piece[0] == 'c' && !piece.starts_with("c{")) {
                piece.erase(0, 1);
            }
        }
        tag.count = static_cast<int>(utf8::length(piece));
        if (isRun) result.tags.push_back(tag);
        result.text += piece;
        place += tag.count;
    }
    std::ranges::replace(result.text, kDollar, '$');
    return result;
}

std::string Unmarked(std::string text) {
    std::ranges::replace(text, '$', kDollar);
    return text;
}

}  // namespace CAppUIUtil
