// Errands that the Android side runs for the game, and how their answers come back.
#include "game/app/sdk/friend_invitation.h"

#include <gtest/gtest.h>

#include "game/app/platform/java.h"
#include "game/app/platform/native_web_view.h"
#include "game/app/platform/services.h"
#include "game/app/sdk/url_scheme.h"
#include "game/data/user/status.h"
#include "game/data/user/user_data.h"

namespace {

using android::Numbers;
using android::Texts;
using android::Value;

// Plays the Android side: calls the native method that Java would call, with the class name
// completed by the package.
Value answer(const char* className, const char* method, std::vector<Value> arguments) {
    return android::callNative(java::kPackage + std::string(className), method, arguments);
}

// Takes the latest call to Java and forgets them all, so the next look sees only newer ones. The
// package is cut off at the last slash before the first parenthesis, because the signature behind
// it has slashes too: "a/b/Manager.run(Ljava/lang/String;)V" becomes
// "Manager.run(Ljava/lang/String;)V". Without a call the result is empty.
std::string lastCall() {
    std::string text = android::getCalls().empty() ? "" : android::getCalls().back().text();
    android::clearCalls();
    return text.substr(text.rfind('/', text.find('(')) + 1);
}

TEST(FriendInvitation, ATweetNeedsALogin) {
    CUserData player;
    int result = -1;
    CFriendinvitation::TwitterResultCallback = [&](int code) { result = code; };
    android::clearCalls();
    CFriendinvitation::Tweet(0, "key", "hidden", "Hello", "");
    // Without a Twitter id the refusal comes at once, and nothing is sent to Java.
    EXPECT_EQ(result, CFriendinvitation::kNotGranted);
    EXPECT_EQ(lastCall(), "");

    tUserStatus::Instance().twitterId = "77";
    CFriendinvitation::Tweet(0, "key", "hidden", "Hello", "a.png");
    // The second argument, "hidden", is recorded only as "(secret)".
    EXPECT_EQ(
        lastCall(),
        "vexa.startPostingTwitterDirect(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/"
        "String;)V \"key\" (secret) \"Hello\" \"a.png\"");
    answer("TwitterManager", "TweetResultCallbackJNI", {1});
    EXPECT_EQ(result, CFriendinvitation::kCancel);
}

TEST(FriendInvitation, ALookUpServesItsAnswersOnce) {
    std::string log;
    auto add = [&](std::pair<nsTwitter::tAccount, CFriendinvitation::Result> found, bool last) {
        log += found.first.name + nsTwitter::CResult::ToString(found.second) + (last ? ". " : ", ");
    };
    CFriendinvitation::GetLookupUser(0, "", "", {1, 2}, add);
    answer("TwitterManager", "GetLookupUserResultCallbackJNI", {int64_t(1), "Ann ", "ann", true, false, 200});
    answer("TwitterManager", "GetLookupUserResultCallbackJNI", {int64_t(2), "Bob ", "bob", true, true, 429});
    answer("TwitterManager", "GetLookupUserResultCallbackJNI", {int64_t(3), "Eve ", "eve", true, true, 200});
    // Bob's answer has the flag of the last one set, which ends the look-up even though its code
    // is 429. Eve's comes after that and reaches nobody.
    EXPECT_EQ(log, "Ann OK, RateLimit. ");
}

TEST(FriendInvitation, AnAnswerMayAskTheNextQuestion) {
    std::vector<uint64_t> users;
    CFriendinvitation::GetFollowingUserID(7, "", "", 2, "-1", [&](auto found, auto cursors) {
        users = found.first;
        // Asks again from inside the callback, with the cursor "9" from the first answer. The new
        // callback must not be lost when the old one returns, nor the old one be destroyed while
        // it runs.
        CFriendinvitation::GetFollowingUserID(7, "", "", 2, cursors.first, [&](auto found, auto) {
            EXPECT_EQ(found.second, nsTwitter::CResult::Unauthorized);
            users = found.first;
        });
    });
    answer("TwitterManager", "GetFollowingUserIDResultCallbackJNI", {Numbers{1, 2}, "9", "0", 200});
    EXPECT_EQ(users, (std::vector<uint64_t>{1, 2}));
    answer("TwitterManager", "GetFollowingUserIDResultCallbackJNI", {Numbers{3}, "", "", 401});
    // The failed answer did carry an id, 3, but the ids of a failure are not passed on.
    EXPECT_TRUE(users.empty());
}

TEST(FriendInvitation, FriendshipsNeverReadPastTheirLists) {
    using nsTwitter::tFriendship;
    for (int count : {-1, 1, 2, 100}) {
        // A value that no answer gives, so a callback that was never called would show.
        size_t known = 9;
        CFriendinvitation::GetLookupFriendship(0, "", "", {}, [&](auto found) {
            known = found.first.size();
            if (known == 2) {
                EXPECT_EQ(found.first[1].relation, tFriendship::Both);
            }
        });
        answer("TwitterManager", "GetLookupFriendshipResultCallbackJNI",
               {Numbers{1, 2, 3}, Texts{"none", "following:followed_by"}, count, 200});
        // The count from Java is held to the shorter list: there are three ids but two texts, so
        // 100 gives 2, and -1 gives none.
        EXPECT_EQ(known, std::clamp(count, 0, 2));
    }
    EXPECT_EQ(tFriendship::Parse("followed_by"), tFriendship::Followed);
}

// A break becomes "%0A%0D", and whatever follows the last one is dropped: "a\nb" loses its "b",
// and "a" has no break and ends up empty.
TEST(FriendInvitation, MessagesForLineEndAtTheirLastBreak) {
    for (auto [text, sent] : {std::pair{"a\nb\n", "a%0A%0Db%0A%0D"}, {"a\nb", "a%0A%0D"}, {"a", ""}}) {
        std::string message = text;
        CFriendinvitation::ConvertMessageForLINE(message);
        EXPECT_EQ(message, sent);
    }
}

// The call goes the other way here: Java asks, and the callback's text is the return value. With
// no callback it gets an empty value.
TEST(TwitterLogin, IsAskedForByThePhone) {
    CFriendinvitation::TwitterLoadAccessTokenCallback = nullptr;
    EXPECT_EQ(answer("TwitterManager", "LoadTwitterAccessTokenJNI", {}), Value());
    CFriendinvitation::TwitterLoadAccessTokenCallback = [] { return std::string("token"); };
    EXPECT_EQ(answer("TwitterManager", "LoadTwitterAccessTokenJNI", {}), Value("token"));
}

TEST(UrlScheme, OpensEachAddressOnce) {
    auto& link = *Sorvel::CURLSchemeLink::mpInstance;
    std::string log;
    link.setRewardHandler([&](const auto& wish) { log += "reward " + wish.getParam("event") + " "; });
    link.setKPIHandler([&](const auto& wish) { log += "kpi " + wish.getParam("a") + " "; });
    // Delivers an address as the phone would, has it analysed, and returns what the handlers wrote
    // while emptying the log for the next one.
    auto open = [&](const char* query) {
        answer("CustomUrlScheme", "urlSchemeCallback", {std::string("app://x?") + query, query});
        link.analyzeOnlyOnce();
        return std::exchange(log, "");
    };
    EXPECT_EQ(open("kind=reward&event=3"), "reward 3 ");
    // The same address again is not acted on.
    EXPECT_EQ(open("kind=reward&event=3"), "");
    // An empty kind is passed over for a later one that has a value.
    EXPECT_EQ(open("a=1&kind=&kind=kpi"), "kpi 1 ");
    // The name must match whole, and a name without a value doesn't count.
    EXPECT_EQ(open("xkind=reward&kind"), "");
    // Percent signs are passed on as they are, and the later empty "event=" doesn't replace the
    // first.
    EXPECT_EQ(open("kind=reward&event=%00%n&&&=&=event="), "reward %00%n ");
    EXPECT_EQ(open(""), "");
}

TEST(WebView, PagesOnlyReachViewsThatLive) {
    struct Dialog : CNativeWebViewDelegate {
        void callbackFromJS(CNativeWebView* view, const std::string& message) override {
            log += message + ".";
            // Lets go of the view in the middle of its own callback, as a page's close button
            // does. Nothing may use the view after this unless it holds it by itself.
            opened = nullptr;
        }
        RefPtr<CNativeWebView> opened = CNativeWebView::create();
        std::string log;
    } dialog;
    // Creating the view told Java its number as the first argument of the latest call. Pages name
    // their view by it.
    Value number = android::getCalls().back().arguments[0];
    answer("WebView", "nativeCalledFromJS", {number, "no delegate"});
    CNativeWebView::s_pWebViewDelegate = &dialog;
    answer("WebView", "nativeCalledFromJS", {int64_t(0), "nobody"});
    answer("WebView", "nativeCalledFromJS", {number, "close"});
    answer("WebView", "nativeCalledFromJS", {number, "gone"});
    // Messages without a delegate, for an unknown number, or for a view that is gone are dropped.
    EXPECT_EQ(dialog.log, "close.");
    // The pointer is static and would outlast the dialog, which ends with this test.
    CNativeWebView::s_pWebViewDelegate = nullptr;
}

TEST(Offers, AreShownWhenTheirServiceIsReady) {
    android::clearCalls();
    Sorvel::CNoahPass::showOffer(true);
    // The state is asked for first, and with no answer registered nothing more is called.
    EXPECT_EQ(lastCall(), "NoahPassManager.getState()I");
    android::registerFunction(java::kPackage + std::string("NoahPassManager"), "getState", "()I",
                              [](auto&) { return 3; });
    Sorvel::CNoahPass::showOffer(true);
    EXPECT_EQ(lastCall(), "NoahPassManager.showOffer(I)V 1");
}

}  // namespace
