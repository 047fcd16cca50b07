#include "game/app/base/flow/worker.h"

#include <chrono>
#include <thread>

#include "engine/base/callback.h"
#include "engine/base/side_work.h"

bool CAppThread::Initialize(std::function<void()> work, std::function<void()> completion) {
    completion_ = std::move(completion);
    *state_ = kWorking;
    side_work::begin();
    std::thread([work = std::move(work), state = state_]() mutable {
        work();
        work = nullptr;  // what it held dies here, not beside the completion
        *state = kDone;
        side_work::end();
        while (*state == kDone) CAppTool::SleepBySec(0.1f);
    }).detach();
    return true;
}

void CAppThread::Update() {
    if (*state_ != kDone) return;
    *state_ = kIdle;  // first: the completion may start the next work
    callOnce(completion_);
}

void CAppTool::SleepBySec(float seconds) {
    std::this_thread::sleep_for(std::chrono::milliseconds(static_cast<int>(seconds * 1000)));
}
