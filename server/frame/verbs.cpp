/*
 * Changes the player's data tree for the rules: items, characters, collections, gauges, ranks and
 * presents. Items pass through held and hold, and grant picks by the letters of an id whether
 * addChara, collect, the emblem list or give does the work. Gauges pass through settle, which
 * books the points that time has brought before anything reads or changes them. Counters that must
 * outlive what they counted, such as the last slot and the number of presents, are kept in the
 * notes of the call.
 */
#include "server/frame/verbs.h"

#include "server/sample/players.h"

namespace server {
namespace {

long held(Call& call, const std::string& item) {
    Value* entry = call.player["item"]["li"].find("id", item);
    return entry ? (*entry)["nu"].number() : 0;
}

void hold(Call& call, const std::string& item, long count) {
    // An item at zero loses its whole entry, its "acq" time too, so held must treat a missing
    // entry as none.
    if (count == 0) return void(call.player["item"]["li"].remove("id", item));
    call.player["item"]["li"].findOrAdd("id", item)["nu"] = count;
}

// The digits behind the three letters of an id.
long numberOf(const std::string& id) { return id.size() > 3 ? std::atol(id.c_str() + 3) : 0; }
std::string wordOf(long index) { return "f" + std::to_string(index); }

// A curve of the player's rank goes on in the next one after each hundred.
long byRank(const std::string& curves, long rank) {
    // Rank 100 is point 100 of curve 0, rank 101 is point 1 of curve 1. From 201 on the third
    // curve serves: rank 350 reads its point 150.
    long part = std::min((rank - 1) / 100, 2L);
    return curve(curves + "_000" + std::to_string(part), rank - 100 * part);
}

// Where a gauge lies: its points, and under the same key with "m" its maximum, with "u" the time of the
// count.
struct GaugePlace {
    const char *section, *key, *interval;
    // The code with which spend refuses.
    int lack;
};
// Indexed by the value of Gauge, so the rows must keep the order of that enum.
const GaugePlace kGauges[] = {
    {"status", "st", "recoverAP", kNoStamina},
    {"status", "en", "breedEnergyRecoveryTime", kNoBreedEnergy},
    {"status", "bp", "recoverBP", kNoStamina},
    {"rdhm", "sp", "recoverSP", kNoStamina},
};

// Books what has come back by now; the time towards the next point isn't lost.
Value& settle(Value& player, long now, Gauge gauge) {
    const GaugePlace& place = kGauges[static_cast<int>(gauge)];
    const std::string key = place.key;
    Value &section = player[place.section], &points = section[key], &since = section[key + "u"];
    // At least 1, since the interval is a divisor below.
    const long interval = std::max(1L, constant(place.interval));
    // Restored points may lie above the maximum. Nothing is missing then, so time neither adds to
    // them nor cuts them.
    const long missing = std::max(0L, section[key + "m"].number() - points.number());
    const long back = std::clamp((now - since.number()) / interval, 0L, missing);
    // With an interval of 300, a count from 1000 and the time 1700, two points come back and the
    // count goes on from 1600, keeping the odd 100 seconds. A full gauge starts from now, so time
    // spent full brings nothing after the next spending.
    since = digits(back == missing ? now : since.number() + back * interval);
    return points += back;
}

}  // namespace

long owned(Call& call, const std::string& item) {
    return isGem(item) ? held(call, kBoughtGem) + held(call, kFreeGem) : held(call, item);
}

void give(Call& call, const std::string& item, long count) {
    long limit = record("item_list2", item)["Limit"].number();
    require(count >= 0, "less than nothing of " + item);
    if (count == 0) return;
    // A limit of 0 or less means none but the 32-bit one. With 95 held and a limit of 99, a gift
    // of 10 ends at 99 and the rest is lost.
    hold(call, item, std::min(held(call, item) + count, limit > 0 ? limit : INT32_MAX));
    call.player["item"]["li"].findOrAdd("id", item)["acq"] = digits(call.now);
}

void take(Call& call, const std::string& item, long count) {
    // The whole sum is checked before the first pile is touched, so a refusal leaves both kinds of
    // gems as they were.
    require(count >= 0 && count <= owned(call, item), "he hasn't " + std::to_string(count) + " of " + item);
    // With 30 free and 50 bought gems, taking 40 empties the free ones and then takes 10 bought
    // ones. For other items the loop runs once.
    for (const std::string& kind : isGem(item) ? std::vector{kFreeGem, kBoughtGem} : std::vector{item}) {
        long part = std::min(count, held(call, kind));
        hold(call, kind, held(call, kind) - part);
        count -= part;
    }
}

Value& chara(Call& call, long slot) {
    Value* found = call.player["chara"]["cl"].find("so", slot);
    require(found, "nobody in slot " + std::to_string(slot), kCharaGone);
    return *found;
}

Value& addChara(Call& call, const std::string& id, long level) {
    const Value& kind = record("chara_list2", id);
    Value& all = call.player["chara"]["cl"];
    // A slot is never given twice: screens remember characters by it.
    Value& slot = call.notes("chara")["lastSlot"];
    // The note may lag behind the list. With a noted 7 and a highest slot of 12, the new character
    // gets 13.
    for (Value& other : all) slot = std::max(slot.number(), other["so"].number());
    Value& added = all.add({{"so", slot += 1},
                            {"id", id},
                            {"lv", digits(level)},
                            {"ep", "0"},
                            {"st", "1"},
                            {"lc", "0"},
                            {"pu", "1"},
                            {"sm", "0"},
                            {"gt", digits(call.now)}});
    for (size_t i = 0; i < kind["DNA"].size(); ++i) added["d" + std::to_string(i + 1)] = kind["DNA"].at(i);
    call.status()["us"] = all.size();
    collect(call, "ufc", id);
    // The deed counts just for the first character of a kind, when its bit in "lib" is new.
    if (collect(call, "lib", id)) countDeed(call, Deed::CollectAlien);
    return added;
}

void removeChara(Call& call, long slot) {
    Value &all = call.player["chara"]["cl"], &lastSlot = call.notes("chara")["lastSlot"];
    // The lookup through chara refuses an empty slot before anything has changed.
    all.remove("so", chara(call, slot)["so"]);
    // Noted here because the list no longer shows this slot: without it, addChara could give the
    // highest number again.
    lastSlot = std::max(lastSlot.number(), slot);
    call.status()["us"] = all.size();
    // A place in a deck with -1 is empty; the deck itself stays.
    for (Value& deck : call.player["dck"]["dl"])
        for (auto& [place, member] : deck.members())
            if (member == slot) member = -1;
    call.player["dckext"]["li"].remove("sid", slot);
}

const Value& rarityOf(const std::string& charaId) {
    const long rare = record("chara_list2", charaId)["Rare"].number();
    // A character's "Rare" is matched with the "Numeric" field of the rarities, not with an id.
    for (const Value& rarity : table("rare_list2"))
        if (rarity["Numeric"].number() == rare) return rarity;
    refuse(kBadRequest, charaId + " has no rarity");
}

long elementOf(const std::string& charaId) {
    // The element belongs to the base character, so the way leads from the kind through its
    // "SourceChara".
    return record("charabase_list", record("chara_list2", charaId)["SourceChara"].text())["Element"].number();
}

Value emptyMachine() {
    return {{"st", "0"},  {"psid", -1}, {"csid", -1}, {"ceid", ""},
            {"ash", "0"}, {"ht", "0"},  {"uq", ""},   {"th", "0"}};
}

void addCharaExp(Call& call, long slot, long exp) {
    Value& one = chara(call, slot);
    const std::string steps = record("chara_list2", one["id"].text())["ExpTableId"].text();
    const long limit = rarityOf(one["id"].text())["LevelLimit"].number();
    auto needed = [&] { return curve(steps, one["lv"].number() + 1); };
    // Starts from the experience already in the level. With 50 there, 100 new and steps of 60 and
    // 80, level 1 becomes 3 with 10 left. The price is paid before the level rises, since needed
    // looks at the current level.
    for (exp += one["ep"].number(); one["lv"].number() < limit && exp >= needed(); one["lv"] += 1)
        exp -= needed();
    // At the level limit the rest is dropped.
    one["ep"] = digits(one["lv"].number() < limit ? exp : 0);
}

bool hasCollected(Call& call, const std::string& section, const std::string& id) {
    // Each word holds 32 ids, one bit each: number 37 is bit 5 of "f1".
    return call.player[section][wordOf(numberOf(id) / 32)].number() >> numberOf(id) % 32 & 1;
}

bool collect(Call& call, const std::string& section, const std::string& id) {
    if (hasCollected(call, section, id)) return false;
    Value& words = call.player[section];
    const long index = numberOf(id) / 32;
    // Fills the words up to this one, so that no gap is left when a high number comes first.
    for (long i = 0; i <= index; ++i) words[wordOf(i)] = digits(words[wordOf(i)].number());
    words[wordOf(index)] |= 1L << numberOf(id) % 32;
    // The count of words in use, in whichever section this is. The maximum keeps it from shrinking
    // when a lower id follows.
    words["ufc"] = digits(std::max(words["ufc"].number(), index + 1));
    return true;
}

const Value& shipClass(Call& call) {
    long ships = 0;
    for (const Value& ship : table("spaceship_list2")) ships += hasCollected(call, "shp", ship["Id"].text());
    const Value* reached = &record("spaceshipclass_list", "ssc_0000");
    // Looks for the highest class within reach, so the order of the table doesn't matter. With
    // classes at 0, 5 and 10, seven ships earn the one at 5.
    for (const Value& next : table("spaceshipclass_list"))
        if (next["Class"].number() <= ships && next["Class"].number() > (*reached)["Class"].number())
            reached = &next;
    return *reached;
}

Value grant(Call& call, const std::string& id, long count, int type) {
    bool isNew = false;
    long slot = 0;
    if (id.starts_with("cha")) {
        // Must be asked before addChara, which enters the id in "lib" itself.
        isNew = !hasCollected(call, "lib", id);
        // Of several characters the answer names the slot of the last one.
        for (long i = 0; i < count; ++i) slot = addChara(call, id)["so"].number();
    } else if (id.starts_with("shi")) {
        isNew = collect(call, "shp", id);
        if (isNew) {
            // The new ship is already collected here, so it counts towards the class.
            call.status()["ssc"] = shipClass(call)["Id"];
            call.reply["shpcls"]["li"].add({{"id", id}});  // the game then presents it
        }
    } else if (id.starts_with("pbg")) {
        isNew = collect(call, "bg", id);
    } else if (id.starts_with("emb")) {
        isNew = !call.player["emb"]["cl"].find("id", id);
        call.player["emb"]["cl"].findOrAdd("id", id);
    } else {
        give(call, id, count);
    }
    return {{"ty", digits(type)}, {"id", id},   {"nu", digits(count)},
            {"ne", int(isNew)},   {"sl", slot}, {"rt", 0}};
}

void sendPresent(Call& call, const std::string& id, long count, const std::string& subject,
                 const std::string& text) {
    constexpr long kFirstNumber = 1000;
    // Counts presents ever sent, not those in the box, so an id isn't used again: after four
    // presents comes "pre1005".
    const long number = kFirstNumber + (call.notes("presents")["sent"] += 1).number();
    call.player["ppbl"]["ts"] = digits(call.now);
    call.player["ppbl"]["li"].addFirst({{"id", "pre" + std::to_string(number)},
                                        {"su", subject},
                                        {"tx", text},
                                        {"it", id},
                                        {"p1", digits(count)},
                                        {"rt", digits(call.now)},
                                        {"st", 0}});
}

void addExp(Call& call, long exp) {
    Value &status = call.status(), &rank = status["lv"];
    auto needed = [&] { return byRank("cv_user_exp", rank.number() + 1); };
    status["exp"] += exp;
    // One gift may raise several ranks. Unlike a character's, experience left at the highest rank
    // stays.
    while (rank.number() < constant("rankMax") && status["exp"].number() >= needed()) {
        status["exp"] -= needed();
        rank += 1;
        const long stamina = byRank("cv_user_stamina", rank.number());
        // Comes before the new maximum is set, so that the time gone by is booked against the old
        // one.
        restore(call, Gauge::Stamina, stamina);
        status["stm"] = stamina;
        status["fm"] = curve("cv_user_friend_0000", rank.number());
    }
}

long points(Call& call, Gauge gauge) {
    const char* section = kGauges[static_cast<int>(gauge)].section;
    // Settles a copy of the one section, so that merely asking changes nothing in the player.
    Value copy = {{section, call.player[section]}};
    return settle(copy, call.now, gauge).number();
}

void spend(Call& call, Gauge gauge, long points) {
    // Settling first lets points that are due by now be spent, and starts the wait of a full gauge
    // at this moment.
    Value& left = settle(call.player, call.now, gauge);
    require(points >= 0 && points <= left.number(), "too few points", kGauges[static_cast<int>(gauge)].lack);
    left -= points;
}

void restore(Call& call, Gauge gauge, long points) { settle(call.player, call.now, gauge) += points; }

// Bit n stands for step n. Step 3 is next when bits 0 to 2 are set and no others, which is 7.
bool isAtLesson(Call& call, int step) { return call.status()["tui"].number() == (1L << step) - 1; }

// For step 3 this sets bits 0 to 3, which is 15. Later steps already done keep their bits.
void passLesson(Call& call, int step) { call.status()["tui"] |= (2L << step) - 1; }

Value people(const Call& call) { return people(call.now); }

Value person(const Call& call, const std::string& id) {
    const Value all = people(call);
    require(all.find("id", id), "nobody has the id " + id, kNoSuchPlayer);
    return *all.find("id", id);
}

Value listOfPeople(Value people) {
    Value section = counted(std::move(people));
    section["bmx"] = "100";  // points from one level of a bond to the next
    return section;
}

Value counted(Value entries, const std::string& name) {
    // The game reads a count in either form of number.
    return {{"ct", entries.size()}, {name, entries ? entries : Value::list()}};
}

}  // namespace server
