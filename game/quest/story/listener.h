// What a story's script can ask for. Here nothing comes of it; default_listener.h is the screen that does it.
//
// `id` names somebody or something on the stage, made at its first use. After a command that "resumes" the
// script yields, and goes on when that is over or the player taps. Scripts are in content/lua/story.
#pragma once

#include "engine/scene/node.h"
#include "game/app/base/class_name.h"

class CAppLua;
struct lua_State;

namespace nsStory {

class CListener : public Node {
public:
    using Id = const char*;

    const char* GetClassName() const { return ClassNameOf(typeid(*this)); }

    // --- Words ---
    virtual void luaSetName(Id id, const char* name) {}
    virtual void luaSetMessage(Id id, const char* text, bool keepColors) {}  // resumes
    virtual void luaSetMessageSpeed(float secondsForALetter) {}
    virtual void luaSetSubTitle(const char* text) {}
    virtual void luaSlideInSubTitle(int from, int to, float seconds, bool fadeIn) {}  // resumes

    // --- Places. Numbers are those of the layout's locators. ---
    virtual void luaSetOrder(Id id, int zOrder) {}
    virtual void luaSetPosition(Id id, int place) {}
    virtual void luaSetPositionDirect(Id id, float x, float y) {}
    virtual void luaMove(Id id, int place, float seconds) {}               // resumes
    virtual void luaMoveDirect(Id id, float x, float y, float seconds) {}  // resumes
    virtual void luaSlideIn(Id id, int from, int to, float seconds) {}     // resumes

    // --- Looks ---
    virtual void luaShow(Id id) {}
    virtual void luaHide(Id id) {}
    virtual void luaFadeIn(Id id) {}
    virtual void luaFadeOut(Id id) {}
    virtual void luaTurnLeft(Id id) {}
    virtual void luaTurnRight(Id id) {}
    virtual void luaSetColor(Id id, unsigned code) {}
    virtual void luaAnimation(Id id, int expression) {}
    virtual void luaBallonAnimation(Id id, int feeling) {}

    // --- What goes on until it is stopped, as a rule by the next tap ---
    virtual void luaRequestJump(Id id) {}
    virtual void luaVibration(Id id) {}
    virtual void luaActionStop(Id id) {}
    virtual void luaAutoActionStop(Id id, bool stops) {}

    // --- The whole screen ---
    virtual void luaWait(float seconds) {}          // resumes
    virtual void luaDramaPlay(const char* name) {}  // resumes
    virtual void luaSetBackground(const char* name) {}
    virtual void luaMaskColor(unsigned code) {}
    virtual void luaFadeInScreen(bool resume) {}
    virtual void luaFadeOutScreen(bool resume) {}
    virtual void luaLoadPackfile(const char* name) {}

    // --- Sound ---
    virtual void luaPlaySE(const char* name) {}
    virtual void luaPlayBGM(const char* name, bool loop) {}
    virtual void luaStopBGM() {}
    virtual void luaPlayIntroLoopBGM(const char* intro, const char* loop) {}
    virtual void luaPlayEnvironment(const char* name, bool loop) {}
    virtual void luaStopEnvironment() {}

    // --- Set by who runs the script ---
    virtual void RequestSkip() { skip_(); }
    void CallbackSkip(std::function<void()> function) { skip_ = std::move(function); }
    void Lua(CAppLua* host) { host_ = host; }
    virtual void KeyBackClicked() {}

protected:
    CAppLua* Lua() const { return host_; }

private:
    Callback<void()> skip_;
    CAppLua* host_ = nullptr;
};

// The names by which scripts know their listener, the figures, places, expressions and colours.
void initLuaGlobalVariable(CAppLua& host, CListener* listener);

}  // namespace nsStory

int tolua_vexaStory_open(lua_State* lua);
