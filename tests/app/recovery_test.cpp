/*
 * Checks how many recovering points a player has at a given time, and how many seconds are left
 * until the next one and until the maximum.
 */
#include "game/data/rules/recovery.h"

#include <gtest/gtest.h>

namespace {

TEST(Recovery, PointsComeBackOneByOne) {
    // In the first row 1000 seconds hold three intervals of 300, so 10 becomes 13; 100 seconds of
    // the fourth have passed, which leaves 200, and 10 * 300 - 1000 = 2000 until 20. A value above
    // the maximum is kept.
    struct {
        int value, max, interval;
        Time stamp, now;
        int points;
        Time next, all;
    } cases[] = {
        {10, 20, 300, 0, 1000, 13, 200, 2000}, {25, 20, 300, 0, 1000, 25, 0, 0},
        {10, 20, 300, 5000, 8000, 20, 0, 0},   {10, 20, 300, 5000, 7999, 19, 1, 1},
        {0, 20, 300, 5000, 4700, 20, 0, 0},  // a clock far behind counts as full
        {10, 20, 0, 100, 105, 15, 1, 5},     // an interval that the tables lack
    };
    for (auto& c : cases) {
        EXPECT_EQ(CAppTool::NowAp(c.value, c.max, c.interval, c.stamp, c.now), c.points) << c.now;
        EXPECT_EQ(CAppTool::ApRemainSec(c.value, c.max, c.interval, c.stamp, c.now), c.next) << c.now;
        EXPECT_EQ(CAppTool::MaxApRemainSec(c.value, c.max, c.interval, c.stamp, c.now), c.all) << c.now;
    }
}

}  // namespace
