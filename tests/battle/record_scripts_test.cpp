// Rankings and planets get their values from the sample world's scripts.
#include <gtest/gtest.h>

#include "game/app/script/lua.h"
#include "game/data/master/event/reward_param.h"
#include "game/data/master/quest/planet_param.h"

namespace {

// Has the ranking and planet tables built from compiled scripts and compares single values with
// those expected. The read mode is set first, before either table is created. Find may give
// nothing, so its result is asserted before use.
TEST(RecordScripts, ARankingHasItsRewardsAndAPlanetItsTurn) {
    CAppLua::ReadMode(CAppLua::kCompiled);
    auto* ranking = CRewardParam::create("ranking");
    auto* best = ranking->Find(0);
    ASSERT_TRUE(best);
    EXPECT_EQ(best->rewards[0].id, "itm0001");
    EXPECT_EQ(best->rewards[0].count, 30u);
    EXPECT_EQ(best->emblem, "emb0002");
    EXPECT_EQ(CPlanetParam::create()->GetRotateData().at("wrd010002"), CPlanetParam::RotateData(1, 40000));
}

}  // namespace
