/*
 * Keeps the state of the running battle in a single instance, which the static functions read
 * through Now and change directly. Setters test for the instance themselves, while getters rely on
 * the empty state that Now hands out.
 */
#include "game/battle/rules/status.h"

#include "game/battle/rules/utility.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"

namespace nsBattle {

CStatus* CStatus::create(const char* worldId, const char* stageId) {
    auto* status = makeRef<CStatus>();
    status->world = tWorldParam::Find(worldId);
    status->stage = tStageParam::Find(stageId);
    return status;
}

const tStatus& CStatus::Now() {
    // Static, because callers get a reference that must outlive this call.
    static constexpr tStatus kNoBattle;
    if (!mpInstance) return kNoBattle;
    return *mpInstance;
}

void CStatus::Wave(int current, int last) {
    if (!mpInstance) return;
    mpInstance->currentWave = current;
    mpInstance->lastWave = last;
}

void CStatus::Result(tResult result) {
    if (mpInstance) mpInstance->result = result;
}

bool CStatus::Retryable() {
    // One payment that the player can afford is enough. With no payments on record the answer is
    // false.
    return !nsUtility::gFilterPayments(nsUtility::gGetPayments(nsUseItemId::kBattleRetry)).empty();
}

void CStatus::CWorld::Set(const tWorldParam* world) {
    if (mpInstance) mpInstance->world = world;
}

std::string CStatus::CWorld::Id() { return Param() ? TextView(Param()->id).str() : ""; }

std::string CStatus::CWorld::Name() { return Param() ? Param()->name.str() : ""; }

void CStatus::CStage::Set(const tStageParam* stage) {
    if (mpInstance) mpInstance->stage = stage;
}

std::string CStatus::CStage::Id() { return Param() ? TextView(Param()->id).str() : ""; }

std::string CStatus::CStage::Name() {
    // Unlike the other names, this one has its line break marks converted.
    return Param() ? tStringParam::StringConvertByBR(Param()->questName.c_str()) : "";
}

bool CStatus::CStage::IsShadow() { return Param() && Param()->IsShadow(); }

}  // namespace nsBattle
