/*
 * Describes the worlds and the stages, both as JSON. The constructors reduce each pair of key and
 * member pointer to a key, a type, an offset and a size, so whoever reads the description can fill
 * a record without knowing its C++ type. Both tables are stored separately, and neither constant
 * depends on the other having been built.
 */
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/tables/table_description.h"

namespace {

// The key is a string of its own and does not follow the member: "ResouceId" is what the
// description holds for resourceId. It has to stay as spelled for as long as the data uses that
// spelling, even if the member is renamed.
const JsonTable<tWorldParam> worlds{
    "world_list2",
    {
        {"Id", &tWorldParam::id},
        {"EventId", &tWorldParam::eventId},
        {"ResouceId", &tWorldParam::resourceId},
        {"Enable", &tWorldParam::enable},
        {"EventType", &tWorldParam::eventType},
        {"Name", &tWorldParam::name},
        {"ExtendedInfo", &tWorldParam::extendedInfo},
        {"Element", &tWorldParam::element},
        {"StageMax", &tWorldParam::stageMax},
        {"InitStageInfo", &tWorldParam::initStageInfo},
        {"Type", &tWorldParam::type},
        {"MapItem", &tWorldParam::mapItem},
        {"ReleaseTime", &tWorldParam::releaseTime},
        {"PlayerNum", &tWorldParam::playerNum},
        {"RankingId", &tWorldParam::rankingId},
        {"ReflectHome", &tWorldParam::reflectHome},
        {"Listing", &tWorldParam::listing},
        {"EventBonusChara", &tWorldParam::eventBonusChara},
        {"UserCondition", &tWorldParam::userCondition},
        {"UserConditionValue", &tWorldParam::userConditionValue},
    },
};

// WaveId1 to WaveId3 are separate members, so a fourth would need a member in tStageParam and a
// line here. An array that grows needs no change to its line, since its count is taken from the
// type. JSON tables have no size check, so nothing reports a member that was added to the record
// but not listed.
const JsonTable<tStageParam> stages{
    "stage_list2",
    {
        {"Id", &tStageParam::id},
        {"Enable", &tStageParam::enable},
        {"EventId", &tStageParam::eventId},
        {"QuestName", &tStageParam::questName},
        {"Difficulty", &tStageParam::difficulty},
        {"Type", &tStageParam::type},
        {"Info", &tStageParam::info},
        {"BgNo", &tStageParam::bgNo},
        {"Cost", &tStageParam::cost},
        {"NextStage", &tStageParam::nextStage},
        {"NextWorld", &tStageParam::nextWorld},
        {"UserCondition", &tStageParam::userCondition},
        {"UserConditionValue", &tStageParam::userConditionValue},
        {"DeckCondition", &tStageParam::deckCondition},
        {"DeckConditionValue", &tStageParam::deckConditionValue},
        {"Attribute", &tStageParam::attribute},
        {"WaveProbability", &tStageParam::waveProbability},
        {"WaveId1", &tStageParam::waveId1},
        {"WaveId2", &tStageParam::waveId2},
        {"WaveId3", &tStageParam::waveId3},
        {"SpeedTime", &tStageParam::speedTime},
        {"SpecialNum", &tStageParam::specialNum},
        {"CompRewardId", &tStageParam::compRewardId},
        {"CompRewardNum", &tStageParam::compRewardNum},
        {"DropGold", &tStageParam::dropGold},
        {"DropId", &tStageParam::dropId},
        {"DropProbability", &tStageParam::dropProbability},
        {"Gold", &tStageParam::gold},
        {"Exp", &tStageParam::exp},
        {"CharaExp", &tStageParam::charaExp},
        {"HeelBreed", &tStageParam::heelBreed},
        {"ClearId", &tStageParam::clearId},
        {"ClearProbability", &tStageParam::clearProbability},
        {"OneTimeRewardId", &tStageParam::oneTimeRewardId},
        {"OneTimeRewardNum", &tStageParam::oneTimeRewardNum},
        {"LuckID", &tStageParam::luckId},
        {"LuckProbability", &tStageParam::luckProbability},
        {"StageAbility", &tStageParam::stageAbility},
        {"FieldEffectIDs", &tStageParam::fieldEffectIds},
    },
};

}  // namespace
