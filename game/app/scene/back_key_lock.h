#pragma once

// While one of these lives, no scene hears of the back key.
class CBackKeyLock {
public:
    CBackKeyLock() { ++held_; }
    ~CBackKeyLock() { --held_; }
    CBackKeyLock(const CBackKeyLock&) = delete;

    static bool IsHeld() { return held_ > 0; }

private:
    static inline int held_ = 0;
};
