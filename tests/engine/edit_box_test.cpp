/*
 * Drives edit boxes through taps, typed text and window key events, and compares the events they
 * report with an expected log. At most one box is open at a time, and typing reaches a box only
 * while it is open. Opening a second box first ends the editing of the former one. The last test
 * draws a box and looks at the pixels to see that long text stays within its edges.
 */
#include "engine/ui/edit_box.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/input/event_dispatcher.h"
#include "tests/support/screen.h"

namespace {

// The fixture is the delegate of its own boxes, so one string holds the events of several boxes in
// the order they came.
struct EditBoxes : ScreenTest, EditBoxDelegate {
    EditBox* add() {
        EditBox* box = EditBox::create({300, 60});
        box->setPosition(320, 568);
        box->setDelegate(this);
        scene->addChild(box);
        return box;
    }
    void editBoxEditingDidBegin(EditBox*) override { log += "begin "; }
    void editBoxEditingDidEnd(EditBox*) override { log += "end "; }
    void editBoxTextChanged(EditBox*, const std::string& text) override { log += "\"" + text + "\" "; }
    void editBoxReturn(EditBox*) override { log += "return "; }

    std::string log;
};

TEST_F(EditBoxes, ATapOpensTheKeyboardThatTypesIntoTheBox) {
    EditBox* box = add();
    box->setMaxLength(3);
    box->setText("a");
    box->type("lost");
    EXPECT_EQ(log, "") << "closed, and what code writes is no event";
    EventDispatcher::get().touch(TouchPhase::Began, 0, {320, 568});
    EventDispatcher::get().touch(TouchPhase::Ended, 0, {320, 568});
    EXPECT_EQ(EditBox::getOpen(), box);
    // The limit counts characters, not bytes: 星 takes three bytes in UTF-8 but one of the three
    // places. The line break is dropped, "bc" loses its c, and "d" finds the box full and reports
    // nothing.
    box->type("星\n");
    box->type("bc");
    box->type("d");
    box->deleteBackward();
    box->deleteBackward();
    box->close();
    EXPECT_EQ(log, "begin \"a星\" \"a星b\" \"a星\" \"a\" end return ");
    EXPECT_EQ(box->getText(), "a");
}

TEST_F(EditBoxes, OneKeyboardServesOneBox) {
    EditBox *first = add(), *second = add();
    first->setInputMode(EditBox::InputMode::Digits);
    first->open();
    // A box for digits drops the x and reports the text once.
    first->type("1x2");
    second->open();
    // The first box gets its end and return before the second one begins.
    EXPECT_EQ(log, "begin \"12\" end return begin ");
    // Leaving the scene closes the box, so no pointer to it stays open.
    second->removeFromParent();
    EXPECT_EQ(EditBox::getOpen(), nullptr);
}

TEST_F(EditBoxes, AKeyboardWithoutItsBoxGoesAtATouch) {
    RefPtr<EditBox> box = EditBox::create({300, 60});
    // Opening works without a parent: the keyboard becomes a child of the running scene, not of
    // the box.
    box->open();  // its screen is not shown yet
    Engine::get().advance();
    // Once the box is destroyed nothing counts as open, but its keyboard stays in the scene until
    // the next touch removes it.
    box = nullptr;
    EXPECT_EQ(EditBox::getOpen(), nullptr);
    EXPECT_EQ(scene->getChildrenCount(), 1u);
    EventDispatcher::get().touch(TouchPhase::Began, 0, {320, 568});
    EXPECT_EQ(scene->getChildrenCount(), 0u);
}

TEST_F(EditBoxes, TheWindowsKeysTypeUntilReturnOrATouchElsewhere) {
    EditBox* box = add();
    auto press = [](SDL_Keycode key) {
        for (Uint32 type : {SDL_KEYDOWN, SDL_KEYUP}) {
            SDL_Event event{};
            event.type = type;
            event.key.keysym.sym = key;
            // SDL copies the event into its queue, so a local variable is enough.
            SDL_PushEvent(&event);
        }
    };
    auto passFrame = [] {
        View::get()->pollEvents();
        Engine::get().advance();
    };
    box->open();
    SDL_Event event{};
    event.type = SDL_TEXTINPUT;
    std::strcpy(event.text.text, "星a");
    SDL_PushEvent(&event);
    press(SDLK_BACKSPACE);
    press(SDLK_RETURN);
    // This key comes after return has closed the box, so it must neither delete text nor report a
    // change.
    press(SDLK_BACKSPACE);
    passFrame();
    EXPECT_EQ(log, "begin \"星a\" \"星\" end return ");

    EditBox* other = add();
    other->setPosition(320, 300);
    box->open();
    // A touch on the open box leaves it open, and a touch on the other one moves the keyboard
    // there within the same tap. The open box has to be touched first for both cases to be seen.
    for (EditBox* touched : {box, other}) {
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
            EventDispatcher::get().touch(phase, 0, touched->getPosition());
        EXPECT_EQ(EditBox::getOpen(), touched);
    }
}

TEST_F(EditBoxes, ShowsItsTextInsideItsEdges) {
    EditBox* box = add();
    box->setFont("", 40);
    box->setText("much too long for such a small box");
    showFrame();
    bool inside = false, outside = false;
    // The box is 300 wide around 320, so its text may appear from 170 to 470. Bright pixels in its
    // rows set one of the two flags, depending on the side of these edges.
    for (int y = 540; y < 600; ++y) {
        for (int x = 0; x < 640; ++x) {
            if (at(x, y).r > 200) (x >= 170 && x <= 470 ? inside : outside) = true;
        }
    }
    EXPECT_TRUE(inside);
    EXPECT_FALSE(outside);
}

}  // namespace
