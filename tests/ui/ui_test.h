// A running scene without a picture, layouts written in place, and a finger.
#pragma once

#include <gtest/gtest.h>

#include "engine/input/event_dispatcher.h"
#include "engine/render/sprite_frame.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/layout_file.h"
#include "engine/ui/widgets.h"
#include "tests/support/test_folder.h"

class UiTest : public testing::Test {
protected:
    // The members are built before this body runs, so the scene exists by the time the engine is
    // told to run it.
    UiTest() {
        SpriteFrameCache::get().addSheet("UI/pack.plist");
        Engine::get().runScene(scene.get());
    }
    // Takes the scene out of the engine while the members still exist; they are destroyed after
    // this body.
    ~UiTest() override { Engine::get().runScene(nullptr); }

    // A layout in the scene (engine/ui/layout_file.md).
    Widget* show(const std::string& layout) {
        Widget* root = loadLayoutFile(folder.write("layout.json", layout));
        // A layout that does not load fails the test without stopping it, and the caller then gets
        // null.
        EXPECT_TRUE(root);
        if (root) scene->addChild(root);
        return root;
    }
    void pass(float seconds) {
        // Seconds become whole steps at 60 a second, rounded to the nearest: 0.3 gives 18 steps
        // and 0.51 gives 31.
        for (int i = 0; i < std::lround(seconds * 60); ++i) Engine::get().advance();
    }
    void touch(TouchPhase phase, Vec2 place) { EventDispatcher::get().touch(phase, 0, place); }
    // Aims at the middle of the widget's own box, taken to world coordinates. Press and release
    // come in the same step, with no frame between them.
    void tap(Widget* widget) {
        auto [width, height] = widget->getContentSize();
        Vec2 middle = widget->toWorld({width / 2, height / 2});
        touch(TouchPhase::Began, middle);
        touch(TouchPhase::Ended, middle);
    }

    RefPtr<Scene> scene = Scene::create();
    TestFolder folder;
};
