/*
 * Holds the rules for raids: whether the event runs, what its button tells, how strong a boss is,
 * how its size is told and pictured, and how the player's SP come back. The functions work on the
 * player's data and look up master records by the ids in it; where a record is missing they return
 * null, 0 or an empty result. Strength goes from the count of defeats to a level, from there to a
 * point of a growth curve, and then to a share between minimum and maximum. Only the functions of
 * BossData touch the shared tRaidData.
 */
#include "game/data/rules/quest/raid_trait.h"

#include <cstring>

#include "game/app/base/text/text.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/event/raid_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/resource_data.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/recovery.h"
#include "game/data/user/quest/raid.h"

namespace nsBossStatus {

// Levels count from 0 here: 7 defeats at 3 a level give 2. A requirement of 0 counts as 1, which
// avoids dividing by zero.
int CalcLevel(int defeats, int defeatsForLevel) { return defeats / std::max(1, defeatsForLevel); }

// Stretches the levels over the whole curve, whatever its length: level 50 of 99 is 49/98 of the
// way, so on a curve of 100 points it gets point 50. Level 1 would give 0 and is raised to 1, the
// lowest index; levels past the maximum stay at the last point.
unsigned CalcOneLevelReferenceIndex(unsigned level, unsigned length, int maxLevel) {
    float way = (std::max(1u, level) - 1.0f) / std::max(1, maxLevel - 1);
    return std::clamp(static_cast<unsigned>(length * std::min(way, 1.0f)), 1u, std::max(1u, length));
}

// From 100 to 300 with a growth of 0.25 the result is 150; a lucky boss with a divisor of 2 has
// 75.
int CalcParam(float minimum, float maximum, float growth, bool isLucky) {
    int value = minimum + static_cast<int>((maximum - minimum) * growth);
    if (!isLucky) return value;
    return static_cast<unsigned>(value) / std::max(1u, tConstParam::Value("RaidBossLuckyStatusDivisor", 1));
}

float HitPointPercent(double hitPoints, double maximum) {
    return maximum > 0 ? std::clamp(hitPoints * 100 / maximum, 0.0, 100.0) : 0;
}

}  // namespace nsBossStatus

bool CRaidTrait::IsRaidEventEnabled(const tRaidStartUpData& raid, Time now) {
    using namespace CGameTool::MenuData;
    const char* id = raid.eventId.c_str();
    return *id && (IsEnableEvent(id, now) || IsEnableBeforeEvent(id, now) || IsEnableAfterEvent(id, now));
}

CRaidTrait::eButtonStatus CRaidTrait::ToButtonStatus(const tRaidStartUpData& raid, Time now) {
    if (!IsRaidEventEnabled(raid, now)) return kNoRaid;
    // This comes before the flags, so a discovery or a call for rescue no longer shows once the
    // event is over.
    if (CGameTool::MenuData::IsEnableAfterEvent(raid.eventId.c_str(), now)) return kEnd;
    return raid.isPop ? kDiscovery : raid.isRescue ? kRequest : raid.isRescueList ? kReward : kIdle;
}

const tWorldParam* CRaidTrait::WorldParam(const tRaidData& raid, Time now) {
    auto* event = tEventParam::Find(raid.startUp.eventId.c_str());
    if (!event) return nullptr;
    // Worlds without an event are skipped first, as strcmp must not get null. The first match in
    // the order of the selection wins.
    for (auto* world : tWorldParam::Select(now))
        if (world->eventId && !std::strcmp(world->eventId, event->id)) return world;
    return nullptr;
}

bool CRaidTrait::IsRaidBoss(const tRaidBossData& boss, Time now) {
    // The end time itself is already too late.
    return now < boss.endTime && boss.hp != 0;
}

const tRaidBossParam* CRaidTrait::Find(const tRaidBossData& boss) {
    return tRaidBossParam::Find(boss.bossId.c_str());
}

const tStageParam* CRaidTrait::FindStage(const tRaidBossData& boss) {
    const tRaidBossParam* record = Find(boss);
    return record && record->stageId ? tStageParam::Find(record->stageId.c_str()) : nullptr;
}

bool CRaidTrait::IsAvailable(const tRaidOtherStageData& request) { return request.answer == 0; }

float CRaidTrait::CalcCorrectionValue(const tRaidBossData& boss, const tRaidBossParam& record) {
    using namespace nsBossStatus;
    // The level counts from 0 but the curve index expects levels from 1, hence the added 1 below.
    int level = CalcLevel(boss.dc, record.needLevelUpDestroy);
    unsigned length = tConstParam::Value("RaidBossGrowthCurveMaxLevel", 1);
    return tCurveParam::Find(record.growthCurveId,
                             CalcOneLevelReferenceIndex(level + 1u, length, record.maxLevel));
}

