#include "game/ui/xae/textures.h"

namespace nsXAE {

std::shared_ptr<CXAETextureCache> CXAETextureCache::Create(const tImage& image, const std::string& folder) {
    auto cache = std::make_shared<CXAETextureCache>();
    for (const tTexture& texture : image.textures) {
        if (texture.isPicture && !cache->textures_.contains(texture.name))
            cache->textures_[texture.name] = TextureCache::get().load(folder + "/" + texture.name);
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
