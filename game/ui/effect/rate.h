// Progress from 0 to 1 at a steady speed, bent by a curve.
#pragma once

class CRate {
public:
    enum tMoveType {
        kEven,
        kAccelerate,
        kDecelerate,
        kSlowInTheMiddle,
        kFastInTheMiddle,
        kEvenThenAccelerate,
        kEvenThenDecelerate,
        kWave,
        kDecelerateAll,  // as kDecelerate
    };

    // The speed is progress a second.
    void Start(float speed, tMoveType curve, float progress = 0);
    // Goes on and answers the rate, which may pass 1.
    float Progress(float time);
    // False from the call on after the one that has reached 1.
    bool IsRunning() const { return running_; }

    static float AcceleRate(float x) { return x * x; }
    static float DeceleRate(float x) { return 1 - (1 - x) * (1 - x) * (1 - x); }

private:
    float Bend(float progress) const;

    float rate_ = 0, progress_ = 0, speed_ = 0;
    tMoveType curve_ = kEven;
    bool running_ = false;
};
