// What the player collects and calls on the home, by real taps and over the real connection.
#include "game/app/scene/scene_manager.h"
#include "game/data/master/event/banner_param.h"
#include "game/data/master/event/campaign_param.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/home/modules/banner.h"
#include "game/home/modules/rent.h"
#include "game/home/modules/shortcuts.h"
#include "game/menu/dialog_node.h"
#include "tests/support/online_test.h"

namespace {

constexpr const char *kGem = "itm0001", *kGold = "itm0003", *kBun = "itm0201";

// The home of a player on the test server, who starts with 48210 gold, 12 gems and 34 buns. The
// sums below are written as that start plus or minus what a tap brings.
struct LivingHome : OnlineTest {
    // Waits for the scene to which the tap leads, so a tap that does nothing fails here and not at
    // some later line.
    void collect(const std::string& widget, const std::string& result) {
        tap(widget);
        waitForScene(result);
    }
    // Both conditions are needed: under a result scene the widget is out of sight too, so its
    // absence means something only once the home is back in front.
    void waitUntilGone(const std::string& widget) {
        waitUntil("the end of " + widget, [&] { return scene() == "menu_home" && !sees(widget); });
    }
    // A space follows every name, the last one too, so that a name can be looked up together with
    // its end.
    static std::string visitors() {
        std::string names;
        for (auto& visitor : tFriend::Instance().visitors) names += visitor->name + " ";
        return names;
    }
};

TEST_F(LivingHome, ThePiggyBankIsEmptiedAndFillsAgain) {
    change(R"({"shp": {"ufc": "1", "f0": "254"}})");  // more ships than there are classes
    enterHome();
    collect("img_alchemy_frame", "menu_homealchemyresult");
    EXPECT_EQ(text("txt_alchemy_reward"), "x2652") << "120 minutes of 22.1 gold";
    waitUntilGone("img_alchemy_frame");
    // 48210 and the 2652 from the bank, found by the text on the screen with its comma.
    EXPECT_TRUE(sees("=50,862")) << "in the status bar";

    hold("panel_alchemy_region", 0.1f);
    // Still the one request from the first emptying: the touch on the empty bank is answered
    // without asking the server.
    EXPECT_EQ(server.timesAsked("chara/accept"), 1u) << "an empty bank only shows its passbook";
    skip(kHour);
    collect("panel_alchemy_region", "menu_homealchemyresult");
    // One hour fills half of what two did: 60 minutes of 22.1 gold are 1326.
    EXPECT_EQ(owned(kGold), 50862 + 1326);
}

TEST_F(LivingHome, AFullBoxKeepsTheBankShut) {
    change(R"({"status": {"ms": 1, "bms": 0}})");
    enterHome();
    // The same tap that emptied the bank above now leads to the notice about the full box.
    collect("img_alchemy_frame", "menu_excesschara");
    EXPECT_EQ(text("menu_excesschara/txt_num_1"), "/ 1");
    collect("menu_excesschara/button_3", "menu_home");
    // The box is checked before the request goes out, so nothing has been taken from the bank that
    // would need a place.
    EXPECT_EQ(server.timesAsked("chara/accept"), 0u);
}

TEST_F(LivingHome, StarlightIsPickedUpAndFallsAgain) {
    enterHome();
    for (int gems : {13, 14}) {
        collect("panel_starlight_region", "menu_homestarlightresult");
        // The old star has to be gone before the clock moves, or the second pass could tap it in
        // place of the new one.
        waitUntilGone("img_starlight_effect");
        EXPECT_EQ(owned(kGem), gems);
        skip(4 * kHour);
    }
}

TEST_F(LivingHome, RentOutlastsAFailedRequestAndComesAgainWithALaterReply) {
    change(R"({"dck": {"dl": [{"s1": -1, "s2": 2, "s3": 3}]}})");  // the second stands in for the first
    enterHome();
    // The refusal has to leave the rent uncollected: its sign is still there after giveUp(), and
    // the same tap works once the server is mended.
    server.refuse("breedrent");
    tap("img_rent_pop");
    giveUp();
    waitForScene("menu_home");
    server.mend("breedrent");
    collect("img_rent_pop", "menu_homerentresult");
    waitUntilGone("img_rent_pop");
    EXPECT_EQ(owned(kGold), 48210 + 400);

    skip(4 * kHour);
    // Four hours are also enough for free visitors to fall due. Moving their time ahead keeps them
    // from coming in before the starlight is tapped.
    change(R"({"vis": {"ts": "$now+999"}})");
    // The reply to this request is what brings the next rent to the open home.
    collect("panel_starlight_region", "menu_homestarlightresult");
    waitFor("img_rent_pop");
}

TEST_F(LivingHome, ShipsComeOneAfterTheOther) {
    change(
        R"({"shi": {"li": {"100000012": {"na": "Bo", "sh": "shi0001", "rt": "7", "it": "itm0003", "ic": 90}}}})");
    enterHome();
    wait(2);
    collect("button_mission", "menu_mission");
    collect("menu_mission/button_back", "menu_home");
    waitFor("txt_zmr_msg");  // a ship that hovers leaves the guide his words
    collect("img_spaceship", "menu_homeshareresult");
    EXPECT_EQ(owned(kBun), 34 + 3);
    // Both ships answer to the same widget name, as the second takes the place of the first after
    // its result is closed.
    collect("img_spaceship", "menu_homeshareresult");
    EXPECT_EQ(text("txt_share_reward"), "x90");
    waitUntilGone("img_spaceship");
    EXPECT_EQ(owned(kGold), 48210 + 90);
}

TEST_F(LivingHome, VisitorsComeForGoldOrNotAtAll) {
    enterHome();
    const std::string before = visitors();
    tap("button_replace");
    waitFor("txt_gld_num");
    EXPECT_THAT(names(), testing::HasSubstr("guests for 300G?"));
    collect("button_1", "menu_homevisitorresult");
    waitForScene("menu_home");
    EXPECT_EQ(owned(kGold), 48210 - 300);
    // The names are compared as a whole, in their order, so one changed visitor is enough.
    EXPECT_NE(visitors(), before);
    EXPECT_EQ(count("@Spine"), 6u);

    // More than the 300 just paid is still not enough: with 599 gold the button leads to the
    // shortage and not to the question.
    setItem(kGold, 599);
    collect("button_replace", "menu_shopgoldshortage");
}

TEST_F(LivingHome, NobodyPaysMoreForVisitorsThanHeWasAsked) {
    constexpr int kVisitors = 86;
    // The price that the player was shown goes along with the request. 100 does not match what the
    // server charges now, so it refuses and takes nothing; 300 matches and is paid.
    tItemList::Instance().sendItemNum = 100;  // in a campaign that has ended since
    EXPECT_NE(request(kVisitors), 0);
    EXPECT_EQ(owned(kGold), 48210);
    tItemList::Instance().sendItemNum = 300;
    EXPECT_EQ(request(kVisitors), 0);
    EXPECT_EQ(owned(kGold), 48210 - 300);
}

TEST_F(LivingHome, FreeVisitorsComeByThemselvesAndLeaveTheHomeFree) {
    const std::string before = visitors();
    skip(4 * kHour);
    // Opened directly because the visitors come in first, so the home is not the scene that
    // appears next.
    open("home_root");
    waitForScene("menu_homevisitorresult");
    waitForScene("menu_home");
    EXPECT_NE(visitors(), before);
    EXPECT_EQ(owned(kGold), 48210);
    // A tap that leads on shows that the home has not stayed locked after the visitors' arrival.
    collect("button_mission", "menu_mission");
}

TEST_F(LivingHome, NobodyPaysForVisitorsWhomFreeOnesReplaceAtOnce) {
    enterHome();
    collect("button_replace", "menu_homevisitorconfirm");
    // The free visitors fall due while the question for 300 gold is open. Agreeing then brings
    // them without payment.
    skip(4 * kHour);
    collect("button_1", "menu_homevisitorresult");
    waitForScene("menu_home");
    EXPECT_EQ(owned(kGold), 48210);
    skip(6 * kHour);
    // Six hours after that round the next free one is due, and the button leads to the result
    // without asking a price.
    collect("button_replace", "menu_homevisitorresult");
    waitForScene("menu_home");
    EXPECT_EQ(owned(kGold), 48210);
}

TEST_F(LivingHome, FreeVisitorsWhoFallDueUnderTheCloudLeaveTheHomeFree) {
    enterHome();
    collect("button_replace", "menu_homevisitorconfirm");
    collect("button_1", "menu_homevisitorresult");
    // The time passes while the result still covers the home. The visitors who fall due then must
    // not lock it, and they arrive at the next return, here through button_home.
    skip(6 * kHour);
    waitForScene("menu_home");
    collect("button_mission", "menu_mission");
    collect("button_home", "menu_homevisitorresult");
}

TEST_F(LivingHome, TheFirstTouchOfANewDayBringsItsBonusAndMissions) {
    constexpr Vec2 kAnywhere{320, 568};
    // A longer limit than usual, since the bonus scenes and their animations follow one another
    // here.
    patience = 20;
    enterHome();
    collect("button_mission", "menu_mission");
    tap("button_sort_2");
    skip(kDay);
    // Gives the game two frames to see the new date before the touch that is to act on it.
    frames(2);
    tapAt(kAnywhere);
    // The steps of the new day in their order. Names repeat because several of these windows use
    // the same ones, so the list must not be shortened to the different names.
    for (const char* widget : {"panel_tutorial_locator/img_window", "panel_touch", "button_ok", "panel_touch",
                               "panel_tap", "button_ok", "button_ok", "panel_tap"})
        tap(widget);
    waitForScene("menu_home");
    collect("button_mission", "menu_mission");
    tap("button_sort_2");
    EXPECT_EQ(text("txt_5"), "16 hrs left");
    back();
    waitForScene("menu_home");

    // The second new day begins on the home itself, the first began in the missions. Both are
    // noticed at the next touch.
    skip(kDay);
    frames(2);
    tapAt(kAnywhere);
    waitForScene("menu_loginbonusspecialunit");
}

TEST_F(LivingHome, ANewDayThatTheServerRefusesLeavesTheHomeFreeAndComesLater) {
    enterHome();
    server.refuse("login");
    skip(kDay);
    // As above, the new date has to be seen before the touch; this time the touch ends in the
    // refusal's message.
    frames(2);
    tapAt({320, 568});
    tap("=OK");
    waitForScene("menu_home");
    collect("button_mission", "menu_mission");
    server.mend("login");
    // The missed login is made up for on the way back to the home, without another day having to
    // pass.
    collect("button_home", "menu_loginbonusspecialunit");
}

TEST_F(LivingHome, WhoStartsTheGameHasBegunTheDay) {
    skip(kDay);
    // The login at the start already counts for the new day, so no bonus stands between the home
    // and the tap on the missions.
    restart();
    enterHome();
    collect("button_mission", "menu_mission");
}

TEST_F(LivingHome, NoCampaignIsAnnouncedBeforeItBegins) {
    enterHome();
    EXPECT_FALSE(sees("txt_campaign"));
}

TEST_F(LivingHome, ACampaignForBeginnersIsNotPromisedToOthers) {
    // Find() hands out a pointer to const, so the cast is needed to limit the record in the loaded
    // table. It is done before the home opens and reads it.
    auto* campaign = const_cast<tCampaignParam*>(tCampaignParam::Find("cmp_guests"));
    campaign->restriction = campaign->restrictionCompare = campaign->restrictionValue = 1;  // up to rank 1
    skip(2 * kDay);
    change(R"({"status": {"li": "$now"}})");
    enterHome();
    // The same two days and two seconds do show the text in the next test, so its absence here is
    // due to the restriction.
    wait(2);
    EXPECT_FALSE(sees("txt_campaign"));
}

TEST_F(LivingHome, ACampaignBringsSeveralStarsAndCheapVisitors) {
    skip(2 * kDay);
    // Keeps away the two things that the skipped days would bring first: the free visitors and the
    // bonus of a new day.
    change(R"({"vis": {"ts": "$now+999"}, "status": {"li": "$now"}})");
    enterHome();
    wait(2);
    picture("campaign");
    EXPECT_EQ(text("txt_campaign"), "Guests for 100G!");
    EXPECT_EQ(count("img_starlight_effect"), 3u);
    collect("panel_starlight_region", "menu_homestarlightresult");
    // One tap gathers all three stars, each worth one gem.
    EXPECT_EQ(owned(kGem), 12 + 3);
    collect("button_replace", "menu_homevisitorconfirm");
    EXPECT_THAT(names(), testing::HasSubstr("guests for 100G?"));
    collect("button_1", "menu_homevisitorresult");
    EXPECT_EQ(owned(kGold), 48210 - 100);
}

TEST_F(LivingHome, AliensStayOnTheLawnWhileTheHomeIsHidden) {
    enterHome();
    // The place is the parent that carries the first figure, and it is this node that walks.
    Node *stage = find("panel_stage_node"), *place = find("@Spine")->getParent();
    const Vec2 start = place->getPosition();
    Node* hidden = stage->getParent();
    hidden->setPosition(100000, 100000);  // as the scene manager does
    patience = 120;
    waitUntil("a walk", [&] { return place->getPosition() != start; });
    wait(5);
    // The position is relative to the parent, so the shift of the hidden home does not enter into
    // it. The lawn reaches from 40 to 600 across and from 250 to 510 upwards; steps reckoned from
    // places on the screen would end far outside.
    EXPECT_TRUE(Rect(40, 250, 560, 260).contains(place->getPosition()));
}

TEST_F(LivingHome, AVisitorsPhotoLeadsToTheProfile) {
    enterHome();
    collect("panel_photo_touch[0]", "profile_detail");
    waitFor("txt_name_1");
    // Which visitor hangs in the first photo is left open, so the name only has to be among those
    // present. The added space makes its end count too.
    EXPECT_NE(visitors().find(text("txt_name_1") + " "), std::string::npos) << text("txt_name_1");
    collect("profile_detail/button_back", "menu_home");
}

TEST(HomeCursor, FadesAsTheOneInFrontComesNear) {
    // 30 lies a quarter of the way from 20 to 60, and a quarter of 255 is 63.75, cut to 63.
    EXPECT_EQ(CHomeRent::CursorOpacity(30, 20, 60), 63);
    EXPECT_EQ(CHomeRent::CursorOpacity(60, 20, 60), 255);
    // Equal limits leave no distance to divide by, and 10 still has to give a plain 0.
    EXPECT_EQ(CHomeRent::CursorOpacity(10, 20, 20), 0);
}

// --- Shortcuts ---

TEST_F(LivingHome, TheRaidsButtonTellsWhatWaitsAndGoesWithTheRaid) {
    const struct {
        const char* raid;
        bool button, countdown, points;
    } kCases[] = {
        {R"("eve": "evt_raid", "popt": "$now+4530")", true, true, true},
        {R"("eve": "evt_raid", "rsc": 1)", true, false, true},
        {R"("eve": "evt_over")", true, false, false},
        {R"("eve": "")", false, false, false},
    };
    enterHome();
    for (auto& each : kCases) {
        SCOPED_TRACE(each.raid);
        // The reply arrives while another scene covers the home, so the button has to be brought
        // up to date on the return.
        open("test_blank");
        reply(std::string(R"({"rdhm": {"sp": 2, "spm": 5, "spu": "$now", )") + each.raid + "}}");
        back();
        frames(5);
        EXPECT_EQ(sees("button_raid"), each.button);
        EXPECT_EQ(text("button_raid/txt_time").starts_with("75:"), each.countdown);
        // The points go with the raid and not with the button: evt_over still has the button but
        // shows no points.
        EXPECT_EQ(text("txt_sp_num") == "x 2", each.points);
    }
}

TEST_F(LivingHome, PointsComeBackOnTheOpenHome) {
    // Both clocks start now, so the half hour skipped below is worth exactly one point of each
    // kind.
    change(R"({"rdhm": {"sp": 2, "spm": 5, "spu": "$now"}, "status": {"bp": 1, "bpu": "$now"}})");
    enterHome();
    EXPECT_EQ(text("txt_sp_num") + text("txt_bp_num"), "x 2x 1");
    skip(kHour / 2);
    // No reply comes in between: the open home works out the new points from the time by itself.
    frames(2);
    EXPECT_EQ(text("txt_sp_num") + text("txt_bp_num"), "x 3x 2");
}

TEST_F(LivingHome, TheShopsOfferAndThePresentBoxOpenFromTheLawn) {
    enterHome();
    EXPECT_FALSE(sees("panel_shop")) << "the server offers nothing";
    open("test_blank");
    reply(R"({"lig": {"ct": 1, "li": [{"id": "gem0100", "lt": "$now+3600"}]}})");
    back();
    // The days do not come from lt, which lies an hour ahead.
    EXPECT_EQ(text("txt_duration"), "8 days left");
    collect("panel_shop/button_shop", "menu_shopgemconfirm");
    collect("menu_shopgemconfirm/button_1", "menu_home");
    collect("panel_present_region", "menu_presenttop");
}

// Runs the chooser alone, in a small screen written for it. The single panel in the file serves as
// the pattern for the pages, which are told apart by their texts, Events and Normal.
TEST_F(LivingHome, TheChooserOfPlanetsTurnsAndLeadsToTheQuests) {
    RefPtr<CMenuDialogBaseNode> screen = makeRef<CMenuDialogBaseNode>();
    screen->Initialize(screen.get(), device.write("planets.json", R"({"panel": "root", "children": [
        {"scroll": "scroll", "direction": "horizontal", "pos": [0, 400], "size": [640, 300], "children": [
            {"panel": "panel", "pos": [170, 0], "size": [300, 300], "children": [
                {"image": "img_planet", "size": [200, 200], "children": [{"panel": "panel_planet_touch"}]},
                {"text": "txt_planet"}]}]},
        {"panel": "panel_touch_2", "pos": [540, 400], "size": [100, 300], "z": 1}]})"));
    screen->Show(true);
    open("test_blank");
    CSceneManager::SearchScene("test_blank")->addChild(screen.get(), 1);
    // Declared after the screen it points into, so it is destroyed first.
    CHomeQuest chooser(screen.get());
    chooser.BuildView(screen->GetRoot(), kBegin);
    wait(0.1f);
    tap("panel_touch_2");
    wait(0.4f);
    // Called by hand, since no home is there to do it. The page in the middle has its full size
    // and the one that was turned away shrinks to 0.4.
    chooser.UpdateView(screen->GetRoot(), kBegin);
    EXPECT_FLOAT_EQ(find("panel=Events/img_planet")->getScale(), 1);
    EXPECT_FLOAT_EQ(find("panel=Normal/img_planet")->getScale(), 0.4f);
    collect("panel=Events/panel_planet_touch", "menu_quest_top");
}

