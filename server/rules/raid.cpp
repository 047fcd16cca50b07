// Raids. The player's boss appears after some victories on its planet, keeps its wounds, and is beaten or
// wanders off. His friends come when he calls, and have bosses of their own.
//
// The notes: "boss" as it is sent, "helpers" (ids), "isAsked", "tracks" (victories since the last boss),
// "defeats" (by kind, in the raid with that "begin"), "calls" of friends, and "helped" (the kinds of those
// that he has answered and not been thanked for).
#include <algorithm>

#include "server/rules/battle.h"
#include "server/rules/friends.h"
#include "server/rules/ranking.h"

namespace server {
namespace {

constexpr long kRaidEvent = 9, kAllLessons = 2047;
constexpr long kVictoriesForABoss = 3, kLuckyPercent = 10;
constexpr size_t kFriendsAtMost = 3;
constexpr long kRescuerPercent = 10;  // of a boss's hit points, dealt by each
constexpr long kBondOfRescue = 20;
const std::string kFlare = "itm0020";

// The world of the raid that is on, or null.
const Value* raidWorld(const Call& call) {
    for (const Value& world : table("world_list2"))
        if (world["EventType"].number() == kRaidEvent && isOpen(call, world)) return &world;
    return nullptr;
}

const Value& kindOf(const Value& boss) { return record("raidboss_list", boss["rdb"].text()); }
std::string rankingOf(const Value& boss) {
    return record("world_list2", worldOf(kindOf(boss)["StageID"].text()))["RankingId"].text();
}
bool isAlive(const Call& call, const Value& boss) {
    return boss["hp"].number() > 0 && call.now < boss["end"].number();
}

// Between the kind's "Min..." and "Max...", by how often it was beaten.
long grown(const Value& kind, const std::string& what, long defeats) {
    const long levels = std::max(kind["MaxLevel"].number() - 1, 1L);
    const long level = std::min(defeats / std::max(kind["NeedLevelUpDestroy"].number(), 1L), levels);
    const long least = kind["Min" + what].number();
    return least + (kind["Max" + what].number() - least) * level / levels;
}
long grown(const Value& boss, const std::string& what) {
    return grown(kindOf(boss), what, boss["dc"].number());
}

Value newBoss(Call& call, const Value& kind, const Value& owner, long defeats) {
    const long hitPoints = grown(kind, "HitPoint", defeats);
    const long size =
        std::min(kind["MinSize"].number() + kind["SizeUp"].number() * defeats, kind["MaxSize"].number());
    return {{"rdb", kind["Id"]},
            {"uid", owner.text()},
            {"pop", digits((call.notes("raid")["appearances"] += 1).number())},
            {"hp", digits(hitPoints)},
            {"hpm", digits(hitPoints)},
            {"sz", digits(size)},
            {"dc", digits(defeats)},
            {"end", digits(call.now + kind["TimeLimit"].number())}};
}

std::vector<std::string> closestFriends(const Call& call) {
    std::vector<std::string> ids;
    for (const char* list : {"rfri", "fri"})
        for (const Value& somebody : call.player[list]["li"])
            if (ids.size() < kFriendsAtMost) ids.push_back(somebody["id"].text());
    return ids;
}

// --- What the game is told ---

Value ownStage(Call& call) {
    const Value& raid = call.notes("raid");
    Value helpers = Value::list();
    for (const Value& id : raid["helpers"]) helpers.add(person(call, id.text()));
    return {{"common", raid["boss"]}, {"res", raid["isAsked"].number()}, {"resFri", listOfPeople(helpers)}};
}

// The button on the home.
void showAtHome(Call& call) {
    const Value& raid = std::as_const(call.player)["notes"]["raid"];
    auto isWaiting = [&](const Value& entry) {
        return entry["res"].number() == 0 && isAlive(call, entry["common"]);
    };
    Value& home = call.player["rdhm"];
    home["pop"] = int(isAlive(call, raid["boss"]));
    home["rsc"] = int(std::ranges::any_of(raid["calls"], isWaiting));
    home["rsl"] = int(raid["helped"].size() > 0);
    home["popt"] = isAlive(call, raid["boss"]) ? raid["boss"]["end"] : digits(0);
}

// Into the ranking; the section lists the rewards that they have reached.
void score(Call& call, const std::string& ranking, long points, Value& section) {
    if (points == 0) return;
    for (const Value& reached : addPoints(call, ranking, points)) section["rwd"].add(reached);
    section["rwc"] = section["rwd"].size();
}

// --- The player's boss ---

// Answers the points for it.
long wound(Value& boss, long damage) {
    damage = std::clamp(damage, 0L, boss["hp"].number());
    boss["hp"] -= damage;
    const long whole = std::max(boss["hpm"].number(), 1L);
    return (grown(boss, "BattlePoint") * damage + whole - 1) / whole;
}

// Answers the points for it.
long countVictory(Call& call, const Value& boss) {
    call.notes("raid")["defeats"][boss["rdb"].text()] += 1;
    countDeed(call, Deed::BeatRaidBoss);
    setDailyBest(call, rankingOf(boss), boss["sz"].number());
    return grown(boss, "BonusPoint");
}

// What falls out of one of the lists of a kind.
Value draw(const Value& slots) {
    Value won = slots;
    won.removeIf([](const Value& slot) { return !chance(slot["Probability"].number()); });
    return won;
}

const After track("questend/success", [](Call& call) {
    const Value* world = raidWorld(call);
    if (!world || call.before["notes"]["battle"]["kind"] != "quest" ||
        call.before["status"]["tui"].number() != kAllLessons ||
        isAlive(call, call.before["notes"]["raid"]["boss"]))
        return;
    for (const std::string& id : split((*world)["ExtendedInfo"].text(), '|')) {
        const Value& kind = record("raidboss_list", id);
        if (kind["WorldID"] != worldOf(stageOfBattle(call)["Id"].text())) continue;
        Value& raid = call.notes("raid");
        if ((raid["tracks"] += 1).number() < kVictoriesForABoss) return;
        // Bosses grow with each defeat; those of the next raid begin small again.
        const long begin = eventBegin((*world)["EventId"].text());
        if (std::exchange(raid["begin"], begin).number() != begin) raid["defeats"] = Value();
        raid["boss"] = newBoss(call, kind, call.status()["id"], raid["defeats"][id].number());
        raid["boss"]["rt"] = int(chance(kLuckyPercent));
        raid["tracks"] = raid["isAsked"] = 0;
        raid["helpers"] = Value::list();
        call.player["rdhm"]["eve"] = (*world)["EventId"];
        call.reply["rdpp"] = ownStage(call);
        return showAtHome(call);
    }
});

const Rule start("queststart/start?raid=1", [](Call& call) {
    enum { kGo = 1, kBossGone, kTooLittleSP };
    const Value& boss = call.before["notes"]["raid"]["boss"];
    const int state = !raidWorld(call) || !isAlive(call, boss) ? kBossGone
                      : points(call, Gauge::RaidPoints) < 1    ? kTooLittleSP
                                                               : kGo;
    call.reply["rdbs"]["sta"] = state;
    if (state != kGo) return;
    require(call.request["stg"] == kindOf(boss)["StageID"], "the boss is not there");
    spend(call, Gauge::RaidPoints, 1);
    call.status()["de"] = digits(call.request["dec"].number());
    rollDrops(call, record("stage_list2", call.request["stg"].text()),
              beginBattle(call, "raid", partyOf(call, call.request["dec"].number())));
    call.reply["qhu"] = listOfPeople(Value::list());  // no strangers help here
});

const Rule end("questend/success?raid=1 questend/failure?raid=1", [](Call& call) {
    const Value battle = endBattle(call, "raid");
    Value &boss = call.notes("raid")["boss"], &result = call.reply["rdbr"];
    const long forDamage = wound(boss, boss["hp"].number() - call.request["rd_hp"].number());
    long forVictory = 0;
    if (boss["hp"].number() == 0) {
        forVictory = countVictory(call, boss);
        call.reply["qrwd"] = counted({}, "rl");
        for (const Value& drop : draw(kindOf(boss)["AddDropItem"]))
            reward(call, drop["ID"].text(), drop["Num"].number());
        const Value& stage = stageOfBattle(call);
        payOut(call, battle,
               {stage["Gold"].number() + collectDrops(call, battle), stage["Exp"].number(),
                stage["CharaExp"].number()});
    }
    const bool counts = raidWorld(call);  // a fight may outlast the raid
    result = {{"scod", digits(counts ? forDamage : 0)}, {"scob", digits(counts ? forVictory : 0)}};
    score(call, rankingOf(boss), forDamage + forVictory, result);

    Value bonds = Value::list();
    for (const Value& id : call.notes("raid")["helpers"])
        if (Value bond = forVictory ? growBond(call, id.text(), kBondOfRescue) : Value()) bonds.add(bond);
    call.reply["frbp"] = counted(bonds);
    call.reply["rdpp"] = ownStage(call);
    showAtHome(call);
});

// --- Rescues ---

const Rule callForHelp("raidevent/sendrescue", [](Call& call) {
    // A boss that has just wandered off is no fault of the player's: nobody comes, that's all.
    require(bool(call.notes("raid")["boss"]), "he has no boss");
    call.notes("raid")["isAsked"] = 1;
});

void giveForRescue(Call& call, const Value& slots, Value& news) {
    for (const Value& slot : draw(slots)) {
        grant(call, slot["ID"].text(), slot["Num"].number());
        news["r_li"].add({{"itemId", slot["ID"]}, {"param1", digits(slot["Num"].number())}});
    }
}

// Each strikes once, and stays for the player's next battles.
void letFriendsCome(Call& call, Value& news) {
    Value& raid = call.notes("raid");
    if (!raid["isAsked"].number() || raid["helpers"].size() > 0) return;
    Value& boss = raid["boss"];
    for (const std::string& id : closestFriends(call)) {
        if (!isAlive(call, boss)) return;
        raid["helpers"].add(id);
        long points = wound(boss, boss["hpm"].number() * kRescuerPercent / 100);
        const bool hasWon = boss["hp"].number() == 0;
        if (hasWon) points += countVictory(call, boss);
        news["s_li"].add({{"name", person(call, id)["na"]}, {"scr", digits(points)}, {"win", int(hasWon)}});
        score(call, rankingOf(boss), points, news);
        if (hasWon) giveForRescue(call, kindOf(boss)["AddDropItem"], news);
    }
}

void thankForRescues(Call& call, Value& news) {
    for (const Value& boss : std::exchange(call.notes("raid")["helped"], Value::list())) {
        giveForRescue(call, kindOf(boss)["RescueBonusItem"], news);
        score(call, rankingOf(boss), grown(boss, "BonusPoint"), news);
    }
}

// When the last of their bosses has gone, the friends find new ones.
void letFriendsCall(Call& call, const Value& world) {
    Value& calls = call.notes("raid")["calls"];
    calls.removeIf([&](const Value& entry) { return !isAlive(call, entry["common"]); });
    const std::vector<std::string> kinds = split(world["ExtendedInfo"].text(), '|');
    if (calls.size() > 0 || kinds.empty()) return;
    for (const std::string& id : closestFriends(call)) {
        const long place = calls.size();
        Value boss =
            newBoss(call, record("raidboss_list", kinds[place % kinds.size()]), id, /*defeats=*/place * 3);
        boss["hp"] = boss["hp"].number() * (4 - place) / 5;
        boss["end"] -= place * kHour / 4;
        calls.add({{"common", boss}, {"res", 0}});
    }
}

const Rule top("raidevent/top", [](Call& call) {
    Value& news = call.reply["rdrs"] = {{"rwc", 0}};
    const Value* world = raidWorld(call);
    if (world) letFriendsCome(call, news);
    thankForRescues(call, news);  // who has helped in time may hear of it after the end
    if (world) letFriendsCall(call, *world);
    const Value& calls = call.notes("raid")["calls"];
    Value finders = Value::list();
    for (const Value& entry : calls) finders.add(person(call, entry["common"]["uid"].text()));
    showAtHome(call);
    call.status()["dpc"] = call.player["dck"]["dl"].size();  // the game shows the power of so many decks

    Value& event = call.reply["rdev"];
    event = {{"pop", ownStage(call)},
             {"res", {{"rrco", calls.size()}, {"rrli", calls}, {"fli", listOfPeople(finders)}}}};
    for (const char* gauge : {"sp", "spm", "spu"}) event[gauge] = call.player["rdhm"][gauge];
    sendOwnRanking(call, record("world_list2", call.request["wid"].text())["RankingId"].text());
});

const Rule answerCall("raidevent/rescueapproval", [](Call& call) {
    constexpr int kAccepted = 1, kEscaped = 2, kDefeated = 3, kFatal = 4;
    Value& answer = call.reply["rdra"]["ars"] = kFatal;
    if (!raidWorld(call)) return;
    for (Value& entry : call.notes("raid")["calls"]) {
        const Value& boss = entry["common"];
        if (call.request["OwnPopList"] != "|" + boss["uid"].text() + "," + boss["pop"].text() ||
            entry["res"].number())
            continue;
        answer = isAlive(call, boss) ? kAccepted : boss["hp"].number() == 0 ? kDefeated : kEscaped;
        if (answer.number() != kAccepted) break;
        take(call, kFlare, 1);
        entry["res"] = 1;
        call.notes("raid")["helped"].add(boss);
    }
    showAtHome(call);
});

// A beginner hears of the raid when he has had all his lessons.
const After enter(kEnterGame, [](Call& call) {
    const Value* world = raidWorld(call);
    if (world && call.status()["tui"].number() == kAllLessons)
        call.player["rdhm"]["eve"] = (*world)["EventId"];
    if (call.before["notes"]["raid"]) showAtHome(call);
});

}  // namespace
}  // namespace server
