// The kit for offers: placements by name whose content is fetched ahead and shown later.
//
// Away from a phone nothing ever arrives by itself. What the game asks for stands in the list of calls
// (engine/platform/android.h), and a test finds the placement and calls its listener.
#pragma once

#include <cstdint>
#include <string>

#include "engine/platform/android.h"

namespace tapjoy {

class TJPlacement;

class TJPlacementListener {
public:
    virtual ~TJPlacementListener() = default;
    virtual void onRequestSuccess(TJPlacement* placement, const std::string& name) {}
    virtual void onRequestFailure(TJPlacement* placement, const std::string& name) {}
    virtual void onContentReady(TJPlacement* placement, const std::string& name) {}
    virtual void onContentShow(TJPlacement* placement, const std::string& name) {}
    virtual void onContentDismiss(TJPlacement* placement, const std::string& name) {}
    virtual void onRewardRequest(TJPlacement* placement, const std::string& name, const std::string& item) {}
    virtual void onPurchaseRequest(TJPlacement* placement, const std::string& name, const std::string& item) {
    }
};

class TJVideoListener {
public:
    virtual ~TJVideoListener() = default;
    virtual void onVideoStart() {}
    virtual void onVideoClose() {}
    virtual void onVideoError() {}
    virtual void onVideoComplete() {}
};

class TJPlacement {
public:
    // The listener outlives the placement.
    static TJPlacement* create(android::Object context, const std::string& name,
                               TJPlacementListener* listener);
    static void requestContent(TJPlacement* placement);
    static void showContent(TJPlacement* placement);
    static void release(TJPlacement* placement);

    // The newest of that name, or null.
    static TJPlacement* find(const std::string& name);
    TJPlacementListener* getListener() const { return listener_; }

private:
    std::string name_;
    TJPlacementListener* listener_ = nullptr;
};

struct Tapjoy {
    static void setUserID(const std::string& id);
    static void setUserLevel(int level);
    static void setUserFriendCount(int count);
    static void setAppDataVersion(const std::string& version);
    static void setUserCohortVariable(int index, const std::string& value);
    static void trackEvent(const std::string& category, const std::string& name, int64_t value);
    static void trackEvent(const std::string& category, const std::string& name, const std::string& first,
                           const std::string& second);
    static void trackEvent(const std::string& category, const std::string& name, const std::string& first,
                           const std::string& second, int64_t value);
    static void setPushNotificationDisabled(bool disabled);

    static void setVideoListener(TJVideoListener* listener);
    static TJVideoListener* getVideoListener();
};

}  // namespace tapjoy
