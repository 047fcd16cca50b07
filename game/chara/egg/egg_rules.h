// What hurries an egg, and what the requests about one share.
#pragma once

#include <array>

#include "game/app/base/time/time.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"

namespace nsEgg {

// Of a machine whose child has hatched and waits for the player's choice.
constexpr uint32_t kGenerationStatus = 2;

// The next request is about this machine.
inline void SelectMachine(const tUserBreedMachineData& machine) {
    tUserBreedMachine::Instance().sendIndex = tUserBreedMachine::ToMachine(machine.machineId);
}

}  // namespace nsEgg

namespace nsShortHatchDialog {

struct tShortcut {
    const char* itemId;
    const char* seconds;           // the name of a constant
    uint32_t tUserChara::*queued;  // how many the next request will use
};
inline constexpr std::array<tShortcut, 3> kShortcuts = {{
    {"itm0008", "egg_ShortCut_1", &tUserChara::sendTicket1},
    {"itm0009", "egg_ShortCut_2", &tUserChara::sendTicket2},
    {"itm0010", "egg_ShortCut_3", &tUserChara::sendTicket3},
}};

// The time, and all that the queued items save.
Time CalcUseItemTime(Time time);
// How many are left beside the queued ones.
int NowItem(const tShortcut& shortcut);
bool IsAnyQueued();

}  // namespace nsShortHatchDialog
