// What the guide says in a battle.
#include <gtest/gtest.h>

#include "game/app/script/lua.h"
#include "game/battle/ui/commentary_lines.h"
#include "tests/support/test_folder.h"

namespace {

// Loads the guide's lines from a Lua script and asks which one is said for an event and a wave.
// The caller passes the function that decides on a chance, so no dice are involved and the results
// are fixed.
bool always(int chance) { return chance > 0; }

TEST(Commentary, TheFirstLineThatFitsAndWinsIsSaid) {
    TestFolder folder;
    folder.servePackage();
    // After the text come the event, a bit for each wave, the chance, the priority and the world,
    // counted from 1 where Load() counts from 0.
    folder.write("lua/battle_commentary.lua", R"(function init()
        luaSet(gInstance, "elsewhere", 1, 1, 100, 0, 2)
        luaSet(gInstance, "never", 1, 5, 0, 0, 1)
        luaSet(gInstance, "here", 1, luaBitOr(1, 4), 50, 7, 1)
        luaSet(gInstance, "late", 1, 4294967295, 100, 0, 1)
    end)");
    CCommentaryLines lines;
    lines.Load(0);
    // Wave 2 is bit 4. "never" has it too, but its chance is 0, so the next line wins.
    EXPECT_EQ(lines.Find(1, 2, always)->text, "here");
    EXPECT_EQ(lines.Find(1, 2, always)->priority, 7);
    EXPECT_EQ(lines.Find(1, 1, always)->text, "late");
    EXPECT_EQ(lines.Find(1, 0, [](int) { return false; }), nullptr);
    EXPECT_EQ(lines.Find(2, 0, always), nullptr);
    lines.Load(1);
    EXPECT_EQ(lines.Find(1, 0, always)->text, "elsewhere");
}

TEST(Commentary, TheSampleWorldHasSomethingToSayOnEverything) {
    CAppLua::ReadMode(CAppLua::kCompiled);
    CCommentaryLines lines;
    lines.Load(0);
    for (int event = 0; event <= 11; ++event)
        for (int wave = 0; wave <= 3; ++wave)
            EXPECT_TRUE(lines.Find(event, wave, always)) << event << " " << wave;
}

}  // namespace
