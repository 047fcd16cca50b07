#include "game/data/rules/recovery.h"

namespace {

// A phone whose clock is far behind counts below zero; as an unsigned number that is as good as full.
bool IsBelow(Time points, int max) { return static_cast<uint32_t>(points) < static_cast<uint32_t>(max); }

struct tProgress {
    tProgress(int value, int interval, Time stamp, Time now) : interval(std::max(1, interval)) {
        Time elapsed = (now ? now : CGameTool::NowTime()) - stamp;
        points = value + elapsed / this->interval;
        sinceLast = elapsed % this->interval;
    }
    Time interval;
    Time points;     // without regard to the maximum
    Time sinceLast;  // seconds
};

}  // namespace

int CAppTool::NowAp(int value, int max, int interval, Time stamp, Time now) {
    if (IsBelow(max, value)) return value;
    tProgress progress(value, interval, stamp, now);
    return IsBelow(progress.points, max) ? progress.points : max;
}

Time CAppTool::ApRemainSec(int value, int max, int interval, Time stamp, Time now) {
    tProgress progress(value, interval, stamp, now);
    return IsBelow(progress.points, max) ? progress.interval - progress.sinceLast : 0;
}

Time CAppTool::MaxApRemainSec(int value, int max, int interval, Time stamp, Time now) {
    tProgress progress(value, interval, stamp, now);
    if (!IsBelow(progress.points, max)) return 0;
    return progress.interval * (max - progress.points) - progress.sinceLast;
}
