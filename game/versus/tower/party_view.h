// The places of the tower's party, each with its alien and an arrow for every field effect on it.
#pragma once

#include <vector>

#include "game/battle/rules/field_effect.h"
#include "game/versus/tower/numbers.h"

class CTowerPartyView {
public:
    // Puts so many empty places into the node.
    void Build(Widget* node, size_t count, CTowerChallengeUtility& numbers);
    void Show(const std::vector<int>& slotIds, const nsBattle::nsFieldEffect::tEffects& effects);

private:
    std::vector<RefPtr<Widget>> places_;  // in reading order
};
