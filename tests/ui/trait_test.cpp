/*
 * Runs the text helpers over literal inputs to fix how they treat signs, limits, empty pieces and
 * repeated matches, and then checks one rule of draw order on live nodes. The string cases are
 * plain calls that share no state. The layer case builds its nodes on the scene that the fixture
 * keeps running.
 */
#include "game/ui/layout/layer_trait.h"
#include "game/ui/layout/string_trait.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CStringTrait;
using Pieces = std::vector<std::string>;

TEST(Strings, Numbers) {
    EXPECT_EQ(ConvertWithComma(1234567), "1,234,567");
    EXPECT_EQ(ConvertWithComma(-1000), "-1,000");
    EXPECT_EQ(ConvertWithComma(0), "0");
    // The lowest int has no positive counterpart in its own type, so turning the sign before
    // grouping the digits would overflow.
    EXPECT_EQ(ConvertWithComma(std::numeric_limits<int>::min()), "-2,147,483,648");
    // This text presumes an unsigned long of 64 bits; with 32 bits the value would be
    // 4,294,967,295.
    EXPECT_EQ(ConvertWithComma(~0ul), "18,446,744,073,709,551,615");
    EXPECT_EQ(Convert(1234u), "1234");
    EXPECT_EQ(Convert<int>(" -12ab"), -12);
    EXPECT_EQ(Convert<int>("ab"), 0);
}

TEST(Strings, Pieces) {
    EXPECT_EQ(Trim("  a b ", " "), "a b");
    EXPECT_EQ(Trim("   ", " "), "");
    EXPECT_EQ(Split("a,,b;c", ",;"), (Pieces{"a", "b", "c"}));
    // A match at the very start leaves an empty piece before it, but the match at the end leaves
    // none after it.
    EXPECT_EQ(Split("7a12,b3", Pattern{"[0-9]+"}), (Pieces{"", "a", ",b"}));
    EXPECT_TRUE(Split("", Pattern{";"}).empty());
    EXPECT_TRUE(EndsWith("abc", "bc") && !EndsWith("c", "bc") && StartsWith("", ""));
    EXPECT_EQ(Escape("a[BR]b[CM][SQ]"), "a\nb,'");
}

TEST(Strings, WhatWasPutInIsNotReplacedAgainButByTheNextEntry) {
    // Each "aa" holds the search text again, so a search that went back over its own output would
    // not come to an end.
    EXPECT_EQ(Replace("aaa", "a", "aa"), "aaaaaa");
    EXPECT_EQ(Replace("aaa", "", "b"), "aaa");
    // The map is sorted, so "${a}" is replaced first and its result "${b}" is still met by the
    // second entry.
    EXPECT_EQ(Replace("${a}", std::map<std::string, std::string>{{"${a}", "${b}"}, {"${b}", "c"}}), "c");
}

using Layers = UiTest;

TEST_F(Layers, ANewScreenLandsAtTheHeightOfTheOneThatOpenedIt) {
    Node *opened = Node::create(), *other = Node::create(), *dialog = Node::create();
    opened->addChild(dialog);
    scene->addChild(other, 5);
    // The 7 is given to the dialog while its parent is still outside the scene, and the null that
    // follows must not take it back. The parent is added at 0, yet ends up at 7 and so behind the
    // sibling at 5 in the list of children.
    CLayerTrait::SetCallback(dialog, CLayerTrait::CInitParam::Create(7));
    CLayerTrait::SetCallback(dialog, nullptr);
    scene->addChild(opened, 0);
    EXPECT_EQ(opened->getLocalZOrder(), 7);
    EXPECT_EQ(scene->getChildren().back(), opened);
}

}  // namespace
