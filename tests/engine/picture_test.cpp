// What is drawn, looked at point by point.
#include "engine/render/program.h"
#include "engine/render/sprite.h"
#include "tests/support/screen.h"

namespace {

constexpr Color4 kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255},
    kWhite{255, 255, 255, 255}, kBlack{0, 0, 0, 255};

// Red and green on top, blue and white below.
Texture2D* createQuarters(int side = 20) {
    Bitmap bitmap = Bitmap::create(side, side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            Color4 color = y < side / 2 ? (x < side / 2 ? kRed : kGreen) : (x < side / 2 ? kBlue : kWhite);
            std::memcpy(&bitmap.pixels[4 * (y * side + x)], &color, 4);
        }
    }
    return Texture2D::create(std::move(bitmap));
}

class PictureTest : public ScreenTest {
protected:
    // The colours of the four quarters of a node that covers (100, 100) to (120, 120): upper left, upper
    // right, lower left, lower right.
    std::vector<Color4> quarters() const { return {at(105, 115), at(115, 115), at(105, 105), at(115, 105)}; }
};

TEST_F(PictureTest, SpritesStandUpright) {
    struct Case {
        const char* what;
        std::function<void(Sprite&)> change;
        std::vector<Color4> seen;
    };
    const Case cases[] = {
        {"as it is", [](Sprite&) {}, {kRed, kGreen, kBlue, kWhite}},
        {"flipped x", [](Sprite& s) { s.setFlippedX(true); }, {kGreen, kRed, kWhite, kBlue}},
        {"flipped y", [](Sprite& s) { s.setFlippedY(true); }, {kBlue, kWhite, kRed, kGreen}},
        {"turned clockwise", [](Sprite& s) { s.setRotation(90); }, {kBlue, kRed, kWhite, kGreen}},
        {"a piece turned clockwise in its sheet",
         [](Sprite& s) {
             s.setTextureRect({0, 0, 20, 20}, true, {20, 20});
         },
         {kGreen, kWhite, kRed, kBlue}},
        {"mirrored", [](Sprite& s) { s.setScaleX(-1); }, {kGreen, kRed, kWhite, kBlue}},
        {"tinted",
         [](Sprite& s) {
             s.setColor({255, 0, 0});
         },
         {kRed, kBlack, kBlack, kRed}},
        {"half faded",
         [](Sprite& s) { s.setOpacity(128); },
         {{128, 0, 0, 255}, {0, 128, 0, 255}, {0, 0, 128, 255}, {128, 128, 128, 255}}},
        {"hidden", [](Sprite& s) { s.setVisible(false); }, {kBlack, kBlack, kBlack, kBlack}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        Sprite* sprite = Sprite::createWithTexture(createQuarters());
        sprite->setPosition(110, 110);
        scene->addChild(sprite);
        test.change(*sprite);
        showFrame();
        EXPECT_EQ(quarters(), test.seen);
        scene->removeAllChildren();
    }
}

}  // namespace
