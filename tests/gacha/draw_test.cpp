// Draws, played from the home to their end.
#include "game/app/scene/scene_manager.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/goods/gacha.h"
#include "game/data/user/status.h"
#include "game/gacha/lottery/rules.h"
#include "game/menu/routes/params/gacha/gacha_top.h"
#include "game/ui/list/index_view.h"
#include "tests/gacha/gacha_test.h"

using CGameTool::MenuData::NumGem;

namespace {

// The steps of a draw in the order the tests take them: enterGacha(), confirm(), watchDraw() and
// leaveResult(), which ends at the gachas again, ready for another round.
struct Draw : GachaTest {
    explicit Draw(const char* player = "settled") : GachaTest(player) {}

    void enterGacha() {
        enterHome();
        tap("button_gacha");
        waitForScene("menu_gacha");
    }
    static size_t charas() { return tUserChara::Instance().charas.size(); }

    // From the confirmation to the end of the reveal. Answers how many were presented.
    int watchDraw(bool tapsShip = true) {
        patience = 20;
        if (tapsShip) {
            watch("arrival", [&] { return sees("panel_touch"); });
            tap("panel_touch");
        }
        // A round ends either at an alien's appearance, which is tapped away and counted, or at
        // the "txt_tap" of the result. One new alien makes two rounds and the answer 1.
        for (int presented = 0;; ++presented) {
            watch("reveal", [&] { return scene() == "menu_gachaappear" || sees("txt_tap"); });
            if (scene() != "menu_gachaappear") return presented;
            tap("panel_hatch_touch");
            waitForScene("menu_gacharesult");
        }
    }
    void confirm(const char* button) {
        tap(button);
        waitForScene("menu_gachaconfirm");
        tap("button_1");
    }
    void closeDetail() {
        waitForScene("menu_charadetail_custom");
        tap("button_back");
    }
    void leaveResult() {
        wait(0.3f);
        picture("result");
        tap("scroll/img_icon");  // an alien is no obstacle
        waitForScene("menu_gacha");
    }
};

TEST_F(Draw, OneNewAlienIsPresentedAndStaysAfterARestart) {
    // Cleared before the game is entered; the test then expects one presentation and, at its end,
    // an ltValue of 1.
    change(R"({"lib": {"f0": "0", "f1": "0", "f2": "0", "f3": "0", "f4": "0"}})");
    enterGacha();
    const int gems = NumGem();
    const size_t before = charas();
    tap("button_gacha_1");
    waitForScene("menu_gachaconfirm");
    wait(0.3f);
    picture("confirm");
    EXPECT_EQ(text("txt_stone_num"), std::to_string(gems));
    tap("button_1");
    EXPECT_EQ(watchDraw(), 1);
    leaveResult();
    waitFor("button_home");

    // The counts are compared after a restart, so they show what was kept and not merely what the
    // running game had on its screen.
    restart();
    EXPECT_EQ(NumGem(), gems - 5);
    EXPECT_EQ(charas(), before + 1);
    EXPECT_EQ(tUserStatus::Instance().ltValue, 1u) << "the friends' ranking counts kinds";
}

TEST_F(Draw, TenCostHalfOnlyTheFirstTime) {
    enterGacha();
    const int gems = NumGem();
    const size_t before = charas();
    EXPECT_EQ(text("button_gacha_2/txt_gacha_1"), "25");
    confirm("button_gacha_2");
    watchDraw();
    // How many aliens get a presentation of their own is left open here; the list of the result
    // must show ten in any case.
    EXPECT_EQ(count("scroll/img_icon"), 10u);
    // A short tap on the same icon would leave the result, as leaveResult() does. Holding it opens
    // the detail, from which the result must come back.
    hold("scroll/img_icon", 0.6f);
    closeDetail();
    waitFor("txt_tap");
    leaveResult();
    EXPECT_EQ(text("button_gacha_2/txt_gacha_1"), "50");

    restart();
    EXPECT_EQ(NumGem(), gems - 25);
    EXPECT_EQ(charas(), before + 10);
    // The alien added last is looked at. A rare of 3 is enough for four stars, so the field runs
    // one behind them.
    EXPECT_GE(tUserChara::Instance().charas.back()->FindParam()->rare, 3u) << "four stars were promised";
}

TEST_F(Draw, AStepUpMovesOnAndBeginsAgainAlsoWithoutEffects) {
    takeEffectsAway();
    enterGacha();
    tap("gac0002");
    for (const char* price : {"10", "20", "40"}) {
        // The price is waited for, as the button still shows the former one for a while after the
        // gacha is chosen or a result is left. The prices must come in this order, and after 40
        // the button shows 10 again.
        waitUntil(price, [&] { return text("button_gacha_1/txt_gacha_1") == price; });
        confirm("button_gacha_1");
        watchDraw(/*tapsShip=*/false);
        leaveResult();
    }
    EXPECT_EQ(text("button_gacha_1/txt_gacha_1"), "10");
}

TEST_F(Draw, WhatIsLackingStopsItBeforeTheRequest) {
    setItem("itm0001", 0);
    // One less than the 25 that ten cost, yet enough for the 5 of a single draw. So button_gacha_2
    // ends at the shortage and button_gacha_1 gets as far as the confirmation.
    setItem("itm0002", 24);
    enterGacha();
    auto giveUpAt = [&](const char* button, const char* dialog) {
        tap(button);
        waitForScene(dialog);
        wait(0.4f);
        back();
        waitForScene("menu_gacha");
    };
    giveUpAt("button_gacha_2", "menu_shopgemshortage");
    giveUpAt("button_gacha_1", "menu_gachaconfirm");
    // This gacha is paid with tickets, so its lack leads to a dialog of its own.
    tap("gac0003");
    frames(2);
    tap("button_gacha_2");
    waitForScene("menu_shopticketshortage");
    tap("=OK");
    waitForScene("menu_gacha");
    // With 201 the draw is stopped, with the 200 set further down it goes through: the limit
    // itself is still allowed.
    change(R"({"status": {"us": 201}})");
    giveUpAt("button_gacha_1", "menu_excessextendlimit");
    tap("button_gacha_1");
    waitForScene("menu_excessextendlimit");
    EXPECT_FALSE(sees("menu_excessextendlimit/button_2")) << "no more room can be bought";
    // None of the ways above may have reached the server, the confirmation that was given up
    // included.
    EXPECT_EQ(server.timesAsked("gacha/lot"), 0u);

    // He comes back with room.
    change(R"({"status": {"us": 200}})");
    // Closing the dialog is enough: the draw that was held up goes on to its confirmation without
    // another tap.
    CSceneManager::SafePop();
    waitForScene("menu_gachaconfirm");
}

TEST_F(Draw, ARefusalLeavesThePlayerAtTheGachas) {
    server.refuse("gacha/lot");
    enterGacha();
    confirm("button_gacha_1");
    waitUntil("the refusal", [&] { return server.timesAsked("gacha/lot") == 1; });
    wait(0.5f);
    tap("button_1");
    waitForScene("menu_gacha");
    // Getting to the confirmation again shows that the refused draw has left nothing locked.
    tap("button_gacha_1");
    waitForScene("menu_gachaconfirm");
}

TEST_F(Draw, AnOfferOfGemsComesBetweenTheResultAndTheGachas) {
    takeEffectsAway();
    enterGacha();
    // Handed over before the draw is confirmed. The result then has a "button_sele", and the tap
    // on it opens the offer instead of the gachas.
    reply(R"({"exg": {"ct": "1", "li": [{"id": "gem0001"}]}})");
    confirm("button_gacha_1");
    watchDraw(/*tapsShip=*/false);
    tap("button_sele");
    waitForScene("menu_shopgemconfirmextra");
    wait(0.4f);
    EXPECT_NE(text("txt_main").find(std::string(tShopGemParam::Find("gem0001")->name)), std::string::npos);
    back();
    waitForScene("menu_gacha");
}

TEST_F(Draw, BannersTurnAndASeenGachaIsNoLongerNew) {
    enterHome();
    EXPECT_TRUE(CGachaTrait::HasNewItem(CGameTool::NowTime()));
    CSceneManager::SafePopPush("glmenu", "menu_gacha", CGachaTopParam::create("gac0002"));
    wait(0.5f);
    picture("advertisement");
    EXPECT_EQ(count("checkbox_page"), 4u);
    EXPECT_EQ(text("txt_datetime"), "8 days left");
    // Together with the half second above, this is time for one turn of the banner but not for
    // two, hence the index 1.
    wait(3.2f);
    EXPECT_EQ(static_cast<UIIndexView*>(find("view_banner"))->GetCurrentIndex(), 1);
    picture("character");
    EXPECT_TRUE(sees("txt_chara_name=Captain Zogg"));
    tapAt({174, 486});  // "Details" of the page in view
    closeDetail();
    waitForScene("menu_gacha");
    wait(0.5f);

    // The first of these has just two pages.
    for (auto [gacha, chara] : {std::pair{"gac0003", "cha0091"}, {"gac0001", "cha0003"}}) {
        tap(gacha);
        wait(3.5f);
        picture(gacha);
        EXPECT_TRUE(sees(std::string("panel_chara_node/") + chara));
    }
    // Three gachas have been in view by now: gac0002, with which the scene was opened, and the two
    // tapped in the loop. That is enough to clear the mark.
    EXPECT_FALSE(CGachaTrait::HasNewItem(CGameTool::NowTime()));
    tap("button_1");
    waitForScene("gacha_default_w");
    // The page of rates must belong to the gacha chosen last, not to the one the scene was opened
    // with.
    EXPECT_EQ(tUserGacha::Instance().rateGachaId, "gac0001");
}

TEST_F(Draw, AGachaThatIsUsedUpLeavesTheRowAndOneThatIsUnknownLeadsToTheTitle) {
    enterHome();
    reply(
        R"({"buc": {"ct": 3, "li": [{"id": "gad0011", "ct": 1}, {"id": "gad0012", "ct": 1}, {"id": "gad0013", "ct": 1}]}})");
    tap("button_gacha");
    waitForScene("menu_gacha");
    EXPECT_TRUE(sees("gac0003"));
    EXPECT_FALSE(sees("gac0002"));
    for (const char* gacha : {"gac0001", "gac0003"}) {
        tap(gacha);
        wait(0.2f);
    }
    EXPECT_FALSE(CGachaTrait::HasNewItem(CGameTool::NowTime())) << "all that is left has been seen";

    // The master data are shared and otherwise constant, so the cast changes the records in place.
    // Without a gachaId these two belong to no gacha, and the next opening ends in the error.
    for (const char* way : {"gad0021", "gad0022"})
        const_cast<tGachaDetailParam*>(tGachaDetailParam::Find(way))->gachaId = "";
    open("menu_gacha");
    waitForScene("menu_gachaerror");
    EXPECT_TRUE(text("txt_main").starts_with("Ticket Booth Gacha data"));
    tap("button_1");
    waitForScene("menu_title");
}

TEST_F(Draw, AGachaWhoseEventHasEndedSaysSoAndLeavesTheRow) {
    // The banner of gac0002 tells "8 days left", so nine days lead past its end.
    constexpr Time kToItsEnd = 9 * kDay;
    // The event ends once while the confirmation is open and once while the gachas are in view.
    // Both must give the same message and take gac0002 out of the row.
    for (bool endsUnderTheQuestion : {true, false}) {
        enterGacha();
        tap("gac0002");
        wait(0.3f);
        if (endsUnderTheQuestion) tap("button_gacha_1");
        if (endsUnderTheQuestion) waitForScene("menu_gachaconfirm");
        skip(kToItsEnd);
        tap(endsUnderTheQuestion ? "button_1" : "button_gacha_1");
        waitFor("=This event is over.");
        wait(0.3f);
        picture(endsUnderTheQuestion ? "asked" : "tapped");
        tap("button_1");
        waitForScene("menu_gacha");
        EXPECT_FALSE(sees("gac0002"));
        // Puts the clock back, so that the second round finds the event running again.
        skip(-kToItsEnd);
    }
}

struct FirstDraw : Draw {
    FirstDraw() : Draw("new") {}

