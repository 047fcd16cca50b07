/*
 * Lets a script's coroutine pause for battle time: Wait sets the time, CountDown lowers it, and
 * ResumeIfDue takes the next step once none is left.
 */
#include "game/battle/script/paced_script.h"

#include <algorithm>
#include <utility>

namespace nsBattle::nsScript {

void CPacedScript::Open(const std::string& file, const CAppLua::Register& module, void* instance) {
    host_.Initialize(module);
    host_.Load(CAppLua::FixName(file));
    host_.SetGlobal("gInstance", instance);
}

void CPacedScript::Run(const char* function, std::function<void()> returned) {
    host_.finished = std::move(returned);
    host_.StartCoroutine();
    host_.Func(function);
}

void CPacedScript::Stop() {
    host_.StopCoroutine();
    left_ = 0;
    waiting_ = false;
}

void CPacedScript::Wait(float seconds) {
    left_ = seconds;
    waiting_ = true;
}

void CPacedScript::CountDown(float time) { left_ = std::max(0.0f, left_ - time); }

void CPacedScript::ResumeIfDue() {
    // The flag is cleared before the step, so a new wait asked for during it stays in force.
    if (!(left_ > 0) && std::exchange(waiting_, false)) host_.StepCoroutine();
}

}  // namespace nsBattle::nsScript
