/*
 * Checks how texts from the master data are found, filled in and put into the plural. FormatText
 * takes typed values and fits them to the marks in a text, so a wrong or missing value changes the
 * output instead of reading memory it shouldn't. tStringParam looks texts up by key, number or
 * count and passes them through that formatting, while tConstParam and tIrregularNounsParam answer
 * with a default or a rule where the table has no record.
 */
#include "game/data/master/string_param.h"

#include "tests/support/master_data.h"

namespace {

TEST(TextFormat, ValuesFitWhateverTheTextAsksFor) {
    EXPECT_EQ(FormatText("%s has %d, %05.1f%% of %u", "Pubu", 7, 12.25, 4000000000u),
              "Pubu has 7, 012.2% of 4000000000");
    EXPECT_EQ(FormatText("%s and %d", 5, "text"), "5 and text") << "types the wrong way round";
    // A missing value becomes empty text, %n yields nothing, and %*d stays as it is written.
    EXPECT_EQ(FormatText("%d %s %n%*d!", 1), "1  %*d!") << "values that aren't there";
    // Marks with a place don't move the running count, so the plain %s still takes the first
    // value.
    EXPECT_EQ(FormatText("%2$s %1$s %s", "a", "b"), "b a a") << "values by their place";
    EXPECT_EQ(FormatText("%-4d|%+d|%02u|%ld|%x", 3, 4, 5, int64_t(-6), 255), "3   |+4|05|-6|ff");
    EXPECT_EQ(FormatText("%d %.0f", 2.9, 3), "2 3");
    // "%," and a last "%" are no marks and stay. In "100% sure" the space is a flag, so "% s"
    // takes the value and gives "100xure".
    EXPECT_EQ(FormatText("50%, 100% sure %", "x"), "50%, 100xure %");
    EXPECT_LE(FormatText("%999999999d%s", 1, std::string(200000, 'x')).size(), 102400u);
}

TEST(StringParam, TextsByKeyNumberAndCount) {
    MasterData data(R"({"string_list": {
        "Egg": {"Value": "Egg", "ValueMulti": "Eggs"},
        "Tips_00": "first", "Tips_02": "third", "Tips_123": "many",
        "Ask": "Give %d[CM][BR]%s[~]?",
    }})");
    EXPECT_STREQ(tStringParam::ValueMulti("Egg", 1), "Egg");
    EXPECT_STREQ(tStringParam::ValueMulti("Egg", 2), "Eggs");
    EXPECT_STREQ(tStringParam::ValueMulti("Tips_00", 2), "") << "no plural, and no other text in its place";
    EXPECT_STREQ(tStringParam::Value("unknown"), "");
    // Tips_01 has no record but keeps its place as an empty text, so an index still equals the
    // number in the key.
    EXPECT_THAT(tStringParam::Select("Tips", 3),
                testing::ElementsAre(testing::StrEq("first"), testing::StrEq(""), testing::StrEq("third")));
    EXPECT_STREQ(tStringParam::Find("Tips", 123)->Value(), "many");
    // Marks are replaced after the values are in, so [SQ] from a value becomes a quote. [~] is
    // left for ValueWithFormatAndConvTilde, which in turn leaves [CM] and [BR].
    EXPECT_EQ(tStringParam::ValueWithFormat("Ask", 3, "[SQ]x[SQ]"), "Give 3,\n'x'[~]?")
        << "marks may come with the values";
    EXPECT_EQ(tStringParam::ValueWithFormatAndConvTilde("Ask", 3, "x"), "Give 3[CM][BR]x - ?");
    EXPECT_EQ(tStringParam::ValueWithFormat("unknown", 3), "");
}

TEST(ConstParam, AMissingOneTakesTheDefault) {
    MasterData data(R"({"const_list": {"recoverAP": 300, "all": 4294967295}})");
    EXPECT_EQ(tConstParam::Value("recoverAP", 1), 300u);
    EXPECT_EQ(tConstParam::Value("all", 1), 4294967295u);
    EXPECT_EQ(tConstParam::Value("recoverBP", 30), 30u);
}

TEST(IrregularNouns, PluralsKeepTheCapitals) {
    MasterData data(
        R"({"irregular_nouns_list": {"mouse": {"Plural": "mice"}, "ox": {"Plural": "oxen"}, "éa": {"Plural": "éas!"}}})");
    // Table keys match whatever the case of ASCII letters, and capitals carry over by position:
    // "mOuSe" gives "mIcE". "É" isn't folded, so "Éa" misses its record and follows the rule. An
    // empty noun and a lone byte that is no valid UTF-8 must pass as well.
    const std::pair<const char*, const char*> cases[] = {
        {"Apple", "Apples"},  {"BOX", "BOXES"},   {"Berry", "Berries"}, {"Leaf", "Leaves"},
        {"Knife", "Knives"},  {"Day", "Days"},    {"Hero", "Heroes"},   {"Radio", "Radios"},
        {"Glass", "Glasses"}, {"Wish", "Wishes"}, {"Mouse", "Mice"},    {"OX", "OXEN"},
        {"mOuSe", "mIcE"},    {"Éa", "Éas"},      {"éa", "éas!"},       {"", ""},
        {"y", "ies"},         {"X", "XES"},       {"\x80", "\x80s"},
    };
    for (auto [noun, plural] : cases) {
        EXPECT_EQ(tIrregularNounsParam::GetNumberName(noun, 3), plural);
        EXPECT_EQ(tIrregularNounsParam::GetNumberName(noun, 1), noun);
        // Only counts above 1 take the plural; a negative one keeps the noun as it is.
        EXPECT_EQ(tIrregularNounsParam::GetNumberName(noun, -3), noun);
    }
    EXPECT_EQ(tIrregularNounsParam::GetMultiplyName("Meteor", 1), "Meteors");
    EXPECT_TRUE(tIrregularNounsParam::Select(0).empty()) << "reached by key only";
}

}  // namespace
