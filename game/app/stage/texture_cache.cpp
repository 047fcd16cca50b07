/*
 * Keeps one record for each picture name, with its texture and those who wait for it. LoadTex
 * loads within the call, LoadTexAsync mostly in the background, and both end in Finish, which
 * answers the waiting callbacks. The update that init schedules removes records whose textures
 * nobody else holds.
 */
#include "game/app/stage/texture_cache.h"

#include "game/net/file_util.h"

bool CAppTextureCacheManager::init(size_t upperLimit, size_t lowerLimit) {
    upperLimit_ = upperLimit;
    lowerLimit_ = lowerLimit;
    scheduleUpdate();
    return true;
}

void CAppTextureCacheManager::tPicture::Finish(Texture2D* result) {
    // LoadTex may have finished the picture while the background was still at it; the later result
    // is ignored.
    if (loaded) return;
    // A callback may cause the record to leave the map, so it holds itself until the end.
    RefPtr<tPicture> held(this);
    texture = result;
    // Set before the callbacks, so a request made from one of them is answered at once and doesn't
    // join the list.
    loaded = true;
    // Some may ask for the next one, or for this one again.
    for (size_t i = 0; i < waiting.size(); ++i) {
        // Moved out, so the owner is let go right after its own callback.
        tWaiting one = std::move(waiting[i]);
        one.callback(name, texture.get());
    }
    waiting.clear();
    told = true;
}

bool CAppTextureCacheManager::tPicture::IsPossibleDead() const {
    constexpr unsigned kOursAndTheEngines = 2;
    // One reference is the record's, the other the engine cache's; a third means that somebody
    // uses the texture. Until all callbacks have run the record must stay, and a failed load can
    // go after that.
    return told && (!texture || texture->getReferenceCount() <= kOursAndTheEngines);
}

Texture2D* CAppTextureCacheManager::LoadTex(const std::string& name) {
    RefPtr<tPicture>& picture = pictures_[name];
    if (!picture) {
        picture = RefPtr<tPicture>::adopt(new tPicture);
        picture->name = name;
    }
    // Finish runs callbacks that may change the map, so the record is held apart from its entry.
    RefPtr<tPicture> held = picture;
    if (!held->loaded) held->Finish(TextureCache::get().load(name));
    return held->texture.get();
}

void CAppTextureCacheManager::LoadTexAsync(Ref* owner, const std::string& name, Callback callback) {
    if (!callback) return;
    RefPtr<tPicture> picture = pictures_[name];
    if (!picture) {
        // Entered before loading starts, so further requests for the name find this record and
        // don't load again.
        picture = pictures_[name] = RefPtr<tPicture>::adopt(new tPicture);
        picture->name = name;
        // What the engine already has, or what has no file, is settled within this call.
        if (TextureCache::get().find(name) || !CFileUtilEx::IsFileExist(name.c_str()))
            picture->Finish(TextureCache::get().load(name));
        else
            TextureCache::get().loadInBackground(name,
                                                 [picture](Texture2D* texture) { picture->Finish(texture); });
    }
    if (picture->loaded || !owner)
        callback(name, picture->texture.get());
    else
        picture->waiting.push_back({owner, std::move(callback)});
}

void CAppTextureCacheManager::DelayAllReleaseCache(bool removeSelf, std::function<void()> done) {
    releasingAll_ = true;
    removesSelf_ = removeSelf;
    released_ = std::move(done);
}

bool CAppTextureCacheManager::RemoveOverCacheNode(bool forced) {
    size_t count = pictures_.size();
    if (count == 0 || (count <= upperLimit_ && !forced)) return false;
    // With limits of 75 and 50, 75 pictures stay untouched, while the 76th lets unused ones go in
    // order of name until 50 are left. Those in use are passed over, so more may remain.
    size_t least = forced ? 0 : lowerLimit_;
    for (auto place = pictures_.begin(); place != pictures_.end() && pictures_.size() > least;) {
        if (!place->second->IsPossibleDead()) {
            ++place;
            continue;
        }
        // The engine's cache has to let go too, or its reference would keep the texture in memory.
        if (place->second->texture) TextureCache::get().remove(place->second->texture.get());
        place = pictures_.erase(place);
    }
    return pictures_.size() < count;
}

void CAppTextureCacheManager::update(float) {
    // A purge lasts until a frame in which nothing could go.
    if (!RemoveOverCacheNode(purging_ || releasingAll_)) purging_ = false;
    if (!releasingAll_ || !IsSafetySelf()) return;
    // Cleared before the callback, so that a new release ordered there isn't cancelled.
    releasingAll_ = false;
    callOnce(released_);
    if (removesSelf_) removeFromParent();
}

CAppTextureCacheManagerST* CAppTextureCacheManagerST::create(Node* parent, size_t upperLimit,
                                                             size_t lowerLimit) {
    auto* manager = makeRef<CAppTextureCacheManagerST>(upperLimit, lowerLimit);
    parent->addChild(manager);
    return manager;
}
