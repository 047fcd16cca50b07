// What an actor is busy with: a queue of timed commands, of which the first one runs.
//
//     command.Push({.condition = CCommand::Until(0.4f), .begin = [this](float, float) { Swing(); }});
//
// Whatever is asked for takes effect at the beginning of the next `Progress`, so a running command may ask
// too.
#pragma once

#include <functional>
#include <utility>
#include <vector>

namespace nsBattle::nsCharacter {

class CCommand {
public:
    using tCondition = std::function<bool(float elapsed)>;
    using tHandler = std::function<void(float step, float elapsed)>;

    struct tUnit {
        tCondition condition;  // it goes on while this holds; without one it takes a single step
        tHandler begin;
        tHandler update;  // in every step, also the first one, whose time is 0
        tHandler end;
        tHandler resume;  // after an interruption
    };
    static tCondition Until(float seconds) {
        return [seconds](float elapsed) { return elapsed < seconds; };
    }

    CCommand();

    // A new queue is disabled: it stands still and drops what it is asked for.
    void Enabled(bool enabled) { enabled_ = enabled; }
    bool Enabled() const { return enabled_; }

    void Push(tUnit unit) { Request(tActionType::Push, std::move(unit)); }
    // Before the running command, which goes on afterwards.
    void Interrupt(tUnit unit) { Request(tActionType::Interrupt, std::move(unit)); }
    void Pop() { Request(tActionType::Pop, {}); }
    // At once, also from a handler; no command is told.
    void Clear();
    void Terminate() { Clear(); }
    bool Empty() const { return queue_.empty() && pending_.empty(); }

    void Progress(float time);

private:
    enum class tActionType { Push, Pop, Interrupt };
    struct tQueued {
        tUnit unit;
        float elapsed = 0;
        bool started = false, interrupted = false;
    };

    void Request(tActionType type, tUnit unit);
    void ApplyRequests();

    std::vector<tQueued> queue_;
    std::vector<std::pair<tActionType, tUnit>> pending_;
    unsigned clearings_ = 0;
    bool enabled_ = false;
};

}  // namespace nsBattle::nsCharacter
