// What the screens of the raid hand to each other.
#pragma once

#include "game/app/scene/scene_param.h"
#include "game/data/user/quest/raid.h"
#include "game/menu/menu_dialog.h"

struct tWorldParam;

// For the dialogs about one boss.
using CRaidBossParam = TMenuDialog<tRaidBossData>::CInitParam;

// For "menu_raid_partyselect".
struct tRaidPartySelect {
    const tWorldParam* world = nullptr;
};
using CRaidPartySelectParam = TSceneParam<tRaidPartySelect>;

// For "menu_raidbossdialog_scheduler", which hands it back at its end.
struct tRaidNews {
    tRaidBossData boss;
    bool isBossGone = false;  // the top still shows it
};
using CRaidNewsParam = TSceneParam<tRaidNews>;

// What has become of a call for rescue: tRaidOtherStageData::answer.
enum tRescueStatus { kRescueOpen, kRescued, kRescueDefeated, kRescueEscaped };

// From the answer to a call back to the list of calls (CRaidRescueRequestConfirm::CResultParam).
struct tRescueAnswered {};
using CRescueAnsweredParam = TSceneParam<tRescueAnswered>;

// The same call in the player's state as it is now, or null.
inline std::shared_ptr<tRaidOtherStageData> FindRescueRequest(const tRaidBossData& boss) {
    for (auto& request : tRaidData::Instance().otherStages)
        if (request->boss.ownerId == boss.ownerId && request->boss.popTime == boss.popTime) return request;
    return nullptr;
}
