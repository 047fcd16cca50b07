/*
 * Checks the tool that joins JSON sources into one file per master table, and the curves the game
 * draws from such a table. makeTables merges the records of all sources, fills in the defaults and
 * collects complaints; a single complaint leaves it without files.
 */
#include "tools/table_maker/table_maker.h"

#include "game/data/master/curve_param.h"
#include "tests/support/master_data.h"

namespace {

TEST(TableMaker, SourcesAreJoinedAndMistakesAreTold) {
    // The "*" record lends its members to the others: i gets Limit 9, while j keeps its own 1. The
    // telop names an event f that doesn't exist, and this brings no complaint.
    const TableSource good = {
        "a",
        R"({"const_list": {"x": 1}, "item_list2": {"*": {"Limit": 9}, "i": {"Name": "I"}, "j": {"Limit": 1}}, "event_list2": {"e": {}}, "telop_list": {"t": {"EventId": "f"}}})"};
    MadeTables made = makeTables({good, {"b", R"({"const_list": {"y": {"Value": 2}}})"}});
    EXPECT_EQ(made.complaints, "");
    EXPECT_EQ(made.files["const_list.json"],
              "{\"records\":[\n{\"Id\":\"x\",\"Value\":1},\n{\"Id\":\"y\",\"Value\":2}\n]}\n");
    EXPECT_NE(made.files["item_list2.json"].find(R"({"Id":"i","Name":"I","Limit":9},)"), std::string::npos);
    EXPECT_NE(made.files["item_list2.json"].find(R"({"Id":"j","Limit":1})"), std::string::npos);

    // Each is joined with the good source, so "x" clashes with a, and l may name event e from a.
    // Broken JSON is told with its line, here 2.
    const std::pair<const char*, const char*> mistakes[] = {
        {R"({"const_list": {"x": 1}})", "b: const_list: x: is in a already"},
        {R"({"const_lst": {}})", "b: there is no table const_lst"},
        {R"({"item_list2": {"k": {"Nam": "K"}}})", "Nam is no member"},
        {R"({"item_list2": {"k": {"Enable": 128}}})", "Enable is no fitting number"},
        {R"({"chara_list2": {"k": {"DNA": ["a", 5]}}})", "in DNA, one is no text"},
        {R"({"shopgold_list2": {"k": {"EventId": "f"}, "l": {"EventId": "e"}}})",
         "b: shopgold_list2: k: f is not in event_list2\n"},
        {"{\n\"const_list\": ]", "b:2: "},
    };
    for (auto [text, complaint] : mistakes) {
        made = makeTables({good, {"b", text}});
        EXPECT_THAT(made.complaints, testing::HasSubstr(complaint));
        EXPECT_TRUE(made.files.empty());
    }
}

TEST(TableMaker, CurvesAreDrawnFromAFewPoints) {
    MasterData data(R"({"curve_list": {"c": {"Curve": "1:10 3:30 100:127"}}})");
    // Straight lines join the points, and places before the first take its height. Place 2 lies
    // halfway from 10 to 30, so 20; from 3 to 100 the height grows by 97 over 97 places, so 4
    // gives 31.
    const std::pair<unsigned, float> points[] = {{0, 10}, {1, 10},   {2, 20},   {3, 30},
                                                 {4, 31}, {99, 126}, {100, 127}};
    for (auto [place, height] : points) EXPECT_FLOAT_EQ(tCurveParam::Find("c", place), height) << place;
}

}  // namespace