    // A tap ends the typing of a message, the next one counts.
    void followFinger(const char* target, const char* scene) {
        // A tap may be spent on ending the typing, so up to ten are made until the scene changes.
        // A target that isn't there yet costs a round without a tap. If ten don't suffice,
        // waitForScene() reports it.
        for (int i = 0; i < 10 && this->scene() != scene; ++i) {
            wait(0.5f);
            if (Node* node = find(target)) tapAt(node->toWorld({20, 20}));
        }
        waitForScene(scene);
    }
};

TEST_F(FirstDraw, TheTutorialLeadsThroughItAndHome) {
    change(R"({"status": {"tui": "63"}})");
    enterHome();
    followFinger("button_gacha", "menu_gacha");
    wait(0.5f);
    picture("top");
    followFinger("button_gacha_1", "menu_gachaconfirm");
    followFinger("button_1", "menu_gachacapture");
    watchDraw();
    EXPECT_FALSE(sees("button_sele"));
    leaveResult();
    EXPECT_FALSE(sees("gac0000"));
    EXPECT_EQ(CTutorialUtil::CurrentProgress(), CTutorialUtil::kOrganisation);
    followFinger("button_home", "menu_home");
}

TEST_F(FirstDraw, TheLessonWaitsForItsPrice) {
    // One less than the price of a single draw, so the lesson must not begin at home.
    change(R"({"status": {"tui": "63"}, "item": {"li": {"itm0001": {"nu": 4}}}})");
    enterHome();
    wait(1);
    EXPECT_FALSE(sees("txt_message"));
    tap("button_gacha");
    tap("gac0001");
    wait(0.2f);
    // Now the price is there, but gac0001 is open. The second of waiting below gives the lesson
    // time to appear by mistake, and the tap on Cancel shows that it doesn't hold the screen.
    setItem("itm0001", 5);
    tap("button_gacha_1");
    waitForScene("menu_gachaconfirm");
    wait(1);
    tap("=Cancel");  // the lesson is of another gacha
    waitForScene("menu_gacha");
    tap("button_home");
    waitForScene("menu_home");
    // With five in hand the same home now starts the lesson.
    waitFor("txt_message");
}

}  // namespace
