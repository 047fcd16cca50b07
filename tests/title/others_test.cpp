// The menu and its small screens.
#include "game/app/scene/scene_manager.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/title/menu_top.h"
#include "game/menu/routes/resets.h"
#include "tests/support/online_test.h"

namespace {

// Walks through the menu's small screens: settings, tutorials, moving an account, resetting the
// game and the watch. The helpers chain the steps: choose() goes from home to an entry, fillIn()
// types a number and answer() waits for a dialog before it taps. Results are checked on the
// device, through the saved data and account(), and on the server, through its requests and
// refusals. An account of 0 means that the device has none.
struct Others : OnlineTest {
    void choose(const std::string& entry, const std::string& scene) {
        enterHome();
        tap("button_menu");
        tap("button_others");
        tap("panel_button=" + entry + "/button_1");
        waitForScene(scene);
    }
    void fillIn(const std::string& frame, const std::string& shown) {
        std::string digits = shown;
        // Codes are shown in groups but typed without commas: "001,234,567" becomes "001234567".
        std::erase(digits, ',');
        wait(0.3f);
        tapAt(find(frame)->getWorldBox().center());
        type(digits);
        tapAt({320, 1000});  // puts the keyboard away
    }
    void answer(const std::string& begin, const char* button) {
        // The beginning of the text is enough, and waiting for it keeps the tap from hitting the
        // dialog before this one.
        waitUntil(begin, [&] { return text("txt_main").starts_with(begin); });
        tap(button);
        wait(0.3f);
    }
    static uint64_t account() { return tSystemData::Instance().UserId(); }
};

TEST_F(Others, SettingsOpenByParameterAndAreRemembered) {
    open("menutop", CMenuTopParam::create(tMenuTop::kSettings));
    waitForScene("menu_others_config");
    tap("button_3");
    const Rect slider = find("slider_1")->getWorldBox();
    // A quarter of the way along the slider should give a volume of 0.25. The check leaves 0.03
    // either way for the slider's edges.
    tapAt({slider.x + slider.width / 4, slider.center().y});
    tap("button_2");
    waitForScene("menutop");
    waitFor("button_config");
    // After a restart the values can only come from what was saved.
    restart();
    EXPECT_FALSE(tSaveData::Instance().IsOptionFlag(tSaveData::kPushNotifications));
    EXPECT_NEAR(tSaveData::Instance().GetMasterBGMVolume(), 0.25f, 0.03f);
}

TEST_F(Others, ATutorialIsShownAgainAndTheListReturns) {
    open("menu_others_how_to");
    tap("button_3");
    waitUntil("the tutorial", [&] { return !sees("button_7"); });
    wait(0.6f);
    tap("img_window");
    waitFor("button_7");
}

TEST_F(Others, AnAccountMovesToAnEmptyDeviceByItsCode) {
    // An amount that is easy to recognise: finding 777 at the end shows that this very account has
    // moved.
    setItem("itm0003", 777);
    choose("Move to Another Device", "menu_others_modelchange");
    tap("button_2");
    answer("Your code", "button_1");
    const std::string id = text("txt_id01_num"), code = text("txt_id02_num");
    EXPECT_THAT(text("button_2"), testing::StartsWith("Again in "));
    back();
    waitForScene("menu_others_top");

    CSceneManager::_PopRepeatStable("", nullptr, false);
    // Turns this device into the empty one, while the server still keeps the account and its code.
    CGameTool::GameReset();
    // The wrong code goes first, since it must leave the device without an account and the right
    // code still usable.
    for (bool isRight : {false, true}) {
        open("menu_title_menu_modelchange");
        fillIn("img_window_input_1", id);
        fillIn("img_window_input_2", isRight ? code : "123");
        tap("button_1");
        // The right code leads to other dialogs, which are answered after the loop.
        if (isRight) break;
        waitFor("txt_main");
        tap("button_1");
        waitForScene("menu_title_menu_modelchange");
        back();
        EXPECT_THAT(server.refusals(), testing::ElementsAre(testing::HasSubstr("1004")));
        EXPECT_EQ(account(), 0u);
    }
    answer("Captain", "button_1");
    answer("Data transfer complete.", "button_1");
    waitForScene("menu_title");
    EXPECT_EQ(account(), 100000001u);
    restart();
    EXPECT_EQ(owned("itm0003"), 777);
    EXPECT_EQ(tUserStatus::Instance().transferCode, "") << "a code is good once";
}

TEST_F(Others, ACodeKeepsItsNoughtsAndGoesWhenItsTimeIsUp) {
    // The code lasts 7200 seconds and a new one may be asked for after 5400, which the button
    // shows as 90:00.
    change(R"({"trc": {"co": "001234567", "lt": "$now+7200", "ct": "$now+5400"}})");
    open("menu_others_modelchange");
    waitFor("txt_id02_num");
    EXPECT_EQ(text("txt_id02_num"), "001,234,567");
    EXPECT_EQ(text("button_2"), "Again in 90:00");
    // Passes both times at once: the code disappears, and the button is free to fetch another.
    skip(7200);
    waitFor("txt_id02_notes");
    tap("button_2");
    waitFor("txt_id02_num");
}

TEST_F(Others, OnlyAResetThatTheServerHasDoneWipesTheDevice) {
    choose("Reset the Game", "menu_others_reset");
    fillIn("textfield", "1");
    tap("button_1");
    answer("Keys did not match", "button_1");
    waitForScene("menu_others_top");
    // The wrong key is caught on the device, before anything is sent.
    EXPECT_EQ(server.timesAsked("status/remove"), 0u);

    auto askForReset = [&] {
        tap("panel_button=Reset the Game/button_1");
        waitFor("txt_key_num");
        // The key is different from the "1" typed before, so it is read from the screen.
        fillIn("textfield", text("txt_key_num"));
        tap("button_1");
    };
    server.refuse("status/remove");
    askForReset();
    tap("=Yes");
    back();  // too late: the question has its answer
    giveUp();
    waitForScene("menu_others_reset");
    wait(0.5f);
    EXPECT_FALSE(sees("txt_main"));
    // The server refused, so the device must still have its account.
    EXPECT_EQ(account(), 100000001u);
    back();
    waitForScene("menu_others_top");

    // The refusal would stay in force for the next attempt as well.
    server.mend("status/remove");
    askForReset();
    answer("Resetting", "button_1");
    waitUntil("the last word", [&] { return text("txt_main").starts_with("Game data has been reset"); });
    // Checked before the last message is confirmed, because a player who closes the game at this
    // point must not keep the old account.
    EXPECT_EQ(account(), 0u) << "the game may be closed here";
    answer("Game data has been reset", "button_1");
    waitForScene("menu_title");
    EXPECT_EQ(account(), 0u);
    EXPECT_EQ(onServer()["status"]["lv"].U32(), 1u);
}

TEST_F(Others, TheWatchIsUpdatedAtMostEveryFiveSeconds) {
    open("updatewatchdialog");
    EXPECT_THAT(text("txt_main"), testing::StartsWith("Nothing"));
    tap("button_1");
    EXPECT_THAT(text("txt_main"), testing::HasSubstr("/2026 "));
    const Time first = tSaveData::Instance().GetUpdataWatch();
    // The button may stay closed for five seconds, so the tap has to be allowed to wait a little
    // longer than that.
    patience = 6;
    tap("button_1");  // as soon as it can be touched
    EXPECT_GE(tSaveData::Instance().GetUpdataWatch(), first + 5);
}

}  // namespace
