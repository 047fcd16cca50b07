// Rules about raid bosses.
#pragma once

struct tRaidBossData;

namespace CRaidTrait {

// Grows with the times the boss was defeated; 0 for an unknown boss.
int AttackPoint(const tRaidBossData& boss);

}  // namespace CRaidTrait

namespace nsBossStatus {

int CalcLevel(int defeats, int defeatsForLevel);
// The point of a growth curve of `length` points that belongs to a level.
unsigned CalcOneLevelReferenceIndex(unsigned level, unsigned length, int maxLevel);
// `growth` is the share of the way from the minimum to the maximum.
int CalcParam(float minimum, float maximum, float growth, bool isLucky);

}  // namespace nsBossStatus
