// What starts a breeding, and what the hand feels of it.
#pragma once

#include <deque>

#include "engine/input/events.h"
#include "engine/ui/widgets.h"

namespace nsMenu::nsBreed {

// Counts shakes: sharp reversals of the acceleration, all the same way. When the phone rests it begins anew.
class CShakeDetector : public Node {
public:
    static CShakeDetector* create() { return makeRef<CShakeDetector>(); }
    bool init() override;
    const char* GetClassName() const { return "CShakeDetector"; }

    // Gets the count with every shake.
    void SetListener(std::function<void(unsigned)> listener) { listener_ = std::move(listener); }
    void SetEnable(bool enabled) { enabled_ = enabled; }
    void OnAcceleration(const Acceleration& sample);

    // The cosine between two directions; 0 when one of them is none.
    static float NormalizeDot(Vec3 a, Vec3 b);

private:
    static constexpr size_t kWindow = 8;

    bool IsShake() const;

    std::deque<Vec3> window_{kWindow};  // the latest samples, the oldest first
    Vec3 lastShake_;
    double lastTimestamp_ = 0;
    std::function<void(unsigned)> listener_;
    unsigned count_ = 0;
    bool enabled_ = false;
};

// A tap anywhere.
class CTouchDetector : public Layout {
public:
    bool init() override;
    const char* GetClassName() const { return "CTouchDetector"; }

    void SetListener(std::function<void()> listener) { listener_ = std::move(listener); }
    void SetEnable(bool enabled) { setTouchEnabled(enabled); }

private:
    std::function<void()> listener_;
};

// Makes the phone vibrate, and leaves its parent afterwards. A new one takes over what is left of the last.
class CVibrator : public Node {
public:
    static CVibrator* create(float seconds) { return makeRef<CVibrator>(seconds); }
    ~CVibrator() override { Forget(); }
    bool init(float seconds);
    using Node::init;
    const char* GetClassName() const { return "CVibrator"; }

private:
    void Forget();

    static inline CVibrator* mpRunning = nullptr;
    static inline float mRemaining = 0;
};

}  // namespace nsMenu::nsBreed
