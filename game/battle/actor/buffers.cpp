// What lies on an actor: buffers, and stun and poison, which hits build up.
#include <algorithm>

#include "game/battle/actor/targetable.h"
#include "game/battle/rules/attributes.h"
#include "game/battle/rules/utility.h"
#include "game/battle/script/buffer.h"

namespace nsBattle::nsCharacter {

using nsScript::CBuffer;

// False means that nothing has changed. A new buffer waits in `addedBuffers_` until
// RefreshBuffers, so `buffers_` isn't lengthened here while someone may be walking through it.
bool CTargetable::RequestAddBuffer(const tBuffParam* record, CTargetable* source) {
    if (!record || !nsCondition::gCheck(record, this)) return false;
    RefPtr<CBuffer> buffer = CBuffer::create(record);
    buffer->SetSource(source);
    buffer->SetTarget(this);

    // The ability of the one that it replaces gives way when its own comes.
    auto isSame = [&](auto& other) { return other->IsEnabled() && other->IsSame(*buffer); };
    // Stopping is enough in this list, as the next refresh removes what isn't enabled.
    if (auto old = std::ranges::find_if(buffers_, isSame); old != buffers_.end()) (*old)->Stop();
    if (auto old = std::ranges::find_if(addedBuffers_, isSame); old != addedBuffers_.end()) {
        (*old)->Stop();
        // This list is moved over without a check, so the stopped one has to go at once.
        addedBuffers_.erase(old);
    }
    buffer->Start();
    addedBuffers_.push_back(buffer);
    return true;
}

void CTargetable::RefreshBuffers() {
    // The order matters: the new ones join last and get their first Update in the next refresh.
    for (auto& buffer : buffers_) buffer->Update();
    std::erase_if(buffers_, [](auto& buffer) { return !buffer->IsEnabled(); });
    for (auto& buffer : addedBuffers_) buffers_.push_back(std::move(buffer));
    addedBuffers_.clear();
}

void CTargetable::RequestBufferPurge() {
    for (tBuffers* list : {&buffers_, &addedBuffers_}) {
        // The list is emptied first, so whatever a purged buffer sets off can't disturb this loop,
        // and the local copy keeps the buffers alive until it ends.
        for (auto& buffer : std::exchange(*list, {})) {
            if (!buffer->IsEnabled()) continue;
            buffer->AbilityPurge();
            buffer->Stop();
        }
    }
}

// --- Stun and poison ---

bool CTargetable::CheckAbnormal(unsigned condition) const {
    return condition < kConditions && conditions_[condition].state &&
           conditions_[condition].state->IsEnabled();
}

void CTargetable::BuildUpConditions(const nsDamage::tData& data) {
    for (auto [condition, points] : {std::pair{kStun, data.stunPoint}, {kPoison, data.poisonPoint}}) {
        // No points are gathered for a condition that still lasts.
        if (CheckAbnormal(condition)) continue;
        tConditionSlot& slot = conditions_[condition];
        slot.points = gSum(slot.points, points);
        // With a resistance of 100 and 20 extra, two hits of 60 points reach 120 and bring it on.
        // The test for more than 0 keeps a resistance of 0 from giving in to hits without points.
        if (slot.points > 0 && slot.points >= gSum(gRegistPoint_Final(status_, condition), slot.extraRegist))
            RequestAbnormalRegist(condition, data.attacker);
    }
    // Holds for any hit taken while stunned, not just for the one that stuns.
    if (CheckAbnormal(kStun)) {
        command_.Clear();
        Idle(false);
    }
}

void CTargetable::ResetAbnormal(unsigned condition, int count) {
    if (condition >= kConditions) return;
    tConditionSlot& slot = conditions_[condition];
    // The extra resistance follows the curve by the number of afflictions so far, and gathering
    // starts again from 0.
    slot.extraRegist = gTruncate(nsUtility::gCurveValue(slot.registCurve, count));
    slot.points = 0;
    slot.afflictions = count;
}

void CTargetable::RequestAbnormalRegist(unsigned condition, CTargetable* source) {
    RefPtr<CBuffer> state = condition < kConditions ? conditions_[condition].state : nullptr;
    if (!state) return;
    // There is one state object for each condition, used again every time, so it is stopped and
    // taken out of the list before it starts anew.
    RequestAbnormalPurge(condition);
    ResetAbnormal(condition, conditions_[condition].afflictions + 1);
    state->SetSource(source);
    state->Start();
    buffers_.push_back(state);
    if (onAbnormal_) onAbnormal_({.actor = this, .condition = condition});
}

void CTargetable::RequestAbnormalPurge(unsigned condition) {
    if (condition >= kConditions) return;
    if (CheckAbnormal(condition)) conditions_[condition].state->Stop();
    // Also one that has run out in this very frame: it must not be in the list twice when it begins again.
    std::erase(buffers_, conditions_[condition].state);
}

void CTargetable::RequestAbnormalPurge() {
    RequestAbnormalPurge(kStun);
    RequestAbnormalPurge(kPoison);
}

}  // namespace nsBattle::nsCharacter
