/*
 * Finds the stages of a world and converts between stage ids, numbers and world ids. The link
 * between both tables lies in the ids: a stage id is the world's id with another prefix and two
 * more digits. Lists start at the world's stage 1 and go on through the table until a stage is
 * refused, either for its world, for being disabled or for not being open yet.
 */
#include "game/data/master/quest/stage_param.h"

#include "game/app/base/text/text_format.h"
#include "game/data/ids.h"
#include "game/data/master/quest/unlock_condition.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/user/quest/world.h"

namespace {

using Test = bool (*)(const char* worldId, const tStageParam* stage, Time now);

// The stages of a world follow each other in the table, and the list ends at the first that fails the test.
void findInWorld(const char* worldId, Time now, std::vector<const tStageParam*>* list, Test accepts) {
    // Stages are appended; what the list already holds stays.
    if (!list) return;
    std::vector<const tStageParam*> all = tStageParam::Select(Time(0));
    // Without a stage 1 nothing is added, because the tests refuse a null stage as well.
    auto stage = std::find(all.begin(), all.end(), tStageParam::Find(worldId, 1));
    for (; stage != all.end() && accepts(worldId, *stage, now); ++stage) list->push_back(*stage);
}

}  // namespace

const tStageParam* tStageParam::Find(const char* worldId, unsigned stage) {
    return Find(tWorldParam::ToStageId(worldId, stage).c_str());
}

void tStageParam::Find_StageAll(const char* worldId, Time now, std::vector<const tStageParam*>* list) {
    findInWorld(worldId, now, list, IsInWorld);
}

void tStageParam::Find_OpenStage(const char* worldId, Time now, std::vector<const tStageParam*>* list) {
    findInWorld(worldId, now, list, IsInWorldAndOpen);
}

bool tStageParam::IsInWorld(const char* worldId, const tStageParam* stage, Time now) {
    // IsEnableData answers true for a null record, so null has to be ruled out first.
    if (!stage || !worldId || !IsEnableData(stage, now)) return false;
    return stage->GetWorldId() == worldId;
}

bool tStageParam::IsInWorldAndOpen(const char* worldId, const tStageParam* stage, Time now) {
    auto* world = tWorldParam::Find(worldId);
    if (!world || !IsInWorld(worldId, stage, now)) return false;
    unsigned number = stage->GetInWorldNo();
    // Progress in the world decides alone where there is any. Otherwise initStageInfo does: 3
    // opens stages 1 to 3, and 0 opens all.
    if (auto progress = tWorldListData::Instance().WorldData(worldId)) return progress->IsOpen(number);
    return world->initStageInfo == 0 || number <= unsigned(world->initStageInfo);
}

bool tStageParam::IsValid(const char* id) { return HasPrefix(id, "stg"); }
unsigned tStageParam::IdToNo(const char* id) { return IsValid(id) ? LastDigits(id, 8) : 0; }
// Padding restores the leading zeros: 10103 gives "stg00010103".
std::string tStageParam::NoToId(unsigned number) { return FormatText("stg%08u", number); }
unsigned tStageParam::GetInWorldNo(const char* id) { return IsValid(id) ? LastDigits(id, 2) : 0; }
unsigned tStageParam::GetWorldId(const char* id) { return NumberBehindPrefix(id); }

std::string tStageParam::WorldIdOf(const char* id) {
    std::string worldId = id ? id : "";
    // The cut is limited to the length, so that an id of fewer than two characters becomes empty
    // instead of the size wrapping round.
    worldId.resize(worldId.size() - std::min<size_t>(worldId.size(), 2));
    size_t prefix = worldId.find("stg");
    return prefix == std::string::npos ? worldId : worldId.replace(prefix, 3, "wrd");
}

const tWorldParam* tStageParam::FindWorld() const { return tWorldParam::Find(GetWorldId().c_str()); }

// Counts the first of the three wave lists only, the one that EnemyWaveId reads.
int tStageParam::WaveNum() const { return CountIds(waveId1); }

// "stg01000105" belongs to "wrd010001" and is normal; "stg00010103" belongs to "wrd000101" and is
// not.
bool tStageParam::IsNormalStage() const { return GetWorldId().find("wrd01") != std::string::npos; }

std::string tStageParam::WorldName() const {
    auto* world = FindWorld();
    // The name may be null, from which no std::string may be made.
    return world && world->name ? world->name : "";
}

std::string tStageParam::UserConditionMessage() const {
    return UnlockMessage(userCondition, userConditionValue, "");
}
