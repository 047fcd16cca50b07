/*
 * Checks the lookups on the master records for curves, creatures, enemies, traits, bond bonuses
 * and eggs. Each test loads just the tables it needs and finds records by id, number or property,
 * so a result depends on the JSON right above it. Many cases ask for what isn't there, because
 * callers count on a null pointer, a zero or an unchanged object then.
 */
#include "game/data/master/chara/chara_param.h"

#include "game/data/master/chara/chara_param_union.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/chara/feeding_param.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "tests/support/master_data.h"

namespace {

// A curve of 101 points, each ten times its place, from `first` on.
std::string curve(int first) {
    std::string points;
    // The last point is followed by a comma too, which the loader has to accept.
    for (int i = 0; i <= 100; ++i) points += std::to_string(10 * (first + i)) + ",";
    return "{\"Curve\": [" + points + "]}";
}

TEST(CurveParam, GoesOnInTheRecordsBehind) {
    MasterData data("{\"curve_list\": {\"a\": " + curve(0) + ", \"b\": " + curve(100) +
                    ", \"c\": " + curve(200) + "}}");
    // Neighbouring records share a point: the last of "a" and the first of "b" are both 1000. A
    // record therefore covers 100 steps, and index 101 is point 1 of "b", which holds 1010.
    for (unsigned index : {0, 100, 101, 200, 201, 300}) EXPECT_EQ(tCurveParam::Find("a", index), 10 * index);
    EXPECT_EQ(tCurveParam::Find("a", 301), 0) << "past the end of the table";
    EXPECT_EQ(tCurveParam::Find("a", -1), 0);
    EXPECT_EQ(tCurveParam::Find("x", 1), 0);
}

TEST(CharaParam, GrowsAndEvolves) {
    MasterData data("{\"curve_list\": {\"cv_chara_status_0300\": " + curve(1000) + R"(}, "chara_list2": {
        "cha0001": {"Hp": 123456, "AttackPoint": 3, "Rare": 2, "GrowthType": 0, "EvoId": "cha0002", "DNA": ["a", null, "b"]},
        "cha0002": {"EvoId": "cha0003"}, "cha0003": {"EvoId": "gone", "Rare": 12},
        "cha0004": {"EvoId": "cha0005"}, "cha0005": {"EvoId": "cha0004"},
    }})");
    // The name of the growth curve is built from the record: Rare 2 and GrowthType 0 lead to
    // cv_chara_status_0300.
    auto* chara = tCharaParam::Find(1u);
    // Entry 5 is 10050, half a percent more than the plain value, so 123456 becomes 124073 with
    // the fraction cut off. The attack of 3 is too small to gain a point.
    EXPECT_EQ(chara->GetHp(5), 123456ll * 10050 / 10000);
    EXPECT_EQ(chara->GetAtk(5), 3);
    // Counting stops at the first gap, so "b" behind the null isn't counted.
    EXPECT_EQ(chara->HaveDNANum(), 1);
    // The chain ends at the last record that exists, as the EvoId "gone" leads nowhere.
    EXPECT_STREQ(chara->FindLastEvolveCharaParam()->id, "cha0003");
    EXPECT_TRUE(tCharaParam::FindLastEvolveCharaParam("cha0004")) << "a ring ends";
    EXPECT_EQ(tCharaParam::FindLastEvolveCharaParam("gone"), nullptr);
    // Rarity 12 would need picture 13, but a creature's own path is held at 09. The general
    // function below just adds 1.
    EXPECT_EQ(tCharaParam::Find(3u)->GetRareImagePath(), "UI/icn_str09.png");
    EXPECT_EQ(tRareParam::GetImagePath(12), "UI/icn_str13.png");
    EXPECT_EQ(tCharaParam::IdToNo("cha0012"), 12u);
    // Joined to check two forms at once: a record without production gives "0.00G", an unknown id
    // gives "0G".
    EXPECT_EQ(chara->CalcGoldRateString() + tCharaParam::CalcGoldRateString("gone"), "0.00G0G");
}

TEST(CharaParam, ItsElementChoosesTheAwakeningItem) {
    MasterData data(R"({
        "charabase_list": {"base": {"Element": 3, "Resource": "pubu"}, "other": {"Element": 5}},
        "growth_list2": {"g": {"BeastAwakeItem": "itm1", "MachineAwakeItem": "itm2"}},
        "item_list2": {"itm1": {}, "itm2": {}},
        "chara_list2": {"a": {"SourceChara": "base", "Growth": "g", "Costume": 4}, "b": {"SourceChara": "other", "Growth": "g"}, "c": {}},
    })");
    // The element comes from the base record and the items from the growth record: element 3 takes
    // the machine item, element 5 has none, and without both records there is nothing to choose
    // from.
    EXPECT_STREQ(tCharaParam::Find("a")->FindAwakeItemParam()->id, "itm2");
    EXPECT_EQ(tCharaParam::Find("b")->FindAwakeItemParam(), nullptr);
    EXPECT_EQ(tCharaParam::Find("c")->FindAwakeItemParam(), nullptr);
    // The costume follows the resource name with two digits. The record without a base adds
    // nothing to the joined text.
    EXPECT_EQ(tCharaParam::Find("a")->Resource() + tCharaParam::Find("c")->Resource(), "pubu04");
}