int CRaidTrait::AttackPoint(const tRaidBossData& boss) {
    const tRaidBossParam* record = Find(boss);
    if (!record) return 0;
    return nsBossStatus::CalcParam(record->minAttackPoint, record->maxAttackPoint,
                                   CalcCorrectionValue(boss, *record), boss.rt == 1);
}

unsigned CRaidTrait::RoundBossSize(unsigned size) {
    constexpr int kRules = 3;  // each reads "below this size|in these steps"
    int64_t step = 1;
    // Rules must come by ascending limit, as the first whose limit lies above the size ends the
    // search. With "1000|10" and "10000|100", a size of 1234 passes the first, takes steps of 100
    // from the second and becomes 1200. A size above all limits keeps the step of the last
    // readable rule.
    for (int i = 0; i < kRules; ++i) {
        auto rule = CAppTool::split(tStringParam::Value(FormatText("Raid_Size_Round_%02d", i).c_str()), "|");
        if (rule.size() < 2) continue;
        step = std::max(std::atoi(rule[1].c_str()), 1);
        if (std::atoll(rule[0].c_str()) > size) break;
    }
    int64_t rounded = (size + step / 2) / step * step;
    // A small size could round down to 0, and one near the top could overflow; both are told
    // unrounded.
    return rounded == 0 || rounded > UINT32_MAX ? size : rounded;
}

CRaidTrait::tComparison CRaidTrait::CompareSize(const std::vector<tRaidBossCompSizeParam>& things,
                                                unsigned size) {
    if (things.empty()) return {};
    // A size of 0 in the table gives a scale of 1 instead of a division by zero.
    auto ratio = [](float part, float whole) { return whole > 0 ? part / whole : 1; };
    // Searching from the back finds the largest thing that is no larger than the boss. With things
    // of 10, 100 and 1000, a boss of 200 meets the 100, drawn at 0.5 beside a boss at 1.
    auto reached = std::find_if(things.rbegin(), things.rend(),
                                [size](auto& thing) { return thing.size <= int64_t{size}; });
    // Smaller than everything: the first thing is drawn in full and the boss shrinks, to 0.5 for a
    // size of 5 beside 10.
    if (reached == things.rend()) return {things[0].resource.str(), 1, ratio(size, things[0].size)};
    if (reached != things.rbegin()) return {reached->resource.str(), ratio(reached->size, size), 1};

    // Beyond the last of them the boss grows out of the picture.
    auto shown =
        std::find_if(things.rbegin(), things.rend(), [](auto& thing) { return bool(thing.resource); });
    // Here the last thing sets the scale even if it has no picture: at 2000 against 1000 the boss
    // is drawn at 2, and a picture borrowed from the thing of 100 at 0.1.
    if (shown == things.rend()) return {"", 1, ratio(size, reached->size)};
    return {shown->resource.str(), ratio(shown->size, reached->size), ratio(size, reached->size)};
}

CRaidTrait::tComparison CRaidTrait::CompareSize(const tRaidBossData& boss) {
    const tRaidBossParam* record = Find(boss);
    if (!record || !record->compSizeListId) return {};
    std::string path = FormatText("json/raid/raidbosscompsize_%s.json", record->compSizeListId);
    return CompareSize(CResourceData::mpInstance->Parse<tRaidBossCompSizeParam>(path).first, boss.size);
}

namespace {
int secondsForSP() { return static_cast<int>(std::max(tConstParam::Value("recoverSP", 1), 1u)); }
}  // namespace

int CRaidTrait::Now(const tRaidBattlePoint& points) {
    return CAppTool::NowAp(points.raidPoint, points.raidPointMax, secondsForSP(), points.raidPointTime);
}

Time CRaidTrait::RemainSec(const tRaidBattlePoint& points, Time now) {
    return CAppTool::ApRemainSec(points.raidPoint, points.raidPointMax, secondsForSP(), points.raidPointTime,
                                 now);
}

std::shared_ptr<tRaidMyStageData> CRaidTrait::BossData::Find(unsigned popNumber) {
    for (auto& stage : tRaidData::Instance().myStages)
        if (stage->boss.popTime == popNumber) return stage;
    return nullptr;
}

void CRaidTrait::BossData::SetNowHitPoint(unsigned popNumber, unsigned hitPoint) {
    // The value to report is set even if no stage has this number.
    tRaidData::Instance().sendBossHp = hitPoint;
    if (auto stage = Find(popNumber)) stage->boss.hp = hitPoint;
}

void CRaidTrait::Transform(const tRaidBossParam* boss, std::vector<tAddDropItem>* drops) {
    if (boss && drops)
        drops->insert(drops->end(), std::begin(boss->addDropItem), std::end(boss->addDropItem));
}

void CRaidTrait::Transform(const tWorldParam* world, std::vector<std::string>* ids) {
    // This replaces what the list held, whereas the drops above are appended.
    if (world && world->extendedInfo && ids) *ids = CAppTool::split(world->extendedInfo, "|");
}
