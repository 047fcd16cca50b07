// What the screens of items and of the login bonus are opened with.
#pragma once

#include <functional>
#include <string>

#include "game/app/scene/scene_param.h"

struct tItemDetail {
    enum eType { kDetail = 8, kObtain = 10, kSell = 15 };

    std::string itemId;
    eType type = kDetail;
};
using CItemDetailParam = TSceneParam<tItemDetail>;

// The item is the one that tItemList has to send.
struct tItemObtain {
    std::function<void()> onJump;  // before the player goes to a stage that drops it
};
using CItemObtainParam = TSceneParam<tItemObtain>;

struct tLoginBonusSchedule {
    bool isTutorial = false;
    bool isPreview = false;
};
using CLoginBonusScheduleParam = TSceneParam<tLoginBonusSchedule>;

struct tLoginBonusBoard {
    bool isPreview = false;
    bool isNormal = false;
};
using CLoginBonusBoardParam = TSceneParam<tLoginBonusBoard>;
