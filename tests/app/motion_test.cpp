/*
 * Steps each motion through time by hand and compares the values that Update answers.
 */
#include "game/app/base/motion.h"

#include <gtest/gtest.h>

namespace {

TEST(Motion, GlidesToItsEnd) {
    CAppEaseMove1 ease;
    EXPECT_EQ(ease.Update(1), 0) << "never started";
    ease.Initialize(1, 0, 100, 4);
    // Half the time is left, and with power 4 that leaves 0.5^4 = 0.0625 of the way: 100 - 6.25.
    EXPECT_EQ(ease.Update(0.5f), 93.75f);
    EXPECT_FALSE(ease.IsOver());
    EXPECT_EQ(ease.Update(0.6f), 100);
    EXPECT_TRUE(ease.IsOver());

    CAppEaseSinMove1 thereAndBack;
    thereAndBack.Initialize(1, 0, 10, 4);
    EXPECT_GT(thereAndBack.Update(0.1f), 5);
    EXPECT_NEAR(thereAndBack.Update(1), 0, 1e-4);

    CAppMoveTo1 move;
    EXPECT_TRUE(move.Initialize(50, 0, 100, 5));
    EXPECT_EQ(move.Update(1), 50);
    EXPECT_FALSE(move.Initialize(50, 0, 100, 1));
    EXPECT_EQ(move.Update(1), 100);

    CAppShakeTo shake;
    shake.Initialize(2, {10, 10}, 8);
    // Half of the swing of 8 is left: 10 - 4.
    EXPECT_EQ(shake.Update(1), (Vec2{6, 10})) << "to one side, half as far by now";
    EXPECT_EQ(shake.Update(1), (Vec2{10, 10}));
}

}  // namespace
