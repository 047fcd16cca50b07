// The game's way to offers and to the counting of its events.
#pragma once

#include <functional>
#include <string>

#include "engine/platform/tapjoy.h"
#include "engine/scene/node.h"

namespace Sorvel::CTapjoy {

// Replaces all four values in Tapjoy at once, so the caller needs each of them at hand.
void setUserData(const std::string& id, int level, int friends, const std::string& version);
inline void setUserCohortVariable(int index, const std::string& value) {
    tapjoy::Tapjoy::setUserCohortVariable(index, value);
}
inline void setPushNotificationDisabled(bool disabled) {
    tapjoy::Tapjoy::setPushNotificationDisabled(disabled);
}

// Two texts alone pick this form, and the event counts as 1.
inline void trackEvent(const std::string& category, const std::string& name) {
    tapjoy::Tapjoy::trackEvent(category, name, 1);
}
// For three or four texts; a missing second one is sent empty.
inline void trackEvent(const std::string& category, const std::string& name, const std::string& first,
                       const std::string& second = "") {
    tapjoy::Tapjoy::trackEvent(category, name, first, second);
}
// The value has no default, so this form needs all five arguments.
inline void trackEvent(const std::string& category, const std::string& name, const std::string& first,
                       const std::string& second, int64_t value) {
    tapjoy::Tapjoy::trackEvent(category, name, first, second, value);
}

// One placement, for who needs no more.
class CPlacementBase : public Node, public tapjoy::TJPlacementListener {
public:
    // Frees the placement that is still held. releaseHandle isn't virtual, so it works the same
    // from a destructor.
    ~CPlacementBase() override { releaseHandle(); }

    // Null without an Android side; otherwise its content is on its way.
    static tapjoy::TJPlacement* createHandleSt(const std::string& name,
                                               tapjoy::TJPlacementListener* listener);
    // Does nothing for null. It doesn't clear the caller's pointer; releaseHandle does that for
    // the member.
    static void releaseHandleSt(tapjoy::TJPlacement* placement);
    static void showSt(tapjoy::TJPlacement* placement);

    // Virtual so that the video kind can add its listener to the same call.
    virtual void createHandle(const std::string& name, tapjoy::TJPlacementListener* listener);
    void releaseHandle();
    // At once, or as soon as the content is there.
    void show();

protected:
    // Owned by this object: createHandle fills it and releaseHandle gives it back. Null means that
    // there is nothing to show.
    tapjoy::TJPlacement* placement_ = nullptr;
    // Together they allow either order. show() first sets showRequested_, and the content is shown
    // on arrival; content first sets ready_, and show() displays it at once.
    bool showRequested_ = false, ready_ = false;
};

// A placement that is its own listener and hands the events to functions.
class CPlacementSimple : public CPlacementBase {
public:
    using Text = const std::string&;
    // Goes through the virtual createHandle, so on a video placement the video listener is set as
    // well.
    void createPlacement(const std::string& name) { createHandle(name, this); }
    void setActionHandler(Callback<void(Text item)> handler) { onAction_ = std::move(handler); }
    void setDismissHandler(Callback<void(tapjoy::TJPlacement*, Text name)> handler) {
        onDismiss_ = std::move(handler);
    }

    void onContentReady(tapjoy::TJPlacement* placement, Text name) override;
    void onContentDismiss(tapjoy::TJPlacement* placement, Text name) override { onDismiss_(placement, name); }
    // Rewards and purchases end in the same handler, which gets the item's name but not which of
    // the two it was.
    void onRewardRequest(tapjoy::TJPlacement*, Text, Text item) override { onAction_(item); }
    void onPurchaseRequest(tapjoy::TJPlacement*, Text, Text item) override { onAction_(item); }

private:
    Callback<void(Text)> onAction_;
    Callback<void(tapjoy::TJPlacement*, Text)> onDismiss_;
};

// Hears the placement's events and the video's, and folds the four video calls into one handler
// with a state.
class CPlacementSimpleVideo : public CPlacementSimple, public tapjoy::TJVideoListener {
public:
    enum nState { kStart = 0, kClose, kError, kComplete };
    // Set on Tapjoy itself, not on a placement, so a later call replaces the listener for the
    // whole app.
    static void setVideoListenerSt(tapjoy::TJVideoListener* listener) {
        tapjoy::Tapjoy::setVideoListener(listener);
    }

    void createHandle(const std::string& name, tapjoy::TJPlacementListener* listener) override;
    void setVideoHandler(Callback<void(nState)> handler) { onVideo_ = std::move(handler); }

    void onVideoStart() override { onVideo_(kStart); }
    void onVideoClose() override { onVideo_(kClose); }
    void onVideoError() override { onVideo_(kError); }
    void onVideoComplete() override { onVideo_(kComplete); }

private:
    Callback<void(nState)> onVideo_;
};

}  // namespace Sorvel::CTapjoy
