/*
 * Shows a marker and a particle trail at touches, from ten slots that are filled once and used
 * again. CMouseTap listens for touches and passes them to the view, which finds a slot by the
 * touch's id, moves its trail and lets it go at the end. Switching the view off stops the lights
 * but not the record of the last tap.
 */
#include "game/ui/touch/mouse_tap.h"

#include <algorithm>

#include "engine/action/actions.h"
#include "game/app/scene/z_orders.h"
#include "game/ui/effect/custom_actions.h"

void CMouseTapView::COne::Initialize(Node* parent, const std::string& image) {
    marker = Sprite::create(image);
    if (marker) {
        marker->setName(image);
        marker->setScale(0);
        marker->setVisible(false);
        marker->setBlendFunc(BlendFunc::kAdditive);
        parent->addChild(marker.get(), nsZOrder::kTapMark);
    }
    trail = CAppParticle::create("pe9000");
    trail->EnableFinish(false);
    trail->trueDt(true);
    parent->addChild(trail.get(), nsZOrder::kTapMark);
    trail->Stop();
}

void CMouseTapView::COne::Begin(int finger, Vec2 place, int number) {
    if (marker) {
        marker->stopAllActions();
        marker->setVisible(true);
        marker->setPosition(place);
        marker->setScale(0);
        marker->setOpacity(255);
        marker->runAction(
            CNoPauseAction::create(Sequence::create({EaseInOut::create(2, ScaleTo::create(0.2f, 2)),
                                                     EaseInOut::create(2, ScaleTo::create(0.01f, 0))})));
    }
    trail->Reset();
    trail->Position(place);
    active = true;
    sequence = number;
    touch = finger;
}

// When a finger lifts, only the trail stops, and the marker plays its short animation to the end.
// With `all` the marker goes at once. The touch of -1 tells Find that the slot follows no finger.
void CMouseTapView::COne::Stop(bool all) {
    trail->Stop();
    if (all && marker) {
        marker->stopAllActions();
        marker->setVisible(false);
    }
    active = false;
    touch = -1;
}

void CMouseTapView::Initialize(Node* parent, const std::string& image) {
    taps_ = 0;
    for (COne& slot : slots_) slot.Initialize(parent, image);
}

// Slots without a finger hold -1, so -1 must not be asked for as a touch.
CMouseTapView::COne* CMouseTapView::Find(int touch) {
    auto slot = std::find_if(slots_.begin(), slots_.end(), [&](COne& one) { return one.touch == touch; });
    return slot == slots_.end() ? nullptr : &*slot;
}

void CMouseTapView::ActionTap(int touch, Vec2 place) {
    if (!enabled_) return;
    while (COne* slot = Find(touch)) slot->Stop(false);
    // The one that was used last, so a quick series of taps is one light that jumps.
    auto slot = std::max_element(slots_.begin(), slots_.end(),
                                 [](const COne& a, const COne& b) { return a.sequence < b.sequence; });
    slot->Begin(touch, place, taps_++);
}

void CMouseTapView::ActionMove(int touch, Vec2 place) {
    if (COne* slot = Find(touch); slot && enabled_) slot->trail->Position(place);
}

void CMouseTapView::ActionEnd(int touch) {
    if (COne* slot = Find(touch); slot && enabled_) slot->Stop(false);
}

void CMouseTapView::Enable(bool enabled) {
    // Acts only on the change from on to off. ActionEnd does nothing while the view is off, so the
    // slots have to be let go here, or they would keep their old fingers.
    if (std::exchange(enabled_, enabled) && !enabled)
        for (COne& slot : slots_) slot.Stop(true);
}

void CMouseTapView::OverShow(bool shown) {
    // Showing again brings back only the markers whose finger is still down.
    for (COne& slot : slots_)
        if (slot.marker) slot.marker->setVisible(shown && slot.active);
}

void CMouseTap::Initialize(Node* parent) {
    view_.Initialize(this, "UI/marker.png");
    parent->addChild(this, nsZOrder::kTapMark);
    TouchListener* listener = TouchListener::create();
    listener->onBegan = [this](Touch* touch, Event*) {
        // Noted before the view is asked, so it also works while the lights are off.
        lastTapped_ = touch->getLocation();
        tapped_ = true;
        view_.ActionTap(touch->getId(), lastTapped_);
        return true;
    };
    listener->onMoved = [this](Touch* touch, Event*) {
        view_.ActionMove(touch->getId(), touch->getLocation());
    };
    listener->onEnded =
        listener->onCancelled = [this](Touch* touch, Event*) { view_.ActionEnd(touch->getId()); };
    addListener(listener);
}
