// The players of the sample world, as they are written in server/players and server/people.json.
#pragma once

#include "server/sample/value.h"

namespace server {

constexpr long kWorldBegins = 1768478400;  // 2026-01-15 12:00: the sample events are dated to fit
// Of the requests of everybody who has an account.
constexpr const char* kPlayerKey = "4f1c09b27ae35d86";

// The path of something in server/.
std::string ownFile(const std::string& name);
// No value without such a file. One that is no JSON ends the program and says so: going on without it would
// only surprise somebody later.
std::optional<Value> readJson(const std::string& path);

// Fills in what the sample files leave open:
//     "$now", "$now+3600", "$date"    the clock, in seconds or as "2026-01-15 12:00:00"
//     "$key"                          kPlayerKey
//     "$na", "$#so"                   a field of the request, as a text and as a number
//     {"person": "100000011", ...}    one of the people, with what else is said here
void fillIn(Value& value, long now, const Value& request = {});

// All sections of a folder of server/players; nothing when there is none.
Value samplePlayer(const std::string& name, long now);

// What his profile and the rankings of friends show: aliens of how many kinds, ships and quests he has.
void countRecords(Value& player);

// Everybody else who plays (friends, helpers, rivals, partners, rescuers), as the game's lists want them.
Value people(long now);

}  // namespace server
