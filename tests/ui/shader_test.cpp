// The shaders that the game draws with by name.
#include "game/ui/effect/shader.h"

#include "engine/render/program.h"
#include "engine/render/sprite.h"
#include "tests/support/screen.h"

namespace {

struct Shaders : ScreenTest {};

TEST_F(Shaders, TurnPicturesIntoTheirColour) {
    // The programs have to be set up before the cache can find them by name.
    CGameShader::Initialize();
    // Opacity 128 lets about half of the red count. CustomShader pulls white halfway to red,
    // leaving 127 in green and blue. SolidColor drops the picture's own colour and lays half red
    // over black, which gives 128. The other three ignore the sprite's colour.
    const struct {
        const char* name;
        Color4 shown;  // of a white picture in half transparent red, over black
    } cases[] = {
        {"CustomShader", {255, 127, 127, 255}}, {"SolidColor", {128, 0, 0, 255}},
        {"GalaxyShader", {255, 255, 255, 255}}, {"GalaxyShader2", {255, 255, 255, 255}},
        {"WaveShader", {255, 255, 255, 255}},
    };
    for (auto& [name, shown] : cases) {
        Program* program = ProgramCache::get().find(name);
        ASSERT_TRUE(program) << name;
        ProgramState* state = ProgramState::create(program);
        // A fixed timer keeps a moving effect from changing the pixel that is read.
        state->setFloat("u_timer", 0);
        scene->removeAllChildren();
        Sprite* sprite = Sprite::create("UI/w4.png");
        sprite->setScale(50);
        sprite->setPosition(100, 100);
        sprite->setColor(Color3::kRed);
        sprite->setOpacity(128);
        sprite->setProgramState(state);
        scene->addChild(sprite);
        showFrame();
        EXPECT_EQ(at(100, 100), shown) << name;
    }
}

TEST_F(Shaders, AreSetAgainAfterTheGameWasAway) {
    CGameTool::StartUpResetShader();
    std::string log;
    unsigned first = CGameTool::RegistResetShaderTarget([&] { log += "first "; });
    CGameTool::RegistResetShaderTarget([&] { log += "second "; });
    // An empty callback is not registered and gets 0 instead of a number to unregister with.
    EXPECT_EQ(CGameTool::RegistResetShaderTarget(nullptr), 0u);
    CGameTool::ResetShader();
    CGameTool::UnRegistResetShaderTarget(first);
    CGameTool::ResetShader();
    // Targets run in the order of their registration, and the second reset leaves out the one
    // taken off.
    EXPECT_EQ(log, "first second second ");
}

}  // namespace
