// Twitter, with the test in the place of the Android side.
#include "engine/platform/android.h"
#include "engine/platform/files.h"
#include "engine/render/texture.h"
#include "engine/scene/engine.h"
#include "game/app/platform/java.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/data/device/save_data.h"
#include "game/menu/routes/menu_events.h"
#include "game/menu/routes/params/social/twitter_account.h"
#include "game/menu/routes/resets.h"
#include "game/social/twitter/follow_bonus_rules.h"
#include "tests/social/social_test.h"

using android::Numbers;
using nsSNSProfileData::CTwitterManager;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr int64_t kOwnId = 7001;
constexpr int kOk = 200, kTooOften = 429;

// Plays the Java side: the arguments must stand in the order and with the types of the native
// callback, hence the int64_t and std::string in the lists below.
void answer(const char* method, std::vector<android::Value> arguments) {
    android::callNative(java::kPackage + std::string("TwitterManager"), method, arguments);
}

// Filters a copy of the recorded calls and keeps their order, so back() is the latest call of that
// method.
std::vector<android::Call> calls(const std::string& method) {
    auto all = android::getCalls();
    std::erase_if(all, [&](auto& call) { return call.method != method; });
    return all;
}

// The text is the third argument of the posting call; without a tweet the result is empty, so a
// comparison fails instead of reading past the end.
std::string lastTweet() {
    auto tweets = calls("startPostingTwitterDirect");
    return tweets.empty() ? "" : std::get<std::string>(tweets.back().arguments[2]);
}

// Only result 0 carries the player's id: answerLogin(4) sends {0, 4}. The int64_t() keeps both
// branches of the same type.
void answerLogin(int result) {
    answer("SaveTwitterUserIdResultCallbackJNI", {result ? int64_t() : kOwnId, result});
}

struct Twitter : SocialTest {
    // Needs a step before it that leads to twitter_auth. Token and secret come before the result,
    // because the result is what ends the wait for the login.
    void acceptLogin() {
        waitForScene("twitter_auth");
        answer("SaveTwitterAccessTokenJNI", {std::string("token")});
        answer("SaveTwitterAccessTokenSecretJNI", {std::string("secret")});
        answerLogin(0);
        waitForScene("menu_twitterbase_t");
        EXPECT_EQ(confirm("twitter_auth"), "You are logged in to Twitter.");
    }
    void logIn() {
        open("test_blank");
        open("twitter_auth");
        acceptLogin();
    }
    // Mira is a friend and Lotte plays; the two others don't.
    void answerContacts() {
        // The two requests follow each other, so each answer waits for the scene that asks for it.
        // An answer sent earlier would find nobody waiting.
        waitForScene("get_twitter_following_userid_t");
        answer("GetFollowingUserIDResultCallbackJNI",
               {Numbers{7011, 7019, 8001, 8002}, std::string(), std::string(), kOk});
        waitForScene("get_twitter_lookup_user_t");
        const std::pair<int64_t, std::string> accounts[] = {
            {7011, "mira"}, {7019, "lotte"}, {8002, "zed"}, {8001, "yan"}};
        // The look-up answers with one call per account, in another order than the ids above. The
        // flag for the last one is true for 8001 alone, which is why yan ends the list.
        for (auto& [id, name] : accounts)
            answer("GetLookupUserResultCallbackJNI", {id, "Name of " + name, name, false, id == 8001, kOk});
    }
};

