// Making, keeping and losing friends.
#include "game/data/device/save_data.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/goods/present.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/routes/params/social/friend_request.h"
#include "game/net/network_manager.h"
#include "game/social/friend/communication.h"
#include "tests/social/social_test.h"

using testing::IsEmpty;

namespace {

using nsFriendCommunication::Kind;

// Drives the friend screens by taps, then checks both what they show and what the friend data or
// the server's record of requests hold. A test shapes the player's data with change or reply, or
// fills the singletons itself, and often opens its screen above test_blank so that leaving has a
// known end. AfterBreeding builds on Friends to stage breeding partners, while Bonds stands on the
// plainer GameTest and feeds in bond gains. A restart in some tests proves that a result outlives
// the running game.
struct Friends : SocialTest {
    // The two numbers always add up to 3, the count of sample friends, so the list is full either
    // way: 0 gives 3 and 0, 50 gives -47 and 50. Only the share of bought slots differs, and with
    // 50 no more room is offered.
    void fillList(int boughtSlots) {
        change(R"({"status": {"fm": )" + std::to_string(3 - boughtSlots) + R"(, "bfm": )" +
               std::to_string(boughtSlots) + "}}");
    }
};

TEST_F(Friends, TheInboxAcceptsAndRefuses) {
    change(R"({"rfrrq": {"ct": 1, "bmx": "100", "li": [{"person": "100000012"}]}})");
    openFriends("button_2", "menu_friendacceptlist");
    picture("inbox");
    EXPECT_EQ(listed(), "Bo Ines");
    EXPECT_EQ(text("scroll/panel_1=Bo/txt_syo"), "Wants to be your best friend.");

    tap("scroll/panel_1=Ines/button_2");
    waitForScene("friend_communication");
    back();
    waitForScene("menu_friendacceptlist");
    EXPECT_THAT(server.requests("friend/refusal"), IsEmpty());
    tap("scroll/panel_1=Ines/button_2");
    EXPECT_EQ(confirm("friend_communication"), "Refuse this request?");
    EXPECT_EQ(confirm("menu_friendaccept"), "You have refused the request.");
    waitForScene("menu_friendacceptlist");
    EXPECT_EQ(listed(), "Bo");

    tap("scroll/panel_1=Bo/button_1");
    EXPECT_EQ(confirm("menu_friendaccept"), "Bo is your best friend now!");
    waitForScene("menu_friendacceptlist");
    EXPECT_TRUE(sees("img_txtfrm"));
    back();
    waitForScene("menu_friendtop");
    EXPECT_FALSE(sees("menu_friendtop/button_2/img_bdg"));

    restart();
    // Bo moves from friends to realFriends and is expected behind Mira, which is why index 1 below
    // is his.
    EXPECT_EQ(namesOf(tFriend::Instance().realFriends), "Mira Bo");
    EXPECT_EQ(tFriend::Instance().realFriends[1]->bondPoint, 40u) << "the bond goes along";
    EXPECT_EQ(namesOf(tFriend::Instance().friends), "Ada");
}

TEST_F(Friends, TheListKeepsItsOrderAndShowsNewcomersOnce) {
    openFriends("button_1", "friendpreviewlist");
    picture("list");
    EXPECT_EQ(listed(), "Bo Mira Ada");
    EXPECT_EQ(text("txt_top_2"), "3/31");
    // All three rows carry the badge on this first visit; after the restart below the count is 0.
    EXPECT_EQ(count("scroll/panel_1/img_bdg"), 3u);
    // The 3 is Mira's bond level: 230 points at 100 a level make two full levels, counted from 1.
    EXPECT_EQ(text("scroll/panel_1=Mira/txt_ym") + " " + text("scroll/panel_1=Mira/txt_bar_num"),
              "Best friend 3");

    tap("button_sort_2");
    EXPECT_EQ(listed(), "Ada Mira Bo");
    tap("button_sort_1");
    wait(0.3f);
    picture("sort");
    back();
    wait(0.3f);
    EXPECT_EQ(listed(), "Ada Mira Bo") << "the key only closes the dialog";
    tap("button_sort_1");
    tap("=Bond");
    wait(0.3f);
    // From the most points down: Mira 230, Ada 120, Bo 40.
    EXPECT_EQ(listed(), "Mira Ada Bo");
    back();
    waitForScene("menu_friendtop");

    restart();
    openFriends("button_1", "friendpreviewlist");
    EXPECT_EQ(listed(), "Mira Ada Bo");
    EXPECT_EQ(text("button_sort_1") + " " + text("txt_sort_2"), "Bond Desc");
    EXPECT_EQ(count("scroll/panel_1/img_bdg"), 0u);
}

TEST_F(Friends, TheRankingLeadsBackToThem) {
    openFriends("button_4", "menu_dextop");
    tap("button_back");
    waitForScene("menu_friendtop");
}

TEST_F(Friends, AFullListSendsNothingAndOffersRoom) {
    fillList(0);
    open("test_blank");
    nsFriendCommunication::PushScene(Kind::Request, "100000018", "Kasimir");
    waitFor("=Your friend list is full.");
    wait(0.3f);
    picture("full");
    tap("button_2");
    waitForScene("menu_shopfriendconfirm");
    wait(0.3f);
    back();
    waitForScene("test_blank");

    fillList(50);
    nsFriendCommunication::PushScene(Kind::Request, "100000018", "Kasimir");
    waitFor("=Your friend list is full.");
    EXPECT_FALSE(sees("button_2"));
    tap("button_1");
    waitForScene("test_blank");
    EXPECT_THAT(server.requests("friend/request"), IsEmpty());

    fillList(0);
    nsFriendCommunication::PushScene(Kind::Accept, "100000015", "Ines");
    waitForScene("menu_friendaccept");
    tap("button_2");
    waitForScene("menu_shopfriendconfirm");
    wait(0.3f);
    back();
    waitForScene("test_blank");
    EXPECT_EQ(namesOf(tFriend::Instance().requestsReceived), "Ines");
}

TEST_F(Friends, EachAnswerOfTheServerHasItsWords) {
    // The name passed in looks like a format mark with markup, and the last case proves that it
    // reaches the message untouched. Kasimir, in the second case, has sent no request that could
    // be accepted.
    const struct {
        Kind kind;
        const char *id, *words;
    } cases[] = {
        {Kind::Request, "100000011", "You are best friends already."},
        {Kind::Accept, "100000018", "That request is no longer there."},
        {Kind::Request, "100000014", "You have asked already."},
        {Kind::ProfileAccept, "100000015", "%s[BR] is your friend now!"},
    };
    open("test_blank");
    for (auto& each : cases) {
        nsFriendCommunication::PushScene(each.kind, each.id, "%s[BR]");
        EXPECT_EQ(confirm("menu_friendaccept"), each.words);
        waitForScene("test_blank");
    }
    // Sets the answer by hand: 12 has no words of its own, so the message prints the number.
    tFriend::Instance().friendResult = 12;
    open("menu_friendaccept");
    EXPECT_EQ(confirm("menu_friendaccept"), "Unexpected error.\nFriend Connection Response No. =  12");
}

TEST_F(Friends, HelpersWhoAreChosenAreAskedAtOnce) {
    reply(
        R"({"frsh": {"ct": 4, "li": [{"id": "100000012", "na": "Bo", "clict": 1, "cli": [{"ch": "cha0001"}]},
        {"id": "100000018", "na": "Kasimir", "clict": 1, "cli": [{"ch": "cha0001"}]},
        {"id": "100000019", "na": "Lotte", "clict": 1, "cli": [{"ch": "cha0003"}]},
        {"id": "100000020", "na": "Nils", "clict": 1, "cli": [{"ch": "cha0005"}]}]}})");
    open("test_blank");
    // Bo is among the four results but is a friend already, so the list leaves him out. The other
    // three start out chosen; button_2 takes Lotte off, and button_back then sends the remaining 2
    // requests.
    open("menu_friendrequest", CFriendRequestParam::create(tFriend::Instance().searchResults));
    tap("scroll/panel_1=Lotte/button_2");
    picture("choice");
    EXPECT_EQ(listed(), "Kasimir Lotte Nils");
    tap("button_back");
    EXPECT_EQ(confirm("menu_friendrequestsuccess"), "Requests sent\nto 2 players.");
    waitForScene("test_blank");
    EXPECT_EQ(namesOf(tFriend::Instance().requestsSent), "Theo Kasimir Nils");
}

