/*
 * Loads small tables through the resource store and checks what arrives in the records, in which
 * order queries return them and what happens to malformed input. MasterData fills the store from
 * JSON text, while tests about the files themselves write them to a TestFolder and call Parse or
 * Refresh. The last test needs no store and looks at the text fields of a bare record.
 */
#include "tests/support/master_data.h"

#include "game/app/base/text/text_format.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/chara/feeding_param.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/event/raid_param.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/master/notice_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/quest/field_effect_param.h"
#include "game/data/master/string_param.h"
#include "tests/support/test_folder.h"

namespace {

// Reaches the store through its global pointer, so a test here makes its MasterData first.
CResourceData& store() { return *CResourceData::mpInstance; }

TEST(MasterData, BothFormsAndByteOrdersReadBackWhatWasWritten) {
    MasterData data(R"({
        "egg_list": {"e1": {"Element": 3, "Rare": -2, "Picture": "egg001"}, "e0": {"Name": "Zero"}},
        "rankingreward_list": {"r": {"TotalRank": "total", "DailyThreshold": 70000}},
        "shopship_list2": {"s": {"Enable": -1, "Priority": -300, "Bonus": [{}, {"Id": "itm", "Count": 5}]}},
        "enemywave_list": {"w": {"Sets": [{"Enemy": "ene1", "Count": 2}, {}, {"DropGold": -9}]}},
        "feeding_list": {"f": {"Items": ["a", null, "c"], "SpecialSteps": [1, 2, 3], "SpecialCurve": "cv"}},
        "raidboss_list": {"b": {"Enable": 255, "AddDropItem": [{"ID": "i0"}, {"ID": "i1", "Probability": 7}]}},
        "fieldeffect_list": {"x": {"Assign": {"Type": 4}}},
    })");
    // Negative numbers, numbers beyond 16 bits, nested lists and omitted members each have their
    // place in the checks below, because each could be lost in its own way.
    auto* egg = tEggParam::Find("e1");
    EXPECT_EQ(std::tie(egg->element, egg->rare), std::tuple(3, -2));
    EXPECT_STREQ(egg->picture, "egg001");
    EXPECT_EQ(egg->name, nullptr);
    EXPECT_STREQ(tEggParam::Find("e0")->name, "Zero");

    auto* reward = tRankingRewardParam::Find("r");
    EXPECT_STREQ(reward->totalRank, "total");
    EXPECT_EQ(reward->dailyThreshold, 70000);

    auto* ship = tShopShipParam::Find("s");
    // The empty first entry of Bonus still takes up its place, so the filled one is at index 1.
    // The -1 here and the 255 of the raid boss below must both come back unchanged.
    EXPECT_EQ(std::tuple(ship->enable, ship->priority, ship->bonus[1].count), std::tuple(-1, -300, 5u));
    EXPECT_STREQ(ship->bonus[1].id, "itm");

    auto* wave = tEnemyWaveParam::Find("w");
    EXPECT_STREQ(wave->sets[0].enemyId, "ene1");
    EXPECT_EQ(std::tuple(wave->sets[0].count, wave->sets[2].dropGold), std::tuple(2, -9));

    auto* feeding = tFeedingParam::Find("f");
    // The flat list in the text fills the first row of a two-dimensional array, and null keeps its
    // place in it.
    EXPECT_STREQ(feeding->items[0][2], "c");
    EXPECT_EQ(feeding->specialSteps[2], 3u);
    EXPECT_STREQ(feeding->specialCurve, "cv");

    auto* boss = tRaidBossParam::Find("b");
    EXPECT_EQ(std::tuple(boss->enable, boss->addDropItem[1].probability), std::tuple(255, 7));
    EXPECT_STREQ(boss->addDropItem[1].id, "i1");

    auto* effect = tFieldEffectParam::Find("x");
    // Members of a condition that are left out read as -1 and not as 0, even where the whole
    // condition is missing, as with rare.
    EXPECT_EQ(std::tuple(effect->assign.type, effect->assign.compare, effect->rare.type),
              std::tuple(4, -1, -1));
}

