// Counts seconds down.
#pragma once

class CAppTimer {
public:
    void Initialize(float seconds);
    void Reset();
    // False once the time is over. Without a time set: true.
    bool Update(float time);

    bool IsEnable() const { return enabled_; }
    bool IsBusy() const { return enabled_ && remaining_ >= 0; }
    bool IsTime() const { return enabled_ && remaining_ > 0; }
    // The share that has passed, 0 to 1; 1 without a time set.
    float Rate() const;
    // What is left: whole seconds, and the thousandths beside them.
    int LimitSec(bool roundUp) const;
    int LimitMilliSec() const;

private:
    float remaining_ = -1, total_ = 0;
    bool enabled_ = false;
};
