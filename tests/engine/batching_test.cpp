// What reaches the graphics card, without any: the renderer's own record.
#include "engine/platform/view.h"
#include "engine/render/renderer.h"
#include "engine/render/sprite.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/widgets.h"

#include <gtest/gtest.h>

namespace {

// Members are built before the constructor's body and released after the destructor's, so the
// scene and textures exist before the view is created and are let go after it is destroyed. Taking
// the scene off the engine comes before destroying the view.
class BatchingTest : public testing::Test {
protected:
    BatchingTest() {
        View::createWithoutContext("test");
        Engine::get().runScene(scene.get());
    }
    ~BatchingTest() override {
        Engine::get().runScene(nullptr);
        View::destroy();
    }
    // Without a parent the sprite goes straight into the scene. The returned pointer is for
    // changing it later and holds no reference.
    Sprite* add(Texture2D* texture, Vec2 place, Node* parent = nullptr) {
        Sprite* sprite = Sprite::createWithTexture(texture);
        sprite->setPosition(place);
        (parent ? parent : scene.get())->addChild(sprite);
        return sprite;
    }
    // How many vertices each draw call of the next frame has.
    std::vector<size_t> showFrame() {
        Engine::get().advance();
        std::vector<size_t> counts;
        for (auto& command : Engine::get().getRenderer()->getCommands())
            counts.push_back(command.vertices.size());
        EXPECT_EQ(Engine::get().getRenderer()->getDrawCalls(), counts.size());
        return counts;
    }

    RefPtr<Scene> scene = Scene::create();
    RefPtr<Texture2D> first = Texture2D::create(Bitmap::create(10, 10)),
                      second = Texture2D::create(Bitmap::create(10, 10));
};

TEST_F(BatchingTest, NeighboursOfOneLookAreDrawnTogether) {
    using Counts = std::vector<size_t>;
    // A sprite has 4 vertices. The three that share a texture make one call of 12, and the other
    // texture starts a new one.
    Sprite* sprites[] = {add(first.get(), {100, 100}), add(first.get(), {200, 100}),
                         add(first.get(), {300, 100}), add(second.get(), {400, 100})};
    EXPECT_EQ(showFrame(), Counts({12, 4}));
    // A different blend in the middle splits the row: the first and third sprites match but are no
    // longer neighbours in drawing order.
    sprites[1]->setBlendFunc(BlendFunc::kAdditive);
    EXPECT_EQ(showFrame(), Counts({4, 4, 4, 4}));
    // Drawn after its siblings, the additive sprite no longer separates the first and third, which
    // join into 8.
    sprites[1]->setLocalZOrder(1);
    EXPECT_EQ(showFrame(), Counts({8, 4, 4}));
}

TEST_F(BatchingTest, WhatIsNotSeenIsNotDrawn) {
    // Ten wide and centred on 644, it spans 639 to 649 and crosses the screen's edge at 640. The
    // next one starts at 645 and is left out.
    add(first.get(), {644, 100});  // still shows its edge
    add(first.get(), {650, 100});
    Layout* panel = Layout::create();
    panel->setContentSize({50, 50});
    panel->setClippingEnabled(true);
    panel->setPosition(100, 100);
    scene->addChild(panel);
    // In the 50 by 50 panel this child spans 15 to 25 and is seen, while the one at height 80
    // starts at 75 and is clipped.
    add(first.get(), {20, 20}, panel);
    add(first.get(), {20, 80}, panel);
    EXPECT_EQ(showFrame(), std::vector<size_t>({4, 4}));
    // The whole panel is now below the screen. Its upper child must stay clipped even where its
    // own place would be visible.
    panel->setPosition(100, -60);
    EXPECT_EQ(showFrame(), std::vector<size_t>({4}));
}

}  // namespace
