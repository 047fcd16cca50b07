// What an object does frame by frame, as a stack of its own functions: the top one runs until it pops itself.
#pragma once

// With slot 0 for "nothing", so one state less than slots fits.
template <class Owner, int kSlots>
class TStateMachine {
public:
    using State = void (Owner::*)();

    // False when it is full.
    bool Push(State state) {
        if (depth_ + 1 >= kSlots) return false;
        states_[++depth_] = state;
        return true;
    }
    void Pop() {
        if (depth_ > 0) --depth_;
    }
    void Clear() { depth_ = 0; }
    State Current() const { return depth_ > 0 ? states_[depth_] : nullptr; }
    void Update(Owner& owner) {
        if (State state = Current()) (owner.*state)();
    }

private:
    State states_[kSlots] = {};
    int depth_ = 0;
};
