// The whole game without graphics, started once for all benchmarks that need it.
#pragma once

#include <cstdlib>

#include "tools/visitor/visitor.h"

class BenchGame : public Visitor {
public:
    static BenchGame& Get() {
        static BenchGame game;
        return game;
    }

private:
    BenchGame() {
        Options options;
        options.graphics = false;
        start(options);
    }
    void report(const std::string& failure) override { std::abort(); }
};
