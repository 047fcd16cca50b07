// The colosseum. A match goes from "st" 0 over 1 (opponents are offered, the battle point is spent) and 2 (it
// is being fought) back to 0; "cstatus" tells the game, also at its start. Medals are the points of the
// season's ranking, which ranking.cpp keeps and rewards.
//
// Notes: "season" its beginning, "wins" of all seasons, "visited", "offers", "opponent", and the "log".
#include <algorithm>

#include "server/rules/battle.h"
#include "server/rules/ranking.h"
#include "server/rules/rivals.h"

namespace server {
namespace {

enum State { kIdle, kMatched, kFighting };
constexpr long kStakes[] = {5, 3, 2};  // for the strongest of those offered, and down from there
constexpr long kDefeatCosts = 1, kDefenceBrings = 1;
constexpr long kRestarts = 3;
// One less than full pages: behind a full one the game offers another.
constexpr long kLogPage = 10, kLogKept = 49;
constexpr long kAttackInterval = 3 * kHour, kMostAttacks = 5;

Value& notes(Call& call) { return call.notes("colosseum"); }
Value& match(Call& call) { return call.player["cstatus"]; }

// --- Seasons ---

const Value& worldOfLeague(const Value& league) { return record("world_list2", league["WorldId"].text()); }
std::string eventOf(const Value& league) { return worldOfLeague(league)["EventId"].text(); }

bool isFor(const Value& league, const Value& step) {
    return std::ranges::count(split(league["ChallengeId"].text(), '|'), step.text()) > 0;
}

// Of the league that is for this class or step of a challenge: 1 for the lowest, 0 without one.
long heightOf(const Value& step) {
    long height = 0;
    for (const Value& league : table("colosseum_list3")) {
        ++height;
        if (isFor(league, step)) return height;
    }
    return 0;
}

// The one that the request names, which must be the player's.
const Value& leagueOf(Call& call) {
    const Value& league = record("colosseum_list3", call.request["cid"].text());
    require(isFor(league, call.status()["coc"]), "he doesn't play in " + league["Id"].text());
    return league;
}

const Value& openLeagueOf(Call& call) {
    const Value& league = leagueOf(call);
    require(isOpen(call, worldOfLeague(league)), "the season is not open", kMapClosed);
    return league;
}

void closeMatch(Call& call) {
    match(call).merge({{"id", ""}, {"st", int(kIdle)}, {"bretry", 0}, {"re", 0}});
    notes(call)["offers"] = notes(call)["opponent"] = Value();
}

// A class is reached by wins, or by a step of a challenge that a higher league is for, and counts from the
// next season.
void promote(Call& call) {
    auto next = [&] {
        return findRecord("challengeevent_list2",
                          record("challengeevent_list2", call.status()["coc"].text())["NextId"].text());
    };
    const long earned = heightOf(call.before["notes"]["challenge"]["step"]);
    while (next() && ((*next())["Win"].number() <= notes(call)["wins"].number() ||
                      heightOf(call.status()["coc"]) < earned)) {
        const Value& reached = *next();
        const std::string subject = "Colosseum: up to " + reached["Name"].text();
        for (size_t i = 0; i < reached["RewardId"].size(); ++i)
            sendPresent(call, reached["RewardId"].at(i).text(), reached["RewardNum"].at(i).number(), subject);
        if (reached["Emblem"]) sendPresent(call, reached["Emblem"].text(), 1, subject);
        call.status()["coc"] = reached["Id"];
    }
}

// At the log-in, so that the game knows the league before it asks for it.
const After turnSeason(kEnterGame, [](Call& call) {
    long begin = 0;  // of the last one that has begun
    for (const Value& league : table("colosseum_list3"))
        if (const long time = eventBegin(eventOf(league)); time <= call.now) begin = std::max(begin, time);
    const Value& played = call.before["notes"]["colosseum"]["season"];
    if (!played || played.number() >= begin) return;
    notes(call)["season"] = begin;
    closeMatch(call);
    promote(call);
});

// Each season begins with the same battle points for all.
void enterSeason(Call& call, const Value& league) {
    const long begin = eventBegin(eventOf(league));
    notes(call)["season"] = begin;
    match(call)["max"] = kRestarts;
    if (call.status()["bpu"].number() < begin && begin <= call.now)
        call.status().merge({{"bp", constant("defaultBP")}, {"bpu", digits(begin)}});
}

// --- Medals and the log ---

// Answers what has changed: nobody has less than none, and after the season nothing counts.
long addMedals(Call& call, const Value& league, long medals) {
    if (!isOpen(call, worldOfLeague(league))) return 0;
    const std::string ranking = league["RankingId"].text();
    medals = std::max(medals, -totalPoints(call, ranking));
    addPoints(call, ranking, medals);
    match(call)["medal"] = totalPoints(call, ranking);
    return medals;
}

void writeLog(Call& call, Value entry) {
    Value& log = notes(call)["log"];
    log.addFirst(std::move(entry));
    long place = 0;
    log.removeIf([&](const Value&) { return ++place > kLogKept; });
}

long levelsOf(const Value& person) {
    const Value rival = rivalOf(person);
    long sum = 0;
    for (const Value& member : rival["li"]) sum += member["lv"].number();
    return sum;
}

// Somebody has come every few hours. Levels and luck decide.
void fightDefences(Call& call, const Value& league) {
    constexpr long kLuck = 30;
    const Value visited = std::exchange(notes(call)["visited"], call.now);
    if (!visited || !isOpen(call, worldOfLeague(league))) return;
    const long since = std::max(visited.number(), eventBegin(eventOf(league)));
    const long attacks = std::min(call.now / kAttackInterval - since / kAttackInterval, kMostAttacks);

    const Value& deck = call.player["dck"]["dl"].at(call.status()["cod"].number());
    long defence = 0, medals = 0;
    for (const char* place : {"s1", "s2", "s3"})
        if (const Value* member = call.player["chara"]["cl"].find("so", deck[place]))
            defence += (*member)["lv"].number();

    const Value everybody = people(call);
    Value report = Value::list();
    for (long ago = attacks - 1; ago >= 0; --ago) {
        const Value& attacker = everybody.at(roll(everybody.size()));
        const bool held = defence + roll(kLuck) >= levelsOf(attacker) + roll(kLuck);
        const long brought = held ? addMedals(call, league, kDefenceBrings) : 0;
        const long time = (call.now / kAttackInterval - ago) * kAttackInterval;
        writeLog(call, {{"df", 1}, {"na", attacker["na"]}, {"wp", brought}, {"ts", digits(time)}});
        report.addFirst({{"na", attacker["na"]}, {"po", brought}});
        medals += brought;
    }
    call.reply["cold"] = counted(report);
    call.reply["cold"].merge({{"bc", report.size()}, {"po", medals}});
}

const Rule visit("coliseumtop", [](Call& call) {
    const Value& league = leagueOf(call);
    const std::string ranking = league["RankingId"].text();
    enterSeason(call, league);
    fightDefences(call, league);
    match(call)["medal"] = totalPoints(call, ranking);
    call.status()["dpc"] = call.player["dck"]["dl"].size();  // the game shows the power of so many decks
    sendOwnRanking(call, ranking);
});

const Rule setDefence("coliseumtop/set_party", [](Call& call) {
    partyOf(call, call.request["dec"].number());
    call.status()["cod"] = digits(call.request["dec"].number());
});

const Rule tellLog("coliseumlogs", [](Call& call) {
    Value page = Value::list();
    long place = 0;
    for (const Value& entry : call.before["notes"]["colosseum"]["log"])
        if (place++ / kLogPage == call.request["pg"].number()) page.add(entry);
    call.reply["col"] = counted(page);
    call.reply["col"]["ma"] = kLogPage;
});

const Rule tellRanking("coliseumranking",
                       [](Call& call) { sendRanking(call, leagueOf(call)["RankingId"].text()); });

// --- A match ---

// A higher league meets only the stronger half of the people.
Value chooseOffers(Call& call, const Value& league) {
    const Value everybody = people(call);
    std::vector<Value> pool(everybody.begin(), everybody.end());
    std::ranges::stable_sort(pool, std::greater(), levelsOf);
    if (league["MatchingType"].number() != 0) pool.resize(pool.size() / 2);

    Value offers = Value::list();
    const long share = pool.size() / std::size(kStakes);
    for (long stake : kStakes)
        offers.add({{"id", pool.at(offers.size() * share + roll(share))["id"]}, {"stake", stake}});
    return offers;
}

// Who asks again before he has fought gets the same ones, for nothing.
const Rule offerOpponents("coliseummatch", [](Call& call) {
    const Value& league = openLeagueOf(call);
    require(match(call)["st"].number() != kFighting, "a match is still being fought");
    enterSeason(call, league);
    if (match(call)["st"].number() == kIdle) {
        spend(call, Gauge::BattlePoints, 1);
        notes(call)["offers"] = chooseOffers(call, league);
        match(call).merge({{"id", league["Id"]}, {"st", int(kMatched)}});
    }
    Value opponents = Value::list();
    for (const Value& offer : notes(call)["offers"]) {
        Value& opponent = opponents.add(person(call, offer["id"].text()));
        opponent["clp"] = digits(pointsOf(call, opponent, league["RankingId"].text()));
        opponent["clvm"] = digits(offer["stake"].number());
    }
    call.reply["crl"] = listOfPeople(opponents);
});

const Rule leaveOpponents("coliseummatch/cancel", [](Call& call) {
    require(match(call)["st"].number() != kFighting, "the match has begun");
    closeMatch(call);
});

// Without an opponent it is a match that was broken off.
const Rule start("coliseumstart", [](Call& call) {
    openLeagueOf(call);
    if (match(call)["st"].number() == kFighting) {
        match(call)["bretry"] += 1;
        require(match(call)["bretry"].number() <= kRestarts, "the match was begun too often");
    } else {
        const Value* offer = notes(call)["offers"].find("id", call.request["tuid"]);
        require(offer, call.request["tuid"].text() + " was not offered");
        notes(call)["opponent"] = *offer;
        match(call)["st"] = int(kFighting);
    }
    const long deck = call.request["dec"].number();
    beginBattle(call, "colosseum", partyOf(call, deck));
    call.status()["de"] = digits(deck);
    const std::string opponent = notes(call)["opponent"]["id"].text();
    call.reply["cbs"] = {{"tuid", opponent}};
    call.reply["rvl"] = rivalOf(person(call, opponent));
});

const Rule retry("coliseumretry", [](Call& call) {
    require(match(call)["st"].number() == kFighting, "no match is being fought");
    const Value& league = record("colosseum_list3", match(call)["id"].text());
    require(isOpen(call, worldOfLeague(league)), "the season is over", kMapClosed);
    payFor(call, "itu0014");
    match(call)["re"] = 1;
});

// The log tells what a match has brought. One that has outlasted its season brings nothing.
void endMatch(Call& call, const Value& league, Value logEntry) {
    require(match(call)["st"].number() == kFighting, "no match is being fought");
    const Value opponent = person(call, notes(call)["opponent"]["id"].text());
    logEntry.merge({{"df", 0}, {"na", opponent["na"]}, {"ts", digits(call.now)}});
    if (isOpen(call, worldOfLeague(league))) writeLog(call, logEntry);
    closeMatch(call);
}

bool evolvesInto(std::string id, const std::string& later) {
    for (size_t steps = table("chara_list2").size(); steps > 0 && findRecord("chara_list2", id); --steps)
        if ((id = record("chara_list2", id)["EvoId"].text()) == later) return true;
    return false;
}

// "*cha0002*:1|cha0091:2"; a star in front takes in the earlier forms, one behind the later ones.
long bonusOf(const Value& world, const std::string& id) {
    long medals = 0;
    for (const std::string& entry : split(world["EventBonusChara"].text(), '|')) {
        const auto parts = split(entry, ':');
        const std::string pattern = parts.at(0), named = split(pattern, '*').at(0);
        if (id == named || (pattern.starts_with('*') && evolvesInto(id, named)) ||
            (pattern.ends_with('*') && evolvesInto(named, id)))
            medals += std::stol(parts.at(1));
    }
    return medals;
}

// The stake, a medal for each who still stands, and the season's bonuses.
const Rule win("coliseumend/success", [](Call& call) {
    const Value& league = leagueOf(call);
    const Value battle = endBattle(call, "colosseum");
    const long stake = notes(call)["opponent"]["stake"].number();
    const long standing = std::clamp<long>(call.request["live"].number(), 0, battle["party"].size());
    Value result = {{"win", stake}, {"live", standing}, {"live_v", digits(standing)}};
    long bonuses = 0, position = 0;
    for (const Value& slot : battle["party"]) {
        const std::string id = chara(call, slot.number())["id"].text();
        const std::string key = "cb" + std::to_string(position++);
        result.merge({{key, bonusOf(worldOfLeague(league), id)}, {key + "_v", id}});
        bonuses += result[key].number();
    }
    result["ttl"] = addMedals(call, league, stake + standing + bonuses);
    call.reply["cbe"] = result;

    endMatch(call, league, {{"wp", stake}, {"al", standing}, {"ap", standing}, {"ep", bonuses}});
    notes(call)["wins"] += 1;
    call.reply["qrwd"] = counted({}, "rl");
    call.reply["qlr"] = counted({});
    payOut(call, battle, {league["Gold"].number(), league["Exp"].number(), league["CharaExp"].number()});
    countDeed(call, Deed::WinColosseum);
});

// To give up a match that was broken off is to lose it.
const Rule lose("coliseumend/failure coliseumend/cancel", [](Call& call) {
    const Value& league = leagueOf(call);
    const long loss = addMedals(call, league, -kDefeatCosts);
    call.notes("battle") = Value();
    endMatch(call, league, {{"wp", loss}});
    call.reply["cbel"] = {{"loss", loss}};
});

}  // namespace
}  // namespace server
