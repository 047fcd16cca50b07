// What the Android side calls in the game: one line a method.
#include "engine/web/web_view.h"
#include "game/app/platform/device_info.h"
#include "game/app/platform/native_web_view.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/app/sdk/url_scheme.h"
#include "game/app/sound/sound.h"
#include "game/menu/routes/scene_openers.h"

namespace {

using namespace CFriendinvitation;
using nsTwitter::tAccount;
using nsTwitter::tFriendship;
using Text = std::string;
using Ids = std::vector<uint64_t>;
using android::Value;

// Makes a function without arguments for each number, so that a constant can stand in the table
// like any other method: Answer<kCancel> returns kCancel, and the three getDebugMode methods
// return 0.
template <int number>
int Answer() {
    return number;
}

// The login is kept by the save data. Nothing at all when nobody keeps it.
template <auto* slot>
Value LoadToken() {
    // slot is the address of the callback variable, read at each call. A callback set after the
    // table was registered is therefore found, and one that was taken away again gives the empty
    // value.
    return *slot ? Value((*slot)()) : Value();
}

// The callbacks of the look-ups leave their places before they run: they may ask the next question.
void FollowingUsers(const Ids& ids, const Text& first, const Text& second, int status) {
    Result result = nsTwitter::CResult::ToValue(status);
    auto done = std::exchange(TwitterGetFollowingUserIDCallback, nullptr);
    // The ids are passed on only with OK; any other result comes with an empty list. The two texts
    // go along in both cases.
    done({result == nsTwitter::CResult::OK ? ids : Ids(), result}, {first, second});
}

// May be called several times for one question. With three users the first two calls copy the
// callback and leave it in place; only the third, with last set, takes it out.
void LookupUser(uint64_t id, const Text& name, const Text& screenName, bool flag, bool last, int status) {
    Result result = nsTwitter::CResult::ToValue(status);
    // Stays at its defaults when the status is not OK, so the receiver has to look at the result
    // before it uses the account.
    tAccount account;
    if (result == nsTwitter::CResult::OK) account = {id, name, screenName, false, flag};
    auto done = last ? std::exchange(TwitterGetLookupUserCallback, nullptr) : TwitterGetLookupUserCallback;
    done({account, result}, last);
}

void LookupFriendship(const Ids& ids, const android::Texts& connections, int count, int status) {
    Result result = nsTwitter::CResult::ToValue(status);
    std::vector<tFriendship> friendships;
    // The lists and the count come from the other side and need not agree, so the smallest wins: 5
    // ids, 4 connections and a count of 3 give 3 pairs. A count of -1 becomes 0 first, since as a
    // size_t it would be huge and limit nothing.
    size_t known = std::min({ids.size(), connections.size(), static_cast<size_t>(std::max(count, 0))});
    if (result == nsTwitter::CResult::OK)
        for (size_t i = 0; i < known; ++i)
            friendships.push_back({ids[i], tFriendship::Parse(connections[i])});
    auto done = std::exchange(TwitterGetFriendshipCallback, nullptr);
    done({friendships, result});
}

// Wraps the member call on the instance, so that the table can point to a plain function. The
// instance is looked up at each call.
void Launch(const Text& url, const Text& query) { Sorvel::CURLSchemeLink::mpInstance->launch(url, query); }

// The index is fixed at compile time, as in Answer. kGooglePlay stands in two entries, so the
// released store's name and Google Play's are the same text.
template <int index>
Text Store() {
    return CSorvelParams::getString(index);
}

struct Entry {
    const char *className, *method;
    android::Function function;
};

// Static initialisation runs this lambda, so the methods are registered without a call from
// elsewhere; the bool is only there to start it.
const bool gRegistered = [] {
    using java::receiver;
    // Class, method and argument list have to match the native declaration on the Java side, so a
    // change here needs the same change there.
    const Entry entries[] = {
        {"vexa", "webviewScenePop", receiver(+[] { CGameTool::Scene::PopWebView(); })},
        {"vexa", "initCricket", receiver(+[] { (new CCricketSound)->Initialize(); })},
        {"vexa", "destroyCricket", receiver(+[] { delete CCricketSound::mpInstance; })},

        {"CustomUrlScheme", "urlSchemeCallback", receiver(&Launch)},
        {"CommonUtility", "GetReleasedStoreNameJNI", receiver(&Store<CSorvelParams::kGooglePlay>)},
        {"CommonUtility", "GetStoreNameAppStoreJNI", receiver(&Store<CSorvelParams::kAppStore>)},
        {"CommonUtility", "GetStoreNameGooglePlayJNI", receiver(&Store<CSorvelParams::kGooglePlay>)},
        {"CommonUtility", "GetStoreNameAmazonJNI", receiver(&Store<CSorvelParams::kAmazon>)},
        {"UserString", "getUserStringBridge",
         receiver(+[](int index) { return Text(CSorvelUser::getString(index)); })},
        {"UserInt", "getUserIntBridge", receiver(&CSorvelUser::getInt)},

        {"FriendinvitationResult", "getResultCodeSuccessJNI", receiver(&Answer<kSuccess>)},
        {"FriendinvitationResult", "getResultCodeCancelJNI", receiver(&Answer<kCancel>)},
        {"FriendinvitationResult", "getResultCodeNonAccountsErrorJNI", receiver(&Answer<kNoAccount>)},
        {"FriendinvitationResult", "getResultCodeGrantedErrorJNI", receiver(&Answer<kNotGranted>)},
        {"FriendinvitationResult", "getResultCodeConnectedErrorJNI", receiver(&Answer<kConnectionError>)},
        {"FriendinvitationResult", "getResultCodeSuspendedAccountErrorJNI",
         receiver(&Answer<kSuspendedAccount>)},
        {"FriendinvitationResult", "getResultCodeUnknownErrorJNI", receiver(&Answer<kUnknownError>)},

        {"TapjoyManager", "getDebugMode", receiver(&Answer<0>)},
        {"PartyTrackManager", "getDebugMode", receiver(&Answer<0>)},
        {"NoahPassManager", "getDebugMode", receiver(&Answer<0>)},

        {"TwitterManager", "SaveTwitterAccessTokenJNI", receiver(&TwitterSaveAccessTokenCallback)},
        {"TwitterManager", "SaveTwitterAccessTokenSecretJNI",
         receiver(&TwitterSaveAccessTokenSecretCallback)},
        {"TwitterManager", "LoadTwitterAccessTokenJNI",
         receiver(&LoadToken<&TwitterLoadAccessTokenCallback>)},
        {"TwitterManager", "LoadTwitterAccessTokenSecretJNI",
         receiver(&LoadToken<&TwitterLoadAccessTokenSecretCallback>)},
        {"TwitterManager", "SaveTwitterUserIdResultCallbackJNI", receiver(&TwitterStartupResultCallback)},
        {"TwitterManager", "TweetResultCallbackJNI", receiver(&TwitterResultCallback)},
        {"TwitterManager", "StartupGetProfilesTwitterResultCallbackJNI",
         receiver(&TwitterStartupGetProfilesResultCallback)},
        {"TwitterManager", "GetProfileTwitterResultCallbackJNI", receiver(&TwitterProfileCallback)},
        {"TwitterManager", "GetFollowingUserIDResultCallbackJNI", receiver(&FollowingUsers)},
        {"TwitterManager", "GetLookupUserResultCallbackJNI", receiver(&LookupUser)},
        {"TwitterManager", "GetLookupFriendshipResultCallbackJNI", receiver(&LookupFriendship)},

        {"FacebookManager", "FacebookStartupResultCallbackJNI", receiver(&FacebookStartupResultCallback)},
        {"FacebookManager", "FacebookGetProfileImageResultCallbackJNI",
         receiver(&FacebookGetProfileImageResultCallback)},
        {"FacebookManager", "MessageToFacebookResultCallbackJNI", receiver(&FacebookResultCallback)},
        {"LINEManager", "MessageToLINEResultCallbackJNI", receiver(&LINEResultCallback)},
        {"MailManager", "MessageToMailResultCallbackJNI", receiver(&MailResultCallback)},
        {"MailManager", "MessageToSMSResultCallbackJNI", receiver(&SMSResultCallback)},

        {"WebView", "nativeCalledFromJS", receiver(&CNativeWebView::calledFromJS)},
        {"WebView", "nativeCalledFromJS2", receiver(&web_view::receive)},
    };
    // Nothing is put between the two parts of the class name, so kPackage has to end with the
    // separator itself.
    for (const Entry& entry : entries)
        android::registerNative(java::kPackage + Text(entry.className), entry.method, entry.function);
    return true;
}();

}  // namespace
