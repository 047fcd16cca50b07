// The tower's numbers made of pictures: of floors, waves and places in the party.
#pragma once

#include <map>
#include <memory>

#include "game/ui/widget/number.h"

class CTowerChallengeUtility {
public:
    CTowerChallengeUtility();

    // The image of that name is the units digit. `digits` names other pictures than its own.
    void Show(Widget* panel, const char* image, unsigned value, UINumber::Selector digits = nullptr);

private:
    unsigned digitCount_;
    std::map<std::string, float, std::greater<>> margins_;  // by how pictures' names begin, the longer first
    std::map<ImageView*, std::unique_ptr<UINumber>> numbers_;  // which hold their images
};
