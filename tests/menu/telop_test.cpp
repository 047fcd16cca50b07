// The ticker in the menu bar: whose turn it is, and that everything can be read.
#include "game/data/user/telop.h"
#include "game/data/user/people/friend.h"
#include "game/menu/bars/telop_queue.h"
#include "tests/support/game_test.h"

namespace {

// Fills the global lists of notices and friends and checks who gets a turn in the ticker, first on
// CTelopQueue alone and then in the bar of the home screen. A queue needs Choose() for the notices
// and MeetPlayers() for the comments before Next() hands out entries. The queue tests pass the
// time in, so they can let a notice run out without waiting.
constexpr Time kNow = Visitor::kBegin, kDay = 86400;

std::shared_ptr<tFriendData> player(const std::string& id, Time commentTime = 0) {
    auto player = std::make_shared<tFriendData>();
    player->userId = id;
    player->name = "Ada";
    player->comment = "Never trust a bun.";
    player->commentTime = static_cast<uint32_t>(commentTime);
    return player;
}

struct Ticker : GameTest {
    // Both lists are singletons and outlive a test; leftovers would get turns of their own.
    Ticker() {
        tTelopList::Instance() = {};
        tFriend::Instance() = {};
    }
    // As long as something moves in.
    void openHome() {
        open("home_root");
        waitForScene("menu_home");
    }
    // Writes the user id for a comment and the text for a notice. The queue keeps its place
    // between calls, so a second call goes on where the first stopped.
    std::string turns(CTelopQueue& queue, Time now, int count) {
        std::string log;
        while (count-- > 0) {
            auto entry = queue.Next(now);
            log += (entry.player ? entry.player->userId : entry.notice) + " ";
        }
        return log;
    }
};

TEST_F(Ticker, TellsNoticesThenFreshCommentsThenOthers) {
    tTelopList::Instance().telops = {{"soon over", kNow + 60}, {"over", kNow}};
    tTelopList::Instance().friendTelops = {{"lasting", 0}};
    tTelopList::Instance().systemTelops = {{"maintenance", kNow + 60}};
    tFriend& known = tFriend::Instance();
    known.friends = {player("older", kNow - 2 * kDay), player("silent", kNow - 30 * kDay),
                     player("ahead", kNow + 10), player("fresh", kNow - kDay)};
    CTelopQueue queue;
    queue.Choose(kNow);
    queue.MeetPlayers();
    // "over" ends exactly at kNow and no longer counts, while an end of 0 means no end. Of the
    // comments, the one from 30 days ago and the one 10 seconds ahead are left out, and the newer
    // of the other two comes first. After five entries the round starts again.
    EXPECT_EQ(turns(queue, kNow, 6), "soon over maintenance lasting fresh older soon over ");

    known.friends = {player("fresh", kNow - kDay)};
    queue.MeetPlayers();
    // No new Choose() is needed for this: Next() itself passes over the two notices that end at
    // kNow + 60.
    EXPECT_EQ(turns(queue, kNow + 60, 3), "lasting fresh lasting ") << "what is over or gone is left out";

    known.friends.clear();
    known.telopPlayers = {player("stranger")};
    queue.Choose(kNow);
    queue.MeetPlayers();
    // Without friends, telopPlayers fill the places. The stranger's comment time is 0, and it gets
    // its turn all the same.
    EXPECT_EQ(turns(queue, kNow + 60, 3), "lasting stranger lasting ");
}

TEST_F(Ticker, RunsThroughLongNoticesAndGoesOn) {
    std::string text =
        "This notice is so long that it has to be run through the bar from one end to the other";
    tTelopList::Instance().telops = {{text, kNow + kDay}};
    openHome();
    Node* notice = find("label_telop_7");
    ASSERT_TRUE(notice);
    float length = notice->getContentSize().width;
    // A text that fits into the bar has no need to run, and the checks below would prove nothing.
    ASSERT_GT(length, 640);
    wait(1.5f);
    EXPECT_EQ(notice->getPositionX(), 0);
    picture("notice");
    const float room = notice->getParent()->getContentSize().width;
    // The run takes longer the longer the text is. With a length of 1280 in a bar of 640 this
    // waits 0.5 + 6 + 1 = 7.5 seconds.
    wait(0.5f + length / room * 3 + 1);
    // At room - length the right edge of the text meets that of the bar: 640 - 1280 = -640.
    EXPECT_NEAR(notice->getPositionX(), room - length, 1) << "its end can be read";
    wait(4.5f);
    EXPECT_NEAR(notice->getPositionX(), 0, 1) << "it comes again";
}

TEST_F(Ticker, ACommentLeadsToItsPlayer) {
    tFriend::Instance().friends = {player("100000012", kNow - 60)};
    openHome();
    wait(2);
    picture("comment");
    EXPECT_EQ(text("txt_comment"), "Never trust a bun.");
    // With no notices in the lists the comment has the first turn, and the label for notices stays
    // hidden.
    EXPECT_FALSE(sees("label_telop_7"));
    tap("panel_comment");
    waitForScene("profile_critical_search_t");
    EXPECT_EQ(tFriend::Instance().sendUserId, "100000012");
}

TEST_F(Ticker, NewsComeWithTheNextScreenAndAreToldAgain) {
    openHome();
    wait(0.1f);
    // The text that fills the bar when there is neither a notice nor a comment.
    EXPECT_EQ(text("label_telop_7"), "No news is good news.");
    tTelopList::Instance().telops = {{"Buns!", kNow + kDay}};
    // The list was changed behind the bar's back; moving to another screen makes the bar pick it
    // up.
    tap("button_quest");
    waitUntil("the news", [this] { return text("label_telop_7") == "Buns!"; });
    wait(7);
    // The only notice follows itself, so after seven seconds it is back at its place.
    EXPECT_NEAR(find("label_telop_7")->getPositionX(), 0, 1);
}

}  // namespace