// --- Banners ---

struct Banners : LivingHome {
    // The screen is 640 wide, so a page in view has its centre at 320. The margin of one allows
    // for rounding, and a banner that is not there counts as out of view.
    bool isInView(const std::string& banner) const {
        Node* page = find(banner);
        return page && std::abs(page->getWorldBox().center().x - 320) < 1;
    }
    void turnTo(const std::string& banner) {
        // Eight turns at most, so a missing banner cannot hang the test. It then returns without a
        // word, and the caller's next step has to notice.
        for (int turns = 0; turns < 8 && !isInView(banner); ++turns) {
            tap("panel_mask_right");
            // Lets the slide come to rest; halfway, the page's centre would not yet be at 320.
            wait(0.4f);
        }
    }
};

TEST_F(Banners, TurnByThemselvesUnlessHeld) {
    enterHome();
    wait(1);
    EXPECT_TRUE(isInView("bnr0001"));
    wait(2.5f);
    EXPECT_TRUE(isInView("bnr0002"));
    // Four seconds are longer than the first banner stayed, so without the finger on it the page
    // would have turned. Letting go then still counts as a tap.
    hold("bnr0002", 4);
    waitForScene("menu_gacha");
}

TEST_F(Banners, OneWithoutALinkDoesNothingAndATappedOneIsNoLongerNew) {
    enterHome();
    turnTo("bnr0005");
    tap("bnr0005");
    wait(0.3f);
    EXPECT_EQ(scene(), "menu_home");

    turnTo("bnr0004");
    EXPECT_TRUE(sees("bnr0004/img_bdg_1"));
    collect("bnr0004", "menu_breed_main");
    // The other badge has to be there after a restart, so the tap is remembered beyond the running
    // game.
    restart();
    enterHome();
    turnTo("bnr0004");
    EXPECT_TRUE(sees("bnr0004/img_bdg_2"));
    EXPECT_FALSE(sees("bnr0004/img_bdg_1"));
}

