/*
 * Reads bitmap fonts and finds their letters by code. load() keeps one font for a path, and init()
 * fills its table of letters line by line. A code that the table lacks is passed on to the fonts
 * named by `more` lines, which are loaded through the same cache when first needed. find() reports
 * a miss once, after that whole search has failed.
 */
#include "engine/text/font.h"

#include <cmath>
#include <cstdio>

#include "engine/base/missing.h"
#include "engine/platform/files.h"

namespace {

std::map<std::string, RefPtr<BitmapFont>>& cache() {
    // Not destroyed at exit, so cached fonts are not released among other statics.
    static auto& fonts = *new std::map<std::string, RefPtr<BitmapFont>>;
    return fonts;
}

}  // namespace

BitmapFont* BitmapFont::load(const std::string& path) {
    if (path.empty()) return nullptr;
    // A failed load leaves a null entry, so the next call tries again.
    RefPtr<BitmapFont>& font = cache()[path];
    if (!font) font = makeRef<BitmapFont>(path);
    if (!font) missing::report("font", path);
    return font.get();
}

bool BitmapFont::init(const std::string& path) {
    path_ = path;
    // Without a slash rfind gives npos, and npos + 1 is 0: the folder is empty.
    const std::string folder = path.substr(0, path.rfind('/') + 1),
                      text = FileUtils::get().getStringFromFile(path);
    for (size_t begin = 0, end; begin < text.size(); begin = end + 1) {
        end = std::min(text.find('\n', begin), text.size());
        std::string line = text.substr(begin, end - begin);
        char name[200];
        More more;
        if (line.starts_with("letter ")) {
            // Thousands of them: reading them with sscanf takes ten times as long.
            char* next = line.data() + 7;
            const char32_t code = std::strtoul(next, &next, 10);
            std::array<float, 7> numbers;
            // A number missing at the end of the line reads as 0.
            for (float& number : numbers) number = std::strtol(next, &next, 10);
            auto [x, y, width, height, left, top, advance] = numbers;
            letters_[code] = {{x, y, width, height}, {left, top}, advance};
        } else if (std::sscanf(line.c_str(), "picture %199s", name) == 1) {
            texture_ = TextureCache::get().load(folder + name);
        } else if (std::sscanf(line.c_str(), "more %199s %u %u", name, &more.first, &more.last) >= 1) {
            // Without codes the range keeps its defaults and covers everything.
            more.path = folder + name;
            more_.push_back(more);
        } else {
            std::sscanf(line.c_str(), "line %f", &lineHeight_);
        }
    }
    // Done last, as the picture may be named after the letters.
    for (auto& [code, letter] : letters_) letter.texture = texture_.get();
    // Labels are scaled by it: a line of next to no height would make them grow beyond all numbers.
    return (texture_ || letters_.empty()) && lineHeight_ >= 1 && std::isfinite(lineHeight_);
}

const BitmapFont::Letter* BitmapFont::find(char32_t character) {
    const Letter* letter = findQuietly(character);
    if (letter) return letter;
    char code[24];
    std::snprintf(code, sizeof code, "U+%04X in ", static_cast<unsigned>(character));
    missing::report("letter", code + path_);
    return nullptr;
}

const BitmapFont::Letter* BitmapFont::findQuietly(char32_t character) {
    auto place = letters_.find(character);
    if (place != letters_.end()) return &place->second;
    if (searching_) return nullptr;  // fonts that name each other
    // If A and B name each other, A asks B, and B's question back to A ends at once with null.
    searching_ = true;
    const Letter* letter = nullptr;
    for (More& more : more_) {
        if (letter || character < more.first || character > more.last) continue;
        // The path is emptied before loading, so a font that fails is not tried again from here.
        if (!more.path.empty()) more.font = load(std::exchange(more.path, ""));
        if (more.font) letter = more.font->findQuietly(character);
    }
    searching_ = false;
    return letter;
}
