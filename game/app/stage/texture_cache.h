// Pictures that screens load by file name. Those that nothing shows any more leave when there are too many.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/render/texture.h"
#include "engine/scene/node.h"
#include "game/app/base/singleton.h"

class CAppTextureCacheManager : public Node {
public:
    // Null for a picture that can't be loaded.
    using Callback = std::function<void(const std::string& name, Texture2D* texture)>;

    static CAppTextureCacheManager* create(size_t upperLimit, size_t lowerLimit) {
        return makeRef<CAppTextureCacheManager>(upperLimit, lowerLimit);
    }
    bool init(size_t upperLimit, size_t lowerLimit);
    using Node::init;

    // Loads it in the call, also when it is just loading in the background; who waits for it hears at once.
    Texture2D* LoadTex(const std::string& name);
    // The owner lives until its callback has run: at once for a picture that is there, or without an owner
    // (then with null while it still loads). Callbacks run in order.
    void LoadTexAsync(Ref* owner, const std::string& name, Callback callback);

    // Lets go of all that nothing shows, beginning with the next frame, until there is nothing left to let
    // go.
    void Purge() { purging_ = true; }
    // Goes on until the cache is empty, then calls.
    void DelayAllReleaseCache(bool removeSelf, std::function<void()> done);
    bool IsSafetySelf() const { return pictures_.empty(); }
    // Above the upper limit down to the lower one; all that can go when forced. True when something went.
    bool RemoveOverCacheNode(bool forced);
    size_t NumCache() const { return pictures_.size(); }

    void update(float time) override;

private:
    struct tPicture : Ref {
        struct tWaiting {
            RefPtr<Ref> owner;
            Callback callback;
        };
        std::string name;
        RefPtr<Texture2D> texture;
        std::vector<tWaiting> waiting;
        bool loaded = false, told = false;

        void Finish(Texture2D* result);
        bool IsPossibleDead() const;
    };

    std::map<std::string, RefPtr<tPicture>> pictures_;
    size_t upperLimit_ = 75, lowerLimit_ = 50;
    bool purging_ = false, releasingAll_ = false, removesSelf_ = false;
    std::function<void()> released_;
};

class CAppTextureCacheManagerST : public TSingleton<CAppTextureCacheManagerST>,
                                  public CAppTextureCacheManager {
public:
    static CAppTextureCacheManagerST* create(Node* parent, size_t upperLimit, size_t lowerLimit);
};