TEST_F(Friends, AHelperOfAQuestComesCloserUntilTheDaysPresent) {
    change(R"({"fri": {"li": {"100000012": {"bp": "70"}}}})");
    const size_t presents = tPresentBox::Instance().presents.size();
    // Bo starts from 70 and gains 20 a quest: 90, then 110, which passes 100 and fills the gauge.
    // The third quest adds nothing to a full gauge, so one present arrives in all.
    for (unsigned points : {90, 110, 110}) {
        tQuestGameData::Instance().stageId = "stg01000101";
        for (int action : {7, 8}) {  // its start and its end
            tQuestGameData::Instance().failureHelpers = {tFriend::Instance().friends[0]};
            CNetworkManager::mpInstance->SetActionAuto(action, nullptr, false);
            waitUntil("the answer", [] { return !CNetworkManager::mpInstance->IsBusy(); });
        }
        EXPECT_EQ(tFriend::Instance().friends[0]->bondPoint, points);
        EXPECT_EQ(tFriend::Instance().friends[0]->IsKizunaMax(), points == 110) << "a full gauge for the day";
    }
    EXPECT_EQ(tPresentBox::Instance().presents.size(), presents + 1);
}

struct AfterBreeding : Friends {
    // Fills the breeding result by hand, as no breeding takes place here. partner refers into
    // targets and is done with before the next emplace_back.
    void meet(int matchState, std::initializer_list<std::pair<const char*, const char*>> partners) {
        enterHome();
        tUserBreed::Instance().matchState = matchState;
        for (auto [id, name] : partners) {
            tBreedTargetResult& partner = tUserBreed::Instance().targets.emplace_back();
            partner.userId = id;
            partner.name = name;
            partner.charaId = "cha0003";
            partner.charaLevel = 7;
        }
        open("breed_friend_relation");
        wait(0.2f);
        picture("choice");
    }
};

