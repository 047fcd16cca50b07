/*
 * Words the condition that opens a stage or world, with texts from the string table. `otherwise`
 * must not be null, as it is turned into a std::string.
 */
#include "game/data/master/quest/unlock_condition.h"

#include "game/data/master/quest/stage_param.h"
#include "game/data/master/string_param.h"

std::string UnlockMessage(int condition, const char* value, const char* otherwise) {
    if (condition == 1) {
        auto* stage = tStageParam::Find(value);
        if (stage)
            return tStringParam::ValueWithFormat("QuestConditionStageClear", stage->WorldName(),
                                                 stage->questName);
    }
    // Here the value is put into the text as it stands, without a lookup.
    if (condition == 2) return tStringParam::ValueWithFormat("QuestConditionUserRank", value);
    return otherwise;
}
