/*
 * Reads an atlas text line by line into pages and named regions, where a region belongs to the
 * last page opened above it.
 */
#include "engine/skeleton/atlas.h"

#include <sstream>

#include "engine/base/missing.h"
#include "engine/platform/files.h"

Atlas* Atlas::create(const std::string& path) { return makeRef<Atlas>(path); }

bool Atlas::init(const std::string& path) {
    std::istringstream text(FileUtils::get().getStringFromFile(path));
    // Without a slash, rfind gives npos, which plus 1 wraps to 0 and leaves the folder empty.
    std::string folder = path.substr(0, path.rfind('/') + 1);
    std::string line, name;
    while (std::getline(text, line)) {
        // A region line looks like "0 0 64 32 head". Lines that do not fit, or come before the
        // first page, are skipped.
        std::istringstream words(line);
        Rect rect;
        if (line.starts_with("page ")) {
            auto page = RefPtr<AtlasPage>::adopt(new AtlasPage);
            page->texture = TextureCache::get().load(folder + line.substr(5));
            if (!page->texture) return false;
            pages_.push_back(std::move(page));
        } else if (!pages_.empty() && words >> rect.x >> rect.y >> rect.width >> rect.height >> name) {
            auto region = RefPtr<AtlasRegion>::adopt(new AtlasRegion);
            region->name = name;
            region->page = pages_.back();
            region->rect = rect;
            regions_.push_back(std::move(region));
        }
    }
    return !pages_.empty();
}

AtlasRegion* Atlas::find(std::string_view name) const {
    // Among equal names the first in the file wins.
    for (auto& region : regions_)
        if (region->name == name) return region.get();
    return nullptr;
}
