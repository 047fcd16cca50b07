/*
 * Keeps the player's total and daily score in each ranking, works out his place among rivals whose
 * scores are computed, and pays for points and places. His place is not kept: standings() scores
 * everybody for a given moment, then sorts and numbers them anew. His scores lie in the notes
 * under "rankings" and are reached through scoresOf(), which first pays what is over. That has to
 * happen before setScore() moves "at", which tells the day and event that the scores belong to.
 * Points are rewarded at once by addPoints(), places later by present.
 */
#include "server/rules/ranking.h"

#include <algorithm>
#include <cstdio>
#include <fstream>

#include "server/sample/players.h"

namespace server {
namespace {

enum Type { kTotal, kDaily };
enum Kind { kTop, kAround };
constexpr long kGoodFor = 60;  // seconds until the game asks again

// --- Rewards, out of the scripts from which the game reads them ---

struct Prize {
    long first = 0, last = 0;  // places; of an achievement `last` is its points
    std::vector<std::pair<std::string, long>> things;
};

// Collects the prizes of one list by name. Each script line is tried against three patterns and
// skipped if none fits, so the places and the things of a prize may come in either order. A script
// that can't be opened gives an empty map, and so no prizes.
std::map<std::string, Prize> prizesOf(const std::string& rankingId, const char* list) {
    std::ifstream script(
        ownFile("../content/lua/reward/" + record("rankingreward_list", rankingId)[list].text() + ".lua"));
    std::map<std::string, Prize> prizes;
    for (std::string line; std::getline(script, line);) {
        char name[32], id[32];
        long a, b;
        // %*d reads a number without storing or counting it, hence 3 for four fields. The width of
        // 31 leaves room for the closing zero.
        if (std::sscanf(line.c_str(), R"( reward:setReward_No("%31[^"]", %*d, %ld, %ld)", name, &a, &b) == 3)
            prizes[name].first = a, prizes[name].last = b;
        if (std::sscanf(line.c_str(), R"( reward:setReward_Item("%31[^"]", %*d, "%31[^"]", %ld)", name, id,
                        &a) == 3)
            prizes[name].things.emplace_back(id, a);
        if (std::sscanf(line.c_str(), R"( reward:setEmblem("%31[^"]", "%31[^"])", name, id) == 2)
            prizes[name].things.emplace_back(id, 1);
    }
    return prizes;
}

// --- Places ---

const Value& worldWith(const std::string& rankingId) {
    const Value* world = table("world_list2").find("RankingId", rankingId);
    require(world, "no world has the ranking " + rankingId);
    return *world;
}

// The others play as much as their rank suggests, some days more and some less, but alike in each season: a
// place is paid in the next one. How much that brings in a ranking is a constant beside its records.
long scoreOf(const Value& person, const std::string& rankingId, Type type, long time) {
    const long pace = constant("RankingPace." + rankingId + (type == kDaily ? ".daily" : ".total"), 1);
    // The last factor runs from 1 to 5 and shifts by one each day. For id 7 on day 4 of the
    // season, (7 + 4 + 3) % 5 is 4, which makes the factor 5; on day 5 it is 1.
    auto ofDay = [&](long day) {
        return pace * person["lv"].number() * (1 + (person["id"].number() + day % kSeason / kDay + 3) % 5);
    };
    const std::string event = worldWith(rankingId)["EventId"].text();
    if (type == kDaily) return time < eventEnd(event) ? ofDay(dayBegin(time)) : 0;
    long total = 0;
    // A day counts in full once it has begun: time + 1 lets in the one that begins exactly at
    // `time`, while one that begins at the event's end stays out.
    for (long day = eventBegin(event); day < std::min(time + 1, eventEnd(event)); day += kDay)
        total += ofDay(day);
    return total;
}

bool hasEntered(const std::string& rankingId, Type type, long score) {
    const char* threshold = type == kTotal ? "TotalThreshold" : "DailyThreshold";
    return score > 0 && score >= record("rankingreward_list", rankingId)[threshold].number();
}

// The player, as lists of people show one.
Value playerAsPerson(Call& call) {
    Value person;
    for (const char* field : {"id", "na", "sx", "lv", "ict", "emb"}) person[field] = call.status()[field];
    person["cm"] = call.status()["co"];
    const Value& aliens = std::as_const(call.player)["chara"]["cl"];
    const Value* leader = aliens.find("so", call.status()["ls"]);
    const Value& alien = leader ? *leader : aliens.at(0);
    person["cli"].add({{"ty", 0}, {"cs", alien["so"]}, {"ch", alien["id"]}, {"cl", alien["lv"]}});
    person["clict"] = 1;
    return person;
}

// Everybody who has entered, the best first, with score "rs" and place "rr". Equal scores share a place.
std::vector<Value> standings(Call& call, const std::string& rankingId, Type type, long ownScore, long time) {
    std::vector<Value> all;
    auto enter = [&](Value person, long score) {
        person["rs"] = digits(score);
        if (hasEntered(rankingId, type, score)) all.push_back(std::move(person));
    };
    for (const Value& person : people(call)) enter(person, scoreOf(person, rankingId, type, time));
    enter(playerAsPerson(call), ownScore);
    // The sort is stable and the player was entered last, so among equal scores he is listed
    // behind the others.
    std::ranges::stable_sort(all, std::greater(), [](const Value& person) { return person["rs"].number(); });
    // Scores of 90, 80, 80 and 70 get the places 1, 2, 2 and 4.
    for (size_t i = 0; i < all.size(); ++i)
        all[i]["rr"] = i > 0 && all[i]["rs"] == all[i - 1]["rs"] ? all[i - 1]["rr"] : digits(i + 1);
    return all;
}

auto findPlayer(Call& call, const std::vector<Value>& all) {
    return std::ranges::find(all, call.status()["id"], [](const Value& person) { return person["id"]; });
}

// 0 for one who has not entered.
long placeOf(Call& call, const std::string& rankingId, Type type, long score, long time) {
    const auto all = standings(call, rankingId, type, score, time);
    auto own = findPlayer(call, all);
    return own == all.end() ? 0 : (*own)["rr"].number();
}

// --- The player's scores: "total", "daily", and "at" for when he last played ---

void payPlace(Call& call, const std::string& rankingId, Type type, long score, long time) {
    // The place is judged as of `time`, which may lie well before the payment. One who has not
    // entered has place 0 and misses any range that begins at 1.
    const long place = placeOf(call, rankingId, type, score, time);
    const std::string subject = worldWith(rankingId)["Name"].text() + ": place " + std::to_string(place) +
                                (type == kDaily ? " of the day" : "");
    for (auto& [name, prize] : prizesOf(rankingId, type == kTotal ? "TotalRank" : "DailyRank")) {
        if (place < prize.first || place > prize.last) continue;
        for (auto& [id, count] : prize.things) sendPresent(call, id, count, subject);
    }
}

// What is over is paid once. The total is still shown until the event begins anew.
Value& scoresOf(Call& call, const std::string& rankingId) {
    Value& scores = call.notes("rankings")[rankingId];
    const long played = scores["at"].number();
    const std::string event = worldWith(rankingId)["EventId"].text();
    const bool hasBegunAnew = played < eventBegin(event);
    const bool isOver = hasBegunAnew || call.now >= eventEnd(event);
    // The daily score is cleared as it is paid, so a second call finds none. `played` goes along
    // as the time, so that the rivals are scored for the day on which he earned it.
    if (scores["daily"] && (isOver || dayBegin(played) != dayBegin(call.now)))
        payPlace(call, rankingId, kDaily, std::exchange(scores["daily"], {}).number(), played);
    // The exchange stands last in the condition, so "paid" is set only when there is a total and
    // the event is over. The rivals are counted up to the event's end, not just to his last
    // battle.
    if (scores["total"] && isOver && !std::exchange(scores["paid"], 1))
        payPlace(call, rankingId, kTotal, scores["total"].number(), eventEnd(event));
    // Has to follow the payment, which needs the old total. If "paid" stayed, the total of the new
    // event would not be paid.
    if (hasBegunAnew) scores["total"] = scores["paid"] = Value();
    return scores;
}

long ownScore(Call& call, const std::string& rankingId, Type type) {
    return scoresOf(call, rankingId)[type == kTotal ? "total" : "daily"].number();
}

// A battle may outlast its event. Then the places are paid, and nothing counts any more.
void setScore(Call& call, const std::string& rankingId, Type type, long score) {
    // Settles the old day or event while "at" still points to it. After the merge below,
    // yesterday's score would pass for today's.
    Value& scores = scoresOf(call, rankingId);
    if (call.now < eventEnd(worldWith(rankingId)["EventId"].text()))
        scores.merge({{type == kTotal ? "total" : "daily", score}, {"at", call.now}});
    sendOwnRanking(call, rankingId);
}

std::string rankingAskedFor(const Call& call) {
    return record("world_list2", call.request["wid"].text())["RankingId"].text();
}

const Rule tellOwnPlace("bossevent", [](Call& call) { sendOwnRanking(call, rankingAskedFor(call)); });

const Rule tellList("bossevent/ranking", [](Call& call) { sendRanking(call, rankingAskedFor(call)); });

const After payWhatIsOver(kEnterGame, [](Call& call) {
    for (auto& [rankingId, scores] : call.before["notes"]["rankings"].members()) scoresOf(call, rankingId);
});

}  // namespace

long totalPoints(Call& call, const std::string& rankingId) { return ownScore(call, rankingId, kTotal); }

Value addPoints(Call& call, const std::string& rankingId, long points) {
    const long before = totalPoints(call, rankingId);
    setScore(call, rankingId, kTotal, before + points);
    // Read again, because setScore() drops the points once the event has ended. Then both numbers
    // are equal and no prize is reached.
    const long after = totalPoints(call, rankingId);
    Value reached = Value::list();
    for (auto& [name, prize] : prizesOf(rankingId, "Achievement")) {
        // Above `before` and up to `after`: going from 90 to 120 grants the prizes at 100 and at
        // 120, but not the one at 90 again.
        if (prize.last <= before || prize.last > after) continue;
        for (auto& [id, count] : prize.things) grant(call, id, count);
        reached.addFirst({{"id", name}});  // the game shows them from the end
    }
    return reached;
}

// ownScore() settles first, so on a new day the sum starts from zero.
void addDailyPoints(Call& call, const std::string& rankingId, long points) {
    setScore(call, rankingId, kDaily, ownScore(call, rankingId, kDaily) + points);
}

void setDailyBest(Call& call, const std::string& rankingId, long value) {
    setScore(call, rankingId, kDaily, std::max(ownScore(call, rankingId, kDaily), value));
}

void sendRanking(Call& call, const std::string& id) {
    constexpr long kTopPlaces = 10, kNeighbours = 5;
    const Type type = call.request["ty"].number() == kDaily ? kDaily : kTotal;
    const Kind kind = call.request["ki"].number() == kAround ? kAround : kTop;
    const auto all = standings(call, id, type, ownScore(call, id, type), call.now);
    // Equals the length of the list when he has not entered; then kAround shows nobody.
    const long own = findPlayer(call, all) - all.begin();

    Value shown = Value::list();
    for (long i = 0; i < std::ssize(all); ++i) {
        // The top is cut after ten entries, even within a shared place. Around the player, index 7
        // shows 2 to 12, and index 1 shows 0 to 6.
        if (kind == kTop ? i < kTopPlaces : own < std::ssize(all) && std::abs(i - own) <= kNeighbours)
            shown.add(all[i]);
    }
    call.reply["rkg"] = {{"id", id},        {"ty", int(type)},
                         {"ki", int(kind)}, {"ts", digits(call.now + kGoodFor)},
                         {"en", 1},         {"fr", listOfPeople(shown)}};
}

long pointsOf(const Call& call, const Value& person, const std::string& rankingId) {
    return scoreOf(person, rankingId, kTotal, call.now);
}

void sendOwnRanking(Call& call, const std::string& rankingId) {
    Value own = {{"id", rankingId}, {"tm", digits(call.now + kGoodFor)}};
    // The letter begins each key: "ts" and "tr" hold the total and its place, "ds" and "dr" those
    // of the day.
    for (auto [type, letter] : {std::pair{kTotal, std::string("t")}, {kDaily, "d"}}) {
        const long score = ownScore(call, rankingId, type);
        const long place = placeOf(call, rankingId, type, score, call.now);
        own[letter + "e"] = 1;  // counted
        own[letter + "s"] = digits(score);
        own[letter + "r"] = digits(place);
        own[letter + "i"] = int(place > 0);
    }
    call.reply["urk"] = own;
}

}  // namespace server
