// One piece of work beside the game, and what follows it on the main thread.
#pragma once

#include <atomic>
#include <functional>
#include <memory>

class CAppThread {
public:
    // Runs `work` on a thread of its own, which ends when Update has collected the result. `completion` runs
    // inside that Update and may start the next work.
    bool Initialize(std::function<void()> work, std::function<void()> completion);
    // Every frame, on the main thread.
    void Update();

private:
    enum State { kIdle, kWorking, kDone };
    // Shared with the thread, which may outlive this object.
    std::shared_ptr<std::atomic<State>> state_ = std::make_shared<std::atomic<State>>(kIdle);
    std::function<void()> completion_;
};

namespace CAppTool {

// Stops the calling thread: not for the main one.
void SleepBySec(float seconds);

}  // namespace CAppTool
