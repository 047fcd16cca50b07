// Serves what nodes ask for by time. Nodes are its only users: see the scheduling part of Node.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/walkable_map.h"

class Node;

class Scheduler {
public:
    static constexpr unsigned kForever = ~0u;

    void runUpdates(float time);
    void runKeyed(float time);
    void stepActions(float time);

    struct Timer {
        Node* node;
        std::string key;
        std::function<void(float)> function;
        float interval;
        unsigned times;  // how often it still runs
        float delay;     // before the first run, in place of the interval
        uint64_t order;
        uint64_t sinceFrame = 0;  // counts from the frame after this one
        double elapsed = 0;
        bool delayed;
    };

    // What one node has asked for. It waits here while the node is outside the running scene.
    struct Schedule {
        bool updates = false;
        int priority = 0;
        uint64_t order = 0;
        uint64_t servedFrame = ~0ull;
        std::vector<std::shared_ptr<Timer>> timers;
    };

private:
    friend class Node;

    void attach(Node& node);
    void detach(Node& node);
    void attachUpdate(Node& node);
    void detachUpdate(Node& node);
    void attachTimer(const std::shared_ptr<Timer>& timer);
    void detachTimer(Timer& timer);
    uint64_t nextOrder() { return ++order_; }
    void run(const std::shared_ptr<Timer>& timer, float time);

    WalkableMap<std::pair<int, uint64_t>, Node*> updates_;
    WalkableMap<uint64_t, std::shared_ptr<Timer>> timers_;
    WalkableMap<uint64_t, Node*> acting_;
    uint64_t order_ = 0;
};
