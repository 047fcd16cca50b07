// Scrolling through 500 friends, against 20.
#include "engine/ui/scroll_view.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/user/people/friend.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

// Leaves the list open.
ScrollView* openList(size_t count) {
    BenchGame& game = BenchGame::Get();
    tFriend& known = tFriend::Instance();
    // A copy by value, because the lists are emptied next and the entry may go with them. There
    // must be at least one friend to copy.
    const tFriendData model = *known.friends.front();
    known.realFriends.clear();
    known.friends.clear();
    for (size_t i = 0; i < count; ++i) {
        auto& player = known.friends.emplace_back(std::make_shared<tFriendData>(model));
        // Every friend gets an id and a name of his own, though all else is the model's.
        player->userId = std::to_string(200000000 + i);
        player->name = "Friend " + std::to_string(i);
    }
    game.open("friendpreviewlist");
    game.wait(0.5f);
    // The cast isn't checked, so this path must lead to a ScrollView.
    return static_cast<ScrollView*>(game.find("friendpreviewlist/scroll"));
}

// Both lists are open all the time; the one at rest costs next to nothing.
void ScrollFriends(benchmark::State& state) {
    BenchGame::Get();
    // Copies of both lists, because openList empties and refills the player's own. They are put
    // back below for the benchmarks that follow.
    const auto friends = tFriend::Instance().friends, realFriends = tFriend::Instance().realFriends;
    ScrollView *few = openList(20), *many = openList(500);
    compare(
        state, [=] { BenchGame::Get().scroll(many); }, [=] { BenchGame::Get().scroll(few); });
    tFriend::Instance().friends = friends;
    tFriend::Instance().realFriends = realFriends;
    // One for each call of openList, which leaves its screen open.
    for (int i = 0; i < 2; ++i) CSceneManager::_PopStable(nullptr, false);
    limits(state, {{"ratio", kTheSame}});
}
BENCHMARK(ScrollFriends)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(50);

}  // namespace
