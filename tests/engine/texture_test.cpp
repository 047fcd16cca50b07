// Pictures are loaded once, held by the cache and their users, and let go.
#include "engine/base/missing.h"
#include "engine/render/sprite.h"
#include "engine/scene/engine.h"
#include "tests/support/test_folder.h"

#include <gtest/gtest.h>

#include <thread>

namespace {

class TextureTest : public testing::Test {
protected:
    TextureTest() {
        // Every test finds a picture of 8 by 4 pixels at path.
        Bitmap::create(8, 4).savePng(path);
        missing::clear();
    }
    // Frames go by until the condition holds.
    template <class Condition>
    static bool wait(Condition condition) {
        using Clock = std::chrono::steady_clock;
        // The limit turns a load that never arrives into a failure instead of a hang. The clock is
        // steady, so a change of the system's time cannot cut the wait short.
        for (auto begin = Clock::now(); !condition() && Clock::now() - begin < std::chrono::minutes(3);) {
            // The pause leaves the loading thread some time; advance() then hands over what has
            // arrived.
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            Engine::get().advance();
        }
        return condition();
    }

    TestFolder folder;
    // Made from folder, so it has to be declared after it: members are initialised in the order of
    // their declaration.
    std::string path = folder.path() + "a.png";
    TextureCache& cache = TextureCache::get();
};

TEST_F(TextureTest, EachUserHoldsOneReference) {
    Texture2D* texture = cache.load(path);
    ASSERT_TRUE(texture);
    // The one reference is the cache's; the pointer returned here holds none.
    EXPECT_EQ(texture->getReferenceCount(), 1u);
    RefPtr<Sprite> sprite = Sprite::create(path);
    EXPECT_EQ(texture->getReferenceCount(), 2u);
    // The sprite still uses the texture, so it does not count as unused.
    cache.removeUnused();
    EXPECT_EQ(cache.find(path), texture);

    cache.remove(path);
    EXPECT_EQ(cache.find(path), nullptr);
    // The cache has let go of its reference, and the sprite's alone keeps the texture alive.
    EXPECT_EQ(sprite->getTexture()->getPixelsWide(), 8);
    EXPECT_EQ(texture->getReferenceCount(), 1u);
}

TEST_F(TextureTest, BackgroundLoadsArriveBetweenFrames) {
    std::vector<Texture2D*> arrived;
    auto done = [&](Texture2D* texture) { arrived.push_back(texture); };
    cache.loadInBackground(path, done);
    cache.loadInBackground(path, done);
    cache.loadInBackground(folder.path() + "none.png", done);
    // Nothing is delivered inside the call itself, not even the failure.
    EXPECT_TRUE(arrived.empty());
    // Needed at once meanwhile: everybody gets the same one.
    Texture2D* texture = cache.load(path);
    ASSERT_TRUE(wait([&] { return arrived.size() == 3; }));
    // Answers come in the order of the requests. Both requests for one path get the very texture
    // that the direct load returned, and the failed one gets nullptr.
    EXPECT_EQ(arrived, (std::vector<Texture2D*>{texture, texture, nullptr}));
    // Neither request leaves a reference behind.
    EXPECT_EQ(texture->getReferenceCount(), 1u);

    cache.loadInBackground(path, done);
    // Even a picture that is already loaded waits for the next frame, so a caller never hears back
    // before loadInBackground() returns.
    EXPECT_EQ(arrived.size(), 3u);
    Engine::get().advance();
    EXPECT_EQ(arrived.size(), 4u);
    // The cache outlives the test, so what was loaded here is let go.
    cache.removeAll();
}

TEST_F(TextureTest, AMissingPictureIsOnlyReported) {
    // An empty name, a folder and a file that does not exist.
    for (const std::string& name : {std::string(), folder.path(), folder.path() + "none.png"}) {
        EXPECT_EQ(cache.load(name), nullptr) << name;
        EXPECT_TRUE(missing::list().contains("picture: " + name)) << name;
    }
}

TEST_F(TextureTest, PixelsComeBackAsTheyWereSaved) {
    Bitmap bitmap = Bitmap::create(64, 3);
    for (size_t i = 0; i < bitmap.pixels.size(); ++i) {
        // i / 4 is the pixel's number, 0 to 191, so alpha rises from 0 in the first pixel to 255
        // in the last. The colours are 0, 1/3 and 2/3 of it, in the last pixel 0, 85 and 170. No
        // colour exceeds its alpha, as in pixels already multiplied by it.
        const size_t alpha = i / 4 * 255 / (bitmap.pixels.size() / 4 - 1);
        bitmap.pixels[i] = i % 4 == 3 ? alpha : alpha * (i % 4) / 3;
    }
    ASSERT_TRUE(bitmap.savePng(path));
    std::vector<unsigned char> file;
    ASSERT_TRUE(files::read(path, file));
    EXPECT_EQ(Bitmap::decode(file.data(), file.size()).pixels, bitmap.pixels);
}

TEST_F(TextureTest, BrokenPicturesAreNoPictures) {
    std::vector<unsigned char> good;
    ASSERT_TRUE(files::read(path, good));
    // The file is cut at every seventh length from 0 on. The last 20 bytes are spared, because a
    // cut there could leave all the pixels intact.
    for (size_t size = 0; size + 20 < good.size(); size += 7) {
        EXPECT_TRUE(Bitmap::decode(good.data(), size).empty()) << size;
    }
    const unsigned char jpeg[] = {0xFF, 0xD8, 0xFF, 0xE0, 0, 16, 'J', 'F'};
    EXPECT_TRUE(Bitmap::decode(jpeg, sizeof jpeg).empty());
    EXPECT_EQ(Sprite::create(folder.write("b.png", "no picture")), nullptr);
    // Decoding alone reports nothing; the one entry comes from the sprite.
    EXPECT_EQ(missing::list().size(), 1u);
}

TEST_F(TextureTest, SheetsGiveFramesByName) {
    auto& frames = SpriteFrameCache::get();
    // The picture's name is relative to the sheet's folder. The last two numbers of a frame are
    // its size, as the sprite made from "one" shows.
    std::string sheet = folder.write("s.plist",
                                     "<plist><dict><key>picture</key><string>a.png</string>"
                                     "<key>one</key><string>1 0 4 2</string>"
                                     "<key>two</key><string>1 0 2 4 turned</string></dict></plist>");
    EXPECT_FALSE(frames.addSheet(folder.path() + "none.plist"));
    EXPECT_TRUE(frames.addSheet(sheet));
    // Adding a sheet that is already there succeeds as well.
    EXPECT_TRUE(frames.addSheet(sheet));
    EXPECT_FALSE(frames.contains("three"));
    ASSERT_TRUE(frames.find("two"));
    EXPECT_TRUE(frames.find("two")->isRotated());
    EXPECT_EQ(Sprite::createWithFrameName("one")->getContentSize(), Size(4, 2));
    EXPECT_EQ(Sprite::createWithFrameName("three"), nullptr);

    folder.write("b.png", "no picture");
    // The sheet is accepted although its picture cannot be read, and its frame can still be found
    // by name.
    EXPECT_TRUE(frames.addSheet(folder.write("t.plist",
                                             "<plist><dict><key>picture</key><string>b.png</string>"
                                             "<key>broken</key><string>0 0 4 2</string></dict></plist>")));
    EXPECT_TRUE(Sprite::createWithFrameName("broken")) << "nobody expects a frame without a sprite";
    // The reference frames must not be used after this. get() then makes a new, empty cache.
    SpriteFrameCache::destroy();
    EXPECT_FALSE(SpriteFrameCache::exists());
    EXPECT_FALSE(SpriteFrameCache::get().contains("one"));
}

}  // namespace
