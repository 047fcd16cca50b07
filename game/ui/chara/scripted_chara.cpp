/*
 * Binds a character to its Lua scripts and keeps functions that are to run later. All waiting
 * functions are measured against one clock, which ClearDelayScript sets back to zero.
 */
#include "game/ui/chara/scripted_chara.h"

#include "game/app/script/lua.h"

CScriptedChara::CScriptedChara() = default;
CScriptedChara::~CScriptedChara() = default;

void CScriptedChara::LoadLua(const std::string& resource) {
    for (const char* part : {"_init.lua", "_run.lua"}) {
        // The second state replaces the first, so nothing the init script keeps in Lua reaches the
        // run script.
        lua_ = CAppLua::create("lua/chara/" + resource + part, tolua_vexaChara_open);
        lua_->Func1("init", static_cast<void*>(this));
    }
}

void CScriptedChara::Act(const char* function) {
    if (lua_) lua_->Func(function);
}

void CScriptedChara::AddDelayFunc(float seconds, std::function<void()> function) {
    delayed_.push_back({seconds, std::move(function)});
}

void CScriptedChara::ClearDelayScript() {
    delayed_.clear();
    elapsed_ = 0;
}

void CScriptedChara::UpdateDelayScript(float time) {
    if (delayed_.empty()) return;
    elapsed_ += time;
    // A function may clear the list or add to it.
    for (size_t i = 0, left = delayed_.size(); left > 0 && i < delayed_.size(); --left) {
        if (delayed_[i].time > elapsed_) {
            ++i;
            continue;
        }
        // Taken out before the call, because the function may clear the list and would otherwise
        // destroy itself while running.
        auto function = std::move(delayed_[i].function);
        delayed_.erase(delayed_.begin() + i);
        function();
    }
}
