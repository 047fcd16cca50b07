// The raid's arithmetic, by small tables.
#include <gtest/gtest.h>

#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/quest/raid.h"
#include "tests/support/master_data.h"

namespace {

// A rule is a limit and a step; the size goes to the nearest multiple of the step, halves upward.
// 100 is not below the first limit, so 124 is taken in fifties and gives 100, not 120. Past the
// last limit the last step still holds. A size that would become 0 is kept, as 4 is. The largest
// result no longer fits a signed int.
TEST(RaidRules, SizesAreRoundedByTheFirstRuleThatReachesBeyondThem) {
    MasterData tables(R"({"string_list": {"Raid_Size_Round_00": "100|10", "Raid_Size_Round_01": "1000|50",
                                              "Raid_Size_Round_02": "5000|1000"}})");
    for (auto [size, told] :
         std::initializer_list<std::pair<unsigned, unsigned>>{{4, 4},
                                                              {5, 10},
                                                              {94, 90},
                                                              {100, 100},
                                                              {124, 100},
                                                              {149, 150},
                                                              {1499, 1000},
                                                              {12500, 13000},
                                                              {2'147'483'647, 2'147'484'000}})
        EXPECT_EQ(CRaidTrait::RoundBossSize(size), told) << size;
}

// A step of zero must not be divided by, and the second rule has no numbers at all. 47 lies under
// the first limit and 4711 beyond it, so both rules are met.
TEST(RaidRules, BrokenRoundingRulesLeaveTheSize) {
    MasterData tables(R"({"string_list": {"Raid_Size_Round_00": "100|0", "Raid_Size_Round_01": "x"}})");
    EXPECT_EQ(CRaidTrait::RoundBossSize(47), 47);
    EXPECT_EQ(CRaidTrait::RoundBossSize(4711), 4711);
}

// The larger of the two has scale 1 and the other its share: at 200 the tree gets 100/200. No
// picture goes below half, so at 1600 the boss grows to 2 instead, which keeps 1600 to 400. The
// entry of 800 is passed over for want of a picture.
TEST(RaidRules, BossStandsBesideTheLargestThingThatItReaches) {
    std::vector<tRaidBossCompSizeParam> things;
    for (auto [picture, size] : {std::pair{"tree", 100}, {"tower", 400}, {nullptr, 800}}) {
        things.emplace_back().resource = picture;
        things.back().size = size;
    }
    const struct {
        unsigned size;
        const char* picture;
        float pictureScale, bossScale;
    } cases[] = {{25, "tree", 1, 0.25f}, {100, "tree", 1, 1},     {200, "tree", 0.5f, 1},
                 {400, "tower", 1, 1},   {800, "tower", 0.5f, 1}, {1600, "tower", 0.5f, 2}};
    for (auto& [size, picture, pictureScale, bossScale] : cases) {
        auto found = CRaidTrait::CompareSize(things, size);
        EXPECT_EQ(std::tuple(found.picture, found.pictureScale, found.bossScale),
                  std::tuple(picture, pictureScale, bossScale))
            << size;
    }
    EXPECT_EQ(CRaidTrait::CompareSize({}, 100).picture, "");
}

// Two defeats make a step, and step 1 is the least, so 0 and 3 defeats both give 300. Four make
// step 2, halfway up the curve: 100 + 800 * 0.5 = 500.
TEST(RaidRules, AttackGrowsWithDefeatsAlongTheCurve) {
    MasterData tables(R"({
        "raidboss_list": {"b": {"Enable": 1, "MinAttackPoint": 100, "MaxAttackPoint": 900, "MaxLevel": 5,
                                "NeedLevelUpDestroy": 2, "GrowthCurveID": "c"}},
        "curve_list": {"c": {"Curve": "0:0 4:1 100:1"}},
        "const_list": {"RaidBossGrowthCurveMaxLevel": 4, "RaidBossLuckyStatusDivisor": 4}})");
    for (auto [defeats, lucky, attack] :
         {std::tuple{0u, 0, 300}, {3, 0, 300}, {4, 0, 500}, {6, 0, 700}, {9999, 0, 900}, {9999, 1, 225}})
        EXPECT_EQ(CRaidTrait::AttackPoint({.bossId = "b", .dc = defeats, .rt = lucky}), attack) << defeats;
    EXPECT_EQ(CRaidTrait::AttackPoint({.bossId = "unknown"}), 0);
}

// More left than the whole is held at 100, and a whole of 0 gives 0 instead of a division by it.
TEST(RaidRules, BarsHoldAnyHitPoints) {
    for (auto [left, whole, percent] : {std::tuple{1'073'741'824u, 2'147'483'648u, 50.0f},
                                        {2'147'483'647, 2'147'483'647, 100},
                                        {7, 5, 100},
                                        {7, 0, 0}})
        EXPECT_FLOAT_EQ(nsBossStatus::HitPointPercent(left, whole), percent) << left;
}

}  // namespace
