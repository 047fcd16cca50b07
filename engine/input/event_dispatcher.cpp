/*
 * Collects listeners from the running scene's tree for each new event and calls them front to back
 * until one stops it. A touch is looked up again only when it begins: `begin` records the
 * listeners that claim it as followers, and `goOn` brings later phases to those alone. Keys and
 * samples go through `tellAll` and keep no state. Listeners may change the tree, the followers or
 * the list of touches while they are called, so the loops work on copies and check each listener
 * again just before its turn.
 */
#include "engine/input/event_dispatcher.h"

#include <algorithm>

#include "engine/platform/application.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

namespace {

bool hears(const EventListener& listener) {
    Node* node = listener.getNode();
    return node && node->isRunning() && listener.isEnabled() && !node->areListenersPaused();
}

bool hearsTouches(const EventListener& listener) {
    return hears(listener) && listener.getNode()->isVisibleInTree();
}

}  // namespace

EventDispatcher& EventDispatcher::get() {
    // Never destroyed, so it can still be reached while the program shuts down.
    static EventDispatcher& dispatcher = *new EventDispatcher;
    return dispatcher;
}

EventDispatcher::Listeners EventDispatcher::findListeners(bool onlyVisible) {
    Listeners found;
    if (Scene* scene = Engine::get().getScene()) addListenersOf(*scene, onlyVisible, found);
    // The tree is collected in drawing order, back to front. Reversed, it is front to back, and
    // the stable sort keeps that order among nodes of equal global z.
    std::reverse(found.begin(), found.end());
    std::stable_sort(found.begin(), found.end(), [](auto& a, auto& b) {
        return a->getNode()->getGlobalZOrder() > b->getNode()->getGlobalZOrder();
    });
    return found;
}

void EventDispatcher::addListenersOf(const Node& node, bool onlyVisible, Listeners& found) {
    // A hidden node takes its whole subtree out.
    if (onlyVisible && !node.isVisible()) return;
    auto child = node.children_.begin(), end = node.children_.end();
    // Children with negative z are drawn behind their parent and so come before it. Stopping at
    // the first other child needs `children_` to be sorted by local z.
    for (; child != end && (*child)->getLocalZOrder() < 0; ++child)
        addListenersOf(**child, onlyVisible, found);
    found.insert(found.end(), node.getListeners().begin(), node.getListeners().end());
    for (auto& part : node.getInner()) addListenersOf(*part, onlyVisible, found);
    for (; child != end; ++child) addListenersOf(**child, onlyVisible, found);
}

// --- Touches ---

void EventDispatcher::touchInView(TouchPhase phase, int id, Vec2 place) {
    View* view = View::get();
    // Without a view only the direction of y is turned: in a window 640 high, y = 100 from the top
    // becomes 540.
    Vec2 upright{place.x, Engine::get().getWindowSize().height - place.y};
    dispatch(phase, true, id, view ? view->toDesign(place) : upright);
}

void EventDispatcher::touch(TouchPhase phase, int id, Vec2 place) { dispatch(phase, false, id, place); }

void EventDispatcher::dispatch(TouchPhase phase, bool finger, int id, Vec2 place) {
    auto same = [&](auto& other) { return other->finger == finger && other->touch->id_ == id; };
    auto found = std::find_if(pressed_.begin(), pressed_.end(), same);
    if (phase == TouchPhase::Began) {
        if (found != pressed_.end()) dispatch(TouchPhase::Cancelled, finger, id, place);  // its end got lost
        // Worked out after the lost touch was cancelled and taken off the list, so a finger that
        // begins again isn't blocked by its own old entry.
        bool full = finger && touchLimit_ != 0 &&
                    std::any_of(pressed_.begin(), pressed_.end(), [](auto& other) { return other->finger; });
        if (!enabled_ || full) return;
        auto touch = RefPtr<Touch>::adopt(new Touch);
        touch->id_ = id;
        touch->start_ = touch->previous_ = touch->location_ = place;
        auto pressed = std::make_shared<Pressed>(Pressed{touch, finger, {}});
        // Listed before anybody hears of it, so that `follow` finds the touch when called from
        // within `onBegan`.
        pressed_.push_back(pressed);
        return begin(*pressed);
    }
    if (found == pressed_.end()) return;
    // While off, moves are dropped, but an end still goes out as a cancel so that followers aren't
    // left with an open touch.
    if (!enabled_) {
        if (phase == TouchPhase::Moved) return;
        phase = TouchPhase::Cancelled;
    }
    // This share keeps the entry alive after it is erased, and when a listener's new touch makes
    // the vector move its elements.
    std::shared_ptr<Pressed> pressed = *found;
    // Over before anybody hears of it: a listener may answer with a new touch.
    if (phase != TouchPhase::Moved) pressed_.erase(found);
    // The old location becomes the previous one: from (10, 10) to (15, 10), `getDelta` gives (5,
    // 0).
    pressed->touch->previous_ = std::exchange(pressed->touch->location_, place);
    goOn(*pressed, phase);
}

