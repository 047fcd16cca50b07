/*
 * Answers what time it is: from the game's watch if there is one, else from the platform's time
 * utilities, else from the system clock, which can be stopped.
 */
#include "game/app/base/time/time.h"

#include <atomic>
#include <ctime>

#include "game/app/base/time/device_clock.h"
#include "game/app/platform/time_utils.h"
#include "game/data/rules/game_watch.h"

namespace device_clock {
namespace {

constexpr Time kRunning = -1;
std::atomic<Time> gStoppedAt = kRunning;

}  // namespace

Time now() {
    // Read once, so that a run() on another thread can't slip kRunning out as a time.
    Time stopped = gStoppedAt;
    return stopped == kRunning ? std::time(nullptr) : stopped;
}

void stopAt(Time time) { gStoppedAt = time; }
void run() { gStoppedAt = kRunning; }

}  // namespace device_clock

namespace CAppTool {

Time DeviceTime() {
    auto* clock = orul10n::TimeUtils::Instance();
    return clock ? clock->getTime() : device_clock::now();
}
Time NowTime() { return CGameWatchST::mpInstance ? CGameWatchST::mpInstance->NowTime() : DeviceTime(); }

}  // namespace CAppTool
