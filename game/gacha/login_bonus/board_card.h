// Draws one login board into its panel: the slots with their rewards, the stamps, and the line that joins
// them.
#pragma once

#include <functional>

#include "engine/base/ref.h"
#include "game/gacha/login_bonus/boards.h"

class CAppXae;
class ImageView;
class Widget;

class CLoginBonusOnce {
public:
    using Done = std::function<void()>;

    CLoginBonusOnce();
    ~CLoginBonusOnce();

    // Slots before `day` are stamped. `leadsIn`: a line comes to the first slot from the page before. Answers
    // the slot of that day, or -1.
    int Initialize(Widget* panel, int64_t day, const nsLoginBonus::Slots& slots, bool leadsIn);
    void MarkToday(int slot);
    void PlayDateStamp(int slot, Done done);
    // Slides away, and back with these slots and no stamps.
    void PlaySwitchDateBorad(nsLoginBonus::Slots slots, Done done);

private:
    void InitGauge(int64_t day, const nsLoginBonus::Slots& slots);

    RefPtr<Widget> panel_;
    std::vector<RefPtr<CAppXae>> stamps_;
    bool leadsIn_ = false;
};

namespace nsLoginBonus {

// The picture of an item or a spaceship, and its count in the named text on it.
void InitDateIconCommon(ImageView* image, const char* text, const std::string& rewardId, int count);
// Lays the shining frame "img_today" on a slot's place.
void MarkToday(Widget* board, const Widget* slot);

}  // namespace nsLoginBonus
