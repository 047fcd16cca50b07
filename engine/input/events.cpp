/*
 * Creates the listeners through `makeRef`, so they belong to the release pool until a holder
 * retains them, and turns a touch phase into a call of the matching function.
 */
#include "engine/input/events.h"

TouchListener* TouchListener::create() { return makeRef<TouchListener>(); }

bool TouchListener::hear(TouchPhase phase, Touch* touch, Event* event) {
    switch (phase) {
        case TouchPhase::Began:
            return onBegan(touch, event);
        case TouchPhase::Moved:
            onMoved(touch, event);
            break;
        case TouchPhase::Ended:
            onEnded(touch, event);
            break;
        case TouchPhase::Cancelled:
            onCancelled(touch, event);
            break;
    }
    // The answer matters only for "began", which has returned its own above.
    return true;
}

TouchesListener* TouchesListener::create() { return makeRef<TouchesListener>(); }

bool TouchesListener::hear(TouchPhase phase, Touch* touch, Event* event) {
    // The order must match `TouchPhase`, whose value is the index: `Ended` is 2 and picks
    // `onEnded`.
    const Function* functions[] = {&onBegan, &onMoved, &onEnded, &onCancelled};
    (*functions[static_cast<int>(phase)])({touch}, event);
    // Claims each touch it is told of, so the later phases come here as well.
    return true;
}

KeyListener* KeyListener::create(Callback<void(Key, Event*)> onReleased) {
    return makeRef<KeyListener>(std::move(onReleased));
}

AccelerationListener* AccelerationListener::create(Callback<void(Acceleration*, Event*)> onSample) {
    return makeRef<AccelerationListener>(std::move(onSample));
}
