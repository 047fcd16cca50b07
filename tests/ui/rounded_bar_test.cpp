/*
 * The bar of a layout is swapped for one with rounded ends, and its slicing, pictures and filling
 * animation are checked. replace() looks the bar up by name, and as the new bar takes over that
 * name, a second call replaces the replacement.
 */
#include "game/ui/widget/rounded_bar.h"

#include "tests/ui/ui_test.h"

namespace {

struct RoundedBars : UiTest {
    Widget* root = show(R"({"panel": "root", "children": [
        {"bar": "bar", "pic": "bar_bar05.png", "slice": 8, "size": [200, 20], "percent": 50, "z": 3,
         "children": [{"text": "txt"}]}]})");
    UIRoundedLoadingBar* replace(UIRoundedLoadingBar::eEdge edge = UIRoundedLoadingBar::kBothEnds) {
        return UIRoundedLoadingBar::create(dynamic_cast<LoadingBar*>(root->getChildByName("bar")), true,
                                           edge);
    }
};

TEST_F(RoundedBars, TakeThePlaceOfTheLayoutsBar) {
    UIRoundedLoadingBar* bar = replace();
    ASSERT_EQ(root->getChildrenCount(), 1u);
    EXPECT_EQ(root->getChildByName("bar"), bar);
    EXPECT_TRUE(bar->getChildByName("txt"));
    EXPECT_EQ(bar->getLocalZOrder(), 3);
    EXPECT_EQ(bar->getPercent(), 50);
}

TEST_F(RoundedBars, TheEndsShrinkWithTheFilling) {
    UIRoundedLoadingBar* bar = replace();
    // The parts always add up to a picture width of 60: 8 + 44 + 8 when full, 7 + 46 + 7 at half,
    // and at 0 no ends at all, just a middle of 60.
    const std::pair<float, Rect> cases[] = {{100, {8, 8, 44, 4}}, {50, {7, 8, 46, 4}}, {0, {0, 8, 60, 4}}};
    for (auto& [percent, insets] : cases) {
        bar->setPercent(percent);
        EXPECT_EQ(bar->getInsets(), insets) << percent;
    }
    // The last case left ends of width 0, and the next replace() starts from this very bar, so it
    // is filled first.
    bar->setPercent(100);
    bar = replace(UIRoundedLoadingBar::kRightEnd);
    // 2 percent of 200 is a filling of 4, shorter than the full end of 8.
    bar->setPercent(2);
    EXPECT_EQ(bar->getInsets().x, 4) << "as long as the filling";
}

TEST_F(RoundedBars, AFullBarHasAnotherColour) {
    UIRoundedLoadingBar* bar = replace();
    nsUIRoundedLoadingBar::TexturePreset_01(bar);
    // The percent never reaches 101 here, so star.png must not show even on the full bar.
    bar->RegistTextureSet(101, "star.png", PictureSource::Frame);
    bar->RegistTextureSet(50, "", PictureSource::Frame);
    auto* copy = dynamic_cast<UIRoundedLoadingBar*>(bar->clone());
    for (UIRoundedLoadingBar* each : {bar, copy}) {
        each->setPercent(99.9f);
        EXPECT_EQ(each->getPictureName(), "bar_bar05.png");
        each->setPercent(100);
        EXPECT_EQ(each->getPictureName(), "bar_bar01.png");
    }
}

TEST_F(RoundedBars, FillUpAndTellWhenTheyAreDone) {
    UIRoundedLoadingBar* bar = replace();
    std::string log;
    // From 80 down to 50 there is nothing to fill: the callback runs before the call returns, and
    // the bar stays at 80.
    bar->AnimationStartUp(80, 50, 1, [&] { log += "nothing to fill "; });
    EXPECT_EQ(log, "nothing to fill ");
    EXPECT_EQ(bar->getPercent(), 80);
    Rect ends = bar->getInsets();
    bar->AnimationStartUp(5, 5, 1, nullptr);
    EXPECT_LT(bar->getInsets().x, ends.x) << "a short filling has small ends, also when it doesn't grow";
    bar->AnimationStartUp(0, 50, 0.5f, [&] {
        log += "first ";
        // Starting the second animation inside the first one's end callback must not be undone
        // when the first finishes, so after 0.55 s the bar still counts as animated.
        bar->AnimationStartUp(50, 60, 0.5f, [&] { log += "second "; });
    });
    pass(0.25f);
    EXPECT_NEAR(bar->getPercent(), 25, 2);
    pass(0.3f);
    EXPECT_EQ(log, "nothing to fill first ");
    EXPECT_FALSE(bar->IsAnimationEnd());
    pass(0.6f);
    EXPECT_EQ(log, "nothing to fill first second ");
    EXPECT_EQ(bar->getPercent(), 60);
    EXPECT_TRUE(bar->IsAnimationEnd());
}

}  // namespace
