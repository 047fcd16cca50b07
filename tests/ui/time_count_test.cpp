/*
 * Countdown texts are checked against a device clock that is stopped and set by hand. A counter
 * hangs as a child on its text, compares its goal with the clock when the engine advances, writes
 * what remains and calls its end function at the goal. The fixture supplies the patterns and
 * constants that the forms look up, and lets the clock run again when a test is over.
 */
#include "game/ui/widget/time_count.h"

#include "game/app/base/time/device_clock.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/data/user/user_data.h"
#include "tests/support/master_data.h"
#include "tests/ui/ui_test.h"

namespace {

constexpr Time kNow = 1500000000;

struct Countdowns : UiTest {
    Countdowns() { device_clock::stopAt(kNow); }
    ~Countdowns() override { device_clock::run(); }

    // Hides UiTest::pass: the clock jumps by the seconds given, but the engine advances just one
    // frame. Where frames should go by while the clock stands, UiTest::pass is called by its full
    // name.
    void pass(Time seconds) {
        device_clock::stopAt(device_clock::now() + seconds);
        Engine::get().advance();
    }

    MasterData texts{R"({"string_list": {
        "gEggDetail_Hatch_Color": {"Value": "Hatched!"}, "gCommonText_Time_Day": {"Value": "%d days"},
        "gCommonText_Time_Hour": {"Value": "%d hrs"}, "gCommonText_Time_Minutes": {"Value": "%d mins"},
        "gEtcMenu_Friend_Login_Min": {"Value": "%u mins ago"}, "gEtcMenu_Friend_Login_Hour": {"Value": "%u hrs ago"},
        "gEtcMenu_Friend_Login_Day": {"Value": "%u days ago"},
        "gEtcMenu_Friend_Login_LimitDay": {"Value": "%u+ days ago"},
        "gBreedText_EnergyMax": {"Value": "Full"}, "gBreedText_Energy_RecoverTime": {"Value": "%02d:%02d"}
    }, "const_list": {"User.Inactive.Limit.Days": 30, "breedEnergyRecoveryTime": 600}})"};
    TextBMFont* text = dynamic_cast<TextBMFont*>(
        show(R"({"panel": "", "children": [{"text": "txt_jikan"}]})")->getChildren()[0].get());
};

// create() also takes an optional end callback; this wrapper gives the forms one two-argument
// signature for the table.
template <class Count>
CTimeCount* countdown(TextBMFont* text, Time goal) {
    return Count::create(text, goal);
}

TEST_F(Countdowns, Forms) {
    struct Case {
        CTimeCount* (*create)(TextBMFont*, Time);
        Time remaining;
        const char* shown;
    };
    // For CTimeEventRemain a limit still belongs to the smaller unit: 86400 is 24 hrs, 86401 is 1
    // days. 3725 is 1 h 2 min 5 s. Narrow forms stop at their largest value, so 750 s, really
    // 12:30, shows 9:59. Logins lie in the past, hence the negative times, and from 30 days on the
    // limit text takes over.
    const Case cases[] = {
        {countdown<CTimeEventRemain>, 86401, "1 days"},
        {countdown<CTimeEventRemain>, 86400, "24 hrs"},
        {countdown<CTimeEventRemain>, 3601, "1 hrs"},
        {countdown<CTimeEventRemain>, 3600, "60 mins"},
        {countdown<CTimeEventRemain>, 59, "59 secs left"},
        {countdown<CTimeLeft>, 86399, "23 hrs left"},
        {countdown<CTimeLeft>, -1, "0 secs left"},
        {countdown<CTimeHH02MM>, 3725, "01:02"},
        {countdown<CTimeHH02MM>, 60, "00:01"},
        {countdown<CTimeHH02MM>, 59, "59"},
        {countdown<CTimeHH02MMCount>, 0, "Hatched!"},
        {countdown<CTimeHH02MM02SS>, 3725, " 1:02:05"},
        {countdown<CTimeHH02MM02SS>, -5, "Hatched!"},
        {countdown<CTimeMM02SS>, 309, " 5:09"},
        {countdown<CTimeMM02SS>, 750, " 9:59"},
        {countdown<CTimeSS>, 150, "99"},
        {countdown<CTimeSS>, 7, "7"},
        {countdown<CTimeLogin>, -3599, "59 mins ago"},
        {countdown<CTimeLogin>, -7200, "2 hrs ago"},
        {countdown<CTimeLogin>, -29 * 86400, "29 days ago"},
        {countdown<CTimeLogin>, -30 * 86400, "30+ days ago"},
    };
    for (const Case& test : cases) {
        CTimeCount* count = test.create(text, kNow + test.remaining);
        Engine::get().advance();
        EXPECT_EQ(text->getString(), test.shown) << count->GetClassName() << " " << test.remaining;
        // Takes the counter off the text, or it would go on writing over the next form.
        text->removeAllChildren();
    }
    // One second under twelve hours, the letters have a colour of their own.
    CTimeEventRemain::create(text, kNow + 12 * 3600 - 1);
    Engine::get().advance();
    EXPECT_EQ(text->getLabel()->getLetter(0)->getColor(), (Color3{255, 83, 127}));
}

