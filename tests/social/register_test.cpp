// A new player gets a name.
#include "tests/social/social_test.h"

namespace {

// Registers a player who starts from the "new" data instead of the settled one, and checks the
// stored name and sex once the prologue is reached.
struct NewPlayer : SocialTest {
    NewPlayer() : SocialTest("new") {}
};

TEST_F(NewPlayer, IsRegisteredWithNameAndSexAndMeetsThePrologue) {
    open("profile_register");
    write("textfield_name", "Vega");
    tap("=Secret");
    picture("register");
    tap("button_ok");
    waitForScene("prologue");
    restart();
    EXPECT_EQ(tUserStatus::Instance().name, "Vega");
    EXPECT_EQ(tUserStatus::Instance().sex, 2u);
}

TEST_F(NewPlayer, WhoEmptiesTheNameKeepsTheOneThatWasProposed) {
    open("profile_register");
    // A lone space counts as empty, so the proposed Nova stays.
    write("textfield_name", " ");
    tap("button_ok");
    waitForScene("prologue");
    EXPECT_EQ(tUserStatus::Instance().name, "Nova");
}

}  // namespace
