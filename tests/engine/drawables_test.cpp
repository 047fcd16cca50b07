// Particles, ribbons, dials and shapes.
#include "engine/render/motion_streak.h"
#include "engine/render/particles.h"
#include "engine/render/progress_timer.h"
#include "engine/render/vector_drawing.h"
#include "tests/support/screen.h"
#include "tests/support/test_folder.h"

namespace {

constexpr Color4 kWhite{255, 255, 255, 255}, kBlack{0, 0, 0, 255}, kRed{255, 0, 0, 255};

// Gives the tests a plain white picture, so that whatever tint a drawable applies is the colour
// seen on the screen.
class Drawables : public ScreenTest {
protected:
    Drawables() {
        Bitmap white = Bitmap::create(8, 8);
        std::ranges::fill(white.pixels, 255);
        white.savePng(folder.path() + "white.png");
    }
    // Turns lines of "key value" into string entries of a property list. The value is the rest of
    // the line, blanks included, so "endColor 255 0 0" keeps its three numbers together.
    std::string writeParticles(const std::string& entries) {
        std::string text = "<plist><dict><key>picture</key><string>white.png</string>";
        std::istringstream lines(entries);
        for (std::string key, value; lines >> key && std::getline(lines, value);)
            text += "<key>" + key + "</key><string>" + value + "</string>";
        return folder.write("p.plist", text + "</dict></plist>");
    }

