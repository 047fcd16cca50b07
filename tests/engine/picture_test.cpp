// What is drawn, looked at point by point.
#include <filesystem>

#include "engine/render/clipping_node.h"
#include "engine/render/program.h"
#include "engine/render/renderer.h"
#include "engine/render/sprite.h"
#include "engine/ui/widgets.h"
#include "tests/support/screen.h"
#include "tests/support/test_folder.h"

namespace {

constexpr Color4 kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255},
    kWhite{255, 255, 255, 255}, kBlack{0, 0, 0, 255};

// Red and green on top, blue and white below.
Bitmap drawQuarters() {
    constexpr int side = 20;
    Bitmap bitmap = Bitmap::create(side, side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            // Rows of a bitmap run from the top down, while y on the screen grows upwards; the
            // small y are therefore the upper half.
            Color4 color = y < side / 2 ? (x < side / 2 ? kRed : kGreen) : (x < side / 2 ? kBlue : kWhite);
            std::memcpy(&bitmap.pixels[4 * (y * side + x)], &color, 4);
        }
    }
    return bitmap;
}

Texture2D* createQuarters() { return Texture2D::create(drawQuarters()); }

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
    // The colours are listed as `quarters` gives them. A clockwise turn brings the lower left to
    // the upper left, so blue comes first. A tint multiplies channel by channel: with red, white
    // turns red, while green and blue turn black. Opacity 128 over the black background leaves 128
    // of 255.
    const Case cases[] = {
        {"as it is", [](Sprite&) {}, {kRed, kGreen, kBlue, kWhite}},
        {"flipped x", [](Sprite& s) { s.setFlippedX(true); }, {kGreen, kRed, kWhite, kBlue}},
        {"flipped y", [](Sprite& s) { s.setFlippedY(true); }, {kBlue, kWhite, kRed, kGreen}},
        {"turned clockwise", [](Sprite& s) { s.setRotation(90); }, {kBlue, kRed, kWhite, kGreen}},
        {"a piece turned clockwise in its sheet",
         [](Sprite& s) {
             // The true says that the piece lies turned in its sheet. Drawing turns it back the
             // other way, so green, the upper right of the sheet, comes to the upper left.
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

TEST_F(PictureTest, OnALargeScreenPicturesKeepSharpEdges) {
    View::get()->setDesignResolution(80, 142, ResolutionPolicy::ExactFit);  // eight pixels each
    Sprite* sprite = Sprite::createWithTexture(createQuarters());
    // In pixels the sprite reaches from 30 to 190, with the border between red and green at 110.
    // Row 150 runs through its upper half, and the loop stays clear of the outer edges.
    sprite->setPosition(13.75f, 13.75f);
    scene->addChild(sprite);
    showFrame();
    int blurred = 0;
    for (int x = 40; x < 180; ++x) blurred += at(x, 150) != kRed && at(x, 150) != kGreen;
    // One point of the picture is eight pixels wide here, so plain blending between neighbours
    // would mix about that many; two are allowed.
    EXPECT_LE(blurred, 2);
}

Texture2D* createPlain(int width, int height, Color4 color) {
    Bitmap bitmap = Bitmap::create(width, height);
    for (size_t i = 0; i < bitmap.pixels.size(); i += 4) std::memcpy(&bitmap.pixels[i], &color, 4);
    return Texture2D::create(std::move(bitmap));
}

// Colours over the whole of (100, 100) to (120, 120).
Sprite* createSquare(Color3 color, int side = 20) {
    // White, because the colour is multiplied in and would come out darker on anything else.
    Sprite* sprite = Sprite::createWithTexture(createPlain(side, side, kWhite));
    sprite->setColor(color);
    sprite->setPosition(110, 110);
    return sprite;
}

TEST_F(PictureTest, StencilsCutAndNest) {
    // The outer one shows the left half, the inner one the lower half of that.
    Sprite* left = createSquare(Color3::kWhite);
    // Moved by half its side, the stencil covers x from 90 to 110, the left half of the square.
    // The other one does the same downwards. Green therefore shows only where both overlap, and
    // red is left at the upper left.
    left->setPosition(100, 110);
    Sprite* low = createSquare(Color3::kWhite);
    low->setPosition(110, 100);
    ClippingNode* outer = ClippingNode::create(left);
    ClippingNode* inner = ClippingNode::create(low);
    outer->addChild(createSquare(Color3::kRed));
    outer->addChild(inner);
    inner->addChild(createSquare(Color3::kGreen));
    // Global z counts inside the stencil only.
    inner->getChildren()[0]->setGlobalZOrder(5);
    scene->addChild(outer);
    showFrame();
    EXPECT_EQ(quarters(), (std::vector{kRed, kBlack, kGreen, kBlack}));

    // An opacity of 100 is about 0.39, below the threshold of 0.5. No point of the outer stencil
    // counts any more, and the inner node disappears with it.
    left->setOpacity(100);
    outer->setAlphaThreshold(0.5f);
    showFrame();
    EXPECT_EQ(quarters(), (std::vector{kBlack, kBlack, kBlack, kBlack}));
}

TEST_F(PictureTest, GlobalZComesBeforeTheTree) {
    Sprite* low = createSquare(Color3::kRed);
    Sprite* high = createSquare(Color3::kGreen);
    scene->addChild(high);
    scene->addChild(low);
    // By the tree `low` was added later and would lie on top; the global z of 1 turns that round.
    high->setGlobalZOrder(1);
    showFrame();
    EXPECT_EQ(at(110, 110), kGreen);

    ImageView* image = ImageView::create();  // draws through a sprite of its own
    // The rectangle counts from the upper left of the texture, so this is the red quarter.
    image->setFrame(SpriteFrame::create(createQuarters(), {0, 0, 10, 10}));
    image->setPosition(110, 110);
    image->setGlobalZOrder(2);
    // The local z of -1 would put the image behind both squares. It shows on top only if its
    // global z of 2 reaches the sprite inside.
    scene->addChild(image, -1);
    showFrame();
    EXPECT_EQ(at(110, 110), kRed);
}

TEST_F(PictureTest, ALostContextIsNotSeen) {
    Sprite* sprite = Sprite::createWithTexture(createQuarters());
    sprite->setPosition(110, 110);
    const char* invert = R"(
        precision mediump float;
        varying vec2 v_texCoord;
        uniform sampler2D u_picture;
        uniform float u_strength;
        void main() { gl_FragColor = vec4(vec3(u_strength) - texture2D(u_picture, v_texCoord).rgb, 1.0); })";
    // The shader gives strength minus colour, with a strength of 1 the inverse: red becomes cyan
    // and white becomes black.
    auto* state = ProgramState::create(Program::create(ProgramCache::pictureVertexText(), invert));
    state->setFloat("u_strength", 1);
    sprite->setProgramState(state);
    scene->addChild(sprite);
    // The second round draws in a new context. Picture, program and the value of u_strength must
    // all be there again without the test setting them once more.
    for (int context = 0; context < 2; ++context) {
        showFrame();
        EXPECT_EQ(quarters(),
                  (std::vector<Color4>{{0, 255, 255, 255}, {255, 0, 255, 255}, {255, 255, 0, 255}, kBlack}));
        ASSERT_TRUE(View::get()->renewContext());
    }
}

TEST_F(PictureTest, AFileIsReadAgainAfterALostContext) {
    TestFolder folder;
    const std::string path = folder.path() + "quarters.png";
    ASSERT_TRUE(drawQuarters().savePng(path));
    Sprite* sprite = Sprite::create(path);
    sprite->setPosition(110, 110);
    scene->addChild(sprite);
    for (int context = 0; context < 2; ++context) {
        showFrame();
        EXPECT_EQ(quarters(), (std::vector{kRed, kGreen, kBlue, kWhite}));
        ASSERT_TRUE(View::get()->renewContext());
    }
    // The second round has ended with another new context, so the next frame needs the file again.
    // Cut to 60 bytes it is no longer a picture: the sprite stays black and nothing else may
    // break.
    std::filesystem::resize_file(path, 60);
    showFrame();
    EXPECT_EQ(at(110, 110), kBlack);
}

// Each over a square of its own, the first from (100, 100) on, seen in its middle and at a corner.
class SmallPicturesTest : public PictureTest {
protected:
    void show(const std::vector<Texture2D*>& pictures) {
        scene->removeAllChildren();
        for (size_t i = 0; i < pictures.size(); ++i) {
            Sprite* sprite = Sprite::createWithTexture(pictures[i]);
            sprite->setAnchorPoint({0, 0});
            sprite->setPosition(100 + 20.0f * i, 100);
            // Scaled by its own size, so that a picture of any shape fills its square of 20 by 20.
            sprite->setScale(20 / sprite->getContentSize().width, 20 / sprite->getContentSize().height);
            scene->addChild(sprite);
        }
        showFrame();
    }
    void expectColors(const std::vector<Color4>& colors) const {
        for (size_t i = 0; i < colors.size(); ++i) {
            EXPECT_EQ(at(110 + 20 * i, 110), colors[i]) << i;
            // The corner is where a neighbour's colour would seep in if pictures shared a texture
            // without enough distance.
            EXPECT_EQ(at(100 + 20 * i, 100), colors[i]) << i;
        }
    }
};

TEST_F(SmallPicturesTest, AreDrawnTogetherAndStayApart) {
    Texture2D* green = createPlain(2, 2, kGreen);
    show({createPlain(3, 3, kRed), green, createPlain(40, 2, kBlue)});
    expectColors({kRed, kGreen, kBlue});
    EXPECT_EQ(Engine::get().getRenderer()->getDrawCalls(), 1u);

    green->setParameters(0, 0, 10497, 10497);  // repeats, which only a texture of its own can
    showFrame();
    expectColors({kRed, kGreen, kBlue});
    // Green lies between the other two. With a texture of its own it splits them, so red and blue
    // can no longer go in one call.
    EXPECT_EQ(Engine::get().getRenderer()->getDrawCalls(), 3u);
}

TEST_F(SmallPicturesTest, MakeRoomWhenNobodySeesThem) {
    // A picture gives up its room only when it has not been drawn for a while, so the scene is
    // emptied and two frames pass.
    auto rest = [&] {
        scene->removeAllChildren();
        for (int frame = 0; frame < 2; ++frame) Engine::get().advance();
    };
    rest();
    // Six of this size have room.
    auto create = [](Color4 color) { return createPlain(1000, 640, color); };
    const std::vector<Color4> colors{kRed, kGreen, kBlue, kWhite, kRed, kGreen, kBlue, kWhite};
    std::vector<RefPtr<Texture2D>> first;
    std::vector<Texture2D*> pictures;
    // `first` holds the references. The scene is emptied in between, and the bare pointers in
    // `pictures` are used again after that.
    for (Color4 color : colors) pictures.push_back(first.emplace_back(create(color)).get());
    show(pictures);
    expectColors(colors);
    // The first six go together in one call; the seventh and eighth found no room and take one
    // each.
    EXPECT_EQ(Engine::get().getRenderer()->getDrawCalls(), 3u);

    rest();
    show({create(kWhite), create(kBlue), create(kGreen)});
    expectColors({kWhite, kBlue, kGreen});
    // One call shows that the three new pictures got the room of the old ones. Those must still
    // come out right afterwards, though they have lost their place.
    EXPECT_EQ(Engine::get().getRenderer()->getDrawCalls(), 1u);
    show(pictures);
    expectColors(colors);
}

TEST_F(PictureTest, ANodeBecomesAPicture) {
    Sprite* sprite = Sprite::createWithTexture(createQuarters());
    sprite->setAnchorPoint({0, 0});
    sprite->setScale(2);
    // The sprite is in no scene and is drawn from the lower left corner of the picture. At double
    // size it fills 40 by 40 of the 50 by 40.
    Bitmap bitmap = Engine::get().getRenderer()->drawPicture(*sprite, 50, 40);
    EXPECT_EQ(bitmap.width, 50);
    // The bitmap counts from the top, so (5, 5) is the upper left quarter. Column 45 lies beside
    // the sprite and stays transparent, not black.
    EXPECT_EQ(bitmap.at(5, 5), kRed);
    EXPECT_EQ(bitmap.at(35, 35), kWhite);
    EXPECT_EQ(bitmap.at(45, 5), Color4(0, 0, 0, 0));
}

}  // namespace
