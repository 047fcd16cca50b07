// The master data, read from the sources in content/txp. Tables and members have the names that they have
// there: record("item_list2", id)["SellPrice"].number().
#pragma once

#include <vector>

#include "server/frame/rule.h"

namespace server {

// A list, in the order of the sources. The id of a record is its member "Id".
const Value& table(const std::string& name);
// They are read anew.
void forgetTables();
const Value* findRecord(const std::string& table, const std::string& id);
// Refuses the request when there is none.
const Value& record(const std::string& table, const std::string& id);

long constant(const std::string& name, long otherwise = 0);
long curve(const std::string& id, long place);

// "a|b|c" as a list; empty pieces are dropped.
std::vector<std::string> split(const std::string& text, char separator);

// --- The calendar ---
constexpr long kHour = 3600, kDay = 24 * kHour;
// The sample events last so long, and come again. Whole weeks, so that weekends stay weekends.
constexpr long kSeason = 14 * kDay;
// "2026/01/10 05:00:00"; 0 for what is no date.
long timeOf(const std::string& date);
// When the player's day began in which a time lies: at the hour of the login bonus.
long dayBegin(long time);
// The term of an event.
long eventBegin(const std::string& eventId);
long eventEnd(const std::string& eventId);
// Whether the event that a record names in "EventId" is open; true when it names none.
bool isOpen(const Call& call, const Value& record);
bool isOpen(const Value& record, long time);

// The running campaigns of a type that count for this player and name one of the targets (a stage and its
// world, say); without targets, whatever they name.
std::vector<const Value*> campaigns(const Call& call, int type, const std::vector<std::string>& targets = {});

}  // namespace server
