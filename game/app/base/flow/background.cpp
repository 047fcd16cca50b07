/*
 * Keeps three lists of functions, for going away, for coming back and for the first frame after
 * that, and pauses the game's speed in between. Going away sets the pause, coming back marks the
 * return, and the next `Update` runs the last list and lifts the pause. One counter gives the ids
 * for all three lists.
 */
#include "game/app/base/flow/background.h"

#include "game/app/base/time/speed.h"

void CAppDelegate::Regist(unsigned key, Function function) {
    auto callback = RefPtr<CCallback>::adopt(new CCallback);
    callback->key = key;
    callback->function = std::move(function);
    callbacks_.push_back(std::move(callback));
}

bool CAppDelegate::Release(unsigned key) {
    auto found = std::find_if(callbacks_.begin(), callbacks_.end(),
                              [key](const auto& callback) { return callback->key == key; });
    // 0 is what registering returns without an instance, so it never removes anything.
    if (key == 0 || found == callbacks_.end()) return false;
    RefPtr<CCallback> last = *found;  // dies after the list is whole again
    callbacks_.erase(found);
    return true;
}

void CAppDelegate::Callback() {
    // The copy also keeps each function alive: one that is removed during the round still runs in
    // it, and one that is added waits for the next.
    const auto callbacks = callbacks_;  // a function may remove itself
    for (const auto& callback : callbacks)
        if (callback->function) callback->function();
}

CAppDelegateST::Id CAppDelegateST::Regist(CAppDelegate CAppDelegateST::*listeners, Function function) {
    if (!mpInstance) return 0;
    (mpInstance->*listeners).Regist(++mpInstance->lastId_, std::move(function));
    return mpInstance->lastId_;
}

CAppDelegateST::Id CAppDelegateST::RegistDidEnterBackground(Function function) {
    return Regist(&CAppDelegateST::background_, std::move(function));
}

CAppDelegateST::Id CAppDelegateST::RegistWillEnterForeground(Function function) {
    return Regist(&CAppDelegateST::foreground_, std::move(function));
}

CAppDelegateST::Id CAppDelegateST::RegistWillEnterForegroundUpdate(Function function) {
    return Regist(&CAppDelegateST::foregroundUpdate_, std::move(function));
}

bool CAppDelegateST::ReleaseCallback(Id id) {
    if (!mpInstance) return false;
    // An id stands in one list only, so the search ends at the first that had it.
    return mpInstance->background_.Release(id) || mpInstance->foreground_.Release(id) ||
           mpInstance->foregroundUpdate_.Release(id);
}

void CAppDelegateST::applicationDidEnterBackground() {
    // If the game leaves again before `Update` has run, the first pause still holds and isn't set
    // twice.
    if (!IsBackFore()) CAppSpeed::Pause(true, CAppSpeed::kBackground);
    background_.Callback();
    away_ = true;
}

void CAppDelegateST::applicationWillEnterForeground() {
    away_ = false;
    foreground_.Callback();
    returning_ = true;
}

void CAppDelegateST::Update() {
    if (!returning_) return;
    foregroundUpdate_.Callback();
    // After the listeners, so that they run while the background pause still holds; the flag falls
    // last, and `IsBackFore` stays true for them.
    CAppSpeed::Pause(false, CAppSpeed::kBackground);
    returning_ = false;
}
