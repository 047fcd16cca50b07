// The piggy bank: it shows how full it is, and a bubble once its gold can be collected. Until then a finger
// on it shows the passbook.
#pragma once

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"

class CHomeAlchemy : public CHomeModule {
public:
    using CHomeModule::CHomeModule;

    void BuildView(Layout* root, Time now) override;
    void RebuildView(Layout* root, Time now) override;
    void UpdateView(Layout* root, Time now) override;

    // From 1 to 3; 0 is the bank that can't be collected yet.
    static int ConvertRatioToLevel(float ratio) { return ratio < 0.5f ? 1 : ratio < 1 ? 2 : 3; }

private:
    void ForwardBubble();
    void BuildMachine(int level);
    void DestroyMachine();
    void BuildPassbook();
    void OnDetailEvent(Widget::TouchEvent event);
    void OnRecoveryEvent();
    void EnableTouch(bool on);

    Widget *machine_ = nullptr, *region_ = nullptr, *passbook_ = nullptr, *reward_ = nullptr;
    Widget *bubble_ = nullptr, *frame_ = nullptr, *scaler_ = nullptr;
    Widget* item_ = nullptr;  // null unless the whole bubble is there
    float baseScale_ = 1;
    enum class Bubble { None, Offered, Collected, Leaving } state_ = Bubble::None;
    bool isCollectable_ = false;
};
