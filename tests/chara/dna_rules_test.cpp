/*
 * Checks how the levels of traits rise, which traits count as fixed, and where a level ends. An id
 * holds the kind and, in its last digits, the level, so dna_jp_000102 is one level above
 * dna_jp_000101. Each test that needs master data loads a small set of its own, and the levels
 * listed there bound what can be reached.
 */
#include "game/data/rules/chara/dna_rules.h"

#include "game/data/user/chara/chara.h"
#include "game/data/user/user_data.h"
#include "tests/support/master_data.h"

namespace {

TEST(DNARules, AwakeningRaisesTheFirstOnes) {
    MasterData data(R"({"dna_list3": {"*": {"Enable": 1}, "dna_jp_000102": {}, "dna_jp_000203": {}}})");
    std::vector<std::string> ids = {"dna_jp_000101", "", "dna_jp_000202", "dna_jp_000102", "dna_jp_000101"};
    using nsChara::DNA::AwakeLpUpDNA;
    // With 3 the last trait isn't reached and stays at 101. With 7, more than there are entries,
    // it rises to 102. The empty entry stays empty.
    EXPECT_EQ(AwakeLpUpDNA(3, ids), (std::vector<std::string>{"dna_jp_000102", "", "dna_jp_000203",
                                                              "dna_jp_000102", "dna_jp_000101"}));
    EXPECT_EQ(AwakeLpUpDNA(7, ids).back(), "dna_jp_000102");
}

// Registering one level fixes the whole kind: 101 covers 102 but not 201. An empty id is never
// fixed.
TEST(DNARules, OwnTraitsStayFixedWhenAwakeningRaisesThem) {
    nsChara::DNA::CDNAFixChecker own;
    EXPECT_FALSE(own.IsFix("dna_jp_000101"));
    own.Regist("dna_jp_000101");
    EXPECT_TRUE(own.IsFix("dna_jp_000102"));
    EXPECT_FALSE(own.IsFix("dna_jp_000201"));
    EXPECT_FALSE(own.IsFix(""));
}

TEST(DNARules, HighestLevels) {
    // Only traits of type 1 have a level that awakening alone reaches.
    MasterData data(R"({"dna_list3": {"*": {"Enable": 1}, "dna_jp_000101": {}, "dna_jp_000102": {},
        "dna_jp_000103": {}, "dna_jp_000104": {}, "dna_jp_000105": {}, "dna_jp_000106": {},
        "dna_jp_000204": {}, "dna_jp_000205": {}}})");
    CUserData user;
    // This caps traits that aren't fixed: 103 is the highest, or 104 when awakening adds its
    // level.
    tUserChara::Instance().idml = 3;
    struct {
        const char* id;
        bool fixed, awake, isMax;
    } cases[] = {
        {"dna_jp_000104", true, false, false},  {"dna_jp_000105", true, false, true},
        {"dna_jp_000105", true, true, false},   {"dna_jp_000106", true, true, true},
        {"dna_jp_000204", true, true, false},   {"dna_jp_000205", true, true, true},
        {"dna_jp_000102", false, false, false}, {"dna_jp_000103", false, false, true},
        {"dna_jp_000103", false, true, false},  {"dna_jp_000104", false, true, true},
    };
    for (auto& c : cases)
        EXPECT_EQ(nsChara::DNA::CheckDNAMaxLevel(c.id, c.fixed, c.awake), c.isMax)
            << c.id << c.fixed << c.awake;
}

}  // namespace
