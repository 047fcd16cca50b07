// A player without a plan: touches whatever can be touched, preferring what he hasn't tried and the ways to
// it, and fights no battle to its end. The same seed is the same walk.
#pragma once

#include <deque>
#include <map>
#include <random>

#include "tests/support/online_test.h"

class Wanderer : public OnlineTest {
protected:
    // Always refused, so that he stays who he is.
    static constexpr const char* kDeleteAccount = "status/remove";

    // The settled player begins at home, the new one at the title.
    explicit Wanderer(int seed = 1, const std::string& player = "settled");
    void TearDown() override;

    // One touch, drag or key, and a few frames after it.
    void wander();
    // One of the widgets of the scene on top, if it has any.
    void touchTopScene();
    // Looks at another app for a moment.
    void lookElsewhere();
    // What must be done before anything else, such as a battle; false when there is nothing.
    bool attend();
    // Leaves screen after screen until the home takes a touch. False if so many touches don't get him there.
    bool findHome(int mostTouches);

    int below(int n) { return static_cast<int>(random_() % n); }
    template <class T, size_t N>
    T anyOf(const T (&choices)[N]) {
        return choices[below(N)];
    }

    int touches = 0;
    // He seldom takes the bars, a back button or the back key.
    bool lingers = false;
    // Every scene that has been on top.
    std::set<std::string> reached;

private:
    struct Target {
        std::string name;  // with that of its scene
        int row;           // among its namesakes
        Vec2 place;
    };
    struct Experience {
        int tries = 0;
        double promise = 0;  // of what he has found behind it

        double lure() const { return 1.0 / (tries + 1) + promise; }
    };

    static std::vector<Target> targets();
    Experience& experienceOf(const Target& target);
    const Target& choose(const std::vector<Target>& targets);
    void tryOut(const Target& target);
    void touchAnywhere();
    bool isAtHome();
    void decideBattle();
    void note(const std::string& deed);
    void watch(int frameCount);

    std::mt19937 random_;
    std::map<std::pair<std::string, int>, Experience> experience_;
    Experience* lastTried_ = nullptr;
    std::deque<std::string> lastDeeds_;
};
