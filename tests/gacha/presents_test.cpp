/*
 * Takes presents from the box on the real screens, one at a time or all at once, then reads the
 * result and looks at what is left. The tests come in through enterBox(), and most close the
 * result with readResult(), which has to happen before the box can be used again. The last test
 * opens no screen: it fills the box in memory and calls the selection directly.
 */
#include "game/gacha/presents/presents.h"

#include "game/data/user/chara/library.h"
#include "tests/gacha/gacha_test.h"

namespace {

struct Presents : GachaTest {
    void enterBox() {
        enterHome();
        tap("button_present");
        waitForScene("menu_presenttop");
    }
    // The text is read before the tap, because button_1 closes the scene that holds it.
    std::string readResult(const char* widget) {
        waitForScene("menu_presentresult");
        wait(0.3f);
        picture(widget);
        std::string said = text(widget);
        tap("button_1");
        return said;
    }
};

TEST_F(Presents, OneIsReceivedAndThenTheRest) {
    const int gold = owned("itm0003"), buns = owned("itm0201");
    enterBox();
    wait(0.3f);
    picture("box");
    EXPECT_EQ(text("txt_possess_num1"), "3/100");
    EXPECT_EQ(text("panel_1=From Zogg/txt_date_time"), "6 days left");
    tap("panel_1=Comet Festival/button_get");
    EXPECT_EQ(readResult("txt_1"), "Buns for everybody!");
    waitForScene("menu_presenttop");
    EXPECT_EQ(count("button_get"), 2u);
    tap("button_receive");
    EXPECT_EQ(readResult("txt_main"), "Gifts received: 2");
    waitFor("img_txtfrm");
    picture("empty");

    tap("button_history");
    waitForScene("menu_presenthistory");
    wait(0.3f);
    picture("history");
    EXPECT_EQ(text("panel_1=From Zogg/txt_receive_date"), "01/15");
    restart();
    // Compared after restart() with the amounts from before the box was opened, so the gifts must
    // have outlived the running game.
    EXPECT_EQ(owned("itm0003"), gold + 500);
    EXPECT_EQ(owned("itm0201"), buns + 5);
}

TEST_F(Presents, WhatDoesNotFitStaysInTheBox) {
    // With these numbers two of the three presents still fit, and Dozy is the one left behind.
    change(R"({"status": {"ms": 2, "bms": 0}})");
    enterBox();
    tap("button_receive");
    EXPECT_TRUE(readResult("txt_main").starts_with("You have no room for all"));
    waitForScene("menu_presenttop");
    EXPECT_EQ(count("button_get"), 1u);
    tap("panel_1=Dozy/button_get");
    EXPECT_EQ(readResult("txt_main"), "You have no room for it.");
}

TEST_F(Presents, ARefusalLeadsBackToTheWholeList) {
    server.refuse("userpresent/all");
    enterBox();
    tap("button_receive");
    // The request has to be out before the half second for the dialog begins, or button_1 could be
    // tapped too early.
    waitUntil("the refusal", [&] { return server.timesAsked("userpresent/all") == 1; });
    wait(0.5f);
    tap("button_1");
    waitForScene("menu_presenttop");
    EXPECT_EQ(count("button_get"), 3u);
}

TEST_F(Presents, ASpaceshipIsShownAfterTheResult) {
    server.reply("userpresent/one",
                 R"({"ppbr": {"st": 0, "ct": 1}, "shpcls": {"ct": 1, "li": [{"id": "shi0004"}]}})");
    enterBox();
    tap("button_get");
    waitForScene("menu_presentresult");
    // The flag is already down while the result is on screen, yet the dialog still follows once
    // the result is closed.
    EXPECT_FALSE(tUserLibrary::Instance().IsNewGetSpaceShip());
    tap("button_1");
    waitForScene("spaceship_classup_dialog");
    EXPECT_EQ(text("txt_ship_name"), "Cuckoo Clock");
    tap("spaceship_classup_dialog/button_1");
    waitForScene("menu_presenttop");
}

TEST_F(Presents, OnlyThoseInTheirTermAreListed) {
    const auto minute = static_cast<uint32_t>(CGameTool::NowTime()) / 60 * 60;
    const uint32_t now = minute + 30, term = 30 * kDay;
    // Both ends of the term are judged by whole minutes. A present whose 30 days end at minute +
    // 60 is still listed, while one ending at minute + 59 is gone, though 29 seconds remain. In
    // the same way one that arrives at minute + 59 is listed already, and one at minute + 60 is
    // not.
    tPresentBox::Instance().presents = {{.presentId = "last minute", .rtValue = minute - term + 60},
                                        {.presentId = "over in this minute", .rtValue = minute - term + 59},
                                        {.presentId = "here in this minute", .rtValue = minute + 59},
                                        {.presentId = "to come", .rtValue = minute + 60},
                                        {.presentId = "received", .rtValue = now, .state = 2},
                                        {.presentId = "timeless", .rtValue = now, .state = 1}};
    std::string listed;
    for (auto& present : nsPresent::SelectRecords(now)) listed += present.presentId + ";";
    EXPECT_EQ(listed, "last minute;here in this minute;timeless;");
}

}  // namespace
