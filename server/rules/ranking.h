// The rankings of events, by the "RankingId" of their worlds: the player among the sample people, in total
// and for the day. ranking.cpp answers "bossevent" and "bossevent/ranking" for all of them, and sends the
// rewards of a place as presents when a day or the event is over.
#pragma once

#include "server/frame/verbs.h"

namespace server {

// To the total. Gives what is due for points reached, and answers those achievements: [{"id": "a"}, ...].
Value addPoints(Call& call, const std::string& rankingId, long points);
long totalPoints(Call& call, const std::string& rankingId);

// A day's score is a sum, or the best of something.
void addDailyPoints(Call& call, const std::string& rankingId, long points);
void setDailyBest(Call& call, const std::string& rankingId, long value);

// The total of one of the people.
long pointsOf(const Call& call, const Value& person, const std::string& rankingId);

// The section "rkg": the list of the type "ty" and the kind "ki" that the request names.
void sendRanking(Call& call, const std::string& rankingId);
// The section "urk". Who changes a score sends it by itself.
void sendOwnRanking(Call& call, const std::string& rankingId);

}  // namespace server
