// What a screen, a widget or a character is doing, and what follows from it.
//
//     states_.Regist(eState::Open, {.entry = [this] { ... }, .update = [this] { ... }});
//     states_.State(eState::Open);
//     ... every frame: states_.Update();
#pragma once

#include <functional>
#include <map>
#include <utility>

// Any of them may be empty.
struct CAppState {
    std::function<void()> entry;   // at once when the state is set
    std::function<void()> begin;   // in the next update
    std::function<void()> update;  // in every update from that one on
    std::function<void()> end;     // when the next state is set, if this one has begun
};

template <class Enum>
class CAppStateMachine {
public:
    void Regist(Enum state, CAppState functions) { states_[state] = std::move(functions); }

    // A state without functions is as good as any other.
    void State(Enum state) {
        CAppState& next = states_[state];
        current_ = state;
        if (CAppState* last = std::exchange(active_, nullptr)) Run(last->end);
        pending_ = &next;
        Run(next.entry);
    }
    // The one that was set last.
    Enum State() const { return current_; }

    void Update() {
        if (CAppState* next = std::exchange(pending_, nullptr)) {
            active_ = next;
            Run(next->begin);
        }
        if (active_) Run(active_->update);
    }

private:
    static void Run(const std::function<void()>& function) {
        if (function) function();
    }

    std::map<Enum, CAppState> states_;
    Enum current_{};
    CAppState *pending_ = nullptr, *active_ = nullptr;
};
