/*
 * Turns the layer's switches into listeners on its own node, whose functions call the layer's
 * virtual methods. A listener exists only while its switch is on, so the pointer held in
 * `touches_` or `samples_` is also the on/off state.
 */
#include "engine/input/layer.h"

#include "engine/input/event_dispatcher.h"
#include "engine/scene/engine.h"

Layer* Layer::create() { return makeRef<Layer>(); }

bool Layer::init() {
    setContentSize(Engine::get().getWindowSize());
    return Node::init();
}

void Layer::setTouchEnabled(bool enabled) {
    if (enabled == isTouchEnabled()) return;
    removeListener(touches_.get());
    touches_ = nullptr;
    if (!enabled) return;
    if (touchMode_ == TouchMode::AllAtOnce) {
        TouchesListener* all = TouchesListener::create();
        using Touches = const std::vector<Touch*>&;
        // The functions capture a plain `this`: the layer holds the listener, and a counted
        // reference back would keep both alive for good.
        all->onBegan = [this](Touches touches, Event* event) { onTouchesBegan(touches, event); };
        all->onMoved = [this](Touches touches, Event* event) { onTouchesMoved(touches, event); };
        all->onEnded = [this](Touches touches, Event* event) { onTouchesEnded(touches, event); };
        all->onCancelled = [this](Touches touches, Event* event) { onTouchesCancelled(touches, event); };
        touches_ = all;
    } else {
        TouchListener* single = TouchListener::create();
        // The setting lives in the layer, so it outlasts the listener and is handed to each new
        // one.
        single->setSwallowTouches(swallowTouches_);
        single->onBegan = [this](Touch* touch, Event* event) { return onTouchBegan(touch, event); };
        single->onMoved = [this](Touch* touch, Event* event) { onTouchMoved(touch, event); };
        single->onEnded = [this](Touch* touch, Event* event) { onTouchEnded(touch, event); };
        single->onCancelled = [this](Touch* touch, Event* event) { onTouchCancelled(touch, event); };
        touches_ = single;
    }
    addListener(touches_.get());
}

void Layer::setTouchMode(TouchMode mode) {
    if (mode == touchMode_) return;
    touchMode_ = mode;
    if (!isTouchEnabled()) return;
    // The mode decides the listener's type, so the listener has to be made anew. While touches are
    // off, the stored mode waits for the next switching on.
    setTouchEnabled(false);
    setTouchEnabled(true);
}

void Layer::setSwallowTouches(bool swallow) {
    swallowTouches_ = swallow;
    // The cast gives null when touches are off or come all at once; then the value is just stored.
    if (auto* single = dynamic_cast<TouchListener*>(touches_.get())) single->setSwallowTouches(swallow);
}

void Layer::setAccelerometerEnabled(bool enabled) {
    // Set before the early return, because the dispatcher's switch is shared and may differ from
    // this layer's own state.
    EventDispatcher::get().setAccelerometerEnabled(enabled);
    if (enabled == isAccelerometerEnabled()) return;
    removeListener(samples_.get());
    samples_ = nullptr;
    if (!enabled) return;
    samples_ = AccelerationListener::create(
        [this](Acceleration* sample, Event* event) { onAcceleration(sample, event); });
    addListener(samples_.get());
}
