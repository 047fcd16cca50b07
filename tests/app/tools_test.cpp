// The small functions under the whole game: texts, numbers, bits, draws, places.
#include <gtest/gtest.h>

#include <set>

#include "game/app/base/bits.h"
#include "game/app/base/dice.h"
#include "game/app/base/geometry.h"
#include "game/app/base/numbers.h"
#include "game/app/base/text/text.h"
#include "game/app/stage/nodes.h"

using namespace CAppTool;
using Texts = std::vector<std::string>;
using Numbers = std::vector<int>;

namespace {

TEST(Text, MarksBecomeWhatTheyStandFor) {
    // The last mark lacks its closing bracket and stays as it is.
    EXPECT_EQ(StringConvertByBR("a[BR]b[CM]c[SQ]d[BR"), "a\nb,c'd[BR");
    // The bracket is part of the mark, so replacing [HTTP] first leaves [HTTPS] whole for the
    // second call.
    EXPECT_EQ(StringConvertByHttps(StringConvertByHttp("[HTTP]a [HTTPS]b")), "http://a https://b");
}

TEST(Text, IsCutBetweenCharacters) {
    // Length and clamp count characters, not bytes. A byte order mark at the front counts for
    // nothing and survives the cut, and a broken character counts as one: "a" and two bytes of an
    // unfinished one make 2.
    const struct {
        const char* text;
        unsigned length, clamp;
        const char* clamped;
    } cases[] = {
        {"", 0, 3, ""},
        {"abc", 3, 2, "ab"},
        {"abc", 3, 0, ""},
        {"宇宙人", 3, 1, "宇"},
        {"\xEF\xBB\xBFé!", 2, 1, "\xEF\xBB\xBFé"},
        {"a\xE5\xAE", 2, 5, "a\xE5\xAE"},  // cut in mid-character
        {"\xFF", 1, 1, "\xFF"},
    };
    for (auto& test : cases) {
        EXPECT_EQ(StringLenByUtf8(test.text), test.length) << test.text;
        EXPECT_EQ(StringClamp(test.text, test.clamp), test.clamped) << test.text;
    }
}

TEST(Text, FallsIntoPieces) {
    // Empty pieces are dropped at the ends and between doubled marks, so the index of a piece does
    // not tell its place in the text.
    EXPECT_EQ(split("|a||bc|", "|"), (Texts{"a", "bc"}));
    EXPECT_EQ(split("", "|"), Texts{});
    // The leading zeros do not make the number octal, which would give 10.
    EXPECT_EQ(ParseConvertByNum("wrd00012", "wrd"), 12);
    EXPECT_EQ(md5string(""), "d41d8cd98f00b204e9800998ecf8427e");
}

TEST(Text, MatchesPatterns) {
    // The whole text has to match, so "startup_t2" fails although it contains "_t". A star may
    // stand for nothing, but a question mark needs a character.
    const struct {
        const char *pattern, *text;
        bool matches;
    } cases[] = {
        {"*_t", "startup_t", true},
        {"*_t", "startup_t2", false},
        {"a?c", "abc", true},
        {"a?c", "ac", false},
        {"*", "", true},
        {"?", "", false},
        {"*a*b", "xaab", true},
        {"", "a", false},
    };
    for (auto& test : cases)
        EXPECT_EQ(StrMatch(test.pattern, test.text), test.matches) << test.pattern << " " << test.text;
}

TEST(Numbers, ReadAsThePlayerWantsThem) {
    EXPECT_EQ(Num2Str(1234567, true), "1,234,567");
    EXPECT_EQ(Num2Str(1234567, false), "1234567");
    // Negative numbers are shown as 0.
    EXPECT_EQ(StringConvertByComma(-5), "0");
    EXPECT_EQ(StringConvertByComma(100u), "100");
    // The largest 64-bit number, 2^64 - 1; on its way through a signed type or a double it would
    // be changed.
    EXPECT_EQ(StringConvertByComma(uint64_t{18446744073709551615u}), "18,446,744,073,709,551,615");
    EXPECT_EQ(str2u64("18446744073709551615"), 18446744073709551615u);
    EXPECT_EQ(StringConvertToInt(" -12 apples"), -12);
    EXPECT_EQ(StringConvertToInt("apples"), 0);
    // Halves go down, towards minus infinity: 2.5 becomes 2 and -2.5 becomes -3. std::round would
    // make 3 of the first.
    EXPECT_EQ(NearInt(2.5f), 2);
    EXPECT_EQ(NearInt(-2.5f), -3);
    EXPECT_EQ(NearInt(-0.2f), 0);
}

TEST(Bits, AreCountedFromTheLowest) {
    uint32_t words[2] = {};
    // Bit 33 is bit 1 of the second word, as 33 = 32 + 1, which gives that word the value 2.
    OnBit(words, 33);
    EXPECT_TRUE(IsBit(words, 33));
    EXPECT_EQ(words[1], 2u);
    OffBit(words, 33);
    EXPECT_FALSE(IsBit(words, 33));
    EXPECT_EQ(FillBit(0), 0u);
    // The full width is an edge case of its own, because shifting a 32-bit number by 32 is
    // undefined in C++.
    EXPECT_EQ(FillBit(32), ~0u);
    // Each byte is a count, and that many low bits are filled in the same byte: 1 gives 01 and 7
    // gives 7F. 0x0A is ten, which modulo 8 leaves two bits, 03.
    EXPECT_EQ(FillMask(0x0100070A), 0x01007F03u);
    // Asks for the place of a set bit by its rank, counted from 0. Bits 1, 2 and 4 are set, so
    // rank 1 is bit 2, and there is no rank 3.
    EXPECT_EQ(OnBitIndex(0b10110, 1), 2);
    EXPECT_EQ(OnBitIndex(0b10110, 3), -1);
}

// Whatever is drawn, the borders hold, and every value comes that may come.
TEST(Dice, StayWithinTheirBorders) {
    SetupRand(2);
    std::set<int> ints, bits;
    for (int i = 0; i < 1000; ++i) {
        ints.insert(RandAreaI(3, 6));
        bits.insert(RandBitIndex(0b10110, 5));
        uint32_t number = MakeRandomNumber(4, 1);
        // Four digits means no leading zero, hence the lower border of 1000.
        ASSERT_TRUE(number >= 1000 && number <= 9999) << number;
    }
    EXPECT_EQ(ints, (std::set<int>{3, 4, 5, 6}));
    EXPECT_EQ(bits, (std::set<int>{1, 2}));
    // The one set bit is number 5, which already lies beyond a limit of 5, so there is nothing to
    // draw.
    EXPECT_EQ(RandBitIndex(0b100000, 5), -1);
    EXPECT_EQ(RandU(0), 0u);
    EXPECT_FALSE(RandRate(0));
    EXPECT_TRUE(RandRate100(101));

    auto table = createRandTable(10, 10, 50, 1);
    // The order is left to chance, so it is sorted before comparing; each number from 1 to 10 must
    // be there exactly once.
    std::sort(table.begin(), table.end());
    EXPECT_EQ(table, (Numbers{1, 2, 3, 4, 5, 6, 7, 8, 9, 10}));
    EXPECT_EQ(createRandTable(0, 1, 5, 7), Numbers{7});
    EXPECT_TRUE(createRandTable(0, 0, 5, 7).empty());
}

TEST(Geometry, FingersSweepInFourDirections) {
    // Each axis is measured against the 20 by itself and reaching it is enough: {19, 19} is about
    // 27 long but is no sweep. When both axes reach it, as in {25, 25}, the flag decides. Positive
    // y is up.
    const struct {
        Vec2 move;
        eFlick verticalFirst, horizontalFirst;
    } cases[] = {
        {{5, -30}, kFlickDown, kFlickDown},  {{5, 20}, kFlickUp, kFlickUp},
        {{-20, 19}, kFlickLeft, kFlickLeft}, {{25, 25}, kFlickUp, kFlickRight},
        {{19, 19}, kFlickNone, kFlickNone},
    };
    for (auto& test : cases) {
        EXPECT_EQ(CalcFlickVec(test.move, 20, false), test.verticalFirst);
        EXPECT_EQ(CalcFlickVec(test.move, 20, true), test.horizontalFirst);
    }
}

TEST(Geometry, AnglesAndDistances) {
    auto near = [](Vec2 a, Vec2 b) { return a.distance(b) < 0.001f; };
    EXPECT_TRUE(near(Rotate({0, 2}, 90), {2, 0})) << "clockwise";
    EXPECT_TRUE(near(RotateVector({2, 0}, 90), {0, 2})) << "counter-clockwise";
    // The normal need not have length 1, and the result comes back with length 1 whatever went in.
    EXPECT_TRUE(near(Reflect({1, -1}, {0, 3}), Vec2{1, 1} / std::sqrt(2.0f)));
    EXPECT_FLOAT_EQ(VecBetweenAngle({3, 0}, {0, 2}), 90);
    // This line runs on beyond its two points, so {9, 2} is 2 away. The next function stops at the
    // ends: from {4, 0} to {7, 4} it is 3 across and 4 up, which makes 5.
    EXPECT_FLOAT_EQ(Distance_DotAndLine({9, 2}, {0, 0}, {4, 0}), 2);
    EXPECT_FLOAT_EQ(DistanceLsP({0, 0}, {4, 0}, {7, 4}), 5);
    Vec2 outside;
    EXPECT_FALSE(Collide({-3, 5}, Rect(0, 0, 10, 4), &outside));
    // How far the point lies outside on each axis, without a sign: 3 to the left and 1 above.
    EXPECT_EQ(outside, (Vec2{3, 1}));
}

TEST(Nodes, AreFoundInDrawingOrder) {
    RefPtr<Node> root = Node::create();
    Node *behind = Node::create(), *front = Node::create(), *deep = Node::create();
    // Added first but with the higher order, so it is drawn after behind and all that hangs in
    // behind. SeekNodeByTag goes down the tree in that order and meets deep first; findChildByTag
    // looks at the root's own children and finds front.
    root->addChild(front, 1);
    root->addChild(behind, 0);
    behind->addChild(deep);
    deep->setTag(7);
    front->setTag(7);
    EXPECT_EQ(SeekNodeByTag(root.get(), 7), deep);
    EXPECT_EQ(findChildByTag(root.get(), 7), front);
    EXPECT_EQ(SeekNodeByTag(root.get(), 8), nullptr);

    behind->setPosition(10, 20);
    behind->setScale(2);
    deep->setPosition(1, 1);
    front->setPosition(100, 0);
    // The parent's scale doubles the local place: 10 + 2 * 1 and 20 + 2 * 1. Seen from front, 100
    // is taken off the x.
    EXPECT_EQ(toWorld(deep), (Vec2{12, 22}));
    EXPECT_EQ(toNode(deep, front), (Vec2{-88, 22}));
}

}  // namespace
