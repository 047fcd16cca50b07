#include "engine/input/shake.h"

#include "engine/input/event_dispatcher.h"
#include "engine/scene/engine.h"

namespace {

constexpr int kSamplesASwing = 4, kSwings = 8, kSamplesAtRest = 16;
constexpr double kForce = 1.8;  // in g

bool gShaking = false;
double gTimestamp = 0;

// `due` is the time that has passed and brought no sample yet.
void sendFrom(int sample, float due) {
    EventDispatcher& dispatcher = EventDispatcher::get();
    const float interval = std::max(dispatcher.getAccelerometerInterval(), 0.001f);
    for (due += Engine::get().getTrueFrameTime(); due >= interval; due -= interval, ++sample) {
        if (sample == kSamplesASwing * kSwings + kSamplesAtRest) {
            gShaking = false;
            return;
        }
        int swing = sample / kSamplesASwing;
        // Rounded up: who drops samples that come too early must not drop these.
        gTimestamp += std::ceil(interval * 1e9);
        dispatcher.accelerated({swing >= kSwings ? 0 : swing % 2 ? -kForce : kForce, 0, 0, gTimestamp});
    }
    Engine::get().post([=] { sendFrom(sample, due); });
}

}  // namespace

void shakeDevice() {
    if (!std::exchange(gShaking, true)) Engine::get().post([] { sendFrom(0, 0); });
}
