/*
 * Follows a number that counts up in a text, once to its natural end and once skipped; either way
 * the target is shown and the callback runs once.
 */
#include "game/ui/widget/count_up.h"

#include "game/ui/layout/find.h"
#include "tests/ui/ui_test.h"

TEST_F(UiTest, ACountEndsOnItsTargetWhetherSkippedOrNot) {
    TextBMFont* text =
        CAppUIUtil::GetText(show(R"({"panel": "root", "children": [{"text": "txt"}]})"), "txt");
    CCountUp count;
    int ends = 0;
    count.Start(text, 100, 500, 1, [&] { ++ends; });
    pass(0.5f);
    // Halfway from 100 to 500 is 300, give or take a frame or two.
    EXPECT_NEAR(std::stoi(text->getString()), 300, 15);
    pass(0.6f);
    EXPECT_EQ(text->getString(), "500");
    EXPECT_FALSE(count.Skip());

    count.Start(text, 0, 12345, 1, [&] { ++ends; });
    pass(0.1f);
    EXPECT_TRUE(count.Skip());
    pass(0.1f);
    EXPECT_EQ(text->getString(), "12,345");
    EXPECT_EQ(ends, 2);
}
