// The pictures of an effect animation, each loaded once for all its players.
#pragma once

#include <map>
#include <string>

#include "engine/render/texture.h"
#include "game/ui/xae/image.h"

namespace nsXAE {

class CXAETextureCache {
public:
    // The pictures lie in the folder of the animation's file; with a slash at its end.
    static std::shared_ptr<CXAETextureCache> Create(const tImage& image, const std::string& folder);
    // Pictures that nobody else wants leave the engine's cache, too.
    ~CXAETextureCache();

    // Null for one that could not be loaded.
    Texture2D* GetTexture(const std::string& name) const;

private:
    std::map<std::string, RefPtr<Texture2D>> textures_;
};

}  // namespace nsXAE
