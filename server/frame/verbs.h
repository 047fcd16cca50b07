// What rules do to the player. The one header that a file of rules includes.
#pragma once

#include "server/frame/rule.h"
#include "server/frame/tables.h"

namespace server {

// --- Items ---
inline const std::string kFreeGem = "itm0001", kBoughtGem = "itm0002", kGold = "itm0003";
inline bool isGem(const std::string& item) { return item == kFreeGem || item == kBoughtGem; }

// Gems of both kinds count together.
long owned(Call& call, const std::string& item);
// Up to the item's limit.
void give(Call& call, const std::string& item, long count);
// Refuses when he hasn't so many. Of gems the free ones go first.
void take(Call& call, const std::string& item, long count);

// --- Characters ---
// Refuses when the slot is empty.
Value& chara(Call& call, long slot);
// With the traits of its kind, and entered in the dex. Answers it, for what else is to be said of it.
Value& addChara(Call& call, const std::string& id, long level = 1);
// Leaves every deck, too. Refuses when the slot is empty.
void removeChara(Call& call, long slot);
// The record of its rarity.
const Value& rarityOf(const std::string& charaId);
long elementOf(const std::string& charaId);
// Where a character keeps a trait: "d1" for slot 0.
constexpr int kTraits = 5;
inline std::string traitField(size_t slot) { return "d" + std::to_string(slot + 1); }
// Experience begins anew with each level, up to the limit of its rarity.
void addCharaExp(Call& call, long slot, long exp);

// A breed machine without an egg, all but its number.
Value emptyMachine();

// --- Collections: "lib" characters that he has had, "ufc" seen ones, "shp" ships, "bg" backgrounds ---
bool hasCollected(Call& call, const std::string& section, const std::string& id);
// True when it is new.
bool collect(Call& call, const std::string& section, const std::string& id);
// The record of the class that his number of ships has earned.
const Value& shipClass(Call& call);

// --- Rewards ---
// Gives whatever the id names: an item, a character, a ship, a background or an emblem. Answers the entry for
// a list of rewards ("rl"), whose "ty" is `type`.
Value grant(Call& call, const std::string& id, long count = 1, int type = 0);
// Leaves it in the present box.
void sendPresent(Call& call, const std::string& id, long count, const std::string& subject,
                 const std::string& text = "");

// --- The player ---
// A new rank raises the limits of stamina and friends, and adds a full bar of stamina.
void addExp(Call& call, long exp);

// Points that come back with time.
enum class Gauge { Stamina, BreedEnergy, BattlePoints, RaidPoints };
long points(Call& call, Gauge gauge);
// Refuses when there are too few.
void spend(Call& call, Gauge gauge, long points);
// May go beyond the maximum.
void restore(Call& call, Gauge gauge, long points);

// Marks a step of the first tutorial as done, and all before it: 0 is the story, 10 the last.
void passLesson(Call& call, int step);
// It is the first that is not done.
bool isAtLesson(Call& call, int step);

// --- Missions. The numbers are the "Type" of mission_list2. ---
enum class Deed {
    DrawGacha = 1,
    Breed = 2,
    Hatch = 3,
    ClearQuest = 4,
    MakeFriend = 5,
    WinColosseum = 6,
    CollectAlien = 7,  // counted by addChara
    BeatRaidBoss = 8,
    LogIn = 9,  // counted by the log-in
    Evolve = 10,
    Awaken = 11,
    Feed = 12,
    LevelUp = 13,
    SellAlien = 14,
    Buy = 15,
    CollectAtHome = 16,
};
// A mission that names a stage counts only deeds done there.
void countDeed(Call& call, Deed deed, long times = 1, const std::string& stage = "");

// --- Other players: server/people.json ---
// Refuses when there is none.
Value person(const Call& call, const std::string& id);
Value people(const Call& call);
// A section that lists players.
Value listOfPeople(Value people);

// A list with its count: {"ct": 2, "li": [...]}. Whole sections get their "ct" by themselves.
Value counted(Value entries, const std::string& name = "li");

}  // namespace server
