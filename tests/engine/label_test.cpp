// Texts in the game's font, whose kana are all equally wide.
#include "engine/text/label.h"
#include "engine/action/actions.h"
#include "engine/base/missing.h"
#include "engine/platform/files.h"
#include "engine/render/renderer.h"
#include "tests/support/screen.h"
#include "tests/support/test_folder.h"

namespace {

constexpr const char* kFont = "UI/font_01.fnt";

// Where a text's lines begin, counted in characters.
std::string linesOf(Label& label) {
    std::string lines;
    // Starts above any letter, so the first one found opens a line. After that a line begins where
    // a letter lies more than 20 below the one before it. Spaces and line breaks have no sprite
    // and are passed over, which is why "ああ\nああ" gives "0 3": the break itself is number 2.
    float y = 1e9f;
    for (size_t i = 0; i < label.getLength(); ++i) {
        Sprite* letter = label.getLetter(i);
        if (!letter) continue;
        if (letter->getPositionY() < y - 20) lines += (lines.empty() ? "" : " ") + std::to_string(i);
        y = letter->getPositionY();
    }
    return lines;
}

TEST(LabelTest, LinesBreakWhereTheyMay) {
    float kana = Label::create(kFont, "ああ")->getContentSize().width / 2;
    struct Case {
        const char* text;
        float width;  // in kana
        bool anywhere;
        const char* lines;
    };
    // A width of 0 sets no limit. 2.2 kana hold four Latin letters, so "abcdefgh", which has no
    // space to break at, is cut before number 4. "ab cdef" may break anywhere and is cut at 4 too,
    // inside the word, instead of at 3 after the space. A letter wider than the line, as in the
    // last case, still gets its place on it.
    const Case cases[] = {
        {"ああああ", 0, false, "0"},        {"ああああ", 2, false, "0 2"},    {"ああ\nああ", 3, false, "0 3"},
        {"ab cd ef", 2.2f, false, "0 3 6"}, {"abcdefgh", 2.2f, false, "0 4"}, {"ab cdef", 2.2f, true, "0 4"},
        {"あ", 0.5f, false, "0"},
    };
    for (const Case& test : cases) {
        Label* label = Label::create(kFont, test.text);
        label->setLineWidth(test.width * kana, test.anywhere);
        EXPECT_EQ(linesOf(*label), test.lines) << test.text;
    }
}

TEST(LabelTest, AFontThatNamesItselfForMoreLettersHasNoMore) {
    TestFolder folder;
    auto picture = FileUtils::get().getStringFromFile("UI/font_01.png");
    folder.write("ring.png", picture);
    // The font lists itself as the place for further letters. Looking for one it lacks must end
    // with nothing instead of going round for ever.
    BitmapFont* font =
        BitmapFont::load(folder.write("ring.fnt", "line 30\npicture ring.png\nmore ring.fnt\n"));
    ASSERT_TRUE(font);
    EXPECT_FALSE(font->find('a'));
}

// Labels would grow beyond all numbers.
TEST(LabelTest, AFontWithoutHeightIsNotTaken) {
    TestFolder folder;
    // "1e-30" is above zero and still refused, so a test for zero alone would not do.
    for (const char* height : {"0", "1e-30", "inf"})
        EXPECT_FALSE(BitmapFont::load(folder.write("flat.fnt", std::string("line ") + height + "\n")))
            << height;
}

// A large font is a list of small ones, and reading them all for one letter would take too long.
TEST(LabelTest, OnlyTheFontThatMayHaveTheLetterIsOpened) {
    TestFolder folder;
    folder.write("small.png", FileUtils::get().getStringFromFile("UI/font_01.png"));
    folder.write("small.fnt", "line 30\npicture small.png\nletter 98 1 2 3 4 5 6 7\n");
    // No none.fnt is written, so opening it would leave a note in the list of missing things. The
    // two numbers after a name are the first and last letter code it may hold; 'b' is 98 and falls
    // to small.fnt alone.
    BitmapFont* font = BitmapFont::load(folder.write(
        "large.fnt", "line 30\nmore none.fnt 32 97\nmore small.fnt 98 99\nmore none.fnt 100 120\n"));
    ASSERT_TRUE(font);
    // Cleared after loading, so that the list shows only what the search itself noted.
    missing::clear();
    const BitmapFont::Letter* letter = font->find('b');
    ASSERT_TRUE(letter);
    EXPECT_EQ(letter->rect, Rect(1, 2, 3, 4));
    EXPECT_EQ(letter->advance, 7);
    EXPECT_EQ(missing::list(), std::set<std::string>());
}

TEST(LabelTest, SizeIsRightAtOnce) {
    Label* label = Label::create(kFont, "ああ");
    Size two = label->getContentSize();
    // The widest line sets the width: four kana against two double it, and two lines double the
    // height.
    label->setString("ああああ\nあ");
    EXPECT_EQ(label->getContentSize(), Size(two.width * 2, two.height * 2));
    // Each line is as high as the font size, so half the former line height brings the two lines
    // back to the height of one, and the width shrinks along.
    label->setFontSize(two.height / 2);
    EXPECT_EQ(label->getContentSize(), Size(two.width, two.height));
    label->setString("");
    EXPECT_EQ(label->getContentSize(), Size());
    EXPECT_EQ(Label::create()->getContentSize(), Size());
}

TEST(LabelTest, LettersKeepTheirLooksUntilTheTextIsEmptied) {
    Label* label = Label::create(kFont, "あ い\nう");
    // Number 1 is the space, 3 the line break and 5 lies past the end; none of them has a sprite.
    EXPECT_FALSE(label->getLetter(1));
    EXPECT_FALSE(label->getLetter(3));
    EXPECT_FALSE(label->getLetter(5));
    // Held here because the label lets go of the sprite when its text is emptied, and its actions
    // are counted after that.
    RefPtr<Sprite> letter = label->getLetter(4);
    ASSERT_TRUE(letter);
    letter->setColor(Color3::kRed);
    letter->runAction(Wait::create(1));

    label->setString("あいうえお");
    // The sprite belongs to the place in the text, not to the letter: number 4 was う and is now お,
    // yet colour and action stay.
    EXPECT_EQ(label->getLetter(4), letter.get());
    EXPECT_EQ(letter->getNumberOfRunningActions(), 1u);
    label->setString("");
    EXPECT_EQ(letter->getNumberOfRunningActions(), 0u);
    label->setString("あいうえお");
    EXPECT_EQ(label->getLetter(4)->getColor(), Color3::kWhite);
}

class LabelPictureTest : public ScreenTest {};

TEST_F(LabelPictureTest, OneLetterIsTinted) {
    Label* label = Label::create(kFont, "■■■");
    label->setPosition(320, 568);
    label->getLetter(1)->setColor(Color3::kRed);
    scene->addChild(label);
    showFrame();
    // The label is centred on x = 320, so its middle letter lies there and the others one letter's
    // width to each side. The tint must not split the label into more than one draw call.
    float width = label->getContentSize().width / 3;
    EXPECT_EQ(at(320 - width, 568), (Color4{255, 255, 255, 255}));
    EXPECT_EQ(at(320, 568), (Color4{255, 0, 0, 255}));
    EXPECT_EQ(Engine::get().getRenderer()->getDrawCalls(), 1u);
}

// A name typed by a player may hold letters that no text of the game uses.
TEST_F(LabelPictureTest, RareLettersAreFoundToo) {
    Label* label = Label::create(kFont, "あ鬱あ");
    label->setPosition(320, 568);
    scene->addChild(label);
    showFrame();
    // Three letters with four corners each; a letter that was not found would leave eight.
    EXPECT_EQ(Engine::get().getRenderer()->getVertexCount(), 12u);
    EXPECT_EQ(label->getContentSize().width, Label::create(kFont, "あああ")->getContentSize().width);
    EXPECT_EQ(missing::list(), std::set<std::string>());
}

}  // namespace
