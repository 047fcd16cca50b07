/*
 * A label that types out its pages letter by letter is driven by time and taps, and its callbacks
 * write into one log whose order is checked. A tap during typing completes the page, a tap on a
 * complete page turns it, and after the last page the label closes.
 */
#include "game/ui/widget/paged_label.h"

#include "tests/ui/ui_test.h"

namespace {

struct Letters : LabelAttributedBMFont {
    std::string colors() {
        std::string result;
        // Blue is tested first: {255, 255, 0} gives y, {0, 0, 255} has no red and gives b, and
        // white falls through to the dot.
        for (Glyph& glyph : getGlyphs())
            result += glyph.colors[0].b == 0 ? 'y' : glyph.colors[0].r == 0 ? 'b' : '.';
        return result;
    }
};

struct PagedLabels : UiTest {
    PagedLabels() {
        label->init("UI/font_01.fnt", {"To the starlight", "The\nstar"}, HAlign::Left, 0, {});
        label->setCallbackEndPage([this](int page) { log += "end " + std::to_string(page) + " "; });
        label->setCallbackChangedPage([this](int page) { log += "page " + std::to_string(page) + " "; });
        label->setCallbackFinished([this](LabelAttributedBMFont*) { log += "closed "; });
        scene->addChild(label.get());
    }
    void tap() {
        touch(TouchPhase::Began, {1, 1});
        touch(TouchPhase::Ended, {1, 1});
    }
    RefPtr<Letters> label = RefPtr<Letters>::adopt(new Letters);
    std::string log;
};

TEST_F(PagedLabels, AreTypedAndTurned) {
    label->setDispSpeed(2);
    label->start();
    EXPECT_EQ(label->getString(), "");
    Engine::get().advance(0.3f);
    EXPECT_EQ(label->getString(), "To t");
    // At an even pace the fifth letter needs more than 0.3 s, so a letter takes over 0.06 s and
    // 0.08 s alone has room for just one. The second comes from the time left over.
    Engine::get().advance(0.08f);
    EXPECT_EQ(label->getString(), "To the") << "what was left of the time counts";
    tap();
    EXPECT_EQ(label->getString(), "To the starlight");
    EXPECT_EQ(log, "end 0 ");
    tap();
    pass(1);
    EXPECT_EQ(label->getString(), "The\nstar");
    tap();
    tap();
    EXPECT_EQ(log, "end 0 page 1 end 1 closed ");
}

TEST_F(PagedLabels, ColourTheirKeyWords) {
    label->addKeyWord("star", {255, 255, 0});
    label->addKeyWord("starlight", {0, 0, 255});
    // At speed 0 a page is complete at once, so the single tap below already turns it.
    label->setDispSpeed(0);
    label->start();
    EXPECT_EQ(label->colors(), ".......bbbbbbbbb") << "the later word counts";
    tap();
    EXPECT_EQ(label->colors(), "...yyyy") << "line breaks are no letters";
}

}  // namespace
