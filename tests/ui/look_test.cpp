/*
 * Checks the helpers that change how widgets look: button states, pictures, the zoom of things
 * lying on a button, the regrouping of children, and marked-up texts. Most tests build a tiny
 * layout, call a helper and read the widgets back; texts are first taken apart by Analyze alone
 * and then shown letter by letter.
 */
#include "game/ui/layout/look.h"

#include "game/ui/layout/text.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CAppUIUtil;

struct Looks : UiTest {};

TEST_F(Looks, ButtonStates) {
    Widget* root = show(R"({"panel": "root", "children": [{"button": "button_1", "caption": "OK"},
                                                          {"button": "button_2"}, {"button": "button_3"}]})");
    // The number picks the widget by the end of its name: 1 is button_1.
    auto [one, two, three] = std::array{GetButton(root, 1), GetButton(root, 2), GetButton(root, 3)};
    SetButtonState(one, nButtonState::Hidden);
    EXPECT_FALSE(one->isVisible() || one->isEnabled());
    // Hidden takes away both sight and touch, but true gives back just touch and brightness.
    SetButtonState(one, true);
    EXPECT_TRUE(one->isEnabled() && one->isBright());
    EXPECT_FALSE(one->isVisible()) << "whoever hid it shows it again";
    SetButtonState(one, false);
    EXPECT_FALSE(one->isEnabled() || one->isBright());

    SetButtonBright(one, false);
    // Dimming a button also greys its caption.
    EXPECT_EQ(GetButtonText(one)->getColor(), (Color3{204, 204, 204}));
    // The chosen button takes the given value and its siblings the opposite, so the same call with
    // false lights all the others.
    ToggleButtonBright(root, two, true);
    EXPECT_TRUE(!one->isBright() && two->isBright() && !three->isBright());
    ToggleButtonBright(root, two, false);
    EXPECT_TRUE(one->isBright() && !two->isBright() && three->isBright());
}

TEST_F(Looks, ASlashMakesAFile) {
    Widget* root = show(R"({"panel": "root", "children": [{"image": "img_1"}]})");
    SetImageAuto(root, 1, "UI/w4.png");
    EXPECT_EQ(GetImage(root, 1)->getPictureSource(), PictureSource::File);
    SetImageAuto(root, 1, "star.png");
    EXPECT_EQ(GetImage(root, 1)->getPictureSource(), PictureSource::Frame);
    SetImageAuto(root, 1, "UI/star.png");
    // The folder is dropped here although the name has a slash: star.png is known as a frame, as
    // the step before shows.
    EXPECT_EQ(GetImage(root, 1)->getPictureName(), "star.png");
}

TEST_F(Looks, WhatLiesOnAButtonShrinksWithIt) {
    Widget* root = show(R"({"panel": "root", "children": [
        {"button": "button_1", "size": [200, 100], "children": [{"image": "img", "pic": "star.png", "pos": [0, 50]}]}]})");
    Button* button = GetButton(root, 1);
    SetCascadeButtonZoom(button);
    button->setHighlighted(true);
    pass(0.1f);
    Node* picture = GetSprite(GetImage(root, "img"));
    Vec2 middle = picture->getParent()->toWorld(picture->getPosition());
    EXPECT_EQ(picture->getScale(), 0.9f);
    // The picture lies at the button's left edge, 100 from its middle. At a scale of 0.9 that
    // distance has to shrink as well, to 90, or the picture would drift off the button.
    EXPECT_NEAR(middle.x, button->getPositionX() - 90, 0.01);
    button->setHighlighted(false);
    pass(0.1f);
    // Back at its resting place within the image, so repeated presses don't add up.
    EXPECT_EQ(picture->getPosition(), (Vec2{24, 24}));
}

TEST_F(Looks, ATreeTakenApartLooksTheSame) {
    Widget* root = show(R"({"panel": "root", "children": [
        {"image": "img_*", "repeat": 2, "pic": "star.png", "pos": [100, 100], "step": [0, 200],
         "children": [{"text": "txt_*", "string": "*", "pos": [10, 10]}]}]})");
    // Taken before the text loses its parent image; afterwards its own position must make up for
    // the parent's.
    Vec2 before = GetText(root, 2)->toWorld({});
    ReorderChildrenByType(root);
    ASSERT_EQ(root->getChildrenCount(), 4u);
    EXPECT_EQ(GetText(root, 2)->toWorld({}), before);
    auto isText = [&](int i) { return dynamic_cast<TextBMFont*>(root->getChildren()[i].get()) != nullptr; };
    // Two of one type followed by two of the other, whichever comes first.
    EXPECT_TRUE(isText(0) == isText(1) && isText(2) == isText(3) && isText(0) != isText(3));
}

