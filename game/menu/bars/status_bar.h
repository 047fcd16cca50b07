// The bar at the top: who the player is, and how much stamina, experience, gems and gold they have.
#pragma once

#include "game/app/base/time/time.h"
#include "game/menu/bars/menu_bar_base.h"

class UINumber;
class UIRoundedLoadingBar;

class CGlobalMenuForStatus : public CGlobalMenuBase {
public:
    CGlobalMenuForStatus();
    ~CGlobalMenuForStatus() override;
    bool init() override;
    void update(float time) override;

    // Draws again what has changed since the last time, or everything.
    void RefreshAll(bool force) override;
    void VisibleTwitter(bool visible);

private:
    struct Shown;

    void Bind();
    void UpdateAp(Time now);
    void UpdateExp();

    RefPtr<Layout> root_;
    std::unique_ptr<UINumber> rank_;
    RefPtr<UIRoundedLoadingBar> stamina_, exp_;
    std::unique_ptr<Shown> shown_;
    unsigned loginHandle_ = 0;
    Time drawn_ = -1;  // of the stamina
};