TEST_F(Countdowns, BreedEnergy) {
    CUserData player;
    tUserStatus& status = tUserStatus::Instance();
    status.breedEnergy = 1;
    status.breedEnergyMax = 2;
    status.breedEnergyTime = kNow;
    CTime02MM02SS::create(text, kNow + 600);
    // 600 - 55 = 545 s is 9 min 5 s. Later the full energy counts for more than the 544 s still
    // left.
    pass(55);
    EXPECT_EQ(text->getString(), "09:05");
    status.breedEnergy = 2;
    pass(1);
    EXPECT_EQ(text->getString(), "Full");
}

TEST_F(Countdowns, EndOnceAndMayStartAgain) {
    int ends = 0;
    CTimeCount* count = CTimeMM02SS::create(text, kNow + 2, [&] { ++ends; });
    pass(0);
    EXPECT_EQ(text->getString(), " 0:02");
    text->setString("untouched");
    pass(0);
    EXPECT_EQ(text->getString(), "untouched") << "within one second it writes once";
    // These steps leave 1, 0 and -1 s. The end is told at 0 and not again, and the text keeps what
    // it showed at 1 s.
    pass(1);
    pass(1);
    pass(1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(text->getString(), " 0:01");
    count->ReStart(device_clock::now() + 1);
    pass(0);
    EXPECT_EQ(ends, 1);
    pass(1);
    EXPECT_EQ(ends, 2);

    CTimeSS::create(text, kNow, [&] { text->removeAllChildren(); });  // the end may take the counter away
    pass(0);
    EXPECT_EQ(text->getChildrenCount(), 0u);
    EXPECT_EQ(CTimeSS::create(nullptr, kNow), nullptr);
}

TEST_F(Countdowns, TheColonBlinksAndFamousPlayersHideTheirLastLogin) {
    CTimeHH02MMCount::create(text, kNow + 7200);
    UiTest::pass(0.2f);
    // The text is 02:00, so letter 2 is the colon. It blinks on engine time, as the device clock
    // stands still here.
    Sprite* colon = text->getLabel()->getLetter(2);
    EXPECT_EQ(colon->getOpacity(), 255);
    UiTest::pass(0.5f);
    EXPECT_EQ(colon->getOpacity(), 0);

    auto* panel = dynamic_cast<Widget*>(text->getParent());
    tFriendData player;
    player.lastLoginTime = kNow - 60;
    player.stsValue = 4;
    // The text is filled in by this call itself, without waiting for a frame.
    CTimeLogin::FriendSetUp(panel, player, nullptr);
    EXPECT_EQ(text->getString(), "1 mins ago");
    EXPECT_FALSE(panel->isVisible());
}

}  // namespace