TEST_F(Twitter, ALoginLeadsOnToTheTweetAndALogoutForgetsIt) {
    openFriends("button_5", "twitter_auth");
    acceptLogin();
    waitForScene("menu_tweet_dialog");
    wait(0.3f);
    picture("tweet");
    EXPECT_TRUE(sees("button_camera"));
    const std::string shown = text("menu_tweet_dialog/txt");
    tap("button_1");
    waitForScene("menu_friendtop");
    // The tweet is the text of the dialog, a new line and the time in brackets. Comparing only up
    // to the date leaves the time of day open.
    EXPECT_THAT(lastTweet(), testing::StartsWith(shown + "\n(2026/01/15 "));
    EXPECT_EQ(server.requests("mission/clear").size(), 1u);
    EXPECT_TRUE(tUserStatus::Instance().IsSNSLink_Twitter());

    open("twitter_logout");
    waitForScene("menu_friendtop");
    // The running manager and the save data each hold a part of the login, so both are checked
    // after the logout.
    EXPECT_FALSE(CTwitterManager::mpInstance->IsSNSLogined());
    EXPECT_FALSE(tSaveData::Instance().IsExsitTwitterToken());
    EXPECT_FALSE(sees("button_camera"));
    EXPECT_TRUE(sees("panel_twitter"));
}

TEST_F(Twitter, TheStatusBarShowsTheWayToALoginUntilThereIsOne) {
    enterHome();
    tap("panel_twitter");
    waitForScene("menutop");
    tap("button_twitter");
    acceptLogin();
    waitForScene("menutop");
    EXPECT_FALSE(sees("panel_twitter"));
    tap("menutop/button_back");
    waitForScene("menu_home");
}

TEST_F(Twitter, ALoginThatFailsOrIsGivenUpLeavesAScreenThatWorks) {
    openFriends("button_5", "twitter_auth");
    picture("waiting");
    tap("=Cancel");
    // The success arrives after Cancel and must change nothing: the message is still "Cancelled."
    // and the manager stays logged out.
    answerLogin(0);  // too late
    EXPECT_EQ(confirm("twitter_auth"), "Cancelled.");
    EXPECT_FALSE(CTwitterManager::mpInstance->IsSNSLogined());

    tap("menu_friendtop/button_5");
    waitForScene("twitter_auth");
    answerLogin(4);
    EXPECT_EQ(confirm("twitter_auth"), "Twitter does not answer.");
    tap("menu_friendtop/button_1");
    waitForScene("friendpreviewlist");
    // Neither the cancelled nor the failed login may reach the server.
    EXPECT_THAT(server.requests("status/sns_login"), IsEmpty());
}

TEST_F(Twitter, TheNextStartLogsInSilentlyButNotAfterAHandOver) {
    logIn();
    // The way to the menu rests there.
    standIn({"menu_loginbonusscheduler"});
    tSaveData::Instance().SetResourceVersion(20);
    open("title_to_menu");
    // logIn() has already made one startTwitter call, so the second is the one the start makes by
    // itself, without a tap.
    waitUntil("the silent login", [] { return calls("startTwitter").size() == 2; });
    answerLogin(0);
    frames(2);
    EXPECT_EQ(tUserStatus::Instance().twitterId, "7001");

    // Takes the open scenes away before the hand-over, after which the access token must have been
    // reset exactly once.
    CSceneManager::_PopRepeatStable("", nullptr, false);
    CGameTool::ModelChange();
    EXPECT_EQ(calls("ResetAccessToken").size(), 1u);
    EXPECT_FALSE(sees("button_camera"));
}

TEST_F(Twitter, ALoginFromTheChoiceOfPicturesChoosesTheIconUnlessTheEditIsCancelled) {
    open("test_blank");
    // Cancel has to come first: it must leave picture 1. After OK the picture is 101, and a
    // cancelled edit could no longer be told from an accepted one.
    for (auto [button, image] : {std::pair{"button_cancel", "1"}, {"button_ok", "101"}}) {
        // Without an id the tap on button_101 leads to the login in the second round too;
        // acceptLogin() would otherwise wait in vain.
        tUserStatus::Instance().twitterId.clear();
        open("menu_profile_edit");
        tap("img_icon_thumbnail");
        tap("button_101");
        acceptLogin();
        waitForScene("menu_profile_edit");
        tap(button);
        waitForScene("test_blank");
        EXPECT_EQ(onServer()["status"]["ict"].Text(), image);
        EXPECT_EQ(std::to_string(tUserStatus::Instance().profileImage), image);
    }
}