    TestFolder folder;
};

TEST_F(Drawables, ADialRunsClockwiseFromTheTop) {
    ProgressTimer* dial = ProgressTimer::create(Sprite::create(folder.path() + "white.png"));
    dial->setContentSize({40, 40});
    dial->setPosition(100, 100);
    scene->addChild(dial);
    // Samples six points clockwise from the top and writes 1 where the dial covers them. They lie
    // at about 9, 16, 34, 59, 84 and 91 percent of the turn, so 88 percent covers the first five.
    auto seen = [&](float percentage) {
        dial->setPercentage(percentage);
        showFrame();
        std::string result;
        for (Vec2 place : {Vec2{110, 115}, {115, 110}, {115, 90}, {90, 85}, {85, 110}, {90, 115}})
            result += at(place.x, place.y) == kWhite ? '1' : '0';
        return result;
    };
    EXPECT_EQ(seen(0), "000000");
    EXPECT_EQ(seen(10), "100000");
    EXPECT_EQ(seen(50), "111000");
    EXPECT_EQ(seen(88), "111110");
    // More than 100 percent counts as a full dial.
    EXPECT_EQ(seen(200), "111111");
    dial->setType(ProgressTimer::Type::Horizontal);
    // The dial spans 80 to 120, so 30 percent from the left reaches 92 and covers the last three
    // points, at 90, 85 and 90.
    EXPECT_EQ(seen(30), "000111");
    EXPECT_EQ(ProgressTimer::create(nullptr), nullptr);
}

TEST_F(Drawables, APolygonIsFilledInsideItsBorder) {
    VectorDrawing* drawing = VectorDrawing::create();
    Vec2 square[] = {{100, 100}, {140, 100}, {140, 140}, {100, 140}};
    drawing->drawPolygon(square, {1, 0, 0, 1}, 10, {1, 1, 1, 1});
    scene->addChild(drawing);
    showFrame();
    EXPECT_EQ(at(120, 120), kRed);
    // The border of 10 is centred on the outline and reaches 5 to both sides, corners included. A
    // point 3 inside or outside is white, while 93 is 7 outside and stays black.
    for (Vec2 place : {Vec2{97, 97}, {103, 120}, {142, 142}}) EXPECT_EQ(at(place.x, place.y), kWhite);
    EXPECT_EQ(at(93, 120), kBlack);
    drawing->clear();
    showFrame();
    EXPECT_EQ(at(120, 120), kBlack);
}

TEST_F(Drawables, ARibbonFollowsItsHeadAndFades) {
    auto* streak = MotionStreak::create(0.5f, 5, 10, {255, 0, 0}, folder.path() + "white.png");
    scene->addChild(streak);
    for (float x : {100, 120, 122, 140}) {
        streak->setPosition(x, 200);
        showFrame();
    }
    // The move from 120 to 122 is shorter than the minimum step of 5, which leaves points for 100,
    // 120 and 140.
    EXPECT_EQ(streak->getPointCount(), 3u) << "a small step adds none";
    EXPECT_GT(at(135, 200).r, 200);
    // A ribbon 10 wide reaches 5 from its middle line, and this point is 7 away.
    EXPECT_EQ(at(135, 207), kBlack);
    // Longer than the fade time of 0.5 s, so the trail is gone and the head alone is left.
    streak->update(0.6f);
    EXPECT_EQ(streak->getPointCount(), 1u) << "its head";
    EXPECT_EQ(MotionStreak::create(1, 1, 1, {}, "none.png"), nullptr);
}

TEST_F(Drawables, ParticlesStayWhereTheyWereBornWhenTheirSourceMoves) {
    auto* particles =
        ParticleSystem::create(writeParticles("count 3\nrate 20\nlife 10\nsize 8\nendColor 255 0 0"));
    ASSERT_TRUE(particles);
    // From here on the calls to update in this test move the particles' time, so the frame shown
    // later adds none.
    particles->unscheduleUpdate();
    scene->addChild(particles);
    for (float x : {100, 200, 300, 400}) {
        particles->setPosition(x, 50);
        particles->setScale(2);
        // The offset is scaled with the node: 50 + 2 x 5 puts the particles at height 60.
        particles->setSourcePosition({0, 5});
        // At 20 a second one is born each 0.05 s; the small extra keeps rounding from delaying a
        // birth. The limit of 3 leaves none for the fourth place, 400.
        particles->update(0.05001f);
    }
    EXPECT_EQ(particles->getParticleCount(), 3u);
    showFrame();
    for (float x : {100, 200, 300}) {
        // Size 8 at scale 2 reaches 8 from the centre, so 7 is inside and 9 is outside.
        EXPECT_GT(at(x + 7, 60).r, 200) << x;
        EXPECT_EQ(at(x + 9, 60), kBlack) << x;
    }
    EXPECT_EQ(at(400, 60), kBlack);
}

TEST_F(Drawables, ParticlesFinishWhenNothingIsInTheAir) {
    auto* particles = ParticleSystem::create(writeParticles("rate 100\nlife 0.3\nduration 0.5"));
    // Steps until the system is finished and returns the time taken. The limit of 5 s ends the
    // loop for systems that go on for ever.
    auto runs = [&] {
        float time = 0;
        for (; !particles->isFinished() && time < 5; time += 0.1f) particles->update(0.1f);
        return time;
    };
    // Births stop after 0.5 s and the last particle lives 0.3 s more. The tolerance is one step
    // and a little.
    EXPECT_NEAR(runs(), 0.8f, 0.11f);
    particles->restart();
    // The duration counts from the start, so the time already elapsed is added to get one more
    // second of births.
    particles->setDuration(particles->getElapsed() + 1);
    EXPECT_NEAR(runs(), 1.3f, 0.11f);
    particles->restart();
    particles->update(0.1f);
    // Stopping ends births but lets living particles run out their 0.3 s.
    particles->stop();
    EXPECT_NEAR(runs(), 0.3f, 0.11f);
    particles->restart();
    particles->setDuration(-1);
    EXPECT_GE(runs(), 5);

    EXPECT_EQ(ParticleSystem::create("none.plist"), nullptr);
    EXPECT_EQ(ParticleSystem::create(folder.write("broken.plist", "<plist><di")), nullptr);
    // Values that are negative, no number or huge still give a system, but after a very long step
    // it may hold one particle at most.
    auto* odd =
        ParticleSystem::create(writeParticles("count -5\nrate nan\nlife -1 -2\nsize x\nspeed 1e30 1e38"));
    ASSERT_TRUE(odd);
    odd->update(1000);
    odd->update(0.01f);
    EXPECT_LE(odd->getParticleCount(), 1u);
}

}  // namespace
