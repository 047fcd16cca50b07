// Fills a bar up to a total, fast at first and slow at the end; each `step` of the total fills it once.
#pragma once

#include "game/ui/widget/rounded_bar.h"

class CMoveLoadingBar : public Node {
public:
    enum eSound { kPlayerExp, kAlienExp, kBond, kSilent };

    static CMoveLoadingBar* create(unsigned total, float step, float seconds, UIRoundedLoadingBar* bar);
    // Once a frame. Answers the value that is shown; `reached` runs whenever that is a step or more.
    float CalcBar(float time, const std::function<void()>& reached, eSound sound);

private:
    RefPtr<UIRoundedLoadingBar> bar_;
    unsigned total_ = 0;
    float step_ = 0, seconds_ = 0, elapsed_ = 0;
};
