// What a settings script can set, and what holds when it doesn't.
#include "game/battle/script/settings.h"

#include "tests/support/test_folder.h"

namespace {

using nsBattle::nsScript::CSettings;

// Runs short settings scripts and reads the outcome through the static getters of CSettings. run()
// writes the body into a script of the test's folder and creates the settings from it. The values
// are shared by the whole program but belong to the settings created last, so a test holds the
// returned pointer while it reads them.
struct BattleSettings : testing::Test {
    RefPtr<CSettings> run(const std::string& body) {
        files.servePackage();
        files.write("settings.lua", "function settings() " + body + " end");
        // Emptied when run() returns, which leaves the caller's pointer as the owner. Setting that
        // to null then really ends the settings.
        ReleasePool pool;
        return CSettings::create("settings.lua");
    }
    TestFolder files;
};

TEST_F(BattleSettings, AreCutToTheirTypesAndKeptWithinTheirTables) {
    // Fractions are cut towards zero: 7.9 becomes 7 and -3.7 becomes -3. A colour keeps its lowest
    // byte: 300 - 256 = 44.
    auto settings = run(R"(
        luaSetLocation(gInstance, RESCUE3, RANGE_EX_1, 7.9, 8) luaSetLocation(gInstance, 6, 0, 1, 1)
        luaSetLocation(gInstance, 0, 4, 1, 1) luaSetWeight(gInstance, -1, 5) luaSetWeight(gInstance, WEIGHT_XL, 2.5)
        luaSetZakoSize(gInstance, ZAKO_S, 40.9, -3.7) luaSetHighlightColor(gInstance, 300, 0, 0, 255)
        luaSetCapacity(nil, 6))");
    Vec2 corner = CSettings::Field().origin();
    EXPECT_EQ(CSettings::Location(5, 3), (corner + Vec2{7, 8}));
    // Places outside the table, and one never set, all read as the corner of the field.
    for (auto [member, range] : {std::pair{6, 0}, {0, 4}, {1, 0}, {-1, 0}})
        EXPECT_EQ(CSettings::Location(member, range), corner);
    EXPECT_EQ(CSettings::Weight(3), 2.5f);
    EXPECT_EQ(CSettings::Weight(4), 0);
    EXPECT_EQ(CSettings::ZakoSize(0), (Size{40, -3}));
    EXPECT_EQ(CSettings::HighlightColor().r, 44);
    EXPECT_EQ(CSettings::Capacity(), 4);
}

TEST_F(BattleSettings, KeepWhatWasSetBeforeAFault) {
    // The second call has an argument too many and stops the script there. The first has taken
    // effect, the third is never reached.
    auto settings =
        run("luaSetTrackingTime(gInstance, 2) luaSetCapacity(gInstance, 6, 7) "
            "luaSetCharacterScale(gInstance, 3)");
    EXPECT_EQ(CSettings::TrackingTime(), 2);
    EXPECT_EQ(CSettings::Capacity(), 4);
    EXPECT_EQ(CSettings::CharacterScale(), 1);
}

TEST_F(BattleSettings, OfTheNextBattleOutliveThoseOfTheLast) {
    // Both exist at once, the newer one made before the older one goes. The end of the older must
    // not wipe out the 2.
    auto last = run("luaSetCapacity(gInstance, 1)"), next = run("luaSetCapacity(gInstance, 2)");
    last = nullptr;
    EXPECT_EQ(CSettings::Capacity(), 2);
    next = nullptr;
    EXPECT_EQ(CSettings::Capacity(), 0);
    EXPECT_EQ(CSettings::DropTiming(0), 1);
    EXPECT_EQ(CSettings::HighlightColor().a, 168);
}

}  // namespace