TEST_F(AfterBreeding, WhoWasMetOnTheSpotIsAskedToBeARealFriend) {
    meet(0, {{"100000018", "Kasimir"}, {"100000019", "Lotte"}});
    EXPECT_EQ(text("txt_mtittle1"), "Best friend request");
    tap("panel_1=Kasimir/button_2");
    tap("panel_buttons/button_1");
    // The message comes up inside breed_friend_relation, the scene that confirm waits for, so
    // confirm alone could read the text too early.
    waitFor("txt_main");
    EXPECT_EQ(confirm("breed_friend_relation"), "Friend request sent to Lotte.");
    waitForScene("menu_eggdetail");
    EXPECT_EQ(namesOf(tFriend::Instance().realRequestsSent), "Lotte");
}

TEST_F(AfterBreeding, ARequestThatTheServerRefusesIsNotSaidToBeSent) {
    // Ines has asked already, so the server turns this request down. The egg follows all the same.
    meet(1, {{"100000015", "Ines"}});
    tap("panel_buttons/button_1");
    waitFor("txt_main");
    EXPECT_EQ(confirm("breed_friend_relation"), "They have asked you already.\nLook at your requests.");
    waitForScene("menu_eggdetail");
}

TEST_F(AfterBreeding, AListThatCantGrowLeadsStraightToTheEgg) {
    fillList(50);
    meet(1, {{"100000018", "Kasimir"}});
    EXPECT_TRUE(sees("breed_friend_relation/txt_1"));
    EXPECT_FALSE(sees("panel/button_1"));
    tap("panel_buttons/button_1");
    waitForScene("menu_eggdetail");
    EXPECT_THAT(server.requests("friend/request"), IsEmpty());
}

struct Bonds : GameTest {
    // Mira has 230 points, Ada 120; a level takes 100.
    void grow(int mira, int ada) {
        // The stored points already include these gains, so the screen starts from the difference:
        // with 40, Mira goes from 190 to 230, level 2 to 3; with 30, Ada goes from 90 to 120,
        // level 1 to 2. Nobody on the list is 100000099, so three gains make two rows.
        tFriend::Instance().bondGains = {
            {"100000011", uint32_t(mira)}, {"100000099", 50}, {"100000013", uint32_t(ada)}};
        open("test_blank");
        open("menu_friendbond");
    }
};

TEST_F(Bonds, GrowAndBringThePresentOfEachLevelPassed) {
    grow(40, 30);
    wait(0.2f);
    EXPECT_EQ(count("scroll/panel_1"), 2u);
    EXPECT_EQ(text("scroll/panel_1=Mira/txt_bar_num"), "2");
    back();
    wait(0.2f);
    picture("growing");
    waitForScene("menu_friend_bondreward");
    wait(0.3f);
    picture("presents");
    EXPECT_EQ(text("scroll/panel_1=Mira/txt_bar_num"), "3");
    // By points alone the bar would stand at 30 of 100; a level just passed shows it full instead.
    EXPECT_EQ(dynamic_cast<LoadingBar*>(find("scroll/panel_1=Mira/bar_kizuna"))->getPercent(), 100)
        << "for the rest of the day";
    EXPECT_EQ(text("panel_icon_2/txt_icon") + text("panel_icon_1/txt_icon"), "x1000x5");
    EXPECT_FALSE(sees("panel_icon_3"));
    tap("button_ok");
    tap("button_back");
    waitForScene("test_blank");
}

TEST_F(Bonds, ATapSkipsToTheEnd) {
    grow(230, 0);
    tap("panel_touch");
    // Running just three frames demands that the reward screen comes at once, not at the end of
    // the growing from level 1 to 3.
    frames(3);
    EXPECT_EQ(scene(), "menu_friend_bondreward");
    EXPECT_EQ(text("scroll/panel_1=Mira/txt_bar_num"), "3");
}

}  // namespace