TEST(CharaParamUnion, AnswersForCharactersAndEnemies) {
    MasterData data("{\"curve_list\": {\"cv_chara_speed_0000\": " + curve(0) +
                    ", \"cv_chara_search_0000\": " + curve(50) +
                    ", \"cv_chara_personality_0010\": " + curve(7) + R"(},
        "chara_list2": {"cha1": {"Hp": 10, "MoveSpeed": 3, "Rare": 4, "Personality": [0, 29, -30], "EvoId": "cha2"}, "cha2": {}},
        "enemy_list2": {"ene1": {"Hp": 20, "Type": 4, "Level": 9, "SearchRange": 2, "AbnormalAttackRate": [1, 8]}, "ene2": {"Type": 6}},
    })");
    CCharaParamUnion view;
    // An empty view has to answer too, with a scale of 1 so that whatever is multiplied by it
    // keeps its size.
    EXPECT_EQ(std::tuple(view.Id(), view.Scale(), view.Costume(), view.MoveSpeed()),
              std::tuple(nullptr, 1.0f, 1, 0.0f));
    view.SetParam("cha1");
    // The hit points are the record's own, while speed and search range go through their curves:
    // entry 3 of the first is 30, and entry 0 of the second is 500.
    EXPECT_EQ(
        std::tuple(view.HitPoint(), view.MoveSpeed(), view.SearchRange(), view.Rare(), view.CharacterType()),
        std::tuple(10, 30.0f, 500.0f, 4u, 1));
    // Personality is divided by ten here: 29 leads to entry 2, which is 10 * (7 + 2).
    EXPECT_EQ(view.PersonalityAdjustment(1), 90);
    EXPECT_EQ(view.PersonalityAdjustment(2), 0) << "below 0 there is no curve";
    EXPECT_EQ(std::tuple(view.AbnormalAttackPoint(1), view.AbnormalAttackRate(0), view.AbnormalAttackRate(1)),
              std::tuple(1, 5.0f, 0.0f));
    EXPECT_STREQ(view.Evolution().Id(), "cha2");
    view.SetParam("cha9");
    EXPECT_STREQ(view.Id(), "cha1") << "an unknown id changes nothing";

    view.SetParam("ene1");
    // An enemy ignores the level passed in, so HitPoint(50) is still 20.
    EXPECT_EQ(
        std::tuple(view.HitPoint(50), view.Level(), view.SearchRange(), view.Rare(), view.CharacterType()),
        std::tuple(20, 9, 520.0f, 0u, 2));
    EXPECT_EQ(view.AbnormalAttackRate(1), 8);
    EXPECT_EQ(view.Evolution().Id(), nullptr);
    EXPECT_EQ(CCharaParamUnion(tEnemyParam::Find("ene2")).CharacterType(), 0);
    CCharaParamUnion moved = std::move(view);
    EXPECT_STREQ(moved.Id(), "ene1");
    // The view that was moved from must be empty, so that both don't answer for the same enemy.
    EXPECT_EQ(view.Type(), CCharaParamUnion::kNone);
    // A null pointer empties the view, unlike an unknown id, which leaves it as it was.
    moved.SetParam(nullptr);
    EXPECT_EQ(moved.EnemyParam(), nullptr);
}

TEST(DNAParam, LevelsBelongToOneTrait) {
    MasterData data(
        R"({"dna_list3": {"dna_jp_000103": {"Enable": 1}, "dna_jp_000105": {}, "dna_jp_000203": {}}})");
    auto* third = tDNAParam::Find("dna_jp_000103");
    // The last two digits of the id are the level and the rest names the trait. Level 4 has no
    // record, and the search must still reach 5.
    EXPECT_STREQ(tDNAParam::Find(third->id, tDNAParam::FixDNAMaxLevel())->id, "dna_jp_000105");
    EXPECT_EQ(third->Level(), 3u);
    EXPECT_TRUE(third->IsSameType("dna_jp_000105"));
    EXPECT_FALSE(third->IsSameType("dna_jp_000203") || third->IsSameType(nullptr));
    EXPECT_TRUE(tDNAParam::Find("dna_jp_000105")->IsLevelUp(third->id));
    EXPECT_FALSE(third->IsLevelUp("dna_jp_000105"));
    std::vector<const tDNAParam*> valid;
    tDNAParam::Find(&valid);
    // The list takes enabled records, while a lookup by id also finds disabled ones such as
    // dna_jp_000105.
    EXPECT_EQ(valid, std::vector{third});
}

TEST(BondBonusParam, PresentsStartAgainAfterTheTenthLevel) {
    MasterData data(R"({"bondbonus_list": {"1": {}, "10": {}}})");
    // The level's remainder by ten picks the record, and a remainder of 0 stands for the tenth: 11
    // gives 1, while 20 and 0 give 10.
    EXPECT_STREQ(tBondBonusParam::Find(11)->id, "1");
    EXPECT_STREQ(tBondBonusParam::Find(20)->id, "10");
    EXPECT_STREQ(tBondBonusParam::Find(0u)->id, "10");
}

TEST(EggParam, IsFoundByElementAndRarity) {
    MasterData data(
        R"({"egg_list": {"a": {"Element": 2, "Rare": 8}, "b": {"Element": 2, "Rare": 9}, "c": {"Element": 3, "Rare": -1}}})");
    EXPECT_STREQ(tEggParam::Find(2, 8)->id, "a");
    // Records with rarity 9 or -1 are in the table but can't be reached, and an unknown element
    // finds nothing either.
    EXPECT_EQ(tEggParam::Find(2, 9), nullptr);
    EXPECT_EQ(tEggParam::Find(3, 0), nullptr);
    EXPECT_EQ(tEggParam::Find(7, 0), nullptr);
}

}  // namespace
