// The home as the player finds it.
#include "game/home/home_top.h"

#include "game/app/base/time/durations.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/goods/present.h"
#include "game/data/user/status.h"
#include "game/home/gridder.h"
#include "game/home/modules/visitor.h"
#include "game/home/recommender.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/network_manager.h"
#include "tests/support/online_test.h"

namespace {

// A home opened over local data, with "settled" as the player unless a test names another. The
// tests that reach into the screen do so through the pointer that enter() leaves behind.
struct Home : GameTest {
    explicit Home(const std::string& player = "settled") : GameTest(player) {}
    void enter(RefPtr<Ref> param = nullptr) {
        open("glbg");
        open("glmenu");
        open("menu_home", param.get());
        // The cast is unchecked, so it relies on menu_home being a scene that hosts a CHomeTop.
        home = static_cast<TScreenScene<CHomeTop>*>(CSceneManager::SearchScene("menu_home"))->GetHosted();
    }
    // Null until enter() has run, and not owned: it belongs to the scene.
    CHomeTop* home = nullptr;
};

TEST_F(Home, ShowsWhatIsNewAndLeadsThere) {
    enter();
    wait(0.5f);
    EXPECT_EQ(text("txt_present"), std::to_string(tPresentBox::Instance().presents.size()));
    tap("button_present");
    waitForScene("menu_presenttop");
    // The presents are aged while their own scene is open, so the home has to count again when it
    // comes back. With none left in their term the number disappears instead of showing 0.
    for (auto& present : tPresentBox::Instance().presents) present.rtValue = 0;  // long over
    tap("button_back");
    waitForScene("menu_home");
    EXPECT_FALSE(sees("txt_present"));
}

TEST_F(Home, OpensAtOnceWhatTheParameterAsksFor) {
    enter(CHomeParam::Create(CHomeParam::kFriend, ""));
    waitForScene("menu_friendtop");
}

TEST_F(Home, TeachesTheNextStep) {
    tUserStatus::Instance().tutorialProgress = 0b111111;  // the first battle is won
    enter();
    // Three texts follow one another, and each gets three seconds to appear before the tap that
    // sends it on.
    for (int texts = 0; texts < 3; ++texts) {
        wait(3);
        if (texts == 0) picture("lesson");
        tapAt({320, 500});
    }
    wait(3);
    EXPECT_TRUE(CSceneManager::IsCurrentScene("menu_home"));
    picture("pointing");
    // A tap by position reaches whatever lies on top there, which is how the player's finger would
    // meet the hand.
    tapAt(find("button_gacha")->getWorldBox().center());  // the hand's own button lies on it
    waitForScene("menu_gacha");
}

TEST_F(Home, TheSecondBattleIsTaughtWhenThereIsStaminaForIt) {
    tUserStatus& status = tUserStatus::Instance();
    status.tutorialProgress = 0b11111111;
    status.stamina = 0;
    // The time is set along with the zero, so that no stamina counts as regained from an older
    // moment.
    status.staminaTime = CGameTool::NowTime();
    enter();
    wait(1);
    EXPECT_FALSE(sees("txt_message"));
    status.stamina = 1;
    // The open home decides about its lessons again here, and a single point of stamina is enough
    // for this one.
    home->ReInitialize(nullptr);
    waitFor("txt_message");
}

struct HomeWithServer : WithServer, Home {
    // WithServer is the first base, so the server is set up before Home. logIn() stands in the
    // body because it needs both of them.
    HomeWithServer() : WithServer({"--player", "new"}), Home("") { logIn(); }
};

TEST_F(HomeWithServer, TheLastLessonLeadsToTheDailyBonusAndIsOver) {
    constexpr int kCustomStatus = 120;
    // 1023 has its ten lowest bits set, where the tests above start from six and eight bits of
    // progress.
    server.reply("debug/statuspage/custom", R"({"player": {"status": {"tui": "1023"}}})");
    request(kCustomStatus);
    enter();
    // The number of texts is left open: taps go on until the home gives way to another scene, for
    // 30 seconds of waiting at most.
    for (int taps = 0; taps < 60 && CSceneManager::IsCurrentScene("menu_home"); ++taps) {
        wait(0.5f);
        tapAt({320, 500});
    }
    waitForScene("menu_loginbonusscheduler");
    EXPECT_TRUE(CTutorialUtil::IsFinished());
}

TEST_F(Home, GuestsCostWhatTheyCostNow) {
    enter();
    EXPECT_EQ(CHomeVisitor::QueryCost(), 300);
    skip(2 * kDay);
    EXPECT_EQ(CHomeVisitor::QueryCost(), 100) << "a campaign has begun";

    // The two days just skipped would otherwise make this a new day, whose bonus would come in
    // before the question about the guests.
    tUserStatus::Instance().lastLoginTime = CGameTool::NowTime();
    // Free guests are put 30 days off, far enough to stay away through the eight days skipped
    // below, so a price has to be asked.
    tUserStatus::Instance().visitorTime = CGameTool::NowTime() + 30 * kDay;  // the free ones
    tap("button_replace");
    waitForScene("menu_homevisitorconfirm");
    EXPECT_THAT(names(), testing::HasSubstr("guests for 100G?"));
    skip(8 * kDay);  // it has ended
    tap("button_1");
    // The dialog was opened at 100. Since the price has changed by the time of the tap, it asks
    // again with 300 instead of paying.
    waitUntil("the new price", [&] { return names().find("guests for 300G?") != std::string::npos; });
}

TEST_F(Home, AsksBeforeItEnds) {
    enter();
    wait(0.5f);
    back();
    waitForScene("applicationcloseconfirm");
}

TEST_F(Home, TheGuideSpeaksOfOneThingAtATime) {
    enter();
    wait(1);
    CHomeRecommender* guide = home->GetRecommender();
    // Clears what the home has queued for itself, so that the log holds the words of this test
    // alone.
    guide->Discard();
    std::string log;
    guide->Start(20, "first", nullptr, [&] { log += "first "; });
    wait(2.5f);
    EXPECT_EQ(log, "first ");
    // True means accepted, not shown. The smaller number is the more urgent, so 30 gives way to
    // the 10 that follows and its callback does not run.
    EXPECT_TRUE(guide->Start(30, "dropped", nullptr, [&] { log += "dropped "; }));
    guide->Start(
        10, "urgent", nullptr, [&] { log += "urgent "; }, nullptr, [&] { log += "over"; });
    wait(1);
    EXPECT_EQ(text("txt_zmr_msg"), "urgent");
    picture("speech");
    wait(6);
    EXPECT_EQ(log, "first urgent over");

    auto* button = static_cast<Widget*>(find("button_menu"));
    // The guide is emptied from inside its own callback, and has to take the arrow at the button
    // away with the words.
    guide->Start(1, "never mind", button, nullptr, [&] { guide->Discard(); });
    wait(1);
    EXPECT_TRUE(guide->Empty());
    EXPECT_FALSE(sees("panel_arrow_node"));

    // A place held at 5 turns away the less urgent 10. This is the overload that takes a number;
    // the next test uses the one that takes a key.
    guide->Reserve(5u);
    EXPECT_FALSE(guide->Start(10, "refused"));
}

TEST_F(Home, TheGuideRecommendsTheMostUrgentFirst) {
    reply(R"({"shi": {"ct": 0}})");  // or the ship would have its say
    enter();
    wait(0.5f);
    CHomeRecommender* guide = home->GetRecommender();
    guide->Discard();
    std::string log;
    auto offer = [&](const char* key, const char* button) {
        guide->Accept(key, static_cast<Widget*>(find(button)),
                      [&log, key] { log += key + std::string(" "); });
    };
    guide->Accept("alienVisiting", nullptr, {{"${訪問者①}", "Mira"}});  // and who else?
    guide->Reserve("alienInvitation");
    offer("spaceshipShop", "button_menu");
    offer("spaceshipTransfer", "button_menu");
    offer("mission", "button_mission");
    wait(2.5f);
    EXPECT_EQ(log, "");  // it waits for what was announced
    // The announced key has arrived, so the waiting ends. Urgency decides and not the order of the
    // offers: mission was offered third and is shown first.
    offer("alienInvitation", "button_friend");
    wait(3.5f);
    EXPECT_EQ(log, "mission ");
    picture("mission");
    wait(8);
    EXPECT_EQ(log, "mission alienInvitation ");
    // It was still waiting for its turn, so it can be withdrawn once; the second call finds
    // nothing.
    EXPECT_TRUE(guide->Cancel("spaceshipShop"));
    EXPECT_FALSE(guide->Cancel("spaceshipShop"));
}

TEST(Gridder, PlacesLieOnAGridInsideTheRectangles) {
    RefPtr<Layout> root = Layout::create();
    auto add = [](Node* parent, const char* name, Vec2 place, Size size) {
        Layout* panel = Layout::create();
        panel->setPosition(place);
        panel->setContentSize(size);
        parent->addChild(panel, 0, name);
        return panel;
    };
    Node* grid = add(root.get(), "panel_grid_node", {}, {});
    add(grid, "panel_grid_min", {}, {32, 32});
    Node* region = add(grid, "panel_self_regions", {}, {});
    add(region, "panel_1", {10, 10}, {100, 70});

    CHomeGridder gridder(nullptr);
    gridder.BuildView(root.get(), 0);
    std::set<std::string> places;
    for (std::string key; !(key = gridder.Reserve("panel_self_regions")).empty();) places.insert(key);
    // The region spans 10 to 110 across and 10 to 80 upwards. Multiples of 32 inside it are 32, 64
    // and 96 across, and 32 and 64 upwards, which makes six places. An empty key says that no
    // place is left.
    EXPECT_EQ(places, (std::set<std::string>{"32,32", "64,32", "96,32", "32,64", "64,64", "96,64"}));
    gridder.Cancel("64,32");
    EXPECT_EQ(gridder.Reserve("panel_self_regions"), "64,32");
    EXPECT_EQ(gridder.Reserve("panel_self_regions"), "");
    Vec2 place = gridder.Query("64,32");
    // The key names the grid point, while the place itself may lie up to a quarter of a cell
    // beside it.
    EXPECT_NEAR(place.x, 64, 8);
    EXPECT_EQ(gridder.Query("nowhere"), (Vec2{}));
}

}  // namespace
