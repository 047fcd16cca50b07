/*
 * Passes the player's data to Tapjoy and leads a placement through its life. createHandle asks for
 * the content, show() displays it or notes the wish, and onContentReady makes up for a show() that
 * came too early. releaseHandle ends it and clears both flags.
 */
#include "game/app/platform/tapjoy.h"

#include "game/app/platform/java.h"

namespace Sorvel::CTapjoy {

using tapjoy::TJPlacement;

void setUserData(const std::string& id, int level, int friends, const std::string& version) {
    tapjoy::Tapjoy::setUserID(id);
    tapjoy::Tapjoy::setUserLevel(level);
    tapjoy::Tapjoy::setUserFriendCount(friends);
    tapjoy::Tapjoy::setAppDataVersion(version);
}

TJPlacement* CPlacementBase::createHandleSt(const std::string& name, tapjoy::TJPlacementListener* listener) {
    constexpr JavaMethod<android::Object()> getContext{"getContext", "TapjoyManager"};
    android::Object context = getContext();
    // Without a context nothing is created, and the null is passed on; release and show accept it.
    TJPlacement* placement = context ? TJPlacement::create(context, name, listener) : nullptr;
    if (placement) TJPlacement::requestContent(placement);
    return placement;
}

void CPlacementBase::releaseHandleSt(TJPlacement* placement) {
    if (placement) TJPlacement::release(placement);
}

void CPlacementBase::showSt(TJPlacement* placement) {
    if (placement) TJPlacement::showContent(placement);
}

void CPlacementBase::createHandle(const std::string& name, tapjoy::TJPlacementListener* listener) {
    // The old placement goes first, or its handle would be lost when the new one is stored.
    releaseHandle();
    placement_ = createHandleSt(name, listener);
}

void CPlacementBase::releaseHandle() {
    // The member is emptied as it is read, so a second release, such as the destructor's, finds
    // null and does nothing.
    releaseHandleSt(std::exchange(placement_, nullptr));
    showRequested_ = ready_ = false;
}

void CPlacementBase::show() {
    if (!placement_) return;
    // Without the content the wish is only noted; onContentReady looks at it.
    if (ready_)
        showSt(placement_);
    else
        showRequested_ = true;
}

void CPlacementSimple::onContentReady(TJPlacement* placement, Text) {
    ready_ = true;
    if (showRequested_) showSt(placement);
}

void CPlacementSimpleVideo::createHandle(const std::string& name, tapjoy::TJPlacementListener* listener) {
    // Named with its class, as a plain call would be virtual and come back here without end.
    CPlacementSimple::createHandle(name, listener);
    setVideoListenerSt(this);
}

}  // namespace Sorvel::CTapjoy
