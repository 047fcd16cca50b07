/*
 * Links the game's social features to the Java side through CJavaAccessor. Answers from Twitter
 * arrive in global callbacks, some of them handed over with the request. Fetching profiles and
 * tweeting need a login and otherwise answer kNotGranted at once; the lookups of followed users,
 * accounts and friendships go out without that check. Access tokens are kept in the save data,
 * which is reached through the callbacks that SetupTwitterCallback installs. The rest passes
 * messages to other services and turns results and the time into text.
 */
#include "game/app/sdk/friend_invitation.h"

#include "game/app/base/time/device_clock.h"
#include "game/app/platform/date_time.h"
#include "game/app/platform/java_accessor.h"
#include "game/data/device/save_data.h"
#include "game/data/master/string_param.h"
#include "game/data/user/status.h"

namespace CFriendinvitation {

namespace {
bool IsLoggedIn() { return tUserStatus::Instance().IsValid_Twitter(); }
}  // namespace

void SetupTwitterCallback() {
    // These callbacks capture nothing and fetch the save data anew each time they run, so they
    // depend on no object of the caller and a load sees the token that was stored last.
    TwitterSaveAccessTokenCallback = [](const std::string& token) {
        tSaveData::Instance().SetTwitterToken(token);
    };
    TwitterSaveAccessTokenSecretCallback = [](const std::string& secret) {
        tSaveData::Instance().SetTwitterTokenSecret(secret);
    };
    TwitterLoadAccessTokenCallback = [] { return tSaveData::Instance().GetTwitterToken(); };
    TwitterLoadAccessTokenSecretCallback = [] { return tSaveData::Instance().GetTwitterTokenSecret(); };
}

void StartupTwitter(uint64_t, const std::string& key, const std::string& secret) {
    CJavaAccessor::StartTwitter(key, {secret});
}

void GetProfileFromTwitter(uint64_t, uint64_t user, const std::string& pictureFile,
                           eTwitterProfileImgSize size) {
    if (IsLoggedIn()) return CJavaAccessor::GetProfile(pictureFile, user, size);
    // Without a login the answer takes the same callback as a real one, but before this function
    // returns: the caller must be ready for it by then.
    TwitterProfileCallback(user, "", "", "", false, kNotGranted);
}

void StartupGetProfilesFromTwitter(uint64_t, const std::vector<uint64_t>& users) {
    if (IsLoggedIn()) return CJavaAccessor::StartupTwitterGetProfiles(users);
    TwitterStartupGetProfilesResultCallback(kNotGranted);
}

void Tweet(uint64_t, const std::string& key, const std::string& secret, const std::string& message,
           const std::string& attachment) {
    if (IsLoggedIn()) return CJavaAccessor::Tweet(key, {secret}, message, attachment);
    TwitterResultCallback(kNotGranted);
}

void ShowTimeline(uint64_t user) { CJavaAccessor::ShowTimeline(user); }

void ClearNativeTwitterProfileData() { CJavaAccessor::ClearTwitterProfileData(); }

void TwitterResetAccessToken() { CJavaAccessor::ResetAccessToken(); }

// One global slot holds the handler, so a new request of this kind replaces the handler of the one
// before. The two lookups below work the same way, each with its own slot.
void GetFollowingUserID(uint64_t user, const std::string& key, const std::string& secret, unsigned count,
                        const std::string& cursor, OnFollowing done) {
    CJavaAccessor::GetFollowingUserID(user, key, {secret}, static_cast<int>(count), cursor);
    TwitterGetFollowingUserIDCallback = std::move(done);
}

void GetLookupUser(uint64_t, const std::string& key, const std::string& secret,
                   const std::vector<uint64_t>& users, OnAccount done) {
    CJavaAccessor::GetLookupUser(key, {secret}, users);
    TwitterGetLookupUserCallback = std::move(done);
}

void GetLookupFriendship(uint64_t, const std::string& key, const std::string& secret,
                         const std::vector<uint64_t>& users, OnFriendships done) {
    CJavaAccessor::GetLookupFriendship(key, {secret}, users);
    TwitterGetFriendshipCallback = std::move(done);
}

void StartupFacebook() { CJavaAccessor::StartupFacebook(); }

void GetFacebookPicture(const std::string& user, const std::string& file, int size) {
    CJavaAccessor::GetFacebookPicture(user, file, size);
}

void MessageToFacebook(const char* title, const char* message) {
    // A null message sends nothing, while a null title is sent as an empty one.
    if (message) CJavaAccessor::StartFacebook(title ? title : "", message);
}

void MessageToLINE(const std::string& text) { CJavaAccessor::LINESendText(text); }

void ConvertMessageForLINE(std::string& text) {
    std::string result;
    for (size_t begin = 0, end; (end = text.find('\n', begin)) != std::string::npos; begin = end + 1)
        result.append(text, begin, end - begin).append("%0A%0D");
    text = result;
}

void MessageToSMS(const std::string& first, const std::string& second) {
    CJavaAccessor::SendSMS(first, second);
}

void MessageToMail(const std::string& subject, const std::string& body) {
    CJavaAccessor::SendMail(subject, body);
}

std::string GetTwitterErrorMessage(int result) {
    constexpr const char* kKeys[] = {
        "",
        "TwitterErrorMsg_Cancel",
        "TwitterErrorMsg_NonAccountsError",
        "TwitterErrorMsg_GrantedError",
        "TwitterErrorMsg_ConnectedError",
        "TwitterErrorMsg_SuspendedAccountError",
        "TwitterErrorMsg_UnknownError",
    };
    // The result is the index, so the keys must stay in the order of the result codes. Clamping
    // keeps a code from outside the range within the table: one above kUnknownError gets the text
    // for kUnknownError.
    return tStringParam::ValueConvertByBR(kKeys[std::clamp<int>(result, kSuccess, kUnknownError)]);
}

std::string GetTwitterErrorMessage(Result result) {
    // The key is the prefix plus the name of the result, so each result needs a text under that
    // key. The joined string is a temporary that lives until the call has returned, which keeps
    // the c_str() pointer valid for it.
    return tStringParam::ValueConvertByBR(
        (std::string("TwitterResult_") + nsTwitter::CResult::ToString(result)).c_str());
}

std::string GetNowTimeString() {
    return oru::DateTime::format("Y/m/d H:i:s", device_clock::now(), oru::DateTime::Local);
}

}  // namespace CFriendinvitation
