/*
 * Decides what the player may enter and has done, by holding the records of stages and worlds
 * against the stored progress and rank. hasBit reads a stage's bit from the progress of its world,
 * and isMet tests a single demand; most checks on stages and worlds rest on these two.
 * IsOpenedStage joins them with the event and ticket checks of IsOpenWorld.
 */
#include "game/data/rules/quest/quest_rules.h"

#include "game/app/base/numbers.h"
#include "game/data/lists/deck_condition.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/quest/world.h"
#include "game/data/user/status.h"

namespace CGameTool::Quest {
namespace {

// The stage's bit among those of its world.
bool hasBit(const std::string& stageId, uint32_t tWorldData::*bits) {
    auto progress = tWorldListData::Instance().WorldData(tStageParam::WorldIdOf(stageId.c_str()));
    unsigned number = tStageParam::GetInWorldNo(stageId.c_str());
    // The limit must be tested before the shift, which is undefined for 32 and above; a negative
    // number becomes a huge unsigned one and fails too. The shift binds tighter than the &, so
    // bits 8 and number 3 give 8 >> 3 & 1 = 1.
    return progress && number < 32 && (*progress).*bits >> number & 1;
}

// These are compared with the userCondition of the records, so their numbers must stay as they
// are.
enum eCondition { kNone, kClearedStage, kRank };

bool isMet(int condition, const char* value) {
    std::string wanted = value ? value : "";
    switch (condition) {
        case kNone:
            return true;
        case kClearedStage:
            return tStageParam::Find(wanted.c_str()) && IsClear(wanted);
        case kRank:
            return int(tUserStatus::Instance().level) >= CAppTool::StringConvertToInt(wanted);
        // A demand of an unknown kind counts as unmet, which keeps the world or stage closed.
        default:
            return false;
    }
}

// Cuts a span to what is left of the world's event: 3600 seconds become 600 if the event ends in
// 600. Without an event the span stays whole.
Time withinEvent(const tWorldParam& world, Time seconds, Time now) {
    return world.eventId ? std::min(seconds, MenuData::EventLimitSec(world.eventId, now)) : seconds;
}

}  // namespace

bool IsPlay(const std::string& stageId) { return hasBit(stageId, &tWorldData::playBits); }
bool IsClear(const std::string& stageId) { return hasBit(stageId, &tWorldData::clearBits); }

bool IsPassWorldCondition(const std::string& worldId) {
    auto* world = tWorldParam::Find(worldId.c_str());
    return world && isMet(world->userCondition, world->userConditionValue);
}

bool IsPassUserCondition(const std::string& stageId) {
    auto* stage = tStageParam::Find(stageId.c_str());
    return stage && isMet(stage->userCondition, stage->userConditionValue);
}

bool IsOpenTicketArea(const std::string& worldId, Time now) {
    auto progress = tWorldListData::Instance().WorldData(worldId);
    // tlValue is a point in time, not a span, and the ticket still holds in that very second.
    return progress && progress->tlValue >= now;
}

Time TicketSecondsLeft(const tWorldParam& world, Time now) {
    auto progress = tWorldListData::Instance().WorldData(world.id);
    // Once the ticket has run out the difference is negative, and max turns it into 0.
    return progress ? std::max<Time>(0, withinEvent(world, progress->tlValue - now, now)) : 0;
}

Time NewTicketSeconds(const tWorldParam& world, Time now) {
    // releaseTime counts minutes: 30 gives 1800 seconds, or fewer if the event ends sooner.
    return withinEvent(world, Time{world.releaseTime} * 60, now);
}

bool IsOpenWorld(const tWorldParam& world, Time now) {
    // Only a world with a mapItem needs a ticket; for others the event alone decides.
    return MenuData::IsEnableEvent(world.eventId, now) && (!world.mapItem || IsOpenTicketArea(world.id, now));
}

bool IsOpenedStage(Time now, const std::string& stageId) {
    std::string worldId = tStageParam::WorldIdOf(stageId.c_str());
    auto* world = tWorldParam::Find(worldId.c_str());
    // The null check has to stay in front, since IsOpenWorld takes the world by reference. The
    // open bit alone isn't enough: a stage closes again when its event or ticket runs out.
    return world && tStageParam::Find(stageId.c_str()) && IsOpenWorld(*world, now) &&
           IsPassWorldCondition(worldId) && IsPassUserCondition(stageId) &&
           hasBit(stageId, &tWorldData::openBits);
}

bool IsEndless(const std::string& worldId) {
    auto* world = tWorldParam::Find(worldId.c_str());
    return world && MenuData::IsEndlessEvent(world->eventId);
}

std::string GetWorldName(const std::string& stageId) {
    auto* stage = tStageParam::Find(stageId.c_str());
    return stage ? stage->WorldName() : "";
}

unsigned ChallengeWins(const std::string& worldId) {
    auto* world = tWorldParam::Find(worldId.c_str());
    const tUserStatus& player = tUserStatus::Instance();
    // The player has one count, tied to one event, so a world of another event gets 0.
    return world && world->eventId == player.challengeEventId ? player.challengeWins : 0;
}

bool IsPassDeckCondition(const std::string& stageId, int deck, const CCharaDeckUtil& decks) {
    auto* stage = tStageParam::Find(stageId.c_str());
    auto* members = decks.GetDeckData(deck);
    // A deck number without data fails, just like an unknown stage.
    return stage && members &&
           nsDeckCondition::IsPass(stage->DeckCondition(), stage->DeckConditionValue(), *members);
}

std::string DeckConditionMessage(const tStageParam* stage) {
    return stage ? nsDeckCondition::Message(stage->DeckCondition(), stage->DeckConditionValue()) : "";
}

std::string DeckConditionMessage(const std::string& stageId) {
    // An unknown id arrives as null in the overload above, which answers with an empty text.
    return DeckConditionMessage(tStageParam::Find(stageId.c_str()));
}

}  // namespace CGameTool::Quest
