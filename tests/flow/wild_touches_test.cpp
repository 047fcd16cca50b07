// Wild touches all over the game, while time passes and the server has its bad moments.
//
//     VEXA_SEED=7 VEXA_TOUCHES=100000 ./test flow 'WildTouches.*'
//
// is another and longer walk, which tells how far it has come; tools/wild-touches makes many, and faster.
// Every fourth seed is a new player. VEXA_TELL=1 prints each touch.
#include <sanitizer/allocator_interface.h>

#include "engine/base/missing.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/rules/tutorial_util.h"
#include "game/net/actions.h"
#include "tests/flow/wanderer.h"

namespace {

int setting(const char* name, int usual) {
    const char* given = std::getenv(name);
    return given ? std::atoi(given) : usual;
}

struct WildTouches : Wanderer {
    static constexpr int kRound = 200;  // touches between two ways home
    static constexpr int kLongestWayHome = 1000, kLongestTutorial = 10000;

    explicit WildTouches(int seed = setting("VEXA_SEED", 1)) : Wanderer(seed, seed % 4 ? "settled" : "new") {}

    // One request in six fails from now on, in one of the ways that the game tells apart.
    void spoilServer() {
        constexpr int kActions = 125, kCodes[] = {1002, 1012, 1018, 1026};
        for (int number = 0; number < kActions; ++number) {
            const ApiAction* action = FindAction(number);
            if (!action || action->path == std::string_view(kDeleteAccount) || below(6)) continue;
            spoilt.push_back(action->path);
            below(3) ? server.refuse(action->path, kCodes[below(std::size(kCodes))])
                     : server.breakDown(action->path);
        }
    }
    void mendServer() {
        for (const char* path : std::exchange(spoilt, {})) server.mend(path);
    }

    void roam() {
        for (int i = 0; i < kRound && !HasFailure(); ++i) {
            if (i % 25 == 0) mendServer();
            if (i % 50 == 25) spoilServer();
            if (below(100) == 0) skip(below(20) ? below(kHour) : below(kDay));
            wander();
        }
        mendServer();
    }

    void tellProgress() const {
        std::cout << touches << " touches, " << reached.size() << " scenes, " << heapAtHome.back() << " kB"
                  << std::endl;
        for (const std::string& line : missing::list()) std::cout << "not found: " << line << "\n";
    }
    void tellReach() const {
        for (const char* name : CSceneFactory::Names())
            std::cout << (reached.contains(name) ? "reached " : "not reached ") << name << "\n";
    }

    std::vector<const char*> spoilt;
    std::vector<size_t> heapAtHome;  // in kB, after each round
};

TEST_F(WildTouches, AlwaysFindTheWayHome) {
    const int wanted = setting("VEXA_TOUCHES", 2 * kRound);
    const bool tells = std::getenv("VEXA_TOUCHES");
    while (touches < wanted && !HasFailure()) {
        roam();
        ASSERT_TRUE(findHome(CTutorialUtil::IsFinished() ? kLongestWayHome : kLongestTutorial))
            << CSceneManager::PrintS() << names();
        heapAtHome.push_back(__sanitizer_get_current_allocated_bytes() / 1024);
        if (tells) tellProgress();
    }
    if (tells) tellReach();
    EXPECT_GT(reached.size(), 30u) << "the touches don't get far";
}

TEST_F(Wanderer, ATouchOnTheBarWhileTheProfileOpensLeavesNoDarkScreen) {
    tap("button_menu");
    wait(1);
    const Vec2 breeding = find("button_friend")->getWorldBox().center();
    tap("button_profile");
    waitForScene("menu_profile_detail_invoker");
    tapAt(breeding);
    wait(1);
    EXPECT_TRUE(findHome(20)) << CSceneManager::PrintS();
}

}  // namespace
