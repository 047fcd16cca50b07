/*
 * Decides which ships go on the player's list and words what he must do, or had to do, to get
 * each. ListAnalys filters the ship records through isListed, where ownership, an event's state
 * and the ship before it in a series count, and then sorts them. GetObtainCondition and
 * GetRequirement both branch on getType and share the small text helpers; a ship's own comment
 * replaces the computed condition in either. Nothing is stored here: each answer is worked out
 * from the master data, the user data and the time passed in.
 */
#include "game/chara/collection/ship_rules.h"

#include "game/data/ids.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/status.h"

namespace nsMenu::nsSpaceship {
namespace {

// Ships with neighbouring numbers and the same type and condition form a series. If 5, 6 and 7
// belong together and only 5 is owned, 6 is free to show, while 7 waits because 6 is lacking.
bool waitsForTheOneBefore(const tSpaceshipParam& ship) {
    unsigned number = ShipNumber(ship);
    // The number is unsigned, so ship 0 must be caught before the subtraction, which would wrap
    // around. Ship 12 looks for "shi0011".
    auto* before = number > 0 ? tSpaceshipParam::Find(FormatText("shi%04d", number - 1).c_str()) : nullptr;
    return before && !IsOwned(*before) && before->getType == ship.getType &&
           before->getCondition == ship.getCondition;
}

// The order of the tests matters: a hidden ship stays out even when owned, and an owned one stays
// in after its event has closed. Ships in the shop are listed without regard to their series.
bool isListed(const tSpaceshipParam& ship, Time now) {
    if (ship.getType == kHidden) return false;
    if (IsOwned(ship)) return true;
    if (ship.eventId) return IsEventOpen(ship, now);
    return ship.getType == kInShop || !waitsForTheOneBefore(ship);
}

// A ship's own comment takes the place of what would be worked out.
std::string forcedOr(const tSpaceshipParam& ship, const std::string& otherwise) {
    auto* comment = tStringParam::Find(ship.commentId);
    return comment ? comment->Value() : otherwise;
}

// An empty text from ValueMulti means falling back to the plain text of the key. Either one is
// used as a format that takes the count.
std::string counted(const char* key, int count) {
    const char* format = tStringParam::ValueMulti(key, count);
    return FormatText(*format ? format : tStringParam::Value(key), count);
}

// Null means that the mission isn't told by a count, and GetRequirement relies on that to choose
// between a progress bar and a quest step.
const char* countedMissionKey(int condition) {
    return condition == kLibrary ? "Spaceship_Get_Condition_Library"
           : condition == kLogin ? "Spaceship_Get_Condition_Login"
                                 : nullptr;
}

// The ship stays when its event's world is long gone, and then the event itself.
std::string eventName(const tSpaceshipParam& ship, Time now) {
    if (!ship.eventId) return "";
    for (auto* world : tWorldParam::Select(now))
        if (world->eventId == ship.eventId) return world->name;
    auto* event = tEventParam::Find(ship.eventId);
    return event ? event->name : "";
}

std::string eventAchievement(const tSpaceshipParam& ship) {
    const char* key =
        ship.eventRewardType == 1 ? "Spaceship_Get_Achievement_Ranking" : "Spaceship_Get_Achievement_Reward";
    return "-- " + FormatText(tStringParam::Value(key), ship.achievement) + " --";
}

// For mission ships getCondition doubles as the mission type. The result can be null, which both
// callers check.
std::shared_ptr<tMissionData> missionOf(const tSpaceshipParam& ship) {
    return tUserMission::Instance().GetMissionData(0, ship.getCondition);
}

std::string computedCondition(const tSpaceshipParam& ship, Time now) {
    switch (ship.getType) {
        case kBoughtWithGems:
            return tStringParam::Value("Spaceship_Get_BuyGem_00");
        case kByGemTotal:
            return counted("Spaceship_Get_Condition_Gem", ship.achievement);
        case kInShop:
            return tStringParam::Value("Spaceship_Get_Condition_Shop");
        case kByEvent: {
            const std::string event = eventName(ship, now);
            return (event.empty() ? "" : event + "\n") + eventAchievement(ship);
        }
    }
    // Only mission ships get past this line; other types that the switch doesn't handle, such as
    // kHidden, yield an empty text.
    if (ship.getType != kByMission || !missionOf(ship)) return "";
    if (const char* key = countedMissionKey(ship.getCondition)) return counted(key, ship.achievement);
    auto* quest = ship.getCondition == kQuest
                      ? tStringParam::Find("Spaceship_Get_Condition_Quest", ship.achievement)
                      : nullptr;
    return quest ? quest->Value() : "";
}

}  // namespace

unsigned ShipNumber(const tSpaceshipParam& ship) { return LastDigits(ship.id, 3); }

bool IsOwned(const tSpaceshipParam& ship) {
    return tUserLibrary::Instance().IsFlagOnByShip(ShipNumber(ship));
}

bool IsEventOpen(const tSpaceshipParam& ship, Time now) {
    return ship.eventId && CGameTool::MenuData::IsEnableEvent(ship.eventId, now);
}

// An open event sorts by the last five digits of its id, the rest by -1. Events ending in 00034
// and 00012 thus come in that order, followed by the ships without a running event. The stable
// sort keeps the order of the records within equal keys.
std::vector<const tSpaceshipParam*> ListAnalys(Time now) {
    std::vector<const tSpaceshipParam*> ships;
    tSpaceshipParam::Find(now, &ships, /*withEvent=*/false);
    std::erase_if(ships, [&](auto* ship) { return !isListed(*ship, now); });
    std::ranges::stable_sort(ships, std::greater(), [&](auto* ship) {
        return IsEventOpen(*ship, now) ? int(LastDigits(ship->eventId, 5)) : -1;
    });
    return ships;
}

std::string GetObtainCondition(const tSpaceshipParam& ship, Time now) {
    return forcedOr(ship, computedCondition(ship, now));
}

tRequirement GetRequirement(const tSpaceshipParam& ship, bool isFromDex, Time now) {
    // The count is capped at the goal while still 64 bits wide, so 1200 of 1000 reads 1000 of 1000
    // and the value fits an int.
    auto counting = [&](int64_t reached) -> tRequirement {
        return {tStringParam::Value("Spaceship_Achieve"), GetObtainCondition(ship, now),
                std::pair<int, int>(std::min<int64_t>(reached, ship.achievement), ship.achievement)};
    };
    switch (ship.getType) {
        case kByGemTotal:
            return counting(tUserStatus::Instance().totalBuyGem);
        case kBoughtWithGems:
        case kInShop:
            return {GetObtainCondition(ship, now)};
        case kByEvent:
            // An event ship splits what GetObtainCondition joins: the achievement becomes the
            // heading and the event's name the text, and a comment replaces only the latter.
            return {eventAchievement(ship), forcedOr(ship, eventName(ship, now))};
    }
    auto mission = ship.getType == kByMission ? missionOf(ship) : nullptr;
    if (!mission) return {};
    if (countedMissionKey(ship.getCondition)) return counting(mission->progress);
    if (ship.getCondition != kQuest) return {};
    // A step that isn't found gives an empty heading, unless the ship has a comment of its own.
    auto* step = isFromDex ? mission->FindMissionParam(now, ship) : mission->FindMissionParam(now);
    return {forcedOr(ship, step ? step->description.c_str() : "")};
}

}  // namespace nsMenu::nsSpaceship