TEST_F(Banners, LeadWhereTheirLinksSay) {
    for (auto [banner, screen] : {std::pair{"bnr0001", "menu_quest_top"},
                                  {"bnr0003", "menu_shop"},
                                  {"bnr0007", "webview_eventnotice_w"}}) {
        // The last pass ended on another screen, and a new start brings the banners back to their
        // first page.
        restart();
        enterHome();
        turnTo(banner);
        collect(banner, screen);
    }
    // Left behind by bnr0007, which is why that banner comes last in the list.
    EXPECT_EQ(tUserStatus::Instance().webViewParam, "7");
}

// Asks for the records directly, without a screen. A banner may belong to more than one: bnr0004
// is the one for breeding and is also found on the home in the tests above.
TEST_F(Banners, EachScreenHasItsOwnWhileTheirEventsLast) {
    auto ids = [](unsigned range, Time now) {
        std::string all;
        for (auto* banner : CHomeBanner::CollectRecords(range, now)) all += std::string(banner->id) + " ";
        return all;
    };
    EXPECT_EQ(ids(CHomeBanner::kBreeding, kBegin), "bnr0004 ");
    EXPECT_TRUE(ids(CHomeBanner::kHome, kBegin).starts_with("bnr0001 bnr0002 bnr0003 "));
    // After 30 days bnr0001 and bnr0002 have dropped out, while bnr0003 and bnr0007 remain.
    EXPECT_EQ(ids(CHomeBanner::kHome, kBegin + 30 * kDay), "bnr0003 bnr0007 ");
}

}  // namespace
