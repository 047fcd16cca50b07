// A screen for tests that draw: 640 x 1136 design units, one pixel each, without a display.
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <ostream>

#include "engine/platform/capture.h"
#include "engine/platform/view.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

class ScreenTest : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(View::createOffscreen("test"));
        scene = Scene::create();
        Engine::get().runScene(scene.get());
    }
    void TearDown() override {
        Engine::get().runScene(nullptr);
        View::destroy();
    }

    // Shows the next frame. To look at it, name a folder in VEXA_PICTURES: the last frame of each test stays
    // there.
    void showFrame() {
        Engine::get().advance();
        picture = readScreen();
        auto* test = testing::UnitTest::GetInstance()->current_test_info();
        if (const char* folder = std::getenv("VEXA_PICTURES"))
            picture.savePng(std::string(folder) + "/" + test->test_suite_name() + "." + test->name() +
                            ".png");
    }
    // The colour at a place of the last frame, in design units.
    Color4 at(float x, float y) const {
        return picture.at(static_cast<int>(x), picture.height - 1 - static_cast<int>(y));
    }

    RefPtr<Scene> scene;
    Bitmap picture;
};

inline void PrintTo(const Color4& color, std::ostream* out) {
    *out << "(" << +color.r << ", " << +color.g << ", " << +color.b << ", " << +color.a << ")";
}
