// The player's stamina (AP), battle points (BP) and breed energy, as they are now.
#pragma once

#include <string>
#include <utility>

#include "game/app/base/time/time.h"

struct tColosseumParam;
struct tWorldParam;

namespace CGameTool::MenuData {

// --- Stamina ---
int FixRank(int rank);  // from 1 to the highest that there is
bool IsRankMax(int rank);
int MaxAp(int rank);
int MaxAp();
int NowAp();
bool IsRecoverableAp();
Time ApRemainSec();     // until the next point
Time MaxApRemainSec();  // until all are back
int GetBeforeUserAp();  // before the last battle or purchase

// --- Battle points. They begin anew with each colosseum event, so the world counts. Without one all is 0.
// ---
int MaxBp();
// The time from which they grow, and how many there were.
std::pair<Time, int> ApplyBP(const tWorldParam* world, Time now);
int NowBp(const tWorldParam* world);
Time BpRemainSec(const tWorldParam* world);
Time MaxBpRemainSec(const tWorldParam* world);
int NowBp(const tColosseumParam* colosseum);
Time BpRemainSec(const tColosseumParam* colosseum);
Time MaxBpRemainSec(const tColosseumParam* colosseum);

// --- Breed energy. So many points are good for breeding once. ---
int MaxBreedEnergy();
int NowBreedEnergy();
int BreedCount(int energy);
int MaxBreedCount();
int NowBreedCount();
bool IsRecoverableBreedCount();
Time BreedCountRemainSec();
Time BreedCountMaxRemainSec();
struct tBreedData {
    int count;
    float percent;  // on the way to the next one
    bool isFull;
};
tBreedData CalcNowBreedData();
bool IsExpandBreedMachine();

// "More Breed Energy in 04:12." and a new line.
std::string WhenBreedingComesBack(unsigned missing = 1);

// --- Eggs, by the time at which they hatch ---
Time GetHatchRemainTime(Time hatchTime);  // in whole minutes
int NumHatchNeedGem(Time hatchTime);      // to hatch it at once: one for each started minute
std::string HatchRemainTimeStr(Time hatchTime);
Time GetAllHatchRemainTime();  // of the next one; 0 when there is none

}  // namespace CGameTool::MenuData
