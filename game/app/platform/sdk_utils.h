// Tells those who count what the player has reached. The id is the player's.
#pragma once

#include <string>

#include "game/app/platform/java.h"

namespace Orul10n {

namespace AppsFlyerAPI {
using Text = std::string;
// The text is the name of the Java method and the template its signature. The two have to change
// together with the Java side, since the C++ compiler can't compare them.
inline constexpr JavaMethod<void(Text)> trackEventCompletedTutorial{
    "orul10nAppsFlyerTrackEventCompletedTutorial"};
inline constexpr JavaMethod<void(Text)> trackEventInvite{"orul10nAppsFlyerTrackEventInvite"};
// The level goes as a number of its own, not as part of an event's name.
inline constexpr JavaMethod<void(Text, int)> trackEventAchievedLevel{
    "orul10nAppsFlyerTrackEventAchievedLevel"};
// Both arguments are Text, so swapping them would still compile.
inline constexpr JavaMethod<void(Text, Text)> trackEvent{"orul10nAppsFlyerTrackEvent"};  // event, id
}  // namespace AppsFlyerAPI

namespace FacebookAPI {
using Text = std::string;
inline constexpr JavaMethod<void(Text)> trackEventCompletedTutorial{
    "orul10nFacebookTrackEventCompletedTutorial"};
inline constexpr JavaMethod<void(Text, int)> trackEventAchievedLevel{
    "orul10nFacebookTrackEventAchievedLevel"};
// Invitations go this way too, as no invite call is declared for Facebook.
inline constexpr JavaMethod<void(Text, Text)> trackEvent{"orul10nFacebookTrackEvent"};  // event, id
}  // namespace FacebookAPI

namespace SDKUtils {

// These texts reach the services as they stand, so a changed one arrives there as a different
// event.
inline constexpr const char* kEventTutorial1 = "tutorial_1";
inline constexpr const char* kEventTutorial2 = "tutorial_2";
inline constexpr const char* kEventTutorialComplete = "tutorial_complete";
// A format, not a finished name: trackEventRank puts the level in before sending.
inline constexpr const char* kEventRank = "achieved_level_%d";
inline constexpr const char* kEventLaunchLoginBonus = "launch_login_bonus";
inline constexpr const char* kEventLinkedTwitter = "linked_twitter";
inline constexpr const char* kEventClearedSpecificQuest = "cleared_specific_quest";
inline constexpr const char* kEventClearedQuestCount20 = "cleared_quest_count_20";
inline constexpr const char* kEventFriendInvitation = "friend_invitation";
// The stage whose first clear is such a quest.
inline constexpr const char* kSpecificQuestStageID = "stg01000119";

// One bit for each service, so that they can be joined: kTapjoy | kFacebook is 5. kAll is 1 + 2 +
// 4; another service needs the next free bit, 8, and a kAll of 15.
enum UseSDKFlg : unsigned { kTapjoy = 1, kAppsFlyer = 2, kFacebook = 4, kAll = 7 };

// Goes to each service whose bit is set; with 0 nothing is sent.
void trackEvent(const std::string& event, const std::string& id, unsigned services = kAll);
inline void trackEventTutorial1(const std::string& id) { trackEvent(kEventTutorial1, id); }
inline void trackEventTutorial2(const std::string& id) { trackEvent(kEventTutorial2, id); }
inline void trackEventLaunchLoginBonus(const std::string& id) { trackEvent(kEventLaunchLoginBonus, id); }
inline void trackEventLinkedTwitter(const std::string& id) { trackEvent(kEventLinkedTwitter, id); }
// The stage isn't compared here; the caller has to do so before it calls.
inline void trackEventClearedSpecificQuest(const std::string& id) {
    trackEvent(kEventClearedSpecificQuest, id);
}
// Nothing is counted here either: each call sends the event, so the caller must pick the one
// moment.
inline void trackEventClearedQuestCount20(const std::string& id) {
    trackEvent(kEventClearedQuestCount20, id);
}

// Some services have calls of their own for these.
void trackEventTutorialComplete(const std::string& id);
// The level is sent as given, without a check of its range.
void trackEventRank(const std::string& id, int level);
void trackEventFriendInvitation(const std::string& id);

}  // namespace SDKUtils

}  // namespace Orul10n
