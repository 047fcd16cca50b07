// Keeps the game's clock on the server's time. Every reply carries that time; the phone's clock is corrected
// only when the reply came quickly enough to judge it.
#pragma once

#include "game/app/base/singleton.h"
#include "game/app/base/time/time.h"

class CGameWatch {
public:
    Time NowTime() const;

    // Around each request. After a failure, and until the next new request, no reply is trusted.
    void NetworkBegin();
    void NetworkError() { begin_ = 0; }
    void NetworkEnd(Time serverTime);
    void ResetOffsetTime() { begin_ = end_ = offset_ = 0; }

private:
    enum class Judgement { PhoneIsRight, ServerIsRight, CantTell };
    Judgement Judge(Time serverTime) const;
    // Of the two ends of the request the one that the server's time lies nearer to counts.
    Time OffsetTo(Time serverTime) const;

    Time begin_ = 0, end_ = 0;  // by the phone's clock; 0 is never
    Time offset_ = 0;
};

class CGameWatchST : public CGameWatch, public TSingleton<CGameWatchST> {};
