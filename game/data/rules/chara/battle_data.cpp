/*
 * Keeps one flag that tells whether a battle is on, and reads the adjustment for a personality
 * value from a curve chosen by its kind and sign.
 */
#include "game/data/rules/chara/battle_data.h"

#include "game/data/master/curve_param.h"

namespace CGameTool::BattleData {
namespace {

bool isBattle = false;

}  // namespace

void Begin() { isBattle = true; }
void End() { isBattle = false; }
bool IsBattle() { return isBattle; }

float CalcPersonalityAdjustment(unsigned kind, int value) {
    const char* const curves[] = {"cv_chara_personality_0000", "cv_chara_personality_0010",
                                  "cv_chara_personality_0020", "cv_chara_personality_0030"};
    if (value >= 0) return tCurveParam::Find(curves[std::min(kind, 3u)], value);
    // Only size has a curve below 0.
    return kind == 0 ? tCurveParam::Find("cv_chara_personality_0100", -static_cast<unsigned>(value)) : 0;
}

}  // namespace CGameTool::BattleData
