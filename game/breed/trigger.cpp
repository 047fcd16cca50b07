/*
 * Turns sensor samples and taps into callbacks and runs the phone's vibration. An acceleration
 * sample passes a rate limit and then enters a sliding window; when the window shows a sharp
 * reversal, the listener gets the running count. The vibrator is a node that goes when its time is
 * up, and its static members let a new one inherit the remaining time of the one it replaces.
 */
#include "game/breed/trigger.h"

#include "engine/input/event_dispatcher.h"
#include "game/app/platform/java_accessor.h"
#include "game/app/stage/screen.h"

namespace nsMenu::nsBreed {
namespace {

constexpr float kSensorInterval = 1 / 60.0f;
constexpr double kMinimumGap = kSensorInterval * 1e9;                 // nanoseconds
constexpr float kSensorLimit = 2, kGravity = 1, kLeastChange = 0.5f;  // in g
constexpr float kAlike = 0.5f, kOpposite = -0.5f;                     // cosines

double dot(Vec3 a, Vec3 b) { return double(a.x) * b.x + double(a.y) * b.y + double(a.z) * b.z; }
double length(Vec3 v) { return std::sqrt(dot(v, v)); }

// A sensor that is driven beyond its negative limit reports the positive one.
float unwrap(double value, float before) {
    // After -1.8 a reading of 2 is taken as -2, or it would look like a reversal.
    return float(value) >= kSensorLimit && before < 0 ? -value : value;
}

}  // namespace

// --- Shaking ---

bool CShakeDetector::init() {
    EventDispatcher::get().setAccelerometerEnabled(true);
    EventDispatcher::get().setAccelerometerInterval(kSensorInterval);
    addListener(
        AccelerationListener::create([this](Acceleration* sample, Event*) { OnAcceleration(*sample); }));
    return Node::init();
}

float CShakeDetector::NormalizeDot(Vec3 a, Vec3 b) {
    const double lengths = length(a) * length(b);
    return lengths > 0 ? dot(a, b) / lengths : 0;
}

void CShakeDetector::OnAcceleration(const Acceleration& sample) {
    // The time is noted even while disabled, but the window then stands still.
    if (sample.timestamp - lastTimestamp_ < kMinimumGap) return;
    lastTimestamp_ = sample.timestamp;
    if (!enabled_) return;

    const Vec3 before = window_.back();
    window_.pop_front();
    window_.push_back({unwrap(sample.x, before.x), unwrap(sample.y, before.y), unwrap(sample.z, before.z)});
    if (std::ranges::none_of(window_, [](Vec3 v) { return length(v) > kGravity; })) {
        count_ = 0;
        return;
    }
    if (!IsShake()) return;

    // The swing that was counted leaves the window, so that it isn't counted again.
    lastShake_ = window_.back();
    const Vec3 oldest = window_.front();
    // Without an opposite sample the whole window goes. The resize then restores the length that
    // IsShake indexes by.
    window_.erase(window_.begin(),
                  std::ranges::find_if(window_, [&](Vec3 v) { return NormalizeDot(v, oldest) < kOpposite; }));
    window_.resize(kWindow);
    // Called through a copy, so that the listener may replace itself. Without a listener the count
    // stays as it is.
    if (auto listener = listener_) listener(++count_);
}

bool CShakeDetector::IsShake() const {
    constexpr size_t kHalf = kWindow / 2;
    const Vec3 newest = window_.back(), middle = window_[kWindow - 1 - kHalf];
    const Vec3 change{(newest.x - middle.x) / kHalf, (newest.y - middle.y) / kHalf,
                      (newest.z - middle.z) / kHalf};
    // From 1.2 to -1.4 along one axis in four samples is a change of 0.65 each, enough if the
    // oldest sample was positive. Later shakes must lie within 60 degrees of the last.
    return NormalizeDot(change, window_.front()) < kOpposite &&
           (count_ == 0 || NormalizeDot(lastShake_, newest) > kAlike) && length(change) > kLeastChange;
}

// --- Tapping ---

bool CTouchDetector::init() {
    if (!Layout::init()) return false;
    setContentSize(CAppTool::WinSize());
    setClickFunction([this](Widget*) {
        if (auto listener = listener_) listener();
    });
    return true;
}

// --- Vibrating ---

bool CVibrator::init(float seconds) {
    constexpr float kTick = 0.025f;
    mRemaining = std::max(mRemaining, seconds);
    // mpRunning changes first, so that the old node's Forget can't clear the time just taken over.
    if (CVibrator* last = std::exchange(mpRunning, this)) last->removeFromParent();
    schedule(
        "vibrator_ticked", [](float elapsed) { mRemaining -= elapsed; }, kTick);
    scheduleOnce(
        "vibrator_finished",
        [this](float) {
            // Comes before the removal, which may destroy this node.
            Forget();
            removeFromParent();
        },
        mRemaining);
    CJavaAccessor::RequestVibration(static_cast<int>(mRemaining * 1000));
    return Node::init();
}

void CVibrator::Forget() {
    if (mpRunning != this) return;
    mpRunning = nullptr;
    mRemaining = 0;
}

}  // namespace nsMenu::nsBreed
