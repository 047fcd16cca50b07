// Shows scripted events on layers of the screen: "order" events one after the other, "force" events at once.
#pragma once

#include "game/app/base/singleton.h"
#include "game/ui/effect/script_event.h"

class CScriptEventManager : public TSingleton<CScriptEventManager> {
public:
    struct tEventOne {
        unsigned layer = 0;
        int priority = 0;
        RefPtr<CScriptEventBase> event;
    };

    ~CScriptEventManager() { ReleaseEvent(); }
    void Initialize();
    void Terminate() { ReleaseEvent(); }

    void AttachLayer(unsigned id, Node* layer) { layers_[id] = layer; }
    void DetachLayer(unsigned id) { layers_.erase(id); }
    bool IsExistLayer(unsigned id) const { return Layer(id) != nullptr; }

    // Both answer the event's handle, from 1 on; 0 without a layer or an event.
    unsigned PushOrderEvent(const tEventOne& one);
    unsigned PushForceEvent(const tEventOne& one);
    // Shows the order events, the highest priority first, until there are none.
    void ExecEvent();
    bool IsExec() const { return states_.State() == kExec; }
    bool IsExsitOrderEvent() const { return !order_.empty(); }
    bool IsExsitForceEvent() const { return !force_.empty(); }

    // Calls one event off, shown or waiting.
    void ReleaseEventByHandle(unsigned handle);
    // Ends all of them.
    void ReleaseEvent();
    void Update();

private:
    enum eState { kIdle, kExec };

    Node* Layer(unsigned id) const;
    unsigned Number(CScriptEventBase& event);
    // The next order event, on its layer; null, and all stays, when that is gone.
    RefPtr<CScriptEventBase> PopEvent();
    void ShowNext();
    void DropCurrent();

    CAppStateMachine<eState> states_;
    std::map<unsigned, WeakPtr<Node>> layers_;
    std::list<tEventOne> order_, force_;
    RefPtr<CScriptEventBase> current_;
    unsigned lastHandle_ = 0;
};
