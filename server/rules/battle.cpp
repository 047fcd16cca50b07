// A quest's battle: its start, going on after a defeat, and its end.
#include "server/rules/battle.h"

#include <algorithm>

namespace server {
namespace {

// Rates are multiplied in whole numbers and divided by this at the end, so 15000 means one and a
// half times. Multiplying comes first, since rate / kWhole alone would drop the fraction.
constexpr long kWhole = 10000;  // rates are in ten-thousandths
constexpr long kBestPlayerRate = 15000;
constexpr int kCheaperStages = 0, kMoreExperience = 1;  // types of campaigns
constexpr int kFirstBattleLesson = 5, kSecondBattleLesson = 8;
constexpr size_t kDropSlots = 12, kHelpersOffered = 3;

// The number is the last two characters of the id: an id ending in "07" gives 7. std::stol throws
// when they don't begin with a number, and substr throws on an id shorter than two characters.
long numberOf(const std::string& stageId) { return std::stol(stageId.substr(stageId.size() - 2)); }
// A world's progress keeps one bit for a stage, so number 7 is 1 << 7 = 128. The number must stay
// below the width of long.
long bitOf(const std::string& stageId) { return 1L << numberOf(stageId); }

// For kClearedStage the wanted value is a stage's id, for kRank the lowest level that will do. A
// type not listed here counts as met. Worlds and stages share these two columns, so both kinds of
// record can be passed.
bool meetsCondition(Call& call, const Value& worldOrStage) {
    constexpr long kClearedStage = 1, kRank = 2;
    const Value& wanted = worldOrStage["UserConditionValue"];
    switch (worldOrStage["UserCondition"].number()) {
        case kClearedStage: {
            // Looked up with find and not with progressIn, which would enter the world just
            // because somebody asked. A world without an entry means that the stage isn't cleared.
            const Value* progress = call.player["quest"]["ql"].find("wld", worldOf(wanted.text()));
            return progress && (*progress)["cl"].number() & bitOf(wanted.text());
        }
        case kRank:
            return call.status()["lv"].number() >= wanted.number();
        default:
            return true;
    }
}

// The shares are percentages, taken from the lot one after another until it falls below zero. With
// shares 50, 30 and 20 and a lot of 65, the first leaves 15 and the second goes below zero, so the
// answer is route 1, counted from 0.
long rollRoute(const Value& stage) {
    long lot = roll(100), route = 0;
    for (const Value& share : stage["WaveProbability"]) {
        if ((lot -= share.number()) < 0) return route;
        ++route;
    }
    // Reached when the shares add up to less than 100 and the lot lies beyond them, or when there
    // are none: the first route is taken.
    return 0;
}

void offerHelpers(Call& call) {
    Value strangers = people(call);
    strangers.removeIf([&](const Value& person) {
        const Value& player = call.player;
        return player["fri"]["li"].find("id", person["id"]) || player["rfri"]["li"].find("id", person["id"]);
    });
    // Takes people out at random until three are left. A shorter list stays as it is.
    while (strangers.size() > kHelpersOffered)
        strangers.remove("id", strangers.at(roll(strangers.size()))["id"]);
    call.reply["qhu"] = listOfPeople(strangers);
}

// A friend who has helped rests until he has played again.
void thankHelper(Call& call) {
    // The request names the helper in "hp". A stranger stands in neither list, so nothing is noted
    // for him. The time in "lh" is one of the three that friendsPlayOn in breeding.cpp looks at.
    for (const char* list : {"fri", "rfri"}) {
        if (!call.before[list]["li"].find("id", call.request["hp"])) continue;
        (*call.player[list]["li"].find("id", call.request["hp"]))["lh"] = digits(call.now);
    }
}

// For a victory, for one without a loss, and for a quick one. All three bring the stage's special reward.
void awardStars(Call& call, const Value& stage, Value& result) {
    enum { kNotMet, kMetNow, kMetBefore };
    // In the order of the stars. The first is simply true because this runs after a victory. "sp"
    // counts in thousandths of the table's unit: a SpeedTime of 90 allows up to 90000.
    const bool met[] = {true, call.request["aa"].number() != 0,
                        call.request["sp"].number() <= stage["SpeedTime"].number() * 1000};
    const std::string id = stage["Id"].text();
    int stars = 0, newStars = 0;
    for (int i = 0; i < 3; ++i) {
        // The stars' bits are numbered from 0, "c0" to "c2", but the result's fields from 1, "s1"
        // to "s3".
        Value& bits = progressIn(call, worldOf(id))["c" + std::to_string(i)];
        // An earlier star counts even if this battle missed its condition, so stars can be
        // gathered over several victories.
        int state = bits.number() & bitOf(id) ? kMetBefore : met[i] ? kMetNow : kNotMet;
        if (state == kMetNow) bits |= bitOf(id);
        result["s" + std::to_string(i + 1)] = state;
        stars += state != kNotMet;
        newStars += state == kMetNow;
    }
    result["cid"] = stage["CompRewardId"].text();
    result["cnu"] = stage["CompRewardNum"].number();
    // Needs all three stars and at least one of them new, so the reward comes with the battle that
    // completes the set. Two old stars and one new give 3 and 1, and it is granted; on the next
    // victory newStars is 0.
    if (stars == 3 && newStars > 0 && stage["CompRewardId"])
        grant(call, stage["CompRewardId"].text(), stage["CompRewardNum"].number());
}

// The luckier the leader, the likelier it finds something more.
void tryLuck(Call& call, const Value& stage, const Value& battle) {
    // The leader is the first of the party as it was noted at the start of the battle.
    const Value leader = chara(call, battle["party"].at(0).number());
    Value bonuses = Value::list();
    size_t prizes = stage["LuckID"].size();
    // The stage's percentage and the leader's "pu" are added: 5 and 20 make a chance of 25
    // percent. The test for prizes comes first, so that the roll below has something to choose
    // from.
    if (prizes > 0 && chance(stage["LuckProbability"].number() + leader["pu"].number())) {
        const std::string prize = stage["LuckID"].at(roll(prizes)).text();
        Value found = Value::list({grant(call, prize, 1, prize.starts_with("cha"))});
        bonuses.add({{"na", call.status()["na"]},
                     {"ca", leader["id"]},
                     {"lu", leader["pu"].number()},
                     {"irw", 1},
                     {"rwd", counted(found, "rl")}});
    }
    // Written without a find as well, then with an empty list.
    call.reply["qlr"] = counted(bonuses);
}

// The best running campaign counts, they don't add up: 120 points under rates of 12000 and 15000
// become 120 * 15000 / 10000 = 180. Starting at kWhole keeps a campaign from lowering the
// experience.
long experienceOf(const Call& call, const Value& stage) {
    long rate = kWhole;
    for (const Value* campaign : campaigns(call, kMoreExperience))
        rate = std::max(rate, (*campaign)["Value"].number());
    return stage["Exp"].number() * rate / kWhole;
}

// Two steps of the first tutorial end with a battle.
void passBattleLesson(Call& call) {
    for (int lesson : {kFirstBattleLesson, kSecondBattleLesson})
        if (isAtLesson(call, lesson)) return passLesson(call, lesson);
}

const Rule start("queststart/start", [](Call& call) {
    const std::string id = call.request["stg"].text();
    const Value& stage = record("stage_list2", id);
    require(stage["Type"].number() == 0, id + " is a story");
    requireOpen(call, stage);
    // Campaigns are looked up for the stage as well as for its world.
    spend(call, Gauge::Stamina, staminaCost(call, stage["Cost"].number(), {id, worldOf(id)}));
    call.status()["de"] = digits(call.request["dec"].number());
    progressIn(call, worldOf(id))["pl"] |= bitOf(id);

    // The party is noted as slots here, and the end pays those slots, whatever happens to the deck
    // in between. The drops are settled now, too, and go into the notes that beginBattle returns.
    rollDrops(call, stage, beginBattle(call, "quest", partyOf(call, call.request["dec"].number())));
    offerHelpers(call);
});

const Rule goOn("questcontinue", [](Call& call) {
    // The lowest bit of "Attribute" marks a stage that can be continued. The notes stay untouched,
    // so the battle goes on with the same party and drops.
    require(call.before["notes"]["battle"]["stage"] && stageOfBattle(call)["Attribute"].number() & 1,
            "no battle that can be continued");
    payFor(call, "itu0013");
});

const Rule succeed("questend/success", [](Call& call) {
    // Taking the notes comes first: it refuses the request when no quest is going on, and hands
    // over what rollDrops settled. From here on stageOfBattle finds the stage in the state before
    // the request.
    const Value battle = endBattle(call, "quest");
    const Value& stage = stageOfBattle(call);
    bool isFirst = clearStage(call, stage);
    // The two lists run in parallel and each entry has its own roll, so a victory can bring
    // several of these rewards or none.
    for (size_t i = 0; i < stage["ClearId"].size(); ++i)
        if (chance(stage["ClearProbability"].at(i).number()))
            reward(call, stage["ClearId"].at(i).text(), 1, Found::Cleared);
    long gold = stage["Gold"].number() + collectDrops(call, battle);
    Value& result = payOut(call, battle, {gold, experienceOf(call, stage), stage["CharaExp"].number()});
    // Has to follow payOut, which replaces the whole section.
    if (isFirst) result["ne"] = stage["NextStage"].text();
    awardStars(call, stage, result);
    tryLuck(call, stage, battle);

    // What the gauge lacks to its maximum, and 0 if it holds more than that. With a maximum of 10,
    // 8 points and a stage that restores 5, the player gets 2 and is told 2.
    long room = std::max(call.status()["enm"].number() - points(call, Gauge::BreedEnergy), 0L);
    result["br"] = digits(std::min(stage["HeelBreed"].number(), room));
    if (result["br"].number() > 0) restore(call, Gauge::BreedEnergy, result["br"].number());
    call.status()["qcc"] += 1;
    countDeed(call, Deed::ClearQuest, 1, stage["Id"].text());
    thankHelper(call);
    passBattleLesson(call);
});

const Rule fail("questend/failure", [](Call& call) {
    // The returned notes are dropped, and with them the gold and items rolled at the start. The
    // stamina isn't given back, and the helper rests as after a victory.
    endBattle(call, "quest");
    thankHelper(call);
});

// The map shows whatever is open, so conditions are looked at here; one that is met later opens its stage or
// planet when the game is entered again.
void openWhatFollows(Call& call, const Value& stage) {
    auto mayEnter = [&](const std::string& world) {
        return meetsCondition(call, record("world_list2", world));
    };
    const std::string next = stage["NextStage"].text(), world = stage["NextWorld"].text();
    const Value* nextStage = findRecord("stage_list2", next);
    // A stage in another world needs that world's condition as well as its own. Without a next
    // stage the record is null and nothing opens.
    if (nextStage && mayEnter(worldOf(next)) && meetsCondition(call, *nextStage))
        progressIn(call, worldOf(next))["op"] |= bitOf(next);
    // Called for its effect: it enters the world with its first stages. A world entered before
    // stays as it is.
    if (!world.empty() && mayEnter(world)) progressIn(call, world);
}

// What has come into the game since he cleared the one before, or what he may enter by now.
const After openNewStages(kEnterGame, [](Call& call) {
    for (const Value& stage : table("stage_list2")) {
        const std::string id = stage["Id"].text();
        const Value* progress = call.player["quest"]["ql"].find("wld", worldOf(id));
        // Going through stages that were handled earlier does no harm, as setting a bit again
        // changes nothing. The entry is looked up anew each time round, because openWhatFollows
        // may add to the list.
        if (progress && (*progress)["cl"].number() & bitOf(id)) openWhatFollows(call, stage);
    }
});

}  // namespace

// --- Stages ---

std::string worldOf(const std::string& stageId) { return "wrd" + stageId.substr(3, stageId.size() - 5); }

Value& progressIn(Call& call, const std::string& worldId) {
    Value& worlds = call.player["quest"]["ql"];
    if (Value* known = worlds.find("wld", worldId)) return *known;
    const Value& world = record("world_list2", worldId);
    // The number of stages open from the start; 0 stands for the whole world.
    long open =
        world["InitStageInfo"].number() ? world["InitStageInfo"].number() : world["StageMax"].number();
    // Sets the bits 1 to open and leaves bit 0 clear, as stages count from 1: for 3 stages (2 <<
    // 3) - 2 = 14, the bits 1, 2 and 3.
    Value& progress = worlds.add({{"wld", worldId}, {"op", digits((2L << open) - 2)}});
    // "tl" is a time and not a set of bits. At 0 it lies before every time requireOpen compares it
    // with, so the world has no ticket yet.
    for (const char* bits : {"pl", "cl", "tl", "c0", "c1", "c2"}) progress[bits] = digits(0);
    return progress;
}

long staminaCost(const Call& call, long cost, const std::vector<std::string>& targets) {
    constexpr long kAllLessons = 2047;  // a beginner pays in full
    if (call.before["status"]["tui"].number() != kAllLessons) return cost;
    long rate = kWhole;
    for (const Value* campaign : campaigns(call, kCheaperStages, targets))
        rate = std::min(rate, (*campaign)["Value"].number());
    // Rounds up: a cost of 5 at a rate of 5000 is (25000 + 9999) / 10000 = 3. Among several
    // campaigns the lowest rate wins.
    return (cost * rate + kWhole - 1) / kWhole;
}

void requireOpen(Call& call, const Value& stage) {
    const std::string id = stage["Id"].text();
    const Value& world = record("world_list2", worldOf(id));
    // Stories are told while an event is announced, too, and of one that was begun in time the end is heard.
    constexpr long kReadingTime = 30 * 60;
    const bool isStory = stage["Type"].number() != 0;
    const bool isPrologue = isStory && world["EventId"] && call.now < eventBegin(world["EventId"].text());
    // Asking whether the event was on half an hour ago lets a story through for that long after
    // the end. For a battle this is simply now.
    const long begun = isStory ? call.now - kReadingTime : call.now;
    require(isOpen(call, world) || isOpen(world, begun) || isPrologue,
            id + " belongs to an event that is not on", kMapClosed);
    const Value& progress = progressIn(call, worldOf(id));
    require(!world["MapItem"] || progress["tl"].number() >= begun, id + " needs its ticket", kNeedsMap);
    // The bit alone isn't enough: progressIn opens a world's first stages without looking at their
    // conditions.
    require(progress["op"].number() & bitOf(id) && meetsCondition(call, world) && meetsCondition(call, stage),
            id + " is not open");
}

bool clearStage(Call& call, const Value& stage) {
    const std::string id = stage["Id"].text();
    Value& progress = progressIn(call, worldOf(id));
    // Has to be read before the bit is set below.
    bool isFirst = !(progress["cl"].number() & bitOf(id));
    progress["pl"] |= bitOf(id);
    progress["cl"] |= bitOf(id);
    // Comes after the bit is set, since the condition of what follows may be this very stage. It
    // may also add a world to the list that `progress` points into, so `progress` isn't used after
    // it.
    openWhatFollows(call, stage);

    if (!call.reply["qrwd"]) call.reply["qrwd"] = counted({}, "rl");
    for (size_t i = 0; isFirst && i < stage["OneTimeRewardId"].size(); ++i)
        reward(call, stage["OneTimeRewardId"].at(i).text(), stage["OneTimeRewardNum"].at(i).number(),
               Found::FirstCleared);
    return isFirst;
}

// --- One battle ---

Value partyOf(Call& call, long deck) {
    const Value& decks = call.player["dck"]["dl"];
    // The number comes from the request, so it is checked before it serves as an index.
    require(deck >= 0 && deck < static_cast<long>(decks.size()), "no such deck");
    Value party = Value::list();
    // The order of the places is kept, and a negative slot is an empty place. The first one found
    // becomes the leader in tryLuck.
    for (const char* place : {"s1", "s2", "s3"})
        if (long slot = decks.at(deck)[place].number(); slot >= 0) party.add(chara(call, slot)["so"]);
    require(party.size() > 0, "the deck is empty");
    return party;
}

Value& beginBattle(Call& call, const std::string& kind, Value party) {
    // Replaces the notes of a battle that was never ended. The reference leads into the player's
    // notes, so what rollDrops merges into it is kept.
    return call.notes("battle") = Value{{"kind", kind}, {"party", std::move(party)}};
}

void rollDrops(Call& call, const Value& stage, Value& battle) {
    long route = rollRoute(stage), gold = stage["DropGold"].number();
    Value found = Value::list(), counts = Value::list(), waves = Value::list();
    // The game gets twelve flags even if the table lists fewer drops; the missing ones are 0.
    for (size_t slot = 0; slot < kDropSlots; ++slot) {
        bool drops = slot < stage["DropId"].size() && chance(stage["DropProbability"].at(slot).number());
        counts.add(int(drops));
        if (drops) found.add({{"id", stage["DropId"].at(slot)}, {"nu", 1}});
    }
    // Routes count from 0 and the table's columns from 1: route 0 reads "WaveId1".
    for (const Value& waveId : stage["WaveId" + std::to_string(route + 1)]) {
        Value& flags = waves.add(Value::list());
        for (const Value& set : record("enemywave_list", waveId.text())["Sets"]) {
            constexpr long kChance = 60;  // the tables have none for these
            bool drops = set["DropId"] && chance(kChance);
            flags.add(int(drops));
            if (drops) found.add({{"id", set["DropId"]}, {"nu", set["DropCount"]}});
            // Gold comes from each set of enemies, whether or not it drops an item.
            gold += set["DropGold"].number();
        }
    }
    battle.merge({{"stage", stage["Id"]}, {"gold", gold}, {"drops", found}});
    call.reply["qst"] = {
        {"ro", route}, {"wact", waves.size()}, {"wa", waves}, {"drct", counts.size()}, {"dr", counts}};
}

Value endBattle(Call& call, const std::string& kind) {
    require(call.notes("battle")["kind"] == kind, "no battle of the kind " + kind + " is going on");
    for (const std::string& seen : split(call.request["fnd"].text(), ','))
        if (findRecord("chara_list2", seen)) collect(call, "ufc", seen);
    // Empties the notes while handing them over, so the same battle can't be ended twice.
    return std::exchange(call.notes("battle"), Value());
}

const Value& stageOfBattle(const Call& call) {
    // A starting battle has its stage in the new notes, which go before those of an older one.
    // Once endBattle has taken them, the state before the request still has it.
    const Value& begun = call.player["notes"]["battle"]["stage"];
    return record("stage_list2", (begun ? begun : call.before["notes"]["battle"]["stage"]).text());
}

void payFor(Call& call, const std::string& use) {
    const Value& payments = record("useitem_list", use);
    for (size_t i = 0; i < payments["Item"].size(); ++i) {
        // The place of the item in the list also picks its price from "Count".
        if (payments["Item"].at(i) == call.request["itm"])
            return take(call, payments["Item"].at(i).text(), payments["Count"].at(i).number());
    }
    refuse(kBadRequest, use + " is not paid with " + call.request["itm"].text());
}

// --- What a victory brings ---

void reward(Call& call, const std::string& id, long count, Found how) {
    Value entry = grant(call, id, count, /*type=*/id.starts_with("cha"));
    entry["rt"] = static_cast<int>(how);
    Value& list = call.reply["qrwd"];
    list["rl"].add(entry);
    // The count is written anew after each entry, so it agrees with the list however many rewards
    // a request brings.
    list["ct"] = digits(list["rl"].size());
}

long collectDrops(Call& call, const Value& battle) {
    for (const Value& drop : battle["drops"]) reward(call, drop["id"].text(), drop["nu"].number());
    // The gold is only answered, not given. The caller passes it on to payOut, which gives it.
    return battle["gold"].number();
}

Value& payOut(Call& call, const Value& battle, Earnings earnings, const std::string& section) {
    give(call, kGold, earnings.gold);
    addExp(call, earnings.exp);
    Value& result = call.reply[section];
    result = {{"gol", digits(earnings.gold)},
              {"ex", digits(earnings.exp)},
              {"mvr", digits(kBestPlayerRate)},
              {"exNum", battle["party"].size()}};
    long position = 0;
    for (const Value& slot : battle["party"]) {
        // "mv" counts from 1 among the noted slots, without the deck's empty places. With 0 nobody
        // is the best. For a charaExp of 300 the best gets 300 * 15000 / 10000 = 450, the others
        // 300.
        bool isBest = ++position == call.request["mv"].number();
        long exp = earnings.charaExp * (isBest ? kBestPlayerRate : kWhole) / kWhole;
        addCharaExp(call, slot.number(), exp);
        result["ex" + std::to_string(position)] = digits(exp);
    }
    return result;
}

}  // namespace server
