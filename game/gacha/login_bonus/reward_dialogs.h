// What the dialogs that announce a reward of the login bonus are opened with.
#pragma once

#include "game/app/scene/scene_param.h"
#include "game/data/user/goods/login_bonus.h"
#include "game/gacha/login_bonus/boards.h"
#include "game/menu/menu_dialog.h"

// For "menu_loginbonusdialog".
struct tLoginReward {
    std::function<void()> onClosed;
    nsLoginBonus::Kind kind = nsLoginBonus::kDaily;
    std::string rewardId;
    int count = 0;
    int slot = 0;
};
using CLoginRewardParam = TSceneParam<tLoginReward>;

// For "menu_loginbonusspecialconfirm".
struct tLoginEventReward {
    tLoginEventRewardData reward;
    std::function<void()> onClosed;
};
using CLoginEventRewardParam = TMenuDialog<tLoginEventReward>::CInitParam;
