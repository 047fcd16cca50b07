/*
 * Estimates how far the phone's clock is off from the server's by timing a request. NetworkBegin
 * and NetworkEnd must enclose it, because Judge compares the server's time with both stamps.
 * NowTime then adds the resulting offset.
 */
#include "game/data/rules/game_watch.h"

#include <cstdlib>

#include "game/data/master/string_param.h"

Time CGameWatch::NowTime() const { return CAppTool::DeviceTime() + offset_; }

void CGameWatch::NetworkBegin() { begin_ = CAppTool::DeviceTime(); }

void CGameWatch::NetworkEnd(Time serverTime) {
    end_ = CAppTool::DeviceTime();
    switch (Judge(serverTime)) {
        case Judgement::PhoneIsRight:
            offset_ = 0;
            break;
        case Judgement::ServerIsRight:
            offset_ = OffsetTo(serverTime);
            break;
        // The offset from an earlier reply stays in force.
        case Judgement::CantTell:
            break;
    }
}

CGameWatch::Judgement CGameWatch::Judge(Time serverTime) const {
    if (serverTime <= 0) return Judgement::PhoneIsRight;
    Time roundTrip = end_ - begin_;
    bool quick = roundTrip < tConstParam::Value("gamewatch_DelayErrorTime", 1);
    if (begin_ <= 0 || end_ <= 0 || roundTrip < 0 || !quick) return Judgement::CantTell;
    // A slower reply earns more tolerance: round trip 2 and range 1 accept a difference of 3.
    Time accepted = roundTrip + tConstParam::Value("gamewatch_AcceptableRangeTime", 1);
    return std::abs(OffsetTo(serverTime)) > accepted ? Judgement::ServerIsRight : Judgement::PhoneIsRight;
}

// Begin 100, end 104 and server 110 give 6.
Time CGameWatch::OffsetTo(Time serverTime) const {
    Time toBegin = serverTime - begin_, toEnd = serverTime - end_;
    return std::abs(toEnd) < std::abs(toBegin) ? toEnd : toBegin;
}
