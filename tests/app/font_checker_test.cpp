/*
 * Feeds the checker whole, broken, empty and null texts, and compares what it makes of them.
 */
#include "game/app/base/text/font_checker.h"

#include <gtest/gtest.h>

namespace {

TEST(FontChecker, ReplacesWhatTheFontCannotShow) {
    // A leading byte order mark goes, a sequence cut short becomes one star, and a stray
    // continuation byte stays.
    const std::pair<const char*, const char*> cases[] = {
        {"Pubu 星　¥—", "Pubu 星　¥—"},
        {"a😀b—é", "a*b—*"},
        {"\xEF\xBB\xBFok", "ok"},
        {"\x80 stray", "\x80 stray"},
        {"cut \xe6\x98", "cut *"},
        {"cut \xe6", "cut *"},
        {"", ""},
        {nullptr, ""},
    };
    for (auto [text, fixed] : cases) EXPECT_EQ(CAppFontChecker::Fix(text), fixed);
}

TEST(FontChecker, LooksForMoreThanSpaces) {
    // True for an empty text too, but false for null.
    EXPECT_TRUE(CAppFontChecker::IsSpaceOnlyWord(" \u3000x"));
    EXPECT_FALSE(CAppFontChecker::IsSpaceOnlyWord(" \u3000 "));
    EXPECT_TRUE(CAppFontChecker::IsSpaceOnlyWord(""));
    EXPECT_FALSE(CAppFontChecker::IsSpaceOnlyWord(nullptr));
}

}  // namespace
