/*
 * Checks objects that a script fills while create() is running. Each test puts a lambda in place
 * of RunScript, which receives the script's path and the new object, and reads the result
 * afterwards. The hook is static, so it is reset as soon as create() has returned.
 */
#include "game/data/master/event/reward_param.h"

#include <gtest/gtest.h>

#include "game/data/master/quest/planet_param.h"

namespace {

TEST(RewardParam, AScriptFillsTheRanks) {
    ReleasePool pool;
    CRewardParam::RunScript = [](const std::string& path, CRewardParam* reward) {
        EXPECT_EQ(path, "lua/reward/boss.lua");
        reward->SetReward("b", 2, 11, 50);
        // "b" was set first, yet "a", with the ranks from 1 to 10, is found at place 0.
        reward->SetReward("a", 1, 1, 10);
        reward->SetReward("a", 2, "shi0001", 3);
        reward->SetReward("a", 3, "itm0001", 3);
        reward->SetReward("a", 0, nullptr, 3);
        // A call without a name is ignored, so two entries remain.
        reward->SetReward(nullptr, 3, 1, 1);
        reward->SetEmblem("a", "emb0001");
    };
    auto* reward = CRewardParam::create("boss");
    CRewardParam::RunScript = nullptr;
    EXPECT_EQ(reward->Size(), 2u);
    EXPECT_EQ(reward->Find(2), nullptr);
    EXPECT_EQ(reward->Find(1)->last, 50u);
    auto* best = reward->Find(0);
    EXPECT_EQ(best->rewards[0].kind, CRewardParam::kUnknown);
    // The kind isn't passed in; it follows from the id, and a null id gives kUnknown.
    EXPECT_EQ(best->rewards[2].kind, CRewardParam::kSpaceship);
    EXPECT_EQ(best->rewards[2].id + best->emblem, "shi0001emb0001");
    EXPECT_EQ(CRewardParam::create(nullptr), nullptr);
}

TEST(PlanetParam, AScriptTurnsTheParts) {
    ReleasePool pool;
    CPlanetParam::RunScript = [](const std::string&, CPlanetParam* planet) {
        planet->SetRotateData("ring", 1, 9000);
        planet->SetRotateData(nullptr, 1, 1);
    };
    auto* planet = CPlanetParam::create();
    CPlanetParam::RunScript = nullptr;
    EXPECT_EQ(planet->GetRotateData(),
              (std::map<std::string, CPlanetParam::RotateData>{{"ring", {1, 9000}}}));
}

}  // namespace
