/*
 * Answers what the game asks about a raid: whether its event is on, what the button shows, which
 * world belongs to it, and how hard a boss hits. AttackPoint chains the helpers of nsBossStatus,
 * from defeats to level to curve point to value. SP are not counted up anywhere; Now derives them
 * from the stored points and their time stamp. SetNowHitPoint writes to the shared tRaidData, and
 * Find hands out the very stage kept there, so changes through it are seen by all.
 */
#include "game/data/rules/raid_trait.h"

#include <cstring>

#include "game/app/base/text.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/event_param.h"
#include "game/data/master/raid_param.h"
#include "game/data/master/string_param.h"
#include "game/data/master/world_param.h"
#include "game/data/rules/event_terms.h"
#include "game/data/rules/recovery.h"
#include "game/data/user/raid.h"

namespace nsBossStatus {

// Whole levels only: with 5 defeats for each, 4 defeats still give 0 and 5 give 1.
int CalcLevel(int defeats, int defeatsForLevel) { return defeats / std::max(1, defeatsForLevel); }

unsigned CalcOneLevelReferenceIndex(unsigned level, unsigned length, int maxLevel) {
    // The maximum level is lowered by one because level 1 is the start of the way; the lower bound
    // of 1 keeps a boss with a single level from dividing by zero.
    float way = (std::max(1u, level) - 1.0f) / std::max(1, maxLevel - 1);
    // With 10 points and a maximum level of 11, level 6 is halfway and gets point 5. An empty
    // curve still yields index 1.
    return std::clamp(static_cast<unsigned>(length * std::min(way, 1.0f)), 1u, std::max(1u, length));
}

int CalcParam(float minimum, float maximum, float growth, bool isLucky) {
    // Only the growth part is cut to a whole number before it is added: 10 to 15 at 0.5 gives 12.
    int value = minimum + static_cast<int>((maximum - minimum) * growth);
    if (!isLucky) return value;
    return static_cast<unsigned>(value) / std::max(1u, tConstParam::Value("RaidBossLuckyStatusDivisor", 1));
}

}  // namespace nsBossStatus

bool CRaidTrait::IsRaidEventEnabled(const tRaidStartUpData& raid, Time now) {
    using namespace CGameTool::MenuData;
    const char* id = raid.eventId.c_str();
    // An empty id means no event, and the terms aren't asked.
    return *id && (IsEnableEvent(id, now) || IsEnableBeforeEvent(id, now) || IsEnableAfterEvent(id, now));
}

CRaidTrait::eButtonStatus CRaidTrait::ToButtonStatus(const tRaidStartUpData& raid, Time now) {
    if (!IsRaidEventEnabled(raid, now)) return kNoRaid;
    if (CGameTool::MenuData::IsEnableAfterEvent(raid.eventId.c_str(), now)) return kEnd;
    // If several flags are set, the player's own discovery goes before a call for rescue, and that
    // before the reward.
    return raid.isPop ? kDiscovery : raid.isRescue ? kRequest : raid.isRescueList ? kReward : kIdle;
}

const tWorldParam* CRaidTrait::WorldParam(const tRaidData& raid, Time now) {
    auto* event = tEventParam::Find(raid.startUp.eventId.c_str());
    if (!event) return nullptr;
    for (auto* world : tWorldParam::Select(now))
        if (world->eventId && !std::strcmp(world->eventId, event->id)) return world;
    return nullptr;
}

bool CRaidTrait::IsRaidBoss(const tRaidBossData& boss, Time now) {
    return now < boss.endTime && boss.hp != 0;
}

int CRaidTrait::AttackPoint(const tRaidBossData& boss) {
    using namespace nsBossStatus;
    auto* param = tRaidBossParam::Find(boss.bossId.c_str());
    // A boss that the master data doesn't know hits for 0.
    if (!param) return 0;
    int level = CalcLevel(boss.dc, param->needLevelUpDestroy);
    unsigned length = tConstParam::Value("RaidBossGrowthCurveMaxLevel", 1);
    // Level 0 from CalcLevel is the first level of the curve, so 1 is added.
    float growth = tCurveParam::Find(param->growthCurveId,
                                     CalcOneLevelReferenceIndex(level + 1, length, param->maxLevel));
    return CalcParam(param->minAttackPoint, param->maxAttackPoint, growth, boss.rt == 1);
}

int CRaidTrait::Now(const tRaidBattlePoint& points) {
    // The interval is at least one second, even if the constant is 0.
    auto interval = static_cast<int>(std::max(tConstParam::Value("recoverSP", 1), 1u));
    return CAppTool::NowAp(points.raidPoint, points.raidPointMax, interval, points.raidPointTime);
}

std::shared_ptr<tRaidMyStageData> CRaidTrait::BossData::Find(unsigned popNumber) {
    for (auto& stage : tRaidData::Instance().myStages)
        if (stage->boss.popTime == popNumber) return stage;
    return nullptr;
}

void CRaidTrait::BossData::SetNowHitPoint(unsigned popNumber, unsigned hitPoint) {
    tRaidData::Instance().sendBossHp = hitPoint;
    if (auto stage = Find(popNumber)) stage->boss.hp = hitPoint;
}

void CRaidTrait::Transform(const tRaidBossParam* boss, std::vector<tAddDropItem>* drops) {
    // Existing entries stay, so one list can collect the drops of several bosses.
    if (boss && drops)
        drops->insert(drops->end(), std::begin(boss->addDropItem), std::end(boss->addDropItem));
}

void CRaidTrait::Transform(const tWorldParam* world, std::vector<std::string>* ids) {
    if (world && world->extendedInfo && ids) *ids = CAppTool::split(world->extendedInfo, "|");
}
