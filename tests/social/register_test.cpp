// A new player gets a name.
#include "tests/social/social_test.h"

namespace {

struct NewPlayer : SocialTest {
    NewPlayer() : SocialTest("new") {}
};

TEST_F(NewPlayer, IsRegisteredWithNameAndSexAndMeetsThePrologue) {
    open("profile_register");
    write("textfield_name", "Nova");
    write("textfield_name", " ");  // who says nothing keeps the name
    tap("=Secret");
    picture("register");
    tap("button_ok");
    waitForScene("prologue");
    restart();
    EXPECT_EQ(tUserStatus::Instance().name, "Nova");
    EXPECT_EQ(tUserStatus::Instance().sex, 2u);
}

}  // namespace
