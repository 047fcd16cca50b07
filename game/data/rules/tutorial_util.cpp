/*
 * Tells which tutorial is due and records those seen on the device. The number of a tutorial
 * decides the way: the fixed order is read from the bits of the server's progress, device
 * tutorials from flags in the save data, and the rest from the state of the game. IsNeedTutorial
 * is the entry that picks among the three.
 */
#include "game/data/rules/tutorial_util.h"

#include <algorithm>

#include "game/data/device/save_data.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"

namespace {

using CTutorialUtil::eTutorialNo;

enum class Mark { Server = 1, Device = 2, None = 4 };

Mark markOf(eTutorialNo number) { return static_cast<Mark>(number >> 20 & 0xF); }
unsigned indexOf(eTutorialNo number) { return number & 0xFFFF; }
// Device indices start at 32: 0x210020 has flag 0, and 0x210027 flag 7. A smaller index would wrap
// around, so check the mark first.
unsigned deviceFlagOf(eTutorialNo number) { return indexOf(number) - 32; }

bool isFirstClearOf(const char* stage) {
    const tQuestGameData& quest = tQuestGameData::Instance();
    return quest.stageId == stage && quest.IsExistFirstClearReward();
}

}  // namespace

namespace CTutorialUtil {

eTutorialNo CurrentProgress() {
    uint32_t done = tUserStatus::Instance().tutorialProgress;
    for (uint32_t number = kStoryLine; number <= kComplete; ++number) {
        // The lowest unset bit wins, even if later ones are set: with 0b111 done, the player is at
        // kHatching.
        if (!(done >> (number - kStoryLine) & 1)) return static_cast<eTutorialNo>(number);
    }
    return kNone;
}

bool IsNeedTutorial(eTutorialNo number) {
    // A lesson of the fixed order that is still waiting isn't due again.
    if (nsTutorialMgr::IsProgress(number))
        return number == CurrentProgress() && number != CMenuTemp::Instance().waitingLesson;
    switch (markOf(number)) {
        case Mark::Device:
            return !tSaveData::Instance().IsTutorialFlag(deviceFlagOf(number));
        case Mark::None:
            return CheckNoneSaveTutorial(number);
        default:
            return false;
    }
}

bool CheckNoneSaveTutorial(eTutorialNo number) {
    switch (number) {
        case kAlienTraining:
            return isFirstClearOf("stg01000106");
        case kAlienFood:
            return isFirstClearOf("stg01000104");
        case kBreedShake1:
        case kBreedShake2:
            // This calls back into IsNeedTutorial, but ends there, as numbers of the fixed order
            // are settled by its first check.
            return IsNeedTutorial(kComplete);
        case kFirstBattle1:
        case kFirstBattle2:
            return IsNeedTutorial(kFirstBattle);
        default:
            return false;
    }
}

int TaughtAlien() {
    const auto& aliens = tUserChara::Instance().charas;
    if (aliens.empty()) return -1;
    auto boltina = std::ranges::find_if(aliens, [](auto& alien) { return alien->charaId == "cha0046"; });
    return (boltina != aliens.end() ? *boltina : aliens.front())->slotId;
}

void TutorialFlagOn(eTutorialNo number) {
    // Other tutorials are silently ignored; the server's have to be reported by the caller.
    if (markOf(number) == Mark::Device) tSaveData::Instance().SetTutorialFlag(deviceFlagOf(number));
}

bool IsKeptByServer(eTutorialNo number) { return markOf(number) == Mark::Server; }

bool IsForcedOperation(eTutorialNo number) { return (number >> 16 & 0xF) == 2; }

}  // namespace CTutorialUtil

bool nsTutorialMgr::IsProgress(eTutorialNo number) {
    return number >= CTutorialUtil::kStoryLine && number <= CTutorialUtil::kComplete;
}