// --- Texts ---

TEST_F(Looks, ColourTags) {
    using Tags = std::vector<std::tuple<int, int, Color3, bool>>;
    constexpr Color3 kYellow{255, 250, 158}, kWhite{255, 255, 255}, kRed{255, 83, 127};
    struct Case {
        const char *markup, *text;
        Tags tags;
    };
    // Tags hold the first letter, the number of letters, the colour and whether they blink. In the
    // first case efg starts at 4 and has 3 letters. Positions count characters, not bytes: 星空 puts
    // the next tag at 2. Six hex digits make a colour, five fall back to white, and a $ that
    // starts no valid tag is dropped.
    const Case cases[] = {
        {"abcd$c{YELLOW}efg$c{WHITE}hijkl", "abcdefghijkl", {{4, 3, kYellow, false}, {7, 5, kWhite, false}}},
        {"$c{RED}ab", "ab", {{0, 2, kRed, false}}},
        {"c{RED}ab", "c{RED}ab", {}},
        {"$c{0aFF10}a$c{0aFF1}b", "ab", {{0, 1, {10, 255, 16}, false}, {1, 1, kWhite, false}}},
        {"a$$b$", "ab", {}},
        {"$5 $c5", "5 5", {}},
        {"星空$fNew", "星空New", {{2, 3, kWhite, true}}},
        {"a$c{RED", "ac{RED", {}},
        {"", "", {}},
    };
    // Unmarked protects a $ in foreign text, here a name, where $f would otherwise start blinking.
    EXPECT_EQ(Analyze("$c{RED}I am " + Unmarked("Ca$fish")).text, "I am Ca$fish");
    for (const Case& test : cases) {
        tColorTags found = Analyze(test.markup);
        Tags tags;
        for (auto& tag : found.tags) tags.emplace_back(tag.start, tag.count, tag.color, tag.blink);
        EXPECT_EQ(found.text, test.text);
        EXPECT_TRUE(tags == test.tags) << test.markup;
    }
}

TEST_F(Looks, TaggedLettersChangeColourAndTheNextTextIsPlainAgain) {
    Widget* root = show(R"({"panel": "root", "children": [{"text": "txt_1"}, {"bar": "bar"}]})");
    TextBMFont* text = SetText(root, 1, "a$c{RED}b$fc", true);
    // Letters count from 0 in the shown text, without the tags: b is 1 and c is 2.
    EXPECT_EQ(text->getLabel()->getLetter(1)->getColor(), (Color3{255, 83, 127}));
    pass(0.2f);
    // The blinking letter is looked at after a while, when it has left its first colour.
    EXPECT_NE(text->getLabel()->getLetter(2)->getColor(), Color3::kWhite);
    SetTextTag(text, "abc");
    // The label is used again for the new text, so the red of the old letter 1 must be taken back.
    EXPECT_EQ(text->getLabel()->getLetter(1)->getColor(), Color3::kWhite);

    EXPECT_FALSE(SetText(root, 1, "")->isVisible());
    // An empty text hides the widget and leaves the old string in place.
    EXPECT_EQ(text->getString(), "abc");
    // At 9 of 10 the level is written out; at 10 the given word takes its place.
    SetLevelText(text, "MAX", 9, 10, true);
    EXPECT_EQ(text->getString(), "Lv.9");
    SetLevelText(text, "MAX", 10, 10, true);
    EXPECT_EQ(text->getString(), "MAX");
    SetTextNumber(text, "%03d", 7);
    EXPECT_EQ(text->getString(), "007");
    // Percentages are held between 0 and 100 before they are written; the blank in front of 0.00%
    // belongs to the caption.
    for (auto [percent, caption] : {std::pair{120, "100.00%"}, {-5, " 0.00%"}}) {
        SetLoadingBar(GetLoadingBar(root, "bar"), percent, text);
        EXPECT_EQ(text->getString(), caption);
    }
}

}  // namespace
