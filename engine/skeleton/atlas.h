// Named pieces of the pictures that skeletons are made of. skeleton.md tells what an atlas file says.
#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/render/texture.h"

// Its texture may be exchanged: everything that shows a piece of the page then shows the new one.
struct AtlasPage : Ref {
    RefPtr<Texture2D> texture;
};

struct AtlasRegion : Ref {
    std::string name;
    RefPtr<AtlasPage> page;
    Rect rect;  // pixels, y from the top
};

class Atlas : public Ref {
public:
    // Null when the file or one of its pictures cannot be read.
    static Atlas* create(const std::string& path);
    bool init(const std::string& path);

    AtlasRegion* find(std::string_view name) const;
    const std::vector<RefPtr<AtlasPage>>& getPages() const { return pages_; }

private:
    std::vector<RefPtr<AtlasPage>> pages_;
    std::vector<RefPtr<AtlasRegion>> regions_;
};
