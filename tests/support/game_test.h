// The whole game under a test: no display, a device of its own, the settled player. See
// tools/visitor/visitor.h for what a test can do.
//
//     TEST_F(GameTest, GoldIsBought) {
//         open("menu_shop");
//         tap("button_2");
//         EXPECT_EQ(text("txt_price"), "2");
//     }
//
// A test fails by itself when the game has asked for a picture, text, widget or screen that isn't there,
// unless it has said `mayMiss`. Screens of other features where it only starts or ends are replaced with
// `standIn`.
//
// To look at the screens, name a folder in VEXA_PICTURES: `picture("gold")` then saves one there, and so does
// the end of each test.
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/ui/widgets.h"
#include "tests/support/own_process.h"
#include "tests/support/test_folder.h"
#include "tools/visitor/visitor.h"

class GameTest : public testing::Test, public Visitor {
protected:
    explicit GameTest(const std::string& player = "settled") {
        testsNeedOwnProcess = true;
        Options options;
        options.player = player;
        options.graphics = pictures_ != nullptr;
        start(options);
    }

    ~GameTest() override { checkMissing(); }

    void TearDown() override { picture("end"); }

    void picture(const std::string& name) {
        if (!pictures_) return;
        auto* test = testing::UnitTest::GetInstance()->current_test_info();
        std::string file = std::string(test->test_suite_name()) + "." + test->name() + "." + name + ".png";
        std::ranges::replace(file, '/', '.');  // of tests with parameters
        save(std::string(pictures_) + "/" + file);
    }

    // For what goes on with taps, as messages do.
    void tapUntil(const std::string& what, Vec2 place, const std::function<bool()>& done) {
        for (int taps = 0; taps < 60 && !done(); ++taps) {
            tapAt(place);
            wait(0.3f);
        }
        waitUntil(what, done);
    }
    void openTitle() {
        open("menu_title");
        waitFor("button_tittle");
        wait(0.3f);
    }
    std::string pictureOf(const std::string& image) const {
        auto* view = dynamic_cast<ImageView*>(find(image));
        return view ? view->getPictureName() : "no " + image;
    }

    void report(const std::string& failure) override { ADD_FAILURE() << failure; }

    TestFolder device;

private:
    const char* const pictures_ = std::getenv("VEXA_PICTURES");
};