TEST(MasterData, QueriesKeepTheirOrder) {
    MasterData data(R"({
        "const_list": {"w10": 1, "w2": 2, "w1": 3},
        "tips_list": {"tips0002": {"Enable": 1}, "tips0003": {}, "tips0001": {"Enable": 1}},
    })");
    // An index counts through the ids in text order, which is w1, w10, w2, and not through the
    // order of the file. Index 3 is past the end.
    EXPECT_STREQ(store().Find<tConstParam>(0u)->id, "w1");
    EXPECT_STREQ(store().Find<tConstParam>(2u)->id, "w2");
    EXPECT_EQ(store().Find<tConstParam>(3u), nullptr);
    EXPECT_EQ(store().Find<tConstParam>("W1"), nullptr);
    EXPECT_EQ(store().Find<tConstParam>(nullptr), nullptr);
    auto isBig = [](const tConstParam* constant, Time now) { return constant->value > now; };
    // The first argument is handed to the filter as its time. In id order w1 with 3 is the first
    // above 1; in the order of the file it would have been w2.
    EXPECT_STREQ(store().Find<tConstParam>(1, isBig)->id, "w1");

    std::vector<const tTipsParam*> tips;
    store().Select(&tips);
    EXPECT_EQ(idsOf(tips), "tips0002 tips0001") << "the order of the file";
    store().Select(&tips);
    EXPECT_EQ(tips.size(), 4u) << "a selection is added to the list";
    // Size counts tips0003 too, which Select leaves out for want of an Enable.
    EXPECT_EQ(store().Size<tTipsParam>(), 3u);

    // A new load replaces everything, and tables it doesn't mention become empty.
    data.load("{}");
    EXPECT_EQ(store().Find<tConstParam>("w1"), nullptr);
    EXPECT_EQ(store().Size<tTipsParam>(), 0u);
}

TEST(MasterData, JsonMembersTakeTheirPlaceWhateverTheyHold) {
    TestFolder folder;
    MasterData data("{}");
    std::string path = folder.write("charas.json", R"({"other": [{"Id": "no"}], "records": [
        {"LibNo": 2, "Id": "b", "unknown": {"Id": "no", "Hp": [1]}, "AttackRange": [1, 2.5, null, "4", 5, 6], "Rare": 4294967295},
        {"Id": "a", "Enable": 300, "Name": "abc", "Scale": 3, "Critical": 2.5, "DNA": ["x", null, "y"], "Hp": "many"},
        {"Id": "b", "Name": "abc", "DNA": "x", "Personality": {"a": 1}, "Hp": 99999999999, "AttackPoint": true},
        null, 5, []]})");
    auto [records, isJson] = store().Parse<tCharaParam>(path);
    EXPECT_TRUE(isJson);
    // The null, the 5 and the empty list are no objects and are passed over. Both records named
    // "b" are still here, as Parse doesn't sort out duplicates.
    ASSERT_EQ(records.size(), 3u);
    EXPECT_EQ(std::tuple(records[0].libNo, records[0].rare, records[0].hp), std::tuple(2, 4294967295u, 0));
    // Whatever is no whole number leaves 0 in its own place, so the 5 stays fifth.
    EXPECT_EQ(std::vector(records[0].attackRange, records[0].attackRange + 5), std::vector({1, 0, 0, 0, 5}));
    EXPECT_EQ(records[0].moveSpeed, 0) << "a sixth element has no place";
    // Enable keeps one byte of 300, which is 300 - 256 = 44. A whole number is accepted for a
    // float.
    EXPECT_EQ(std::tuple(records[1].enable, records[1].scale, records[1].critical),
              std::tuple(44, 3.0f, 2.5f));
    EXPECT_EQ(records[1].dna[1], nullptr);
    EXPECT_STREQ(records[1].dna[2], "y");
    EXPECT_EQ(records[1].name, records[2].name) << "equal texts are kept once";
    // A number too large for its field, a true where a number belongs and a text where a list
    // belongs all leave the field as if it were missing.
    EXPECT_EQ(std::tuple(records[2].hp, records[2].attackPoint, records[2].dna[0]),
              std::tuple(0, 0, nullptr));
}