TEST_F(Twitter, WhoDoesNotPlayIsInvitedOnce) {
    openFriends("img_icn_twitter", "menu_friendinvite_twitter");
    picture("logged_out");
    tap("=Log in");
    acceptLogin();
    answerContacts();
    waitFor("=yan");
    // Of the four contacts only 8001 and 8002 don't play, so two can be invited.
    EXPECT_EQ(count("scroll/panel_1/txt_id"), 2u);
    tap("scroll/panel_1=zed");
    waitForScene("menu_tweet_dialog");
    wait(0.3f);
    picture("invitation");
    tap("button_1");
    waitFor("scroll/panel_1=zed/txt_finish");
    wait(0.3f);
    picture("invited");
    EXPECT_THAT(lastTweet(), HasSubstr("\n@zed\n("));
    EXPECT_EQ(text("txt_limit"), "Invitations left today: 9");
    // A second tap on zed must not open the tweet dialog again; the frames after it give a dialog
    // the time to appear.
    tapAt(find("scroll/panel_1=zed")->getWorldBox().center());
    frames(3);
    EXPECT_EQ(scene(), "menu_friendinvite_twitter");
}

TEST_F(Twitter, WhoPlaysCanBeAsked) {
    logIn();
    open("menu_friendrequest_twitter");
    answerContacts();
    waitFor("=@lotte");
    wait(0.2f);
    // Mira plays as well but is a friend already, and the other two don't play, which leaves
    // Lotte.
    EXPECT_EQ(listed(), "Lotte");
    tap("=Send request");
    confirm("menu_friendaccept");
    waitFor("=Request sent");
    picture("asked");
}

TEST_F(Twitter, ALookUpThatFailsIsToldOnceAndLeavesAnEmptyList) {
    logIn();
    // The first round fails when the followed ids are asked for, the second one step later, when
    // those accounts are looked up.
    for (bool atFirstStep : {true, false}) {
        open("menu_friendinvite_twitter");
        waitForScene("get_twitter_following_userid_t");
        answer("GetFollowingUserIDResultCallbackJNI",
               {Numbers{8001, 8002}, std::string(), std::string(), atFirstStep ? kTooOften : kOk});
        if (!atFirstStep) {
            waitForScene("get_twitter_lookup_user_t");
            // Both accounts fail, yet one tap on button_1 must be enough to get to the empty list.
            for (bool last : {false, true})
                answer("GetLookupUserResultCallbackJNI",
                       {int64_t(), std::string(), std::string(), false, last, kTooOften});
        }
        waitFor("txt_main");
        EXPECT_THAT(text("txt_main"), HasSubstr("too often"));
        tap("button_1");
        waitFor("img_txtfrm_1");
        tap("button_back");
        // The scene must be off the stack before the next round opens it anew.
        waitUntil("the way back", [] { return !CSceneManager::SearchScene("menu_friendinvite_twitter"); });
    }
}

