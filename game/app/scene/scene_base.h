// A scene: one screen of the game, opened by its name (game/app/scene/scene_manager.h).
//
// It lives on the manager's stack. `Initialize` runs when it is first shown, `ReInitialize` whenever it
// becomes the top again, `Terminate` before it goes for good.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/node.h"

class CSceneBase : public Node {
public:
    enum Flag : unsigned {
        kResident = 1,      // made once; leaving the stack only hides it
        kStaysVisible = 2,  // also while another scene covers it
        kNotReplaced = 4,   // what should replace it goes on top of it
        kOverlay = 8,       // leaves the scene below visible
    };

    bool initEx(const std::string& name);
    const std::string& GetSceneName() const { return getName(); }
    void setFlags(unsigned flags) { flags_ = flags; }
    bool hasFlag(Flag flag) const { return (flags_ & flag) != 0; }

    // The parameter is whatever the one who opened the scene has handed over, or null. A scene that
    // answers false is closed again.
    virtual bool Initialize(Ref* param) { return true; }
    virtual void ReInitialize(Ref* param) {}
    virtual void Terminate() {}
    // For every scene on the stack, when another one has come to the top.
    virtual void TopChanged() {}

    // A scene that is asked to end itself may first play its closing animation: it answers true and calls
    // `goOn` when that is over.
    virtual bool EndDelegate(const std::function<void()>& goOn) { return false; }
    // A scene to be shown before this one is removed, or nothing.
    virtual std::string EndScene() { return {}; }

    // A hidden scene moves out of reach of touches and of whoever looks up places.
    virtual void SetTouchEnable(bool enabled);
    virtual void KeyBackClicked() {}
    virtual bool IsEnableKeyback() const { return false; }
    virtual void AutoPlayExec() {}

    void Show(bool show);
    bool IsShow() const { return isVisible(); }

private:
    unsigned flags_ = 0;
};
