/*
 * Hangs touch and key listeners on nodes and sets the dispatcher's touch limit, where 0 means
 * multi-touch and 1 or 2 a way of taking one finger.
 */
#include "game/app/stage/input.h"

#include "engine/input/event_dispatcher.h"
#include "engine/scene/node.h"

namespace CAppTool {
namespace {

int gSingleTouchMode = 1;

}  // namespace

void toModal(Node* node, int priority) {
    TouchListener* listener = TouchListener::create();
    // Claiming each touch at its start is what lets the listener swallow it.
    listener->onBegan = [](Touch*, Event*) { return true; };
    listener->setSwallowTouches(true);
    listener->setPriority(priority);
    node->addListener(listener);
}

void SetAndroidBackDelegate(Node* node, std::function<void()> function) {
    node->addListener(KeyListener::create([function = std::move(function)](Key key, Event*) {
        if (key == Key::Back) function();
    }));
}

void MultiTouch(bool on) { EventDispatcher::get().setTouchLimit(on ? 0 : gSingleTouchMode); }
bool MultiTouch() { return EventDispatcher::get().getTouchLimit() == 0; }

// Changes no limit yet; MultiTouch(false) reads the value.
void SingleTouchModeOnce(bool on) { gSingleTouchMode = on ? 2 : 1; }
int SingleTouchMode() { return MultiTouch() ? 0 : gSingleTouchMode; }

}  // namespace CAppTool
