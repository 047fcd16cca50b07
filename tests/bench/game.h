// The whole game without graphics, started once for all benchmarks that need it.
#pragma once

#include <cstdlib>

#include "engine/ui/scroll_view.h"
#include "tools/visitor/visitor.h"

class BenchGame : public Visitor {
public:
    static BenchGame& Get() {
        static BenchGame game;
        return game;
    }

    // From its top, and as far as a list of twenty rows goes.
    void scroll(ScrollView* list) {
        list->jumpToTop();
        for (int i = 0; i < 90; ++i) {
            list->scrollToPosition(list->getInnerPosition() + Vec2{0, 30}, 0, false);
            frames(1);
        }
    }

private:
    BenchGame() {
        Options options;
        options.graphics = false;
        start(options);
    }
    void report(const std::string& failure) override { std::abort(); }
};
