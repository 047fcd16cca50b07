#include "game/battle/actor/command.h"

namespace nsBattle::nsCharacter {

// An actor that has run out of patience asks in every step, until its walk is over.
CCommand::CCommand() {
    queue_.reserve(64);
    pending_.reserve(4);
}

void CCommand::Request(tActionType type, tUnit unit) {
    if (enabled_) pending_.emplace_back(type, std::move(unit));
}

void CCommand::Clear() {
    queue_.clear();
    pending_.clear();
    ++clearings_;
}

void CCommand::ApplyRequests() {
    for (auto& [type, unit] : pending_) {
        if (type == tActionType::Push) {
            queue_.push_back({std::move(unit)});
        } else if (type == tActionType::Interrupt) {
            if (!queue_.empty()) queue_.front().interrupted = true;
            queue_.insert(queue_.begin(), {std::move(unit)});
        } else if (!queue_.empty()) {
            queue_.erase(queue_.begin());
        }
    }
    pending_.clear();
}

void CCommand::Progress(float time) {
    if (!enabled_) return;
    ApplyRequests();
    if (queue_.empty()) return;

    // It runs outside the queue, which one of its own handlers may clear; then nothing more of it runs.
    tQueued running = std::move(queue_.front());
    auto isQueued = [this, clearings = clearings_] { return clearings == clearings_; };
    auto call = [&](const tHandler& handler, float step) {
        if (handler && isQueued()) handler(step, running.elapsed);
    };

    const tUnit& unit = running.unit;
    if (!std::exchange(running.started, true)) {
        call(unit.begin, time = 0);
    } else if (std::exchange(running.interrupted, false)) {
        call(unit.resume, time = 0);
    }
    running.elapsed += time;
    call(unit.update, time);
    if (isQueued() && !(unit.condition && unit.condition(running.elapsed))) {
        Pop();
        call(unit.end, 0);
    }
    if (isQueued()) queue_.front() = std::move(running);
}

}  // namespace nsBattle::nsCharacter
