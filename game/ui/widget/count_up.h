// A number that counts up (or down) and can be skipped. However it ends, the last value shown is the target
// and `done` runs once.
//
//     gold_.Start(text, 0, 12345, 1.0f, [this] { NextStep(); });
//     OnTap("panel_touch", Se::Tap, [this] { gold_.Skip(); });
#pragma once

#include <functional>

#include "engine/base/ref.h"

class Node;
class TextBMFont;

class CCountUp {
public:
    using Show = std::function<void(int64_t)>;

    CCountUp();
    CCountUp(const CCountUp&) = delete;
    ~CCountUp();

    // With thousands commas. A count that is running is given up.
    void Start(TextBMFont* text, int64_t from, int64_t to, float seconds,
               std::function<void()> done = nullptr);
    // For digits made of pictures, bars and the like. It counts while `clock` is on the screen; without one
    // it ends at once.
    void Start(Node* clock, Show show, int64_t from, int64_t to, float seconds,
               std::function<void()> done = nullptr);

    // False when there was nothing to skip.
    bool Skip();
    bool IsRunning() const { return show_ != nullptr; }

private:
    void Stop();

    RefPtr<Node> ticker_;
    Show show_;
    std::function<void()> done_;
    int64_t target_ = 0;
};
