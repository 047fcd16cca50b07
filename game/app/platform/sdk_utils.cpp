/*
 * Sends the player's events to up to three services, picked by bits. Where a service has a call of
 * its own for an event, its bit is left out of the general call and the own call follows.
 */
#include "game/app/platform/sdk_utils.h"

#include "game/app/base/text/text_format.h"
#include "game/app/platform/tapjoy.h"

namespace Orul10n {

void SDKUtils::trackEvent(const std::string& event, const std::string& id, unsigned services) {
    if (services & kTapjoy) Sorvel::CTapjoy::trackEvent("event", event);
    if (services & kAppsFlyer) AppsFlyerAPI::trackEvent(event, id);
    if (services & kFacebook) FacebookAPI::trackEvent(event, id);
}

void SDKUtils::trackEventTutorialComplete(const std::string& id) {
    // Only Tapjoy here; with kAll the other two would be told twice.
    trackEvent(kEventTutorialComplete, id, kTapjoy);
    AppsFlyerAPI::trackEventCompletedTutorial(id);
    FacebookAPI::trackEventCompletedTutorial(id);
}

void SDKUtils::trackEventRank(const std::string& id, int level) {
    // Level 20 goes to Tapjoy as "achieved_level_20"; the others get the number itself.
    trackEvent(FormatText(kEventRank, level).c_str(), id, kTapjoy);
    AppsFlyerAPI::trackEventAchievedLevel(id, level);
    FacebookAPI::trackEventAchievedLevel(id, level);
}

void SDKUtils::trackEventFriendInvitation(const std::string& id) {
    trackEvent(kEventFriendInvitation, id, kTapjoy | kFacebook);
    AppsFlyerAPI::trackEventInvite(id);
}

}  // namespace Orul10n
