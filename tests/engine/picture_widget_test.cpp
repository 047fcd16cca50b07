// Widgets with pictures: what they show, and what a finger on them does.
#include "engine/input/event_dispatcher.h"
#include "engine/ui/widgets.h"
#include "tests/support/screen.h"

namespace {

constexpr Color4 kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255}, kBlack{0, 0, 0, 255};

struct PictureWidgets : ScreenTest {
    // Frames of one colour, 20 by 10 pixels.
    PictureWidgets() {
        for (auto [name, color] : {std::pair{"red", kRed}, {"green", kGreen}, {"blue", kBlue}}) {
            Bitmap bitmap = Bitmap::create(20, 10);
            // A pixel takes four bytes, so the loop steps by four and writes a whole colour each
            // time: 20 by 10 pixels make 800 bytes.
            for (size_t i = 0; i < bitmap.pixels.size(); i += 4) std::memcpy(&bitmap.pixels[i], &color, 4);
            // The tests ask for these frames by name, which is why they pass kFrame along with
            // "red", "green" or "blue".
            SpriteFrameCache::get().add(
                name, SpriteFrame::create(Texture2D::create(std::move(bitmap)), {0, 0, 20, 10}));
        }
    }
    // With its lower left corner at (100, 100).
    template <class Kind>
    Kind* add(Kind* widget) {
        // With the anchor in the lower left corner, the position is that corner: a widget of 100
        // by 100 covers 100 to 200 on both axes, which the sampled points below rely on.
        widget->setAnchorPoint({0, 0});
        widget->setPosition(100, 100);
        scene->addChild(widget);
        return widget;
    }
    Color4 shownAt(float x, float y) {
        // A new frame is drawn before the pixel is read. Calls of at() that follow read the same
        // frame, so a change to a widget shows up only after the next shownAt().
        showFrame();
        return at(x, y);
    }
    void touch(TouchPhase phase, float x, float y) { EventDispatcher::get().touch(phase, 0, {x, y}); }

    static constexpr PictureSource kFrame = PictureSource::Frame;
};

TEST_F(PictureWidgets, AnImageHasThePicturesSizeUntilItIsGivenOne) {
    ImageView* image = add(ImageView::create("red", kFrame));
    EXPECT_EQ(image->getContentSize(), (Size{20, 10}));
    // A size set by hand wins from now on: the next picture is again 20 by 10, yet the size stays
    // 40 by 40.
    image->setContentSize({40, 40});
    image->loadTexture("green", kFrame);
    EXPECT_EQ(image->getContentSize(), (Size{40, 40}));
    // The image covers 100 to 140 now. At the picture's own size it would end at 120 and 110, and
    // this point would be bare.
    EXPECT_EQ(shownAt(138, 138), kGreen);
    // A picture that cannot be found leaves the former one in place, name included.
    image->loadTexture("no such frame", kFrame);
    EXPECT_EQ(image->getPictureName(), "green");

    image->setNineSliceEnabled(true);
    // Moved by 100, so that 238 lies inside 200 to 240 and nothing drawn at the former place can
    // pass for it.
    image->setPosition(200, 100);
    EXPECT_EQ(shownAt(238, 138), kGreen);
    auto* copy = dynamic_cast<ImageView*>(image->clone());
    // The original goes before the copy comes in, so green at this point can come only from the
    // copy, which has taken over position, size and picture.
    image->removeFromParent();
    scene->addChild(copy);
    EXPECT_EQ(shownAt(238, 138), kGreen);
    EXPECT_EQ(copy->getPictureName(), "green");
}

TEST_F(PictureWidgets, AButtonShowsHowItIs) {
    // Red is the normal picture, green the pressed one and blue the one for a button that is not
    // bright.
    Button* button = add(Button::create("red", "green", "blue", kFrame));
    button->setContentSize({100, 100});
    EXPECT_EQ(shownAt(150, 150), kRed);
    touch(TouchPhase::Began, 150, 150);
    EXPECT_EQ(shownAt(150, 150), kGreen);
    // At 0.9 about its middle the button covers 105 to 195, so its former corner at 102 is bare.
    // Shrinking towards the anchor would still cover that point.
    EXPECT_EQ(at(102, 102), kBlack) << "it shrinks";
    EXPECT_EQ(button->getZoomScale(), 0.9f);
    touch(TouchPhase::Ended, 150, 150);
    EXPECT_EQ(shownAt(102, 102), kRed);
    button->setBright(false);
    EXPECT_EQ(shownAt(102, 102), kBlue);
}

