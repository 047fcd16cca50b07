#include "game/ui/xae/textures.h"

#include "game/app/stage/texture_cache.h"

namespace nsXAE {
namespace {

// The game keeps it for a while, so that a hit in a fight doesn't decode the same picture as the one before.
Texture2D* Load(const std::string& path) {
    auto* cache = CAppTextureCacheManagerST::mpInstance;
    return cache ? cache->LoadTex(path) : TextureCache::get().load(path);
}

}  // namespace

std::shared_ptr<CXAETextureCache> CXAETextureCache::Create(const tImage& image, const std::string& folder) {
    auto cache = std::make_shared<CXAETextureCache>();
    for (const tTexture& texture : image.textures) {
        if (texture.isPicture && !cache->textures_.contains(texture.name))
            cache->textures_[texture.name] = Load(folder + texture.name);
    }
    return cache;
}

CXAETextureCache::~CXAETextureCache() {
    for (auto& [name, texture] : textures_) {
        constexpr unsigned kOursAndTheEngines = 2;
        if (texture && texture->getReferenceCount() <= kOursAndTheEngines)
            TextureCache::get().remove(texture.get());
    }
}

Texture2D* CXAETextureCache::GetTexture(const std::string& name) const {
    auto place = textures_.find(name);
    return place == textures_.end() ? nullptr : place->second.get();
}

}  // namespace nsXAE
