#include "engine/render/sprite_frame.h"

#include <cstdio>
#include <set>
#include <sstream>

#include "engine/base/missing.h"
#include "engine/platform/dictionary_file.h"
#include "engine/platform/files.h"

namespace {
SpriteFrameCache* present = nullptr;
}

SpriteFrame* SpriteFrame::create(Texture2D* texture, const Rect& rect, bool rotated) {
    return makeRef<SpriteFrame>(texture, rect, rotated);
}

bool SpriteFrame::init(Texture2D* texture, const Rect& rect, bool rotated) {
    texture_ = texture;
    rect_ = rect;
    rotated_ = rotated;
    return texture != nullptr;
}

SpriteFrame* SpriteFrame::create(const std::string& picture, const Rect& rect, bool rotated) {
    return makeRef<SpriteFrame>(picture, rect, rotated);
}

bool SpriteFrame::init(const std::string& picture, const Rect& rect, bool rotated) {
    picture_ = picture;
    rect_ = rect;
    rotated_ = rotated;
    return true;
}

Texture2D* SpriteFrame::getTexture() const {
    if (!texture_) texture_ = TextureCache::get().load(picture_);
    if (!texture_) texture_ = Texture2D::create(Bitmap::create(1, 1));  // a broken file shows nothing
    return texture_.get();
}

struct SpriteFrameCache::Content {
    std::map<std::string, RefPtr<SpriteFrame>> frames;
    std::set<std::string> sheets;
};

SpriteFrameCache& SpriteFrameCache::get() {
    if (!present) present = new SpriteFrameCache;
    return *present;
}

bool SpriteFrameCache::exists() { return present != nullptr; }

void SpriteFrameCache::destroy() { delete std::exchange(present, nullptr); }

SpriteFrameCache::SpriteFrameCache() : content_(std::make_unique<Content>()) {}

SpriteFrameCache::~SpriteFrameCache() = default;

// A sheet is a flat dictionary: "picture" names the picture beside it, every other key a piece of it by
// "x y width height", in pixels from the upper left corner. "x y width height turned" is a piece that stands
// in the picture turned by 90 degrees clockwise; width and height are those before that.
// A dictionary with the key "sheets" is only a list of other sheets, with blanks between their paths.
bool SpriteFrameCache::addSheet(const std::string& path) {
    if (content_->sheets.contains(path)) return true;
    auto sheet = dictionary_file::parse(FileUtils::get().getStringFromFile(path));
    if (sheet.contains("sheets")) {
        content_->sheets.insert(path);
        std::istringstream list(sheet["sheets"]);
        for (std::string other; list >> other;) addSheet(other);
        return true;
    }
    std::string folder = path.substr(0, path.rfind('/') + 1);
    std::string picture = folder + sheet["picture"];
    if (!FileUtils::get().isFileExist(picture)) {
        missing::report("sheet", path);
        return false;
    }
    sheet.erase("picture");
    for (auto& [name, place] : sheet) {
        Rect rect;
        char turned[8] = "";
        int parts = std::sscanf(place.c_str(), "%f %f %f %f %7s", &rect.x, &rect.y, &rect.width, &rect.height,
                                turned);
        if (parts >= 4) add(name, SpriteFrame::create(picture, rect, std::string_view(turned) == "turned"));
    }
    content_->sheets.insert(path);
    return true;
}

void SpriteFrameCache::add(const std::string& name, SpriteFrame* frame) { content_->frames[name] = frame; }

SpriteFrame* SpriteFrameCache::find(const std::string& name) const {
    auto place = content_->frames.find(name);
    if (place != content_->frames.end()) return place->second.get();
    missing::report("frame", name);
    return nullptr;
}

bool SpriteFrameCache::contains(const std::string& name) const { return content_->frames.contains(name); }

void SpriteFrameCache::removeAll() {
    content_->frames.clear();
    content_->sheets.clear();
}
