// Functions that run on every frame, or once on the next one. Every change of screen, and everything else
// that has to wait a frame, goes through here.
//
// Asked for from a tap or an action, a one-shot runs in the next update of the root; asked for inside that
// update, on the frame after. So a chain of one-shots moves on by one frame a link.
//
// Before start-up has made the registry nothing is kept and nothing is called.
#pragma once

#include <functional>
#include <map>
#include <vector>

#include "engine/scene/node.h"
#include "game/app/base/singleton.h"

class CAppCall : public TSingleton<CAppCall> {
public:
    using Function = std::function<void()>;
    using Handle = unsigned;  // from 1 on; 0 is nobody's

    static void RegistOnce(Function function);

    // Runs in the order of the handles. What is added during a pass still runs in it, and so does what is
    // removed before its turn has come: the owner lives until the pass has ended.
    static Handle RegistUpdate(Function function);
    static bool UnRegistUpdate(Handle handle);

    // Holds the node and takes it off its parent at the end of the next update.
    static void AutoRelease(Node* node);

    // Functions that are called by their handle alone. An id is a handle without a function.
    static Handle RegistObserver(Function function);
    static Handle RegistId() { return RegistObserver(nullptr); }
    static bool IsExistId(Handle handle);
    static bool ExecObserver(Handle handle);
    static bool UnRegistOberver(Handle handle);
    static bool UnRegistId(Handle handle) { return UnRegistOberver(handle); }

    static void Update();

    // Owns one per-frame function. The owner calls Terminate; going away does not.
    class CUpdateHandler {
    public:
        void Initialize(Function function);
        void Terminate();

    private:
        Handle handle_ = 0;
    };

private:
    void RunOnce();
    void RunUpdates();
    void ReleaseNodes();

    std::vector<Function> once_, onceNext_;
    std::map<Handle, Function> updates_;
    std::vector<Handle> removed_;
    std::vector<RefPtr<Node>> releases_;
    std::map<Handle, Function> observers_;
    Handle lastUpdate_ = 0, lastObserver_ = 0;
    bool updating_ = false;
};
