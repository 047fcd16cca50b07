/*
 * Checks which days the bonus boards show and how a day's rewards are stamped, told and handed
 * out. The paging is computed from small tables without the game. The other tests move the clock
 * or supply the bonus data themselves, then follow the card and the boards to the scene that comes
 * after them. What was received is counted in the present box, so a bonus given twice or by a
 * preview would show.
 */
#include "game/data/user/goods/login_bonus.h"

#include "game/data/user/goods/present.h"
#include "game/gacha/login_bonus/boards.h"
#include "game/menu/routes/params/gacha/login_bonus_schedule.h"
#include "game/menu/routes/typed_scenes.h"
#include "tests/gacha/gacha_test.h"

namespace {

TEST(LoginBoards, APageReachesUpToToday) {
    using Days = std::vector<std::pair<int, int>>;  // the first day and the interval
    // A page holds up to ten days. An interval of 0 gives a reward once, another repeats it: {30,
    // 30} falls on 30, 60 and so on. Day 210 is the tenth entry of the first page, so 211 turns to
    // the next, which begins at 240. The largest int must still come to an end, at a page far
    // before that day.
    const struct {
        Days rewards;
        int loginDays;
        const char* page;
    } cases[] = {
        {{{1, 0}, {5, 0}, {10, 0}, {30, 30}}, 210, "first: 1 5 10 30* 60* 90* 120* 150* 180* 210*"},
        {{{1, 0}, {5, 0}, {10, 0}, {30, 30}},
         211,
         "later: 240* 270* 300* 330* 360* 390* 420* 450* 480* 510*"},
        {{{2, 2}, {3, 5}, {4, 0}}, 1, "first: 2* 3* 4* 4 6* 8* 8* 10* 12* 13*"},
        {{{1, 0}, {5, 0}}, 99, "first: 1 5"},
        {{{1, 1}},
         2147483647,
         "later: 36521* 36522* 36523* 36524* 36525* 36526* 36527* 36528* 36529* 36530*"},
        {{}, 3, "first:"},
    };
    for (auto& [rewards, loginDays, expected] : cases) {
        // The list keeps pointers to the records. A deque leaves them in place as it grows at its
        // end, where a vector might move them.
        std::deque<tLoginbonusRewardParam> records;
        nsLoginBonus::Rewards list;
        for (auto [day, interval] : rewards)
            list.push_back(&records.emplace_back(tLoginbonusRewardParam{.day = day, .interval = interval}));
        auto [slots, isFirst] = nsLoginBonus::GetNormalizeTotalDates(list, loginDays);
        std::string page = isFirst ? "first:" : "later:";
        for (auto [reward, day] : slots) page += " " + std::to_string(day) + (reward->interval ? "*" : "");
        EXPECT_EQ(page, expected);
    }
    // Day 7 stays 7 instead of becoming 0, which is left for no login at all, and day 8 begins a
    // new week.
    for (auto [days, ofWeek] : {std::pair{0, 0}, {7, 7}, {8, 1}})
        EXPECT_EQ(nsLoginBonus::DayOfWeek(days), ofWeek);
}

struct LoginBonus : GachaTest {
    void accept(const std::string& reward) {
        watch("stamp", [&] { return sees("txt_get=" + reward); });
        wait(0.3f);
        picture("reward");
        tap("button_ok");
    }
    // The settled player's seventh day: a card, both boards, and a new week.
    void playSeventhDay() {
        waitForScene("menu_loginbonusspecialunit");
        // The explanation lies over the card and has to be tapped away before the card asks for
        // its own tap.
        tap("panel_tutorial_locator/img_window");
        watch("card", [&] { return sees("panel_touch"); });
        EXPECT_EQ(count("img_stamp"), 2u);
        tap("panel_touch");
        accept(" Hot Water Bottle received!");
        watch("card", [&] { return sees("panel_touch"); });
        tap("panel_touch");

        waitForScene("menu_loginbonus");
        EXPECT_EQ(text("panel_daily/txt_totalday"), "Daily Login\u3000Day 7!");
        // Six days are stamped already, and the mark of today lies on the seventh.
        EXPECT_EQ(count("panel_daily/img_icn_zmi"), 6u);
        EXPECT_EQ(find("panel_daily/img_today")->getPosition(),
                  find("panel_daily/img_icn_07")->getPosition());
        tap("panel_tap");
        accept(" Meteors received!");
        EXPECT_TRUE(sees("txt_reset"));
        accept(" Gacha Ticket received!");
        watch("turn", [&] { return sees("txt_tap"); });
        // After the seventh stamp the daily board starts empty for the new week, while the total
        // board keeps its three.
        EXPECT_EQ(count("panel_daily/img_icn_bk"), 0u);
        EXPECT_EQ(count("panel_total/img_icn_bk"), 3u);
        tap("panel_tap");
    }
    static size_t presents() { return tPresentBox::Instance().presents.size(); }
};

TEST_F(LoginBonus, TheNextDayBeginsWithItsStampsButOnlyOnce) {
    const size_t before = presents();
    skip(kDay);
    restart();
    open("title_to_menu");
    playSeventhDay();
    waitForScene("webview_notice_w");
    EXPECT_EQ(presents(), before + 4) << "three of the bonus, and a prize for yesterday's place in an event";

    // An hour later it is still the same day, so the way leads to the news without the boards, and
    // the box stays as it was.
    skip(kHour);
    restart();
    open("title_to_menu");
    waitForScene("webview_notice_w");
    EXPECT_EQ(presents(), before + 4);
}

TEST_F(LoginBonus, ADayThatBeginsInPlayHasItTooAlsoWithoutEffects) {
    takeEffectsAway();
    enterHome();
    skip(kDay);
    // The day has changed under the open home. This tap brings the bonus first, and afterwards the
    // gachas it was meant for.
    tap("button_gacha");
    playSeventhDay();
    waitForScene("menu_gacha");
    tap("button_gacha_1");
    waitForScene("menu_gachaconfirm");
}

TEST_F(LoginBonus, APreviewOnlyShows) {
    enterHome();
    const size_t before = presents();
    CGameTool::Scene::Push<nsScreen::CLoginBonusScheduler>(
        nullptr, CLoginBonusScheduleParam::create(false, /*isPreview=*/true));
    waitFor("panel_touch");
    picture("card");
    EXPECT_EQ(count("img_stamp"), 2u);
    tap("panel_touch");
    waitForScene("menu_loginbonus");
    wait(0.5f);
    picture("boards");
    EXPECT_EQ(count("panel_daily/img_icn_zmi"), 6u);
    // A preview stamps nothing, so there is no mark of today, and the box must stay as it was.
    EXPECT_FALSE(sees("img_today"));
    tap("panel_tap");
    waitForScene("menu_home");
    EXPECT_EQ(presents(), before);

    // A real bonus follows the preview, which must not have used up the explanation of the card.
    skip(kDay);
    restart();
    open("title_to_menu");
    waitForScene("menu_loginbonusspecialunit");
    wait(0.5f);
    EXPECT_TRUE(sees("panel_tutorial_locator/img_window")) << "what the card is has not been explained yet";
}

TEST_F(LoginBonus, BothRewardsOfOneDayAreTold) {
    // Moves this reward to day 7, where another one already lies, so the total board has two
    // tickets to tell after the daily Meteors. The shared master record is changed in place.
    const_cast<tLoginbonusRewardParam*>(tLoginbonusRewardParam::Find("lgr_0101"))->day = 7;
    open("test_blank");
    reply(R"({"lgb": {"ttlct": 1, "ttl": [{"id": "itm0030"}], "tgld": "lgb_0001", "ttld": 7}})");
    open("menu_loginbonus");
    tap("panel_tap");
    for (const char* reward : {" Meteors received!", " Gacha Ticket received!", " Gacha Ticket received!"})
        accept(reward);
    watch("turn", [&] { return sees("txt_tap"); });
    EXPECT_EQ(count("panel_total/img_icn_bk"), 3u);
}

TEST_F(LoginBonus, WhatCannotBeShownIsPassedOver) {
    mayMiss("file: UI/title_loginbonus_sp_999.json");
    mayMiss("widget: *");
    open("test_blank");
    reply(R"({"ule": {"ct": 1, "li": [{"id": "lev999", "dc": 1, "cc": 1}]},
              "lgb": {"ttlct": 1, "ttl": [{"id": "itm0003"}], "tgld": "nobody's", "ttld": 1}})");
    open("menu_loginbonusscheduler");
    // Both entries name ids that can't be shown. They must still be used up, or the scheduler
    // wouldn't get back to the blank scene.
    waitUntil("the end", [] { return !tUserLoginBonus::Instance().IsExsitData(); });
    waitForScene("test_blank");
}

TEST_F(LoginBonus, ACardShowsNoMoreStampsThanItHasSlots) {
    open("test_blank");
    // The count is the largest int; the card must stop at its five slots.
    reply(R"({"ule": {"ct": 1, "li": [{"id": "lev001", "dc": 1, "cc": 2147483647}]}})");
    open("menu_loginbonusspecial");
    waitForScene("menu_loginbonusspecialunit");
    EXPECT_EQ(count("img_stamp"), 5u);
}

}  // namespace
