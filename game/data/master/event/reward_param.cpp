/*
 * Builds the rewards of a ranking by letting a script fill them in. The init method keeps the
 * script's name and runs it on the object, the script calls back SetReward and SetEmblem, and both
 * Find methods then read the ranks collected.
 */
#include "game/data/master/event/reward_param.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/profile_background_param.h"
#include "game/data/master/goods/spaceship_param.h"

CRewardParam* CRewardParam::create(const char* script) { return makeRef<CRewardParam>(script); }

// Refuses a null or empty name. If RunScript has not been set, it still succeeds, but the object
// has no ranks, so RunScript must be set earlier.
bool CRewardParam::init(const char* script) {
    if (!script || !*script) return false;
    script_ = script;
    if (RunScript) RunScript("lua/reward/" + script_ + ".lua", this);
    return true;
}

// Counts from 0 while ranks are numbered from 1: Find(0) gives the rank numbered 1. The map is
// sorted by name, hence the search through all of it.
const CRewardParam::tRankOne* CRewardParam::Find(unsigned n) const {
    for (auto& [name, rank] : ranks_)
        if (rank.number == n + 1) return &rank;
    return nullptr;
}

const CRewardParam::tRankOne* CRewardParam::Find(const std::string& name) const {
    auto rank = ranks_.find(name);
    return rank == ranks_.end() ? nullptr : &rank->second;
}

// The kind follows from the form of the id; the first test that accepts it decides.
int CRewardParam::CheckItemId(const char* id) {
    if (tItemParam::IsValid(id)) return kItem;
    if (tSpaceshipParam::IsValid(id)) return kSpaceship;
    if (tCharaParam::IsValid(id)) return kCharacter;
    if (tProfileBackgroundParam::IsValid(id)) return kProfileBackground;
    return kUnknown;
}

void CRewardParam::SetReward(const char* rank, unsigned number, unsigned first, unsigned last) {
    if (!rank) return;
    // Creates the rank if it is new, otherwise updates it and leaves its rewards and emblem alone,
    // so the script may make its calls in any order.
    tRankOne& one = ranks_[rank];
    one.number = number;
    one.first = first;
    one.last = last;
}

// A rank has three places for rewards, 0 to 2; a call with a higher index is ignored.
void CRewardParam::SetReward(const char* rank, unsigned index, const char* itemId, unsigned count) {
    if (rank && index < 3) ranks_[rank].rewards[index] = {CheckItemId(itemId), itemId ? itemId : "", count};
}

void CRewardParam::SetEmblem(const char* rank, const char* emblemId) {
    if (rank) ranks_[rank].emblem = emblemId ? emblemId : "";
}
