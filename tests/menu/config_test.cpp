/*
 * Changes sound and graphics options by touch, checks that they reach tSaveData without leaving
 * the screen, then opens the screen again to see that its widgets are set from the saved values.
 * The test keeps one reference to the save data, so later checks see later changes.
 */
#include "game/data/device/save_data.h"
#include "game/menu/config_base.h"
#include "tests/support/game_test.h"

namespace {

using Settings = GameTest;

TEST_F(Settings, ChangesAreStoredAtOnceAndShownTheNextTime) {
    open("menu_home");
    open("menu_config_base");
    waitFor("slider_1");
    Vec2 middle = find("slider_1")->toWorld({210, 10});
    // Dragging 300 units to the left takes the slider to its lower end, so the music volume
    // becomes exactly 0 while the effects keep theirs.
    drag(middle, middle - Vec2{300, 0});
    tap("button_5");
    tap("button_8");
    picture("settings");
    const tSaveData& saved = tSaveData::Instance();
    EXPECT_EQ(saved.GetMasterBGMVolume(), 0);
    EXPECT_GT(saved.GetMasterSEVolume(), 0);
    EXPECT_EQ(saved.GetGraphicsLevel(), CConfigBase::kLow);
    EXPECT_TRUE(saved.IsOptionFlag(tSaveData::kElementRelation));

    back();
    waitForScene("menu_home");
    open("menu_config_base");
    waitFor("slider_1");
    EXPECT_EQ(static_cast<Slider*>(find("slider_1"))->getPercent(), 0);
    // The button of the chosen option is dark. button_8 has set the element relation flag and
    // button_9 clears it again.
    EXPECT_FALSE(static_cast<Button*>(find("button_8"))->isBright());
    tap("button_9");
    EXPECT_FALSE(saved.IsOptionFlag(tSaveData::kElementRelation));
}

}  // namespace
