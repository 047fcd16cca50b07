// A script that directs a show, such as a wave or a special attack. Its functions run as coroutines and wait
// in the time of the battle:
//
//     function exec()
//         luaWait(gInstance, 0.5)
//         coroutine.yield()
//     end
#pragma once

#include "game/app/script/lua.h"

namespace nsBattle::nsScript {

class CPacedScript {
public:
    // The script finds `instance` as `gInstance`. One that is missing has no functions.
    void Open(const std::string& file, const CAppLua::Register& module, void* instance);
    CAppLua& Host() { return host_; }

    // Runs the function up to its first pause. `returned` runs when it has come to its end: never after an
    // error, and never when there is no such function.
    void Run(const char* function, std::function<void()> returned = nullptr);
    // The script may do this to itself; it then runs on to its next pause or end.
    void Stop();
    // Between two steps: the function has not returned, and nothing will resume it. So it is after an error.
    bool IsStuck() const { return host_.IsCoroutine() && !waiting_; }

    // --- Waiting. Each step counts down first and resumes last ---
    void Wait(float seconds);
    void CountDown(float time);
    void ResumeIfDue();

private:
    CAppLua host_;
    float left_ = 0;
    bool waiting_ = false;
};

}  // namespace nsBattle::nsScript
