// What the scene works out without a screen: shares of the drops, collisions, routes, helpers.
#include <gmock/gmock.h>

#include "game/app/base/dice.h"
#include "game/app/base/time/device_clock.h"
#include "game/battle/scene/collision.h"
#include "game/battle/scene/drop_budget.h"
#include "game/battle/scene/helpers.h"
#include "game/battle/scene/route.h"
#include "game/data/user/quest/quest.h"
#include "tests/data/user_state.h"

namespace {

using namespace nsBattle::nsScene;
using testing::ElementsAre;

// Checks calculations of the battle scene that need no actors: how drops are divided among
// enemies, how overlapping bodies part, how many waves a route has, and which helpers are offered.
// Where chance has a part, the tests check totals over many seeds or allow a tolerance. The
// helpers are judged by a stopped clock, and each() picks one figure from every share for
// comparison.
template <class Part>
std::vector<int> each(const std::vector<CDropBudget::tShare>& shares, Part part) {
    std::vector<int> amounts;
    for (const auto& share : shares) amounts.push_back(static_cast<int>(part(share)));
    return amounts;
}
auto gold = [](const CDropBudget::tShare& share) { return share.gold; };
auto pieces = [](const CDropBudget::tShare& share) { return share.items.size(); };

TEST(DropBudget, LastEnemyTakesWhatCannotBeDivided) {
    tStageParam stage{};
    stage.dropGold = 103;
    stage.dropId[1] = "itm0201";
    // The counts belong to the drop ids by position: none of the first, twelve of the second, for
    // five enemies.
    CDropBudget budget(stage, std::array{0, 12}, 5);
    // The budget remembers who has had a share, so the order matters; declarators are evaluated
    // from left to right.
    auto first = budget.Share(3), last = budget.Share(2);
    EXPECT_THAT(each(first, gold), ElementsAre(20, 20, 20));
    // 103 gold is 20 for each of five with 3 left over, and twelve pieces are 2 each with 2 left
    // over. The fifth enemy takes both remainders.
    EXPECT_THAT(each(last, gold), ElementsAre(20, 23));
    EXPECT_THAT(each(first, pieces), ElementsAre(2, 2, 2));
    EXPECT_THAT(each(last, pieces), ElementsAre(2, 4));
    EXPECT_EQ(last[0].items[0], "itm0201");
}

TEST(DropBudget, FewPiecesAreAllHandedOutOneToAnEnemy) {
    CAppTool::SetupRand(1);
    tStageParam stage{};
    std::set<std::vector<int>> seen;
    for (uint32_t seed = 0; seed < 30; ++seed) {
        CAppTool::InitRand(seed);
        CDropBudget budget(stage, std::array{4}, 10);
        std::vector<int> all;
        // The groups make up the ten enemies announced. The empty one must get nothing and use up
        // nothing.
        for (int enemies : {5, 0, 3, 2})
            std::ranges::copy(each(budget.Share(enemies), pieces), std::back_inserter(all));
        EXPECT_EQ(std::ranges::count(all, 1), 4);
        EXPECT_EQ(std::ranges::count(all, 0), 6);
        seen.insert(all);
    }
    // Four pieces can fall to ten enemies in 210 ways; a fixed order would show just one.
    EXPECT_GT(seen.size(), 10);
}

TEST(Collision, LighterOneGivesWay) {
    const struct {
        float distance, leftWeight, rightWeight, left, right;
    } kCases[] = {{60, 1, 3, -30, 70}, {60, 2, 2, -20, 80}, {60, 0, 0, -20, 80}, {100, 1, 3, 0, 100}};
    // Radii of 40 and 60 at a distance of 60 overlap by 40. With weights 1 and 3 the left one
    // moves 30 and the right one 10. Two weights of 0 share equally, and bodies that only touch
    // stay put.
    for (auto [distance, leftWeight, rightWeight, left, right] : kCases) {
        tBody bodies[] = {{{0, 0}, 40, leftWeight}, {{distance, 0}, 60, rightWeight}};
        gCollision(bodies);
        EXPECT_FLOAT_EQ(bodies[0].centre.x, left);
        EXPECT_FLOAT_EQ(bodies[1].centre.x, right);
    }
    CAppTool::SetupRand(1);
    // The same centre gives no direction to part in, yet they must end up the sum of their radii
    // apart.
    tBody onTop[] = {{{5, 5}, 50, 1}, {{5, 5}, 50, 1}};
    gCollision(onTop);
    EXPECT_NEAR(onTop[0].centre.distance(onTop[1].centre), 100, 1.5);
}

TEST(Route, EndsAtItsFirstGap) {
    tStageParam stage{};
    // The first route has a gap after one wave, so its third entry doesn't count; the second is
    // empty.
    stage.waveId1[0] = stage.waveId1[2] = stage.waveId3[0] = stage.waveId3[1] = "wav";
    EXPECT_EQ(gCountWaves(&stage, 0), 1);
    EXPECT_EQ(gCountWaves(&stage, 1), 0);
    EXPECT_EQ(gCountWaves(&stage, 2), 2);
    EXPECT_EQ(gCountWaves(nullptr, 0), 0);
}

using Helpers = UserState;

TEST_F(Helpers, FriendsWhoPlayedLatelyComeSoonerAndOnlyOnce) {
    using Settings = nsBattle::nsScript::tSettings;
    constexpr uint32_t kNow = 1'000'000;
    // The ages below lie a second from their limits, so the clock mustn't move.
    device_clock::stopAt(kNow);
    auto player = [](const char* id, uint32_t away, uint32_t helpedAt = 0) {
        auto data = std::make_shared<tFriendData>();
        data->userId = id;
        data->lastLoginTime = kNow - away;
        data->lhValue = helpedAt;
        return data;
    };
    auto& friends = tFriend::Instance().friends;
    // Six hours to the second is still FRIEND_S, and one second more is FRIEND_M. Player 2 helped
    // just over six hours ago and is offered again, while player 3, who helped this moment, is
    // left out.
    friends = {player("1", 21600), player("2", 21601, kNow - 21601), player("3", 86401, kNow)};
    tQuestGameData::Instance().helpers = {player("4", 0, kNow + 1)};

    EXPECT_EQ(gHelperType(friends[0].get()), Settings::FRIEND_S);
    EXPECT_EQ(gHelperType(friends[1].get()), Settings::FRIEND_M);
    EXPECT_EQ(gHelperType(friends[2].get()), Settings::FRIEND_L);
    EXPECT_EQ(gHelperType(tQuestGameData::Instance().helpers[0].get()), Settings::OTHERS);
    EXPECT_THAT(gHelperCandidates(),
                ElementsAre(friends[0], friends[1], tQuestGameData::Instance().helpers[0]));
}

}  // namespace
