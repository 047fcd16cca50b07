/*
 * Takes a screenshot of an offscreen view at two phone heights, loads the saved file again and
 * checks its height and colours. The test drives the frames and the deferred calls by hand.
 */
#include "game/app/stage/screenshot.h"

#include "engine/render/sprite.h"
#include "game/app/base/flow/call.h"
#include "game/app/stage/screen.h"
#include "tests/support/screen.h"
#include "tests/support/test_folder.h"

namespace {

// The second phone is so long that it keeps bars above and below the game, which don't belong to the picture.
struct ScreenShot : testing::TestWithParam<float> {};
INSTANTIATE_TEST_SUITE_P(Phones, ScreenShot, testing::Values(200, 400));

TEST_P(ScreenShot, IsNoTallerThanTheDesign) {
    TestFolder folder;
    ASSERT_TRUE(View::createOffscreen("test", {128, GetParam()}));
    CAppTool::WidgetResolutionMode(ResolutionPolicy::FixedHeight, 64, 100);
    CAppCall calls;
    RefPtr<Scene> scene = Scene::create();
    Engine::get().runScene(scene.get());
    // At 400 the layer is far taller than the design's 100, so a black pixel in the left half
    // would come from a bar.
    scene->addChild(ColorLayer::create({10, 200, 30, 255}, {64, 400}));

    std::string path;
    // path stays empty if no answer comes and reads "failed" if the answer is a failure, so the
    // comparison tells the two apart.
    CAppTool::ScreenShot([&](bool success, const std::string& saved) { path = success ? saved : "failed"; },
                         "shots/one.png");
    for (int i = 0; i < 3; ++i) {
        Engine::get().advance();
        CAppCall::Update();
    }
    EXPECT_EQ(path, folder.path() + "shots/one.png");
    std::string data = folder.read("shots/one.png");
    Bitmap picture = Bitmap::decode(reinterpret_cast<const uint8_t*>(data.data()), data.size());
    EXPECT_EQ(picture.height, 100);
    const int half = picture.width / 2;
    // The first, middle and last row of the 100, on both sides of the layer's right edge.
    for (int y : {0, 50, 99}) {
        EXPECT_EQ(picture.at(half - 1, y), (Color4{10, 200, 30, 255}));
        EXPECT_EQ(picture.at(half, y), (Color4{0, 0, 0, 255}));
    }
    Engine::get().runScene(nullptr);
    View::destroy();
}

}  // namespace
