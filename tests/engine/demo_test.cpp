// A screen with a little of everything: widgets from a layout, a tinted letter, a scroll view, actions,
// particles and a skeleton. VEXA_PICTURES=folder saves what it looks like.
#include "engine/action/actions.h"
#include "engine/base/missing.h"
#include "engine/render/particles.h"
#include "engine/skeleton/skeleton_node.h"
#include "engine/ui/layout_file.h"
#include "engine/ui/scroll_view.h"
#include "tests/support/screen.h"

namespace {

// Adds a screen loaded from a layout file to the scene before each test. The loading sits in SetUp
// rather than in a constructor because a fatal assertion needs a function returning void, and a
// failure there keeps the test body from running on a null root.
class Demo : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        root = loadLayoutFile("demo/screen.json");
        ASSERT_TRUE(root);
        scene->addChild(root.get());
    }
    // Takes the first widget that the search yields for the name. The result is null both when
    // there is no match and when the match is of another kind, so a changed widget type in the
    // layout shows up like a missing widget.
    template <class Kind>
    Kind* find(const char* name) {
        auto found = root->search(std::string("//") + name);
        return found.empty() ? nullptr : dynamic_cast<Kind*>(found[0]);
    }

    RefPtr<Widget> root;
};

TEST_F(Demo, EverythingIsSeen) {
    auto* stage = find<Layout>("panel_stage");
    auto* alien = SkeletonNode::createWithFile("motion/pubu01.json", "motion/pubu01.atlas");
    ASSERT_TRUE(stage && alien);
    alien->setPosition(200, 40);
    alien->setScale(1.6f);
    alien->setAnimation("idle", true);
    stage->addChild(alien);
    auto* stars = ParticleSystem::create("particl/bg_star01.plist");
    ASSERT_TRUE(stars);
    stars->setPosition(420, 180);
    stage->addChild(stars);

    Sprite* friendly = Sprite::createWithFrameName("kiki.png");
    friendly->setPosition(380, 100);
    // The walk and the turn take 0.6 s together, so they are over within the 1 s that is run
    // below, and the sprite rests 80 further right, at 460 in the stage.
    friendly->runAction(Sequence::create({MoveBy::create(0.5f, {80, 0}), RotateTo::create(0.1f, 15)}));
    stage->addChild(friendly);
    find<TextBMFont>("txt_message")->getLabel()->getLetter(15)->setColor(Color3::kYellow);
    find<ScrollView>("scroll_aliens")->jumpToPercentHorizontal(30);

    // Twenty steps of 0.05 s make one second in which actions, particles and skeleton move before
    // the picture is taken.
    for (int i = 0; i < 20; ++i) Engine::get().advance(0.05f);
    showFrame();
    // A resource noted as missing while the screen was built or run fails the test by its name.
    EXPECT_EQ(missing::list(), std::set<std::string>());

    // The points are in screen coordinates, not the stage's: the sprite that stops at 460 in the
    // stage is looked for at 494.
    const struct {
        const char* what;
        float x, y;
        Color4 color;
    } places[] = {
        {"a button", 80, 241, {68, 134, 210, 255}},
        {"a button that is not bright", 70, 131, {124, 130, 144, 255}},
        {"the tinted letter", 504, 600, {255, 255, 0, 255}},
        {"the skeleton", 250, 750, {242, 149, 181, 255}},
        {"the sprite after its walk", 494, 764, {255, 185, 209, 255}},
        {"an alien in the scrolled list", 465, 450, {246, 240, 255, 255}},
        {"beside the list", 30, 450, {55, 36, 90, 255}},
        {"the full part of the bar", 450, 340, {70, 170, 85, 255}},
        {"the empty part of the bar", 500, 340, {60, 38, 95, 255}},
    };
    for (auto& place : places) {
        Color4 seen = at(place.x, place.y);
        // Adds up the differences of red, green and blue and leaves alpha out. For the first
        // button, a pixel of 80, 140, 200 is 12 + 6 + 10 = 28 away and passes; the slack allows
        // for small differences in drawing.
        int distance = std::abs(seen.r - place.color.r) + std::abs(seen.g - place.color.g) +
                       std::abs(seen.b - place.color.b);
        EXPECT_LT(distance, 50) << place.what << ": " << testing::PrintToString(seen);
    }
}

}  // namespace
