#include "game/app/stage/screenshot.h"

#include "engine/render/sprite.h"
#include "game/app/base/flow/call.h"
#include "game/app/stage/screen.h"
#include "tests/support/screen.h"
#include "tests/support/test_folder.h"

namespace {

TEST(ScreenShot, IsNoTallerThanTheDesign) {
    TestFolder folder;
    ASSERT_TRUE(View::createOffscreen("test", {128, 200}));
    CAppTool::WidgetResolutionMode(ResolutionPolicy::FixedHeight, 64, 100);
    CAppCall calls;
    RefPtr<Scene> scene = Scene::create();
    Engine::get().runScene(scene.get());
    scene->addChild(ColorLayer::create({10, 200, 30, 255}, {64, 200}));

    std::string path;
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
    EXPECT_EQ(picture.width, 64);
    EXPECT_EQ(picture.at(31, 50), (Color4{10, 200, 30, 255}));
    EXPECT_EQ(picture.at(32, 50), (Color4{0, 0, 0, 255}));
    Engine::get().runScene(nullptr);
    View::destroy();
}

}  // namespace
