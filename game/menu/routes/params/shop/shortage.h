// For the dialogs that say what the player lacks, "menu_shopgemshortage" and its neighbours.
#pragma once

#include "game/menu/menu_dialog.h"

struct tShortage {
    std::string itemId;
    unsigned missing = 0;

    bool operator==(const tShortage&) const = default;
};
using CShortageParam = TMenuDialog<tShortage>::CInitParam;
