// Scripts move the things of the world map.
#include "game/quest/map/object_controller.h"

#include <gtest/gtest.h>

#include "engine/base/missing.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/widgets.h"
#include "game/app/script/lua.h"
#include "game/quest/map/comet.h"
#include "tests/support/test_folder.h"

namespace {

// Runs small Lua scripts against a picture in a live scene and checks what they have done to it.
// `control` writes a script into a test folder, serves it as a package and registers it for the
// picture; `frames` then drives the controller and the engine together. The fixture takes its
// scene off the engine before its members are released. The comet at the end needs no script and
// runs with the engine alone.
struct MapObjects : testing::Test {
    MapObjects() {
        Engine::get().runScene(scene.get());
        picture->loadTexture("UI/planet/plt01.png");
        scene->addChild(picture.get());
    }
    ~MapObjects() override { Engine::get().runScene(nullptr); }

    void control(const std::string& script) {
        // The text leaves `init` open, so each script must close it with its own `end` before it
        // defines other functions. `o` is local to the file, and those functions can use it too.
        folder.write("object.lua", "local o  function init(h) o = CLua(h) " + script);
        folder.servePackage();
        controller->RegistObject_Safe(picture.get(), "object.lua");
    }
    void frames(int count) {
        for (int i = 0; i < count; ++i) {
            controller->Update(1 / 60.0f);
            Engine::get().advance();
        }
    }

    TestFolder folder;
    RefPtr<Scene> scene = Scene::create();
    RefPtr<ImageView> picture = ImageView::create();
    RefPtr<CObjectController> controller = CObjectController::create();
};

TEST_F(MapObjects, AScriptMovesItsNodeOnEveryFrame) {
    // A frame lasts 1/60, so x grows by 60 * 1/60 = 1 per frame and reaches 10 after ten.
    control("end  local x = 0  function update(time) x = x + 60 * time o:SetPosition(x, -x) end");
    frames(10);
    EXPECT_NEAR(picture->getPositionX(), 10, 0.01f);
    // Registering null in place of a node ends the script's updates: ten more frames leave x at
    // 10.
    controller->RegistObject(nullptr, "object.lua");
    frames(10);
    EXPECT_NEAR(picture->getPositionX(), 10, 0.01f);
}

TEST_F(MapObjects, ActionsRunSideBySideOrOneAfterTheOther) {
    // Spawn gathers the move and the fade from the schedule, which is then cleared so that they
    // don't run a second time. The sequence is made of that pair and the scaling.
    control(R"(
        o:AddActionSchedule(o:CreateAction_MoveTo(0.5, 100, 50))
        o:AddActionSchedule(o:CreateAction_FadeTo(0.5, 300))
        local both = o:CreateAction_Spawn()
        o:ClearActionSchedule()
        o:AddActionSchedule(both)
        o:AddActionSchedule(o:CreateAction_Ease(2, o:CreateAction_ScaleTo(0.5, 2, 3)))
        o:RunAction(o:CreateAction_Sequence())
    end)");
    // Half a second is 30 frames; one more makes sure that the first part has ended.
    frames(31);
    EXPECT_EQ(picture->getPosition(), Vec2(100, 50));
    // Opacity is kept in a byte, so 300 wraps round to 44.
    EXPECT_EQ(picture->getOpacity(), 300 % 256);
    frames(31);
    EXPECT_EQ(picture->getScaleX() + picture->getScaleY(), 5);
}

TEST_F(MapObjects, ThePictureOfAWidgetIsFlippedAndBlended) {
    control(
        "o:SetUniformFloat('u_time', 1) o:SetGameShader('nobody') o:SetSpriteFlipped(false, true) end "
        "function init_shader() o:SetBlendFunc('GL_ONE', 'GL_ONE') end");
    controller->ResumeShader();
    EXPECT_FALSE(picture->getSprite()->isFlippedX());
    EXPECT_TRUE(picture->getSprite()->isFlippedY());
    EXPECT_EQ(picture->getSprite()->getBlendFunc(), (BlendFunc{1, 1}));
}

TEST_F(MapObjects, TheStarOfTheSampleWorldTwinkles) {
    // Drops what earlier tests have left in the list, so that the loop below sees just this
    // script's complaints.
    missing::clear();
    CAppLua::ReadMode(CAppLua::kCompiled);
    controller->RegistObject_Safe(picture.get(), "lua/menu_map/star_lua.lua");
    frames(90);
    EXPECT_NEAR(picture->getScale(), 1.2f, 0.01f);
    for (auto& line : missing::list()) EXPECT_FALSE(line.starts_with("script")) << line;
}

TEST(Comets, FlyAgainWhenTheyHaveArrived) {
    auto scene = Scene::create();
    Engine::get().runScene(scene);
    CComet* comet = CComet::create();
    scene->addChild(comet);
    int flights = 0;
    comet->SetMoveParam({.start =
                             [&] {
                                 ++flights;
                                 return Vec2(100, 0);
                             },
                         .duration = [] { return 0.5f; }});
    comet->Play("none");
    for (int i = 0; i < 70; ++i) Engine::get().advance();
    // At sixty frames a second a flight takes 30. Flights begin at about frames 0, 30 and 60, and
    // a fourth would need 90.
    EXPECT_EQ(flights, 3);
    Engine::get().runScene(nullptr);
}

}  // namespace
