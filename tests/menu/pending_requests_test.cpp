// What the server must hear before the menu bar opens a screen.
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"
#include "game/net/network_manager.h"
#include "tests/support/online_test.h"

namespace {

// Starts with the tutorials done and the last login set to now, so that neither adds a request of
// its own. Each test then brings about what has to be sent.
struct OnTheWay : OnlineTest {
    OnTheWay() {
        tUserStatus::Instance().tutorialProgress = ~0u;
        tUserStatus::Instance().lastLoginTime = CGameTool::NowTime();
        open("home_root");
        waitForScene("menu_home");
    }
};

TEST_F(OnTheWay, AnEditedDeckIsSent) {
    tUserDeck::Instance().isDeckChanged = true;
    // A value that no deck gives, so that the check at the end proves it was set anew, from the
    // first slot of deck 0.
    tUserStatus::Instance().leaderSlotId = -1;
    tap("button_spaceship");
    waitForScene("update_deck_t");
    waitForScene("menu_charatop");
    EXPECT_FALSE(tUserDeck::Instance().isDeckChanged);
    EXPECT_EQ(tUserStatus::Instance().leaderSlotId, tUserDeck::Instance().DeckData(0).slotIds[0]);
}

TEST_F(OnTheWay, ANewDayBeginsWithItsBonus) {
    // One day back, 86400 seconds. The login request, the bonus and the chosen screen must then
    // follow in this order.
    tUserStatus::Instance().lastLoginTime -= 24 * 60 * 60;
    tap("button_spaceship");
    waitForScene("chara_login_t");
    waitForScene("menu_loginbonusscheduler");
    waitForScene("menu_charatop");
}

TEST_F(OnTheWay, ANewDayLeavesEditedDecksAndTheChosenOneAsTheyAre) {
    tUserStatus::Instance().lastLoginTime -= 24 * 60 * 60;
    // Edits the second deck and chooses it before the login of the new day. What the login brings
    // must not overwrite either: the server ends up with slot 9 in that deck and deck number 1.
    tUserDeck::Instance().decks[1].slotIds[0] = 9;
    tUserStatus::Instance().deckNo = 1;
    tUserDeck::Instance().isDeckChanged = true;
    tap("button_spaceship");
    waitForScene("menu_charatop");
    EXPECT_EQ(onServer()["dck"]["dl"][1]["s1"].Int(), 9);
    EXPECT_EQ(onServer()["status"]["de"].U32(), 1u);
}

}  // namespace
