#pragma once

// Whether a battle is on, and what a character's nature means in it.
namespace CGameTool::BattleData {

void Begin();
void End();
bool IsBattle();

// Classes above 3 count as 3.
float CalcPersonalityAdjustment(unsigned kind, int value);

}  // namespace CGameTool::BattleData