TEST(MasterData, TheFirstRecordOfAnIdCounts) {
    TestFolder folder;
    MasterData data("{}");
    folder.write("const_list.json",
                 R"({"records": [{"Id": "b", "Value": 1}, {"Id": "a"}, {"Value": 9}, {"Id": "b"}]})");
    store().Refresh(folder.path());
    // Four entries become two: the one without an Id can't be found and is dropped, and so is the
    // second "b", whose missing Value would have read as 0.
    EXPECT_EQ(store().Size<tConstParam>(), 2u);
    EXPECT_EQ(store().Find<tConstParam>("b")->value, 1u);
}

TEST(MasterData, WhatIsNoTableLoadsAsAnEmptyOne) {
    TestFolder folder;
    MasterData data("{}");
    // The cut-off text has one complete record, which must not be kept either. The long row of
    // brackets makes sure that deep nesting ends in an empty table and not in an exhausted stack.
    const std::string cases[] = {"",
                                 R"({"records": [{"Id": "a"}, {"Id")",
                                 R"({"records": {"Id": "a"}})",
                                 R"([{"Id": "a"}])",
                                 R"({"records": null})",
                                 "{\"records\": " + std::string(100000, '['),
                                 "#bin"};
    for (auto& text : cases) {
        // The same text goes into a file of each form, so both readers have to turn it down.
        folder.write("const_list.json", text);
        folder.write("egg_list.xtb", text);
        store().Refresh(folder.path());
        EXPECT_EQ(store().Size<tConstParam>() + store().Size<tEggParam>(), 0u) << text.substr(0, 50);
    }
}

TEST(MasterData, GoodsAreOrderedWithinTheirBands) {
    MasterData data(R"({
        "shopvariety_list": {"0": {"Priority": 0}, "low": {"Priority": -2048}, "round": {"Priority": 2048}},
        "shoplineup_list": {"g1": {"Group": 1}, "g3": {"Group": 3}, "g6": {"Group": 6}},
    })");
    // The stored value is moved up by 2048 and wraps at 4096: 0 becomes 2048, -2048 becomes 0, and
    // 2048 reaches 4096 and becomes 0 again.
    EXPECT_EQ(tShopVarietyParam::Find("0")->priority, 2048);
    EXPECT_EQ(tShopVarietyParam::Find("low")->priority, 0);
    EXPECT_EQ(tShopVarietyParam::Find("round")->priority, 0);
    // Each band is 4096 wide and an omitted Priority lies in its middle: 2 * 4096 + 2048 = 10240
    // for group 1, 4096 + 2048 = 6144 for group 3 and 2048 for group 6.
    EXPECT_EQ(tShopLineupParam::Find("g1")->priority, 10240);
    EXPECT_EQ(tShopLineupParam::Find("g3")->priority, 6144);
    EXPECT_EQ(tShopLineupParam::Find("g6")->priority, 2048);
}

}  // namespace

TEST(RecordText, OneThatIsLeftOutReadsAsEmptyAndIsStillKnownToBeAbsent) {
    tCharaParam record{};
    // An absent text must be usable wherever a string is expected, while a test for truth still
    // tells it from one that is there.
    std::string name = record.name;
    EXPECT_EQ(name + record.flavor + FormatText("%s", record.cliche), "");
    EXPECT_STREQ(record.name, "");
    bool evolves = record.evoId;
    EXPECT_FALSE(evolves);

    // This text has a buffer of its own, so the comparison succeeds only if it looks at the
    // characters and not at the address.
    std::string elsewhere = "cha0002";
    record.evoId = elsewhere.c_str();
    EXPECT_TRUE(record.evoId && record.evoId == "cha0002");
}
