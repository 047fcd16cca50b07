/*
 * Keeps placements and a video listener in memory and hands each request to android::call() as a
 * method name with its arguments. A placement lives from create() to release(), and meanwhile
 * find() can fetch it by name so that its listener can be called. Nothing here calls a listener.
 */
#include "engine/platform/tapjoy.h"

namespace tapjoy {

namespace {

std::vector<TJPlacement*> gPlacements;  // until they are released
// Borrowed: it is not deleted here, and setting null takes it away.
TJVideoListener* gVideoListener = nullptr;

void record(const char* method, std::vector<android::Value> arguments) {
    android::call("tapjoy", method, "", std::move(arguments));
}

}  // namespace

TJPlacement* TJPlacement::create(android::Object context, const std::string& name,
                                 TJPlacementListener* listener) {
    if (!context) return nullptr;
    auto* placement = new TJPlacement;
    placement->name_ = name;
    placement->listener_ = listener;
    gPlacements.push_back(placement);
    return placement;
}

// The name alone is passed on, so two placements of one name look alike in the call.
void TJPlacement::requestContent(TJPlacement* placement) { record("requestContent", {placement->name_}); }

void TJPlacement::showContent(TJPlacement* placement) { record("showContent", {placement->name_}); }

void TJPlacement::release(TJPlacement* placement) {
    // Only a pointer found in the list is deleted, so null does nothing.
    if (std::erase(gPlacements, placement) > 0) delete placement;
}

TJPlacement* TJPlacement::find(const std::string& name) {
    // Searches from the back, where create() adds: of two placements with one name the later is
    // found, and after its release the earlier.
    auto found = std::find_if(gPlacements.rbegin(), gPlacements.rend(),
                              [&](TJPlacement* placement) { return placement->name_ == name; });
    return found == gPlacements.rend() ? nullptr : *found;
}

void Tapjoy::setUserID(const std::string& id) { record("setUserID", {id}); }

void Tapjoy::setUserLevel(int level) { record("setUserLevel", {level}); }

void Tapjoy::setUserFriendCount(int count) { record("setUserFriendCount", {count}); }

void Tapjoy::setAppDataVersion(const std::string& version) { record("setAppDataVersion", {version}); }

void Tapjoy::setUserCohortVariable(int index, const std::string& value) {
    record("setUserCohortVariable", {index, value});
}

void Tapjoy::trackEvent(const std::string& category, const std::string& name, int64_t value) {
    record("trackEvent", {category, name, value});
}

// The overloads share one method name and differ in the length of the list: three, four or five
// arguments.
void Tapjoy::trackEvent(const std::string& category, const std::string& name, const std::string& first,
                        const std::string& second) {
    record("trackEvent", {category, name, first, second});
}

void Tapjoy::trackEvent(const std::string& category, const std::string& name, const std::string& first,
                        const std::string& second, int64_t value) {
    record("trackEvent", {category, name, first, second, value});
}

void Tapjoy::setPushNotificationDisabled(bool disabled) { record("setPushNotificationDisabled", {disabled}); }

void Tapjoy::setVideoListener(TJVideoListener* listener) { gVideoListener = listener; }

TJVideoListener* Tapjoy::getVideoListener() { return gVideoListener; }

}  // namespace tapjoy
