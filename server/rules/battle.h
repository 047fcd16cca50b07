// The steps of which the rules of every kind of battle are made. battle.cpp has those of a quest; an event
// adds to them like this:
//
//     const After countPoints("questend/success", [](Call& call) {
//         const Value& stage = stageOfBattle(call);
//         ...
//     });
#pragma once

#include "server/frame/verbs.h"

namespace server {

// --- Stages ---
std::string worldOf(const std::string& stageId);
// The entry of "quest". A world that the player has not entered yet begins with the stages that are open from
// the start.
Value& progressIn(Call& call, const std::string& worldId);
// What a stage costs under the running campaigns.
long staminaCost(const Call& call, long cost, const std::vector<std::string>& targets);
// Refuses a stage that the player may not enter now.
void requireOpen(Call& call, const Value& stage);
// Notes it as cleared and opens what follows; the first time, its rewards go to the result screen. Answers
// whether it was the first time.
bool clearStage(Call& call, const Value& stage);

// --- One battle. Its notes last from its start to its end, and there is one at a time ---
// The slots of a deck, without the empty ones. Refuses an empty deck.
Value partyOf(Call& call, long deck);
// Answers the notes, for whatever else the end must know.
Value& beginBattle(Call& call, const std::string& kind, Value party);
// Chooses the route and what the enemies will drop, and tells the game.
void rollDrops(Call& call, const Value& stage, Value& battle);
// Takes the notes, and enters in the dex whom the request says the player has seen. Refuses when no battle of
// that kind is going on.
Value endBattle(Call& call, const std::string& kind);
// The stage of the battle that this request starts or ends.
const Value& stageOfBattle(const Call& call);
// Takes the price of a use of "useitem_list", by the payment that the request names.
void payFor(Call& call, const std::string& use);

// --- What a victory brings ---
enum class Found { Dropped, Cleared, FirstCleared };
// Gives it, and lists it for the result screen.
void reward(Call& call, const std::string& id, long count, Found how = Found::Dropped);
// Gives the items and eggs of `rollDrops`, and answers their gold.
long collectDrops(Call& call, const Value& battle);
struct Earnings {
    long gold = 0, exp = 0, charaExp = 0;
};
// Gives them, more to the best of the party. Answers the result's section: "qurlt", for the tower "twcres".
Value& payOut(Call& call, const Value& battle, Earnings earnings, const std::string& section = "qurlt");

}  // namespace server
