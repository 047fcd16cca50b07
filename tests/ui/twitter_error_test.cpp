/*
 * Opens the dialog for a Twitter error whose text is missing, expects a substitute message in it,
 * and checks that its button runs the close callback exactly once.
 */
#include "game/app/sdk/friend_invitation.h"
#include "tests/support/game_test.h"

namespace {

struct TwitterErrors : GameTest {};

TEST_F(TwitterErrors, AreToldInOtherWordsWhenTheirTextIsMissing) {
    mayMiss("text: ");
    int closed = 0;
    CFriendinvitation::CreateTwitterErrorDialog(CFriendinvitation::kSuccess, [&] { ++closed; });
    wait(0.5f);
    EXPECT_EQ(text("txt_main"), "エラーが発生しました。");
    tap("button_1");
    wait(0.5f);
    EXPECT_EQ(closed, 1);
}

}  // namespace