TEST_F(PictureWidgets, ACheckBoxChangesWithEveryTapButTellsOnlyOfTheFinger) {
    CheckBox* box = add(CheckBox::create());
    box->loadTextureNormal("red", kFrame);
    box->loadCross("green", kFrame);
    std::vector<CheckBox::Event> events;
    box->setSelectFunction([&](CheckBox*, CheckBox::Event event) { events.push_back(event); });
    EXPECT_EQ(shownAt(110, 105), kRed);
    // Two taps lead from unselected to selected and back, so the box is unselected again when
    // setSelected() is called.
    for (int i = 0; i < 2; ++i) {
        touch(TouchPhase::Began, 110, 105);
        touch(TouchPhase::Ended, 110, 105);
    }
    EXPECT_EQ(events, (std::vector{CheckBox::Event::Selected, CheckBox::Event::Unselected}));
    // Set by code, the cross appears but the listener is not called: the count stays at the two
    // taps.
    box->setSelected(true);
    EXPECT_EQ(shownAt(110, 105), kGreen);
    EXPECT_EQ(events.size(), 2u);
}

TEST_F(PictureWidgets, ABarIsFilledFromItsSide) {
    LoadingBar* bar = add(LoadingBar::create("red", kFrame));
    bar->setContentSize({100, 10});
    // Both ways of drawing must fill alike. The second round starts with a full bar that runs from
    // the right, so direction and percent are set anew.
    for (bool nineSlice : {false, true}) {
        bar->setNineSliceEnabled(nineSlice);
        bar->setDirection(LoadingBar::Direction::Left);
        bar->setPercent(30);
        // 30 percent of 100 points reach from 100 to 130: 128 is filled, 132 is not.
        EXPECT_EQ(shownAt(128, 105), kRed);
        EXPECT_EQ(at(132, 105), kBlack);
        // The new direction applies to the percent already set, so the filled part is now 170 to
        // 200.
        bar->setDirection(LoadingBar::Direction::Right);
        EXPECT_EQ(shownAt(172, 105), kRed);
        EXPECT_EQ(at(168, 105), kBlack);
        // More than 100 percent counts as full: the bar ends at 200, and 201 stays black.
        bar->setPercent(250);
        EXPECT_EQ(shownAt(101, 105), kRed);
        EXPECT_EQ(at(201, 105), kBlack);
    }

    LoadingBar* other = add(LoadingBar::create());
    other->setContentSize({50, 10});
    other->setPercent(50);
    other->setPosition(300, 100);
    // The owner that takeRenderer() returns lasts only to the end of this statement, so
    // setRenderer() has to keep the picture itself. Size, percent and position were set before and
    // still apply to it.
    other->setRenderer(bar->takeRenderer().get());
    // Half of 50 points ends at 325, between the two sampled points.
    EXPECT_EQ(shownAt(324, 105), kRed) << "its picture has moved in";
    EXPECT_EQ(at(326, 105), kBlack);
    EXPECT_EQ(at(105, 105), kBlack);
}

TEST_F(PictureWidgets, ASliderFollowsTheFinger) {
    Slider* slider = add(Slider::create());
    slider->loadBar("red", kFrame);
    slider->loadBall("green", "", "", kFrame);
    slider->setContentSize({100, 10});
    std::vector<std::pair<Slider::Event, int>> events;
    slider->setSlideFunction(
        [&](Slider* sender, Slider::Event event) { events.emplace_back(event, sender->getPercent()); });
    // A percent set by code moves the ball without an event.
    slider->setPercent(50);
    EXPECT_TRUE(events.empty());
    // The ball is 20 wide and its middle is at 150, so it covers 140 to 160, and 165 shows the
    // bar.
    EXPECT_EQ(shownAt(150, 105), kGreen);
    EXPECT_EQ(at(165, 105), kRed);

    touch(TouchPhase::Began, 145, 105);  // on the ball, beside its middle
    // The press was 5 left of the ball's middle and that distance is kept: 165 gives a middle of
    // 170, hence 70 percent. The finger may leave the bar's height while it slides.
    touch(TouchPhase::Moved, 165, 130);
    // Only the height changes, so the percent stays at 70 and no event is told.
    touch(TouchPhase::Moved, 165, 140);
    touch(TouchPhase::Moved, 400, 105);
    touch(TouchPhase::Ended, 400, 105);
    // The ball is at the right end, so this press hits the bare bar. The ball jumps to 10 percent
    // first, and BallPressed already reports 10, with no PercentChanged.
    touch(TouchPhase::Began, 110, 105);  // beside the ball
    touch(TouchPhase::Ended, 110, 105);
    using Event = Slider::Event;
    std::vector<std::pair<Event, int>> expected = {{Event::BallPressed, 50},     {Event::PercentChanged, 70},
                                                   {Event::PercentChanged, 100}, {Event::BallReleased, 100},
                                                   {Event::BallPressed, 10},     {Event::BallReleased, 10}};
    EXPECT_EQ(events, expected);

    slider->setRotation(90);  // its left end is the upper one now
    slider->setPercent(0);
    slider->setBallScale(2, 1);
    // Turned, the ball measures 10 across the screen. Doubled, it covers 95 to 115 and takes in
    // 98. Scaled along the bar instead, it would still begin at 100.
    EXPECT_EQ(shownAt(105 - 7, 99), kGreen) << "broader on the screen";
    EXPECT_EQ(at(105, 75), kRed);
}

}  // namespace
