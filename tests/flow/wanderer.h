// A player without a plan: touches whatever can be touched, preferring what he hasn't tried, and fights no
// battle to its end. The same seed is the same walk.
#pragma once

#include <deque>
#include <map>
#include <random>

#include "tests/support/online_test.h"

class Wanderer : public OnlineTest {
protected:
    // Always refused, so that he stays the settled player.
    static constexpr const char* kDeleteAccount = "status/remove";

    explicit Wanderer(int seed = 1);
    void TearDown() override;

    // One touch, drag or key, and a few frames after it.
    void wander();
    // One of the widgets of the scene on top, if it has any.
    void touchTopScene();
    // Leaves screen after screen until the home takes a touch. False if so many touches don't get him there.
    bool findHome(int mostTouches);

    int below(int n) { return static_cast<int>(random_() % n); }

    int touches = 0;
    // Every scene that has been on top.
    std::set<std::string> reached;

private:
    struct Target {
        std::string name;  // with that of its scene
        Vec2 place;
    };
    struct Experience {
        int tries = 0, changes = 0;  // of the scene
    };

    static std::vector<Target> targets();
    const Target& choose(const std::vector<Target>& targets);
    void tryOut(const Target& target);
    void touchAnywhere();
    // What must be done before anything else; false when there is nothing.
    bool attend();
    bool isAtHome();
    void decideBattle();
    void note(const std::string& deed);
    void watch(int frameCount);

    std::mt19937 random_;
    std::map<std::string, Experience> experience_;
    std::deque<std::string> lastDeeds_;
};
