/*
 * Empties the game's caches in two strengths: both begin with the skeletons and end with the list
 * pictures, while the lighter one leaves the sprite frames alone.
 */
#include "game/ui/cleanup.h"

#include "engine/render/sprite_frame.h"
#include "game/app/stage/texture_cache.h"
#include "game/ui/chara/spine_cache.h"

namespace {

// The pictures of lists, which the game keeps for a while.
void PurgePictures() {
    // Without a manager there is nothing to purge.
    if (CAppTextureCacheManagerST::mpInstance) CAppTextureCacheManagerST::mpInstance->Purge();
}

}  // namespace

void CleanupAllResource() {
    if (auto* skeletons = CVexaSpineCacheManager::mpInstance) skeletons->AllReleaseForce();
    SpriteFrameCache::get().removeAll();
    TextureCache::get().removeAll();
    PurgePictures();
}

void CleanupUnUsedTextureResource() {
    if (auto* skeletons = CVexaSpineCacheManager::mpInstance) skeletons->GC();
    TextureCache::get().removeUnused();
    PurgePictures();
}
