#include "engine/text/font.h"

#include <cstdio>

#include "engine/base/missing.h"
#include "engine/platform/files.h"

namespace {

std::map<std::string, RefPtr<BitmapFont>>& cache() {
    static auto& fonts = *new std::map<std::string, RefPtr<BitmapFont>>;
    return fonts;
}

}  // namespace

BitmapFont* BitmapFont::load(const std::string& path) {
    if (path.empty()) return nullptr;
    RefPtr<BitmapFont>& font = cache()[path];
    if (!font) font = makeRef<BitmapFont>(path);
    if (!font) missing::report("font", path);
    return font.get();
}

bool BitmapFont::init(const std::string& path) {
    path_ = path;
    std::string text = FileUtils::get().getStringFromFile(path);
    for (size_t begin = 0, end; begin < text.size(); begin = end + 1) {
        end = std::min(text.find('\n', begin), text.size());
        std::string line = text.substr(begin, end - begin);
        char name[200];
        unsigned code;
        Letter letter;
        Rect& rect = letter.rect;
        if (std::sscanf(line.c_str(), "letter %u %f %f %f %f %f %f %f", &code, &rect.x, &rect.y, &rect.width,
                        &rect.height, &letter.offset.x, &letter.offset.y, &letter.advance) == 8) {
            letters_[code] = letter;
        } else if (std::sscanf(line.c_str(), "picture %199s", name) == 1) {
            texture_ = TextureCache::get().load(path.substr(0, path.rfind('/') + 1) + name);
        } else if (std::sscanf(line.c_str(), "more %199s", name) == 1) {
            morePath_ = path.substr(0, path.rfind('/') + 1) + name;
        } else {
            std::sscanf(line.c_str(), "line %f", &lineHeight_);
        }
    }
    for (auto& [code, letter] : letters_) letter.texture = texture_.get();
    return texture_ && lineHeight_ > 0;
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
    if (!morePath_.empty()) {
        BitmapFont* more = load(std::exchange(morePath_, ""));
        const BitmapFont* link = more;
        while (link && link != this) link = link->more_.get();
        if (!link) more_ = more;  // no ring of fonts that name each other
    }
    return more_ ? more_->findQuietly(character) : nullptr;
}
