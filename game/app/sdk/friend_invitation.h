// Twitter, Facebook, LINE, SMS and mail: tweeting, looking accounts up, inviting friends.
//
// A screen first puts its function into the callback of an errand, then asks. The answer comes on a later
// frame; without a login to Twitter at once. Callbacks stay until somebody replaces them, but for those of
// the look-ups, which are handed over with the question and serve one answer.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/callback.h"
#include "game/app/platform/twitter.h"

class CCommonDialog;

namespace CFriendinvitation {

enum eResult {
    kSuccess = 0,
    kCancel,
    kNoAccount,
    kNotGranted,  // not logged in, or not allowed
    kConnectionError,
    kSuspendedAccount,
    kUnknownError,
};
using eTwitterProfileImgSize = int;

using Result = nsTwitter::CResult::tValue;
using OnResult = Callback<void(int)>;
using OnToken = Callback<void(const std::string&)>;
using LoadToken = Callback<std::string()>;
using OnFollowing =
    Callback<void(std::pair<std::vector<uint64_t>, Result>, std::pair<std::string, std::string> cursors)>;
using OnAccount = Callback<void(std::pair<nsTwitter::tAccount, Result>, bool last)>;
using OnFriendships = Callback<void(std::pair<std::vector<nsTwitter::tFriendship>, Result>)>;

// --- Who gets the answers ---
inline Callback<void(uint64_t user, int)> TwitterStartupResultCallback;
inline OnResult TwitterStartupGetProfilesResultCallback;
inline Callback<void(uint64_t user, const std::string&, const std::string&, const std::string&, bool, int)>
    TwitterProfileCallback;
inline OnResult TwitterResultCallback;
// The save data keeps the login; the phone asks for it.
inline OnToken TwitterSaveAccessTokenCallback, TwitterSaveAccessTokenSecretCallback;
inline LoadToken TwitterLoadAccessTokenCallback, TwitterLoadAccessTokenSecretCallback;
inline OnFollowing TwitterGetFollowingUserIDCallback;
inline OnAccount TwitterGetLookupUserCallback;
inline OnFriendships TwitterGetFriendshipCallback;
inline Callback<void(const std::string&, int)> FacebookStartupResultCallback;
inline OnResult FacebookGetProfileImageResultCallback, FacebookResultCallback;
inline OnResult LINEResultCallback, SMSResultCallback, MailResultCallback;

// --- Twitter; ids named `unused` belong to the caller's bookkeeping ---
inline void Initialize() {}
// From now on the phone keeps its login in the save data.
void SetupTwitterCallback();
void StartupTwitter(uint64_t unused, const std::string& key, const std::string& secret);
// The picture is in the file when the answer comes.
void GetProfileFromTwitter(uint64_t unused, uint64_t user, const std::string& pictureFile,
                           eTwitterProfileImgSize size);
void StartupGetProfilesFromTwitter(uint64_t unused, const std::vector<uint64_t>& users);
void Tweet(uint64_t unused, const std::string& key, const std::string& secret, const std::string& message,
           const std::string& attachment);
void ShowTimeline(uint64_t user);
void ClearNativeTwitterProfileData();
void TwitterResetAccessToken();
void GetFollowingUserID(uint64_t user, const std::string& key, const std::string& secret, unsigned count,
                        const std::string& cursor, OnFollowing done);
// `done` runs once for each account.
void GetLookupUser(uint64_t unused, const std::string& key, const std::string& secret,
                   const std::vector<uint64_t>& users, OnAccount done);
void GetLookupFriendship(uint64_t unused, const std::string& key, const std::string& secret,
                         const std::vector<uint64_t>& users, OnFriendships done);

// --- Other ways to friends ---
void StartupFacebook();
void GetFacebookPicture(const std::string& user, const std::string& file, int size);
void MessageToFacebook(const char* title, const char* message);
void MessageToLINE(const std::string& text);
// Line breaks as LINE wants them. What follows the last one is dropped: the caller adds the address there.
void ConvertMessageForLINE(std::string& text);
void MessageToSMS(const std::string& first, const std::string& second);
void MessageToMail(const std::string& subject, const std::string& body);

// --- Words for failures; "" for success ---
std::string GetTwitterErrorMessage(int result);
std::string GetTwitterErrorMessage(Result result);
// Says it to the player, in other words where there are none for it.
CCommonDialog* CreateTwitterErrorDialog(int result, std::function<void()> closed);
CCommonDialog* CreateTwitterErrorDialog(Result result, std::function<void()> closed);

std::string GetNowTimeString();

}  // namespace CFriendinvitation
