// Challenges and the tower: battles against the parties of other players, in which each win leads a step
// higher. The wins begin anew with each term of the event.
#include <algorithm>

#include "server/rules/battle.h"
#include "server/rules/rivals.h"

namespace server {
namespace {

constexpr long kChallenge = 6, kTower = 10;  // types of events

const Value& worldOfType(const std::string& id, long type) {
    const Value& world = record("world_list2", id);
    require(world["EventType"].number() == type, id + " is another kind of event");
    return world;
}

const Value& openWorld(const Call& call, const std::string& id, long type) {
    const Value& world = worldOfType(id, type);
    require(isOpen(call, world), id + " is not on", kMapClosed);
    return world;
}

// --- Steps ---

// The highest one that so many wins have reached.
const Value& stepAt(const Value& worldId, long wins) {
    const Value* reached = nullptr;
    for (const Value& step : table("challengeevent_list2")) {
        if (step["WorldId"] != worldId || step["Win"].number() > wins) continue;
        if (!reached || step["Win"].number() > (*reached)["Win"].number()) reached = &step;
    }
    require(reached, worldId.text() + " has no steps");
    return *reached;
}

// Whether this is the win that reaches the step. The last one comes again and again, at the distance that it
// has from the one before.
bool pays(const Value& step, long wins) {
    const long beyond = wins - step["Win"].number();
    const Value* before = table("challengeevent_list2").find("NextId", step["Id"]);
    if (beyond == 0 || step["NextId"] || !before) return beyond == 0;
    return beyond % std::max(step["Win"].number() - (*before)["Win"].number(), 1L) == 0;
}

void win(Call& call, const Value& battle, long wins, const char* resultSection) {
    const Value& step = stepAt(battle["world"], wins);
    const long stamina = step["Cost"].number(), height = std::min(wins, 10L);
    payOut(
        call, battle,
        {.gold = stamina * (40 + 5 * height), .exp = stamina * (10 + 5 * height), .charaExp = stamina * 30},
        resultSection);
    call.reply["qrwd"] = counted({}, "rl");
    call.reply["qlr"] = counted({});
    call.reply["cqe"] = {{"st", 0}};
    if (!pays(step, wins)) return;

    Value rewards = Value::list();
    for (size_t i = 0; i < step["RewardId"].size(); ++i) {
        const Value given = grant(call, step["RewardId"].at(i).text(), step["RewardNum"].at(i).number());
        rewards.add({{"id", given["id"]}, {"ct", given["nu"]}});
    }
    if (step["Emblem"] && grant(call, step["Emblem"].text())["ne"].number())
        rewards.add({{"id", step["Emblem"]}, {"ct", digits(1)}});
    call.reply["cqe"] = {{"st", 1}, {"ced", step["Id"]}, {"rwdct", rewards.size()}, {"rwd", rewards}};
}

// --- Rivals ---

// So many different people, the weakest first; the more wins, the stronger.
Value drawRivals(const Call& call, long count, long wins) {
    const Value everybody = people(call);
    std::vector<Value> all(everybody.begin(), everybody.end());
    std::ranges::sort(all, {}, [](const Value& person) { return person["lv"].number(); });
    const long choice = std::min(count + 2, long(all.size()));
    const long weakest = std::min(wins / 2, long(all.size()) - choice);
    std::vector<Value> drawn(all.begin() + weakest, all.begin() + weakest + choice);
    while (std::ssize(drawn) > count) drawn.erase(drawn.begin() + roll(drawn.size()));

    Value rivals = Value::list();
    for (const Value& person : drawn) rivals.add(rivalOf(person));
    return counted(rivals);
}

void setOut(Call& call, const char* kind, const Value& step, Value party) {
    const std::string world = step["WorldId"].text();
    spend(call, Gauge::Stamina, step["Cost"].number());
    beginBattle(call, kind, std::move(party))["world"] = world;
    call.reply["qst"] = {{"ro", 0}, {"wact", 0}};
}

// --- Challenges: one rival a match, up to the last step ---

const Rule startChallenge("challengestart/start", [](Call& call) {
    const Value& step = record("challengeevent_list2", call.request["clg"].text());
    const Value& world = openWorld(call, step["WorldId"].text(), kChallenge);
    if (call.status()["evi"] != world["EventId"])
        call.status().merge({{"evi", world["EventId"]}, {"wct", digits(0)}});
    const long wins = call.status()["wct"].number();
    require(stepAt(world["Id"], wins)["Id"] == step["Id"] && step["NextId"], "not the player's step");

    setOut(call, "challenge", step, partyOf(call, call.request["dec"].number()));
    call.status()["de"] = digits(call.request["dec"].number());
    call.notes("challenge")["at"] = call.now;
    call.reply["rvls"] = drawRivals(call, 1, wins);
});

const Rule winChallenge("challengeend/success", [](Call& call) {
    const Value battle = endBattle(call, "challenge");
    const long wins = (call.status()["wct"] += 1).number();
    call.notes("challenge")["step"] = stepAt(battle["world"], wins)["Id"];  // may lead into a league
    win(call, battle, wins, "qurlt");
});

const Rule loseChallenge("challengeend/failure", [](Call& call) { endBattle(call, "challenge"); });

const After forgetOldChallenge(kEnterGame, [](Call& call) {
    const Value& played = call.before["notes"]["challenge"]["at"];
    if (played && played.number() < eventBegin(call.status()["evi"].text())) call.status()["wct"] = digits(0);
});

// --- The towers: each one's "wins", the "rivals" of its floor, and from when they may be changed ---

Value& notesOf(Call& call, const std::string& world) {
    Value& towers = call.notes("tower");
    if (towers["at"]) towers = {{world, Value(towers)}};  // saved when there was only one
    return towers[world];
}

Value& towerOf(Call& call) {
    const Value& world = worldOfType(call.request["wid"].text(), kTower);
    Value& tower = notesOf(call, world["Id"].text());
    if (tower["at"].number() < eventBegin(world["EventId"].text())) tower = Value();
    tower["at"] = call.now;
    return tower;
}

void drawFloor(Call& call, Value& tower) {
    constexpr long kMostWaves = 4, kFloorsForAWave = 4;
    const long wins = tower["wins"].number();
    tower["rivals"] = drawRivals(call, std::min(2 + wins / kFloorsForAWave, kMostWaves), wins);
}

void tellFloor(Call& call, const Value& tower) {
    call.reply["twctop"] = {{"win", digits(tower["wins"].number())},
                            {"cha_t", digits(tower["changeFrom"].number())}};
    call.reply["rvls"] = tower["rivals"];
}

// One that is over is still listed for a while, and says so itself.
const Rule enterTower("towerchallenge/top", [](Call& call) {
    Value& tower = towerOf(call);
    if (!tower["rivals"]) drawFloor(call, tower);
    tellFloor(call, tower);
});

Value& openTowerOf(Call& call) {
    openWorld(call, call.request["wid"].text(), kTower);
    return towerOf(call);
}

const Rule changeRivals("towerchallenge/change", [](Call& call) {
    Value& tower = openTowerOf(call);
    require(call.now >= tower["changeFrom"].number(), "the rivals were changed a short while ago");
    tower["changeFrom"] = call.now + kHour;
    drawFloor(call, tower);
    tellFloor(call, tower);
});

const Rule keepParty("towerchallenge/deck", [](Call& call) {
    Value members = Value::list();
    for (const std::string& text : split(call.request["dec"].text(), ',')) {
        const long slot = chara(call, Value(text).number())["so"].number();
        require(!members.find("sid", slot), "one alien is in the party twice");
        members.add({{"did", 0}, {"sid", slot}});
    }
    call.player["dckext"]["li"] = members;
});

// Like the game, it passes over those who have left and those for whom the floor has no room.
const Rule startFloor("towerchallenge/start", [](Call& call) {
    const Value& tower = openTowerOf(call);
    const Value& step = stepAt(call.request["wid"], tower["wins"].number());
    require(tower["rivals"] && step["Id"] == call.request["evc"], "not the player's floor");
    Value party = Value::list();
    for (const Value& member : call.before["dckext"]["li"]) {
        bool isThere = call.before["chara"]["cl"].find("so", member["sid"]);
        if (isThere && long(party.size()) < step["CharaCount"].number()) party.add(member["sid"]);
    }
    require(party.size() > 0, "the party is empty");
    setOut(call, "tower", step, party);
});

// The game hears of the new floor when it comes back to the tower: its results name the one that was won.
const Rule winFloor("towerchallengeend/success", [](Call& call) {
    const Value battle = endBattle(call, "tower");
    Value& tower = notesOf(call, battle["world"].text());
    tower["rivals"] = Value();
    win(call, battle, (tower["wins"] += 1).number(), "twcres");
});

const Rule loseFloor("towerchallengeend/failure", [](Call& call) { endBattle(call, "tower"); });

}  // namespace
}  // namespace server
