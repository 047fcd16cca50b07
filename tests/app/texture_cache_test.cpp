// Pictures that lists load stay for a while, and go when there are too many that nothing shows.
#include "game/app/stage/texture_cache.h"

#include <gtest/gtest.h>

#include "engine/base/side_work.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

namespace {

const std::string kPicture = "UI/w4.png", kOther = "UI/marker.png";

struct Pictures : testing::Test {
    // The cache is a node and does its work as frames pass, so it has to hang in the running scene
    // before a test calls advance().
    Pictures() {
        scene->addChild(cache.get());
        Engine::get().runScene(scene.get());
    }
    ~Pictures() override {
        side_work::waitUntilDone(10);  // what still loads would come in the next test
        Engine::get().runScene(nullptr);
    }

    // Until all have come; a loader works beside us.
    void waitFor(size_t answers) {
        // At most 10000 turns of a millisecond or more: an answer that gets lost ends in a failed
        // comparison and not in an endless wait.
        for (int i = 0; i < 10000 && heard.size() < answers; ++i) {
            Engine::get().advance();
            usleep(1000);
        }
    }
    // Writes the mark with a plus for a picture and a minus for null, so one list shows both the
    // order and the outcome of the requests.
    CAppTextureCacheManager::Callback note(const std::string& mark) {
        return [this, mark](const std::string&, Texture2D* texture) {
            heard.push_back(mark + (texture ? "+" : "-"));
        };
    }

    RefPtr<Scene> scene = Scene::create();
    // At most 2 pictures may stay; when a third comes, those nobody holds go until 1 is left.
    RefPtr<CAppTextureCacheManager> cache = CAppTextureCacheManager::create(2, 1);
    RefPtr<Ref> owner = RefPtr<Ref>::adopt(new Ref);
    std::vector<std::string> heard;
};

TEST_F(Pictures, ComeInTheBackgroundInOrder) {
    cache->LoadTexAsync(owner.get(), kPicture, note("a"));
    cache->LoadTexAsync(owner.get(), kPicture, note("b"));
    // Without an owner, or without a file, the answer is null and comes inside the call, so both
    // overtake the two requests made earlier.
    cache->LoadTexAsync(nullptr, kPicture, note("nobody"));
    cache->LoadTexAsync(owner.get(), "no/such.png", note("missing"));
    EXPECT_EQ(heard, (std::vector<std::string>{"nobody-", "missing-"}));
    // The fixture's own reference and one for each of the two waiting requests make 3.
    EXPECT_EQ(owner->getReferenceCount(), 3u) << "held until it has heard";
    waitFor(4);
    EXPECT_EQ(heard, (std::vector<std::string>{"nobody-", "missing-", "a+", "b+"}));
    EXPECT_EQ(owner->getReferenceCount(), 1u);

    heard.clear();
    cache->LoadTexAsync(owner.get(), kOther, note("c"));
    // Loading at once a picture that is already on its way also serves the waiting callback, with
    // no frame in between.
    EXPECT_TRUE(cache->LoadTex(kOther)) << "needed at once";
    EXPECT_EQ(heard, std::vector<std::string>{"c+"});
}

TEST_F(Pictures, LeaveWhenNothingShowsThem) {
    // Holding this pointer is what counts as showing the picture. The result for kOther is dropped
    // at once, so that one may go.
    RefPtr<Texture2D> shown = cache->LoadTex(kPicture);
    cache->LoadTex(kOther);
    Engine::get().advance();
    EXPECT_EQ(cache->NumCache(), 2u);
    cache->LoadTex("chara/chr_htn_icon.png");
    Engine::get().advance();
    EXPECT_EQ(cache->NumCache(), 1u) << "down to the lower limit";
    EXPECT_FALSE(TextureCache::get().find(kOther));
    EXPECT_EQ(TextureCache::get().find(kPicture), shown.get());

    bool released = false;
    // The callback and the cache's removal from the scene wait for the last picture in use.
    // Dropping the pointer alone is not enough; the next frame notices it.
    cache->DelayAllReleaseCache(true, [&] { released = true; });
    Engine::get().advance();
    EXPECT_FALSE(released);
    shown = nullptr;
    Engine::get().advance();
    EXPECT_TRUE(released);
    EXPECT_FALSE(cache->getParent());
}

}  // namespace
