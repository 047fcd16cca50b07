// Which tutorial is due, and where it is kept that one was seen.
//
// A tutorial's number says it all: bits 20 to 23 where its done mark lives, bits 16 to 19 what shows it, bits
// 0 to 15 its index. The first eleven come in a fixed order, one at a time; the server keeps their marks.
#pragma once

#include <cstdint>

namespace CTutorialUtil {

enum eTutorialNo : uint32_t {
    kStoryLine = 0x120000,
    kPrologue,
    kHomeRecommend,
    kHatching,
    kGeneration,
    kFirstBattle,
    kFirstGacha,
    kOrganisation,
    kSecondBattle,
    kFirstBreeding,
    kComplete,

    // Help for features. Those with three pages have three numbers in a row.
    kEventStages = 0x210020,
    kColosseum = 0x210023,
    kAwakening = 0x210026,
    kRaid = 0x210027,

    kAlienTraining = 0x410064,
    kAlienFood,
    kBreedShake1,
    kBreedShake2,
    kFirstBattle1,
    kFirstBattle2,
    kFeeding,  // these two are never due, but can be shown
    kFriends,

    kNone = 0xFFFFFFFF,
};

// The step of the fixed order that the player is at; kNone when all are done.
eTutorialNo CurrentProgress();
inline bool IsFinished() { return CurrentProgress() == kNone; }
bool IsNeedTutorial(eTutorialNo number);
// For those whose need follows from the state of the game.
bool CheckNoneSaveTutorial(eTutorialNo number);
// The slot of the one that the lesson of shaking breeds: Boltina, or the first alien when she has left.
int TaughtAlien();
// Marks it as seen where the device keeps that.
void TutorialFlagOn(eTutorialNo number);
// Where the server keeps it, it has to hear of it.
bool IsKeptByServer(eTutorialNo number);
// Points at things to do; all others are pictures.
bool IsForcedOperation(eTutorialNo number);

}  // namespace CTutorialUtil

namespace nsTutorialMgr {
// One of the fixed order.
bool IsProgress(CTutorialUtil::eTutorialNo number);
}  // namespace nsTutorialMgr
