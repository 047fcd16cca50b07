// Scrolling through a ranking of 1,000 rows, against one of 20.
#include "engine/ui/scroll_view.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/user/quest/ranking.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

// Leaves the ranking open; it keeps the rows that it has found.
ScrollView* openRanking(unsigned count) {
    BenchGame& game = BenchGame::Get();
    auto list = std::make_shared<tRankingListData>(tRankingListData{"rnk_boss", UINT32_MAX, 1});
    for (unsigned place = 1; place <= count; ++place) {
        // Each row is a copy of the first friend, so that it can have its own place and score:
        // place 1 gets 4999, place 1000 gets 4000. There must be at least one friend.
        auto& player =
            list->players.emplace_back(std::make_shared<tFriendData>(*tFriend::Instance().friends.front()));
        player->rrValue = place;
        player->rsValue = 5000 - place;
    }
    // Replaces the list of the call before, which the screen opened then still holds.
    tRankingData::Instance().lists[tRankingData::Top][tRankingData::Total] = {list};
    tRankingData::Instance().sendWorldId = "wrd020002";
    game.open("menu_eventranking");
    game.wait(0.5f);
    return static_cast<ScrollView*>(game.find("menu_eventranking/scroll"));
}

void ScrollRanking(benchmark::State& state) {
    // The short ranking is opened first and stays beneath the long one.
    ScrollView *few = openRanking(20), *many = openRanking(1000);
    compare(
        state, [=] { BenchGame::Get().scroll(many); }, [=] { BenchGame::Get().scroll(few); });
    // One for each ranking opened above.
    for (int i = 0; i < 2; ++i) CSceneManager::_PopStable(nullptr, false);
    // Other benchmarks in this process must not find the invented lists.
    tRankingData::Instance().Clear();
    limits(state, {{"ratio", kTheSame}});
}
BENCHMARK(ScrollRanking)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(50);

}  // namespace