void EventDispatcher::begin(Pressed& pressed) {
    Listeners listeners = findListeners(true);
    // Moves the all-at-once listeners behind the others, whatever their z, so that a swallowed
    // touch doesn't reach them.
    std::stable_partition(listeners.begin(), listeners.end(), [](auto& listener) {
        return dynamic_cast<TouchesListener*>(listener.get()) == nullptr;
    });
    for (auto& listener : listeners) {
        if (!hearsTouches(*listener)) continue;  // since somebody in front of it was told
        // Holds the node during the call, since the listener may remove it from the tree.
        RefPtr<Node> node(listener->getNode());
        Event event(node.get());
        if (listener->hear(TouchPhase::Began, pressed.touch.get(), &event)) {
            auto& followers = pressed.followers;
            // The listener may already be there, if `follow` was called for it during this touch's
            // beginning.
            if (std::find(followers.begin(), followers.end(), listener) == followers.end())
                followers.push_back(listener);
            auto* single = dynamic_cast<TouchListener*>(listener.get());
            if (single && single->isSwallowTouches()) return;
        }
        if (event.isStopped()) return;
    }
}

void EventDispatcher::goOn(Pressed& pressed, TouchPhase phase) {
    // A copy, because callbacks may add followers and the loop itself erases some. One added now
    // hears from the next event on.
    Listeners followers = pressed.followers;
    for (auto& listener : followers) {
        RefPtr<Node> node(listener->getNode());
        // A follower that can't hear any more gets one cancel in place of the real phase and is
        // forgotten; if its node is gone, it is forgotten without a call.
        bool deaf = !hearsTouches(*listener);
        if (deaf) std::erase(pressed.followers, listener);
        if (!node) continue;
        Event event(node.get());
        listener->hear(deaf ? TouchPhase::Cancelled : phase, pressed.touch.get(), &event);
        if (event.isStopped()) return;
    }
}

void EventDispatcher::follow(Touch* touch, TouchListener* listener) {
    for (auto& pressed : pressed_) {
        auto& followers = pressed->followers;
        if (pressed->touch != touch) continue;
        // The front place lets it hear, and stop, each event before the earlier followers.
        if (std::find(followers.begin(), followers.end(), listener) == followers.end())
            followers.insert(followers.begin(), listener);
    }
}

// --- Keys and samples ---

template <class Listener, class Data>
void EventDispatcher::tellAll(Callback<void(Data, Event*)> Listener::*function, Data data) {
    // Hidden nodes count here too, unlike with touches. `hears` is asked again for each one
    // because an earlier listener may have paused or removed it.
    for (auto& listener : findListeners(false)) {
        auto* fitting = dynamic_cast<Listener*>(listener.get());
        if (!fitting || !hears(*fitting)) continue;
        RefPtr<Node> node(fitting->getNode());
        Event event(node.get());
        (fitting->*function)(data, &event);
        if (event.isStopped()) return;
    }
}

void EventDispatcher::keyReleased(Key key) { tellAll(&KeyListener::onReleased, key); }

void EventDispatcher::accelerated(const Acceleration& sample) {
    if (!accelerometer_) return;
    // `onSample` takes a pointer to non-const data, so listeners get a copy; they share it, and a
    // change by one is seen by the next.
    Acceleration own = sample;
    tellAll(&AccelerationListener::onSample, &own);
}
