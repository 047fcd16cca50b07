// The running program: its frames, its clocks and the scene that it shows.
//
// A frame has six phases:
//   a  what waits for the main thread: touches, keys, sensor samples, finished transfers and loads, answers
//   b  per-frame updates         c  keyed functions         d  actions
//   e  drawing                   f  the release pool
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/scene/scheduler.h"

class Node;
class Renderer;
class Scene;

class Engine {
public:
    // One sixtieth of a second, as the frame clock counts it.
    static constexpr float kFrame = 0.016666668f;

    static Engine& get();

    // Shows the scene and holds it. The scene enters inside this call; the one before leaves first.
    void runScene(Scene* scene);
    Scene* getScene() const { return scene_.get(); }

    // One frame of the given true time, used as it is. This is how tests and tools drive the program.
    void advance(float trueSeconds = kFrame);
    // One frame of the window's loop. The clock takes the smaller of the last two measured times, rounded to
    // 1, 2 or 3 sixtieths, so that a single long frame never shows.
    void runFrame(float measuredSeconds);
    // The next frame counts one sixtieth, however long the program was away.
    void forgetMeasuredTime() { measured_ = 0; }
    uint64_t getFrameNumber() const { return frame_; }

    // Frame times in seconds. Updates, keyed functions and actions get the scaled one: true time times speed.
    float getTrueFrameTime() const { return trueTime_; }
    float getFrameTime() const { return scaledTime_; }
    // Reads back at once, acts from the next frame on. At 0 frames go on with time 0.
    void setSpeed(float speed) { speed_ = speed; }
    float getSpeed() const { return speed_; }
    void setFixedFrameRate(bool fixed) { fixedFrameRate_ = fixed; }

    // Runs the function in phase a of the next frame, in order of arrival. From any thread.
    void post(std::function<void()> function);

    // Null in logic tests: then nothing is drawn.
    void setRenderer(std::unique_ptr<Renderer> renderer);
    Renderer* getRenderer() const { return renderer_.get(); }

    // Design units. The visible part equals the whole unless the policy cuts something off.
    void setWindowSize(Size size) { windowSize_ = size; }
    Size getWindowSize() const { return windowSize_; }

    Scheduler& getScheduler() { return scheduler_; }
    // True in phase d, when a new action has to wait for the next frame.
    bool isSteppingActions() const { return steppingActions_; }

private:
    Engine();
    ~Engine();

    void runPosted();

    struct Posted;
    std::unique_ptr<Posted> posted_;
    ReleasePool pool_;
    Scheduler scheduler_;
    std::unique_ptr<Renderer> renderer_;
    RefPtr<Scene> scene_;
    Size windowSize_{640, 1136};
    uint64_t frame_ = 0;
    float measured_ = 0;
    float trueTime_ = kFrame, scaledTime_ = kFrame;
    float speed_ = 1;
    bool fixedFrameRate_ = false;
    bool steppingActions_ = false;
};