TEST_F(Twitter, TheFollowBonusComesOnceAWeek) {
    auto answerRelations = [this](int status) {
        waitForScene("menu_twitterfriendship_t");
        // Ids and relations belong together by position: 7011 is "followed_by", 7012 both, 7013
        // "following". The 3 is their number.
        answer("GetLookupFriendshipResultCallbackJNI",
               {Numbers{7011, 7012, 7013},
                android::Texts{"followed_by", "following:followed_by", "following"}, 3, status});
        waitForScene("menu_friendtwitterfollowbonus");
    };
    // 1209600 is 14 * 86400 seconds. At that age Ada is still listed but brings no icon, as the
    // counts below show.
    change(R"({"fri": {"li": {"100000013": {"ll": "$now-1209600"}}}})");  // Ada, for exactly two weeks
    openFriends("button_6", "menu_friendtwitterfollowbonuslogin");
    picture("prompt");
    // Leaving the prompt must not use it up: the same button brings it again.
    tap("button_2");
    tap("menu_friendtop/button_6");
    tap("=Log in");
    acceptLogin();
    // A failed look-up still opens the bonus screen, with a message. The next visit has to ask
    // again, which the second answerRelations() waits for.
    answerRelations(kTooOften);
    EXPECT_THAT(text("img_txtfrm_2"), HasSubstr("does not answer"));
    back();

    tap("menu_friendtop/button_6");
    answerRelations(kOk);
    wait(0.3f);
    picture("bonus");
    EXPECT_EQ(listed(), "Bo Mira Ada");
    EXPECT_EQ(count("scroll/panel_1=Bo/img_icon"), 3u);
    EXPECT_EQ(count("scroll/panel_1=Ada/img_icon"), 0u);
    tap("scroll/panel_1=Mira/button_1");
    EXPECT_EQ(calls("ShowTimeline").size(), 1u);

    const int before = owned("itm0201");
    tap("button_receive");
    waitFor("panel_icon_2/=x5");
    tap("button_ok");
    waitFor("scroll/panel_1=Bo/txt_accept");
    wait(0.3f);
    picture("taken");
    EXPECT_EQ(owned("itm0201"), before + 5);
    // The test plays on Thursday, 15 January 2026, and the week turns on Monday the 19th at 03:05,
    // so three whole days and a part are left.
    EXPECT_EQ(text("img_txtfrm"), "Next bonus: 3 days left");
    EXPECT_FALSE(static_cast<Widget*>(find("button_receive"))->isEnabled());
}

TEST_F(GameTest, TheBonusWeekBeginsOnMondayMorning) {
    constexpr Time kReset = 1768187100, kWeek = 7 * 86400;  // 2026-01-12 03:05
    // From the reset to one second before the next, kReset + 604799, the same Monday counts. One
    // second before kReset belongs to the week of 5 January.
    for (Time since : {Time(0), Time(3600), 6 * Time(86400), kWeek - 1})
        EXPECT_EQ(nsFollowBonus::GetReceiptTime(kReset + since), kReset) << since;
    EXPECT_EQ(nsFollowBonus::GetReceiptTime(kReset - 1), kReset - kWeek);
}

TEST_F(GameTest, AnAccountIsChosenForTheLogin) {
    open("twitter_account", CTwitterAccountParam::create(std::vector<nsTwitter::tAccount>{
                                {1, "First", "@first"}, {2, "Second", "@second", false, true}}));
    wait(0.2f);
    picture("accounts");
    EXPECT_TRUE(sees("scroll/panel_1=Second/img_window_on"));
    tap("scroll/panel_1=First");
    // Second was marked when the screen opened; choosing First must take the mark away, so that
    // one account is chosen at a time.
    EXPECT_FALSE(sees("scroll/panel_1=Second/img_window_on"));
    tap("button_1");
    waitForScene("twitter_auth");
}

struct Icons : GameTest {
    // The same number as kOwnId, so that a profile delivered for kOwnId is the player's own.
    Icons() { tUserStatus::Instance().twitterId = "7001"; }
    void ask(const std::string& id) {
        // The answer comes after ask() has returned, so the id is captured as a copy. The log
        // keeps the order in which answers arrive.
        CTwitterManager::mpInstance->RequestData(id, makeRef<Node>(), [=, this](bool success, auto info) {
            log += id + (success ? ":" + info.iconFile + " " : " failed ");
        });
    }
    // The start of the fetch is confirmed first, then one profile follows; the frames between let
    // the game take in each answer.
    void deliver(int64_t id, const std::string& file, int result) {
        answer("StartupGetProfilesTwitterResultCallbackJNI", {0});
        frames(1);
        answer("GetProfileTwitterResultCallbackJNI",
               {id, std::string("a"), std::string("b"), file, false, result});
        frames(1);
    }
    std::string log;
};

