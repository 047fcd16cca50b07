/*
 * Keeps a waiting list for order events and a running list for force events. ExecEvent enters
 * kExec, where each event shown is watched until it has ended and the next one takes its place;
 * with none left the machine falls back to kIdle. Force events skip the machine: they start when
 * pushed, and Update removes them once they end. Both kinds draw handles from one counter, and
 * layers are held weakly, so a layer that is gone counts as missing.
 */
#include "game/ui/effect/script_event_manager.h"

#include "game/app/base/flow/call.h"

void CScriptEventManager::Initialize() {
    states_.Regist(kIdle, {.entry = [this] { DropCurrent(); }});
    states_.Regist(kExec, {.entry = [this] { ShowNext(); },
                           .update =
                               [this] {
                                   // An empty current_ counts as ended, so the queue goes on after
                                   // ReleaseEventByHandle has taken the shown event away.
                                   if (current_ && !current_->IsEnd()) return;
                                   // The queue relies on kExec running its entry again when it is
                                   // set anew; that entry is what shows the next event.
                                   states_.State(order_.empty() ? kIdle : kExec);
                               }});
    states_.State(kIdle);
    CAppCall::RegistUpdate([this] { Update(); });
}

Node* CScriptEventManager::Layer(unsigned id) const {
    auto place = layers_.find(id);
    return place == layers_.end() ? nullptr : place->second.get();
}

unsigned CScriptEventManager::Number(CScriptEventBase& event) {
    event.SetHandle(++lastHandle_);
    return lastHandle_;
}

unsigned CScriptEventManager::PushOrderEvent(const tEventOne& one) {
    if (!Layer(one.layer) || !one.event) return 0;
    order_.push_back(one);
    return Number(*one.event);
}

unsigned CScriptEventManager::PushForceEvent(const tEventOne& one) {
    if (!Layer(one.layer) || !one.event) return 0;
    Layer(one.layer)->addChild(one.event.get());
    one.event->Start();
    force_.push_back(one);
    return Number(*one.event);
}

void CScriptEventManager::ExecEvent() {
    if (!IsExec()) states_.State(kExec);
}

RefPtr<CScriptEventBase> CScriptEventManager::PopEvent() {
    // max_element answers the first of equals: priorities 1, 5, 5 are shown as the earlier 5, the
    // later 5, then 1.
    auto next = std::max_element(order_.begin(), order_.end(),
                                 [](auto& a, auto& b) { return a.priority < b.priority; });
    if (next == order_.end() || !Layer(next->layer)) return nullptr;
    RefPtr<CScriptEventBase> event = next->event;
    Layer(next->layer)->addChild(event.get());
    order_.erase(next);
    return event;
}

void CScriptEventManager::ShowNext() {
    DropCurrent();
    if (order_.empty()) return states_.State(kIdle);
    current_ = PopEvent();
    // The local reference keeps the event alive if its Start releases it and so empties current_.
    if (auto event = current_) event->Start();
}

void CScriptEventManager::DropCurrent() {
    if (auto event = std::exchange(current_, nullptr)) event->removeFromParent();
}

void CScriptEventManager::Update() {
    states_.Update();
    force_.remove_if([](const tEventOne& one) {
        if (!one.event->IsEnd()) return false;
        one.event->removeFromParent();
        return true;
    });
}

void CScriptEventManager::ReleaseEventByHandle(unsigned handle) {
    RefPtr<CScriptEventBase> found;
    if (current_ && current_->GetHandle() == handle) found = std::exchange(current_, nullptr);
    for (auto* list : {&order_, &force_}) {
        auto place = std::find_if(list->begin(), list->end(),
                                  [&](auto& one) { return !found && one.event->GetHandle() == handle; });
        if (place == list->end()) continue;
        found = place->event;
        list->erase(place);
    }
    if (!found) return;
    // By now the event is out of current_ and the lists, so releasing the same handle again from
    // inside Break finds nothing.
    found->Break();
    found->removeFromParent();
    CAppCall::RegistOnce([found] {});  // it may have been the caller
}

void CScriptEventManager::ReleaseEvent() {
    if (current_) current_->End();
    DropCurrent();
    order_.clear();
    // The list is emptied before the calls, so an End that comes back to the manager can't change
    // the list being walked. Waiting order events are dropped without End, as they were never
    // started.
    for (auto& one : std::exchange(force_, {})) {
        one.event->End();
        one.event->removeFromParent();
    }
}
