// Wild touches all over the game, while time passes and the server has its bad moments.
//
//     VEXA_SEED=7 VEXA_TOUCHES=100000 ./test flow 'WildTouches.*'
//
// is another and longer walk, which tells how far it has come; tools/wild-touches makes many, and faster.
// Every fourth seed is a new player. VEXA_TELL=1 prints each touch.
#include <gmock/gmock.h>

#include "engine/base/missing.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/texture_cache.h"
#include "game/data/rules/tutorial_util.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/routes/scene_openers.h"
#include "game/net/actions.h"
#include "tests/flow/wanderer.h"

// There only under the sanitizers; without them nobody weighs the heap.
extern "C" [[gnu::weak]] size_t __sanitizer_get_current_allocated_bytes();

namespace {

int setting(const char* name, int usual) {
    const char* given = std::getenv(name);
    return given ? std::atoi(given) : usual;
}

// What befalls him between two rounds, so that he is neither always poor nor always rich.
const char* const kFortunes[] = {
    R"({"item": {"li": {"itm0001": {"nu": 300}, "itm0003": {"nu": 900000}, "itm0006": {"nu": 3}}}})",
    R"({"item": {"li": {"itm0001": {"nu": 60}, "itm0021": {"nu": 2}, "itm0022": {"nu": 2}}}})",
    R"({"item": {"li": {"itm0001": {"nu": 0}, "itm0002": {"nu": 0}, "itm0003": {"nu": 10}}}})",
    R"({"status": {"st": 0, "stu": "$now", "en": 0, "enu": "$now"}, "rdhm": {"sp": 0, "spu": "$now"}})",
    R"({"status": {"st": 40, "stu": "$now", "bp": 5, "bpu": "$now"}, "rdhm": {"sp": 5, "spu": "$now"}})",
    // The next stage is a story.
    R"({"quest": {"ql": {"wrd010001": {"op": "254", "pl": "254", "cl": "254"},
                         "wrd010002": {"wld": "wrd010002", "op": "62", "pl": "46", "cl": "46"}}}})",
    R"({"notes": {"raid": {"tracks": 2}}})",
    R"({"notes": {"raid": {"appearances": 1, "boss": {"rdb": "rbs_dozy", "pop": "1", "hp": "20000",
        "hpm": "20000", "sz": "149", "dc": "0", "end": "$now+7200"}}}})",
};

// Where banners take him: what lies too deep to be found often, or has no button.
const char* const kFarWorlds[] = {"wrd010001", "wrd010002", "wrd020002", "wrd020006", "wrd020010"};
const char* const kFarScenes[] = {"menu_raid_invoker",   "menu_shopship", "menu_rankingtop",
                                  "menu_charalist_sell", "menu_item_top", "menu_friendtop",
                                  "menu_charalist"};

struct WildTouches : Wanderer {
    static constexpr int kRound = 200;  // touches between two ways home
    static constexpr int kLongestWayHome = 1000, kLongestTutorial = 10000;

    explicit WildTouches(int seed = setting("VEXA_SEED", 1)) : Wanderer(seed, seed % 4 ? "settled" : "new") {}

    // One request in six fails from now on, in one of the ways that the game tells apart, or all answers get
    // lost.
    void spoilServer() {
        if (below(3) == 0) return server.loseAnswers(true);
        constexpr int kActions = 125, kCodes[] = {1002, 1012, 1018, 1026};
        for (int number = 0; number < kActions; ++number) {
            const ApiAction* action = FindAction(number);
            if (!action || action->path == std::string_view(kDeleteAccount) || below(6)) continue;
            spoilt.push_back(action->path);
            below(3) ? server.refuse(action->path, anyOf(kCodes)) : server.breakDown(action->path);
        }
    }
    void mendServer() {
        server.loseAnswers(false);
        for (const char* path : std::exchange(spoilt, {})) server.mend(path);
    }

    // From the home.
    void setOut() {
        if (below(2)) change(anyOf(kFortunes));
        lingers = below(2);
        if (!lingers) return;
        if (below(2))
            CGameTool::Scene::DirectWorldSceneChange(anyOf(kFarWorlds));
        else
            CGameTool::Scene::ToSceneForBanner(anyOf(kFarScenes));
        frames(2);
    }

    void roam() {
        for (int i = 0; i < kRound && !HasFailure(); ++i) {
            if (i % 25 == 0) mendServer();
            if (i % 50 == 25 && !isServerWell) spoilServer();
            if (below(20) == 0) lookElsewhere();
            if (below(100) == 0) skip(below(20) ? below(kHour) : below(kDay));
            wander();
        }
        lingers = false;
        mendServer();
    }

    void walk() {
        const int wanted = setting("VEXA_TOUCHES", 2 * kRound);
        const bool tells = std::getenv("VEXA_TOUCHES");
        while (touches < wanted && !HasFailure()) {
            if (touches > 0) setOut();
            roam();
            ASSERT_TRUE(findHome(CTutorialUtil::IsFinished() ? kLongestWayHome : kLongestTutorial))
                << CSceneManager::PrintS() << names();
            weighHeap();
            if (tells) tellProgress();
        }
        if (tells) tellReach();
    }

    // Without the pictures that are only kept for later: they are most of it, and come and go.
    void weighHeap() {
        if (!__sanitizer_get_current_allocated_bytes) return;
        CAppTextureCacheManagerST::mpInstance->RemoveOverCacheNode(/*forced=*/true);
        TextureCache::get().removeUnused();
        heapAtHome.push_back(__sanitizer_get_current_allocated_bytes() / 1024);
    }

    // Caches fill in the first quarter of a walk. After the second one nothing may grow any more.
    void expectLevelHeap() const {
        constexpr size_t kFewestRounds = 40, kSwayInKB = 2000;
        if (heapAtHome.size() < kFewestRounds) return;
        auto medianOfQuarter = [&](size_t number) {
            const size_t length = heapAtHome.size() / 4;
            const auto end = heapAtHome.end() - (4 - number) * length;
            std::vector<size_t> quarter(end - length, end);
            std::ranges::sort(quarter);
            return quarter[length / 2];
        };
        EXPECT_LT(medianOfQuarter(4), medianOfQuarter(2) + kSwayInKB) << "the heap doesn't level off";
    }

    void tellProgress() const {
        std::cout << touches << " touches, " << reached.size() << " scenes, "
                  << (heapAtHome.empty() ? 0 : heapAtHome.back()) << " kB" << std::endl;
        for (const std::string& line : missing::list()) std::cout << "not found: " << line << "\n";
    }
    void tellReach() const {
        for (const char* name : CSceneFactory::Names())
            std::cout << (reached.contains(name) ? "reached " : "not reached ") << name << "\n";
    }

    bool isServerWell = false;
    std::vector<const char*> spoilt;
    std::vector<size_t> heapAtHome;  // in kB, after each round
};

TEST_F(WildTouches, AlwaysFindTheWayHome) {
    walk();
    expectLevelHeap();
    EXPECT_GT(reached.size(), 30u) << "the touches don't get far";
}

// The game offers what the server does: otherwise one of them is wrong.
TEST_F(WildTouches, AreNeverRefused) {
    isServerWell = true;
    walk();
    EXPECT_THAT(server.refusals(), testing::Each(testing::HasSubstr("transcheck")))
        << "only typed codes can be wrong";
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