TEST_F(Icons, AreFetchedOnceForAllWhoAskAndAgainAfterAnError) {
    for (auto* id : {"11", "12", "11", "13"}) ask(id);
    wait(1);
    deliver(11, "twittericon_0.png", 0);
    deliver(12, "", 5);  // suspended
    deliver(13, "", 4);
    wait(1);
    // Both who asked for 11 get the one delivery. Result 5 counts as a success without a file,
    // result 4 as a failure, and the failure is told before the icons.
    EXPECT_EQ(log, "13 failed 11:twittericon_0.png 11:twittericon_0.png 12: ");
    // The last request names 13 alone: the failed id is fetched again, the delivered ones are not.
    EXPECT_EQ(calls("startupGetProfilesTwitter").back().arguments[0], android::Value(Numbers{13}));
}

TEST_F(Icons, TakeThePlaceOfTheLogoUnlessThePlayerHasChosenAnotherPicture) {
    open("glmenu");
    auto* picture = static_cast<ImageView*>(find("img_icon_1"));
    auto choose = [&](eProfileImage image) {
        tUserStatus::Instance().profileImage = image;
        CGameTool::MenuData::UpdateGlobalMenu(false);
        frames(3);
    };
    const std::string icon = FileUtils::get().getWritablePath() + "twittericon_0.png";
    // The icon has to exist as a real picture, since the view loads it from this path at the end.
    Bitmap::create(8, 8).savePng(icon);
    choose(nsSNSProfileData::kTwitter);
    wait(1);
    EXPECT_EQ(picture->getPictureName(), "UI/icn_sns03.png");
    choose(0);
    // The icon arrives while another picture is chosen, and that picture must stay.
    deliver(kOwnId, "twittericon_0.png", 0);
    wait(1.1f);
    EXPECT_EQ(picture->getPictureName(), "UI/profile/prf_icn_m01.png");
    choose(nsSNSProfileData::kTwitter);
    wait(1.1f);
    EXPECT_EQ(picture->getPictureName(), icon);
}

// With graphics, for the picture.
struct Camera : testing::Test, Visitor {
    Camera() {
        testsNeedOwnProcess = true;
        // A quarter of the size, 160 x 284, is enough unless pictures are wanted.
        start({.window = Size(640, 1136) * (std::getenv("VEXA_PICTURES") ? 1 : 0.25f)});
    }
    void report(const std::string& failure) override { ADD_FAILURE() << failure; }
    TestFolder device;
};

TEST_F(Camera, TweetsTheScreenWhileTheGameIsPausedButNotTheSameWordsTwice) {
    open("test_blank");
    CTwitterManager::mpInstance->TrySNSLogin(0, nullptr, true);
    answerLogin(0);
    // Speed 0 is the pause; the camera, the text field and the tweet have to work all the same.
    Engine::get().setSpeed(0);
    // The font has no letter for the emoji, which the tweet shows as "*". Without this line
    // checkMissing() would report it.
    mayMiss("letter: U+1F600 *");
    auto post = [this] {
        tap("button_camera");
        tap("img_well");
        type("Look \U0001F600");
        tapAt({320, 20});
        if (const char* folder = std::getenv("VEXA_PICTURES")) save(folder + std::string("/Camera.png"));
        tap("=Tweet");
        wait(0.4f);
    };
    post();
    EXPECT_EQ(lastTweet(), "Look *\n\n#quorvalune\nhttps://www.example.org/quorvalune");
    EXPECT_TRUE(files::isFile(FileUtils::get().getWritablePath() + "screenshot.png"));
    EXPECT_FALSE(sees("img_screenshot"));
    EXPECT_FALSE(static_cast<Widget*>(find("button_camera"))->isEnabled());

    // Five seconds later the button can be tapped again, but the same words are refused and the
    // number of posts stays 1.
    skip(5);
    post();
    EXPECT_THAT(text("txt_main"), HasSubstr("after 2 hr"));
    EXPECT_EQ(calls("startPostingTwitterDirect").size(), 1u);
    // GameTest does this in its destructor; this fixture isn't one, so the test must ask itself.
    checkMissing();
}

}  // namespace
