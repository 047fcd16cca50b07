// Short ways to what the engine draws with.
#pragma once

#include <string>

#include "engine/render/program.h"
#include "engine/render/sprite.h"
#include "engine/render/texture.h"

namespace CAppTool {

// Loads it when nobody has yet; null when there is no such picture.
inline Texture2D* pTexture(const std::string& name) { return TextureCache::get().load(name); }
// Out of the cache and out of the caller's hands.
inline void ReleaseTexture(Texture2D** texture) {
    if (!texture || !*texture) return;
    TextureCache::get().remove(std::exchange(*texture, nullptr));
}
inline Program* GLProgram(const std::string& name) { return ProgramCache::get().find(name); }
// A side of 0 follows the other one.
inline void SpriteScale(Sprite* sprite, float width, float height) {
    Size size = sprite->getContentSize();
    float x = width / size.width, y = height / size.height;
    sprite->setScale(width > 0 ? x : y, height > 0 ? y : x);
}

}  // namespace CAppTool
