// The game with its server, for the features of game/gacha.
#pragma once

#include "game/ui/xae/xae.h"
#include "tests/support/online_test.h"

class GachaTest : public OnlineTest {
protected:
    using OnlineTest::OnlineTest;

    void takeEffectsAway() {
        CAppXae::SetFixNameFunc([](const std::string& name) { return "gone/" + name + ".xae"; });
        mayMiss("file: */gone/*");
    }
    // Waits, and saves a film strip of it where pictures are wanted.
    void watch(const std::string& name, const std::function<bool()>& isOver) {
        constexpr int kFramesApart = 20;
        waitUntil(name, [&] {
            if (++watched_ % kFramesApart == 0)
                picture(std::to_string(1000 + watched_ / kFramesApart) + "." + name);
            return isOver();
        });
    }

private:
    int watched_ = 0;
};
