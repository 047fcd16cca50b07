#include "engine/input/events.h"

#include "engine/platform/application.h"
#include "engine/scene/engine.h"

Vec2 Touch::getLocationInView() const {
    if (View* view = View::get()) return view->toView(location_);
    return {location_.x, Engine::get().getWindowSize().height - location_.y};
}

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
    return true;
}

TouchesListener* TouchesListener::create() { return makeRef<TouchesListener>(); }

bool TouchesListener::hear(TouchPhase phase, Touch* touch, Event* event) {
    const Function* functions[] = {&onBegan, &onMoved, &onEnded, &onCancelled};
    (*functions[static_cast<int>(phase)])({touch}, event);
    return true;
}

KeyListener* KeyListener::create(Callback<void(Key, Event*)> onReleased) {
    return makeRef<KeyListener>(std::move(onReleased));
}

AccelerationListener* AccelerationListener::create(Callback<void(Acceleration*, Event*)> onSample) {
    return makeRef<AccelerationListener>(std::move(onSample));
}
