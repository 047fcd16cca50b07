// What the game asks of the activity and of the classes beside it: device, notifications, web view, and the
// accounts of other services. Answers to the longer errands come back through android_entries.cpp.
#pragma once

#include "game/app/platform/java.h"

namespace CJavaAccessor {

using Text = std::string;
using Secret = android::Secret;
using Ids = std::vector<uint64_t>;

// The activity's class.
inline const std::string mDefClassName = java::kPackage + Text("vexa");
// Another name for the same string, "vexa/bridge/vexa", which is also the class a JavaMethod uses
// when none is given.
inline const std::string& mDefClassName_todo = mDefClassName;

// --- The device ---
inline constexpr JavaMethod<Text()> GetDeviceID{"getDeviceID"};
// CDeviceId::getId answers this one too, and not GetDeviceID.
inline constexpr JavaMethod<Text()> GetAdID{"getAdID"};          // for advertisers
inline constexpr JavaMethod<Text()> GetRegistID{"getRegistID"};  // for push messages
inline constexpr JavaMethod<Text()> GetBrandName{"getBrandName"};
inline constexpr JavaMethod<Text()> GetDeviceName{"getDeviceName"};
inline constexpr JavaMethod<Text()> GetModelName{"getModelName"};
inline constexpr JavaMethod<Text()> GetOSVersion{"getOSVersion"};
// With no Android side a bool is false: the screen counts as unlocked and, below, the sound as not
// muted.
inline constexpr JavaMethod<bool()> IsScreenLock{"isScreenLock"};
inline constexpr JavaMethod<bool()> IsSoundMute{"isSoundMute"};
inline constexpr JavaMethod<bool()> IsAmazon{"isAmazon"};

// --- Where the device is, in degrees, and its vibrator ---
inline constexpr int kLocationAsking = 1, kLocationGranted = 2;  // any other state is a refusal
// An unanswered call gives 0, which is neither constant and so counts as a refusal.
inline constexpr JavaMethod<int()> LocationState{"locationState"};
// Returns nothing, so the player's choice does not come back from this call.
inline constexpr JavaMethod<void()> SetPermissionDialog{"setPermissionDialog"};
inline constexpr JavaMethod<bool()> IsGpsPermissionEnable{"isGPSPermissionEnable"};
inline constexpr JavaMethod<bool()> IsGpsEnable{"isGPSEnable"};
inline constexpr JavaMethod<bool()> RequestGpsCommunication{"requestGpsCommunication"};
inline constexpr JavaMethod<void()> CancelGpsCommunication{"cancelGpsCommunication"};
// Stays false if nobody answers, so a loop waiting for it needs another way out.
inline constexpr JavaMethod<bool()> IsFinishedGpsCommunication{"isFinishedGpsCommunication"};
// 0 is a real latitude as well as the default; the number alone does not tell whether a place is
// known.
inline constexpr JavaMethod<double()> GetLatitude{"getLatitude"};
inline constexpr JavaMethod<double()> GetLongitude{"getLongitude"};
inline constexpr JavaMethod<void(int)> RequestVibration{"requestVibration"};  // milliseconds

// --- Memory, in bytes ---
inline constexpr JavaMethod<bool()> GetLowMemory{"getLowMemory"};
// The text in braces is the Java method's name and must match the Android side letter for letter,
// odd spelling included. If it does not, the call answers 0.
inline constexpr JavaMethod<int64_t()> GetSystemAvailMem{"getSysytemAvailMem"};
// Sizes travel as a Java long, signature "()J", since an int ends just below 2 GiB.
inline constexpr JavaMethod<int64_t()> GetSystemThreshold{"getSystemThreshold"};
inline constexpr JavaMethod<int64_t()> GetRuntimeTotalMemory{"getRuntimeTotalMemory"};
inline constexpr JavaMethod<int64_t()> GetRuntimeFreeMemory{"getRuntimeFreeMemory"};
// 0 also means no answer, so check it before dividing by it.
inline constexpr JavaMethod<int64_t()> GetRuntimeMaxMemory{"getRuntimeMaxMemory"};
inline constexpr JavaMethod<int64_t()> GetNativeHeapSize{"getNativeHeapSize"};
inline constexpr JavaMethod<int64_t()> GetNativeHeapFreeSize{"getNativeHeapFreeSize"};
inline constexpr JavaMethod<int64_t()> GetNativeHeapAllocatedSize{"getNativeHeapAllocatedSize"};
inline constexpr JavaMethod<int64_t()> GetReadAvailMem{"getReadAvailMem"};
inline constexpr JavaMethod<int64_t()> GetReadTotalMem{"getReadTotalMem"};

// --- Notifications, browser, web view ---
inline constexpr JavaMethod<void(Text, int, int)> LocalNotificationShow{
    "showLocalNotification"};  // text, seconds, id
inline constexpr JavaMethod<void(int)> LocalNotificationCancel{"cancelLocalNotification"};
inline constexpr JavaMethod<void(Text)> OpenBrowser{"startBrowser"};
// Comes before the other web view calls: on a desktop they act on the page made here and do
// nothing without one.
inline constexpr JavaMethod<void()> CreateWebView{"createWebView"};
inline constexpr JavaMethod<void(Text)> LoadUrlWebView{"loadUrlWebView"};
// The desktop registers no answer for this, so there the call has no effect.
inline constexpr JavaMethod<void(Text)> EvaluateJS_WebView{"evaluateJS_WebView"};
inline constexpr JavaMethod<void(bool)> SetVisibilityWebView{"setVisibilityWebView"};
// Left, top, width and height, with y counted from the top, as the desktop's PlacePage takes them.
inline constexpr JavaMethod<void(int, int, int, int)> SetRectWebView{"setRectWebView"};  // device pixels
inline constexpr JavaMethod<void(int64_t)> SetJavascriptIfWebView{"setJavascriptIfWebView"};
inline constexpr JavaMethod<void()> DestroyWebView{"destroyWebView"};

// --- Twitter; keys and secrets are those of the game's account there ---
inline constexpr JavaOverloads StartTwitter{
    JavaMethod<void(Text, Secret)>{"startTwitter"},  // logs in
    JavaMethod<void(Text, Secret, Text, Text)>{"startPostingTwitter"},
};
// Secret is a type of its own only in C++; in the signature it is a String like Text, so Java
// receives four strings.
inline constexpr JavaMethod<void(Text, Secret, Text, Text)> Tweet{"startPostingTwitterDirect"};
// Java has no unsigned long: the user id travels as a signed one with the same bits, and one from
// 2^63 upwards looks negative there.
inline constexpr JavaMethod<void(Text, uint64_t, int)> GetProfile{"getProfile"};  // picture file, user, size
inline constexpr JavaMethod<void()> ClearTwitterProfileData{"clearTwitterProfileData"};
// Ids become a Java long[], "[J" in the signature, with the same signed numbers.
inline constexpr JavaMethod<void(Ids)> StartupTwitterGetProfiles{"startupGetProfilesTwitter"};
inline constexpr JavaMethod<void(uint64_t, Text, Secret, int, Text)> GetFollowingUserID{"getFollowingUserID"};
inline constexpr JavaMethod<void(Text, Secret, Ids)> GetLookupUser{"getLookupUser"};
inline constexpr JavaMethod<void(Text, Secret, Ids)> GetLookupFriendship{"getLookupFriendship"};
// The second name picks the class, here "vexa/bridge/TwitterManager" instead of the activity's.
inline constexpr JavaMethod<void(uint64_t)> ShowTimeline{"ShowTimeline", "TwitterManager"};
inline constexpr JavaMethod<void()> ResetAccessToken{"ResetAccessToken", "TwitterManager"};

// --- Facebook, LINE, mail, Lobi ---
inline constexpr JavaMethod<void()> StartupFacebook{"startupFacebook"};
inline constexpr JavaOverloads StartFacebook{
    JavaMethod<void(Text)>{"startFacebook"}, JavaMethod<void(Text, Text)>{"startFacebook"},  // title, message
};
inline constexpr JavaMethod<void(Text, Text, int)> GetFacebookPicture{"getFacebookPicture"};
inline constexpr JavaMethod<void(Text)> LINESendText{"startSendTextToLINE"};
// Both arguments are texts, so the compiler does not notice when they are swapped.
inline constexpr JavaMethod<void(Text, Text)> SendMail{"startSendMail"};  // subject, body
inline constexpr JavaMethod<void(Text, Text)> SendSMS{"startSendSMS"};
inline constexpr JavaMethod<void(Text, Text)> LobiOpen{"openLobi"};
// A separate Java name and not an overload of openLobi, so it needs its own C++ name or
// JavaOverloads.
inline constexpr JavaMethod<void(Text, Text, Text)> LobiOpenGroup{"openLobiGroup"};

}  // namespace CJavaAccessor
