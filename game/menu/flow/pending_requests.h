// Between the bars and a root screen: first the server hears what it must (a new day's log-in, an edited
// deck), then the screen opens.
#pragma once

#include <deque>
#include <functional>
#include <string>

#include "game/app/stage/modal_window.h"
#include "game/menu/dialog_node.h"

namespace nsCommunicationNeedsObserver {

using Steps = std::deque<std::function<void()>>;

// Everything above the menu bar goes; at the end the scene opens, or the function runs.
void PushScene(const std::string& name);
void PushScene(std::function<void()> function);

// What waits before a screen can open. An empty name is no root screen.
Steps BuildProcesses(const std::string& name);

// Lies over a screen that may stay open over night. Its missions, prices and gifts are yesterday's until the
// new day's log-in, so the first touch of that day only leads there, and then home. If the log-in fails, the
// screen works all the same, and the menu bar tries again.
class CNewDayWindow : public CModalWindow {
public:
    static CNewDayWindow* create();
    void update(float time) override;
};

class CInitParam : public Node {
public:
    static CInitParam* create(Steps steps);
    const Steps& Processes() const { return steps_; }
    const char* GetClassName() const { return "CInitParam"; }

private:
    Steps steps_;
};

// Runs one step each time the player comes back to it.
class CProcessProxyExector : public CMenuDialogBaseNode {
public:
    static CProcessProxyExector* create(Ref* param);
    virtual bool initWithParam(CInitParam* param);
    virtual void ReInitialize(Ref*) { scheduleUpdate(); }
    void update(float time) override;

private:
    Steps steps_;
};

}  // namespace nsCommunicationNeedsObserver
