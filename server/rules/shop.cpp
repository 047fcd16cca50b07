// The shop: gold, spaceships, variety goods, recoveries and more room.
#include "server/frame/verbs.h"
#include "server/sample/players.h"

namespace server {
namespace {

// --- Paying ---

// A request says what the player holds. The last purchase again, from before it was paid, means that its
// reply was lost: he is told how things stand and pays nothing.
bool isRepeated(Call& call) {
    const Value& asked = call.request;
    const std::string item = asked["itm"].text();
    // With gems, "tc" and "tc2" together make what he believes he holds; with anything else "tc"
    // alone does.
    const long believed = asked["tc"].number() + (isGem(item) ? asked["tc2"].number() : 0);
    // The three ids cover all users of this check: "sid" for gold and ships, "gi" for variety
    // goods, "act" for use-items. The amount he believed is part of the order, so buying the same
    // thing again after a reply makes a different order.
    const Value order =
        asked["sid"].text() + asked["gi"].text() + asked["act"].text() + " " + std::to_string(believed);
    const bool isLast = std::exchange(call.notes("shop")["lastOrder"], order) == order;
    // Say he held 10 and paid 3, and the same order comes again with 10: he owns 7, so it was paid
    // and is not carried out again. If he still owns 10, nothing was paid and the order goes
    // ahead.
    if (!isLast || believed == owned(call, item)) return false;
    call.send("*");
    return true;
}

// Never more than the player was shown.
void pay(Call& call, const std::string& item, long price) {
    // The price shown comes in "citm" or, without that, in "itc". It has to equal the price
    // exactly, so a lower one is refused as well.
    const Value& shown = call.request["citm"] ? call.request["citm"] : call.request["itc"];
    require(call.request["itm"] == item && shown == price,
            "the price is " + std::to_string(price) + " of " + item);
    take(call, item, price);
    countDeed(call, Deed::Buy);
}

// A record without "Enable" reads as 0 and is not on sale.
void requireOnSale(const Call& call, const Value& goods) {
    require(goods["Enable"].number() > 0 && isOpen(call, goods), goods["Id"].text() + " is not on sale");
}

// A limit of 0, or none, means no limit. With a limit of 3 the counts 0, 1 and 2 pass and the
// fourth purchase is refused. Gold and variety goods share the list "buc" with the details of the
// gacha, so their ids must differ.
void countPurchase(Call& call, const Value& goods) {
    const long limit = goods["LimitCount"].number();
    Value& bought = call.player["buc"]["li"].findOrAdd("id", goods["Id"])["ct"];
    require(limit <= 0 || bought.number() < limit, goods["Id"].text() + " is sold out");
    bought += 1;
}

// Refuses what the player couldn't keep.
void deliver(Call& call, const std::string& id, long count) {
    // Only what is in item_list2 has a limit: with 95 owned and a limit of 99, 10 more are
    // refused.
    if (const Value* item = findRecord("item_list2", id))
        require(owned(call, id) + count <= (*item)["Limit"].number(), "too many of " + id);
    // Whether it is new is known only from the answer of `grant`, so this check has to follow it.
    // Ids with "itm" or "cha" may be held more than once.
    const bool isNew = grant(call, id, count)["ne"].number();
    require(isNew || id.starts_with("itm") || id.starts_with("cha"), "he has " + id + " already");
}

// --- Gold and spaceships ---

const Rule buyGold("shop", [](Call& call) {
    if (isRepeated(call)) return;
    const Value& goods = record("shopgold_list2", call.request["sid"].text());
    requireOnSale(call, goods);
    countPurchase(call, goods);
    pay(call, kFreeGem, goods["Cost"].number());
    deliver(call, kGold, goods["GainCount"].number());
    // "BonusId" and "BonusCount" go together by position. A bonus goes straight to `grant`, so
    // neither the limit nor the check for duplicates in `deliver` applies to it.
    for (size_t i = 0; i < goods["BonusId"].size(); ++i)
        grant(call, goods["BonusId"].at(i).text(), goods["BonusCount"].at(i).number());
});

// Purchases aren't counted here: it is `deliver` that refuses a ship he has.
const Rule buyShip("shop/ship", [](Call& call) {
    if (isRepeated(call)) return;
    const Value& goods = record("shopship_list2", call.request["sid"].text());
    requireOnSale(call, goods);
    pay(call, kGold, goods["Cost"].number());
    deliver(call, goods["Spaceship"].text(), 1);
    for (const Value& bonus : goods["Bonus"]) grant(call, bonus["Id"].text(), bonus["Count"].number());
});

// --- Variety goods ---

bool isRandom(const Value& lineup) { return lineup["Group"] == 1; }

// The file is read anew at each call. Without one the lineup is empty, but a file that is no JSON
// ends the program.
Value goodsOf(const Value& lineup) {
    auto file = readJson(ownFile("../content/json/shop/variety/" + lineup["Variety"].text() + ".json"));
    return file ? (*file)["records"] : Value::list();
}

// Some goods of each random lineup, for the rest of the day. Their limits begin anew.
void drawLineups(Call& call) {
    constexpr size_t kGoodsADay = 5;
    Value lineups = Value::list();
    for (const Value& lineup : table("shoplineup_list")) {
        if (!isRandom(lineup)) continue;
        Value drawn = Value::list();
        // All goods of the lineup lose their counts, not only those that are drawn. Then one after
        // another is struck out by chance until five are left; a lineup of five or fewer stays
        // whole.
        for (const Value& goods : goodsOf(lineup)) {
            drawn.add({{"id", goods["Id"]}});
            call.player["buc"]["li"].remove("id", goods["Id"]);
        }
        while (drawn.size() > kGoodsADay) drawn.remove("id", drawn.at(roll(drawn.size()))["id"]);
        lineups.add(counted(drawn))["id"] = lineup["Id"];
    }
    call.player["usl"] = counted(lineups);
    call.player["usl"]["ts"] = digits(call.now);
    // The end of this day, "ne", is what `lineupsAreOld` goes by.
    call.player["svr"] = {{"be", digits(dayBegin(call.now))}, {"ne", digits(dayBegin(call.now) + kDay)}};
}

// For a player without a draw "ne" reads as 0, so his first visit draws too.
bool lineupsAreOld(Call& call) { return call.now >= call.player["svr"]["ne"].number(); }

const Rule enterShop("shopvariety", [](Call& call) {
    if (lineupsAreOld(call)) drawLineups(call);
    for (const char* section : {"usl", "svr"}) call.send(section);
});

// Answers a copy, because the list it is found in ends with the loop. The same goods may stand in
// several lineups; one that is closed doesn't keep a later one from selling them.
Value findOnSale(Call& call, const Value& id) {
    for (const Value& lineup : table("shoplineup_list")) {
        const Value all = goodsOf(lineup);
        const Value* goods = all.find("Id", id);
        if (!goods || (*goods)["Enable"].number() <= 0 || lineup["Enable"].number() <= 0 ||
            !isOpen(call, lineup))
            continue;
        const Value* drawn = call.player["usl"]["li"].find("id", lineup["Id"]);
        // A fixed lineup sells all its goods, a random one only what was drawn for him today.
        // After the day's end these are refused until `enterShop` has drawn again.
        if (!isRandom(lineup) || (!lineupsAreOld(call) && drawn && (*drawn)["li"].find("id", id)))
            return *goods;
    }
    refuse(kBadRequest, id.text() + " is not on sale");
}

const Rule exchange("shopvariety/exchange", [](Call& call) {
    if (isRepeated(call)) return;
    const Value goods = findOnSale(call, call.request["gi"]);
    countPurchase(call, goods);
    pay(call, goods["ExpendableId"].text(), goods["ExpendableCount"].number());
    deliver(call, goods["ProductId"].text(), goods["ProductCount"].number());
});

// --- What belongs to an event can be bought anew when that comes again ---

const After renewLimits(kLogIn, [](Call& call) {
    // The login before this one. An event that begins at 1000 renews the limits for a login at
    // 1100 after one at 900, but not for the next, when `last` is 1100.
    const long last = call.before["status"]["li"].number();
    auto hasBegun = [&](const Value& record) {
        const std::string event = record["EventId"].text();
        return !event.empty() && last < eventBegin(event) && eventBegin(event) <= call.now;
    };
    // All three loops clear entries of this one list, each by the ids of its own table.
    Value& counts = call.player["buc"]["li"];
    for (const Value& goods : table("shopgold_list2"))
        if (hasBegun(goods)) counts.remove("id", goods["Id"]);
    for (const Value& lineup : table("shoplineup_list"))
        for (const Value& goods : hasBegun(lineup) ? goodsOf(lineup) : Value())
            counts.remove("id", goods["Id"]);
    // A detail names no event itself; that of its gacha counts.
    for (const Value& detail : table("gachadetail_list2"))
        if (hasBegun(record("gacha_list2", detail["GachaId"].text()))) counts.remove("id", detail["Id"]);
});

// --- Recoveries and more room: what is asked for is a record of the use-items ---

// `effect` gets the record's "Value".
template <void (*effect)(Call&, long value)>
void use(Call& call) {
    if (isRepeated(call)) return;
    const Value& useItem = record("useitem_list", call.request["act"].text());
    // "Item" and "Count" are parallel lists: if he pays with the second item, `way` is 1 and the
    // second count is the price. Without a match `way` ends at the size and the request is
    // refused.
    size_t way = 0;
    while (way < useItem["Item"].size() && useItem["Item"].at(way) != call.request["itm"]) ++way;
    require(way < useItem["Item"].size(), "it isn't paid with " + call.request["itm"].text());
    pay(call, useItem["Item"].at(way).text(), useItem["Count"].at(way).number());
    effect(call, useItem["Value"].number());
}

// A whole bar on top of what is left.
void addBar(Call& call, Gauge gauge, long maximum) {
    // Only a bar below its maximum can be refilled, but the result may exceed it: 30 of 50 become
    // 80, and the next refill has to wait until fewer than 50 are left.
    require(points(call, gauge) < maximum, "it is full", kStaminaFull);
    restore(call, gauge, maximum);
}
// The amount is the player's own maximum, so the "Value" of the record is ignored, here and for
// the breed energy.
void addStamina(Call& call, long) { addBar(call, Gauge::Stamina, call.status()["stm"].number()); }
void addBreedEnergy(Call& call, long) { addBar(call, Gauge::BreedEnergy, call.status()["enm"].number()); }

void addRaidPoints(Call& call, long value) {
    // `isOpen` wants a record, so one is made up that holds only the event of his raid.
    require(isOpen(call, {{"EventId", call.player["rdhm"]["eve"]}}), "the raid is over", kMapClosed);
    // Unlike a bar, these points stop at the maximum: with 8 of 10 left, a value of 5 adds 2.
    const long missing = call.player["rdhm"]["spm"].number() - points(call, Gauge::RaidPoints);
    require(missing > 0, "it is full", kStaminaFull);
    restore(call, Gauge::RaidPoints, std::min(value, missing));
}

// Adds first and checks the sum, which may just reach the limit: at 45 of 50, 5 more pass and 6
// are refused.
void addRoom(Value& bought, long value, const char* limit) {
    require((bought += value).number() <= constant(limit, 1), "no more room can be bought");
}
void addAlienSlots(Call& call, long value) { addRoom(call.status()["bms"], value, "alienFramePurchaseMax"); }
void addFriendSlots(Call& call, long value) {
    addRoom(call.status()["bfm"], value, "friendFramePurchaseMax");
}

// The number of the machine comes from the table below, not from the record. `find` compares it
// with the text in "mid" by its digits.
template <long number>
void addMachine(Call& call, long) {
    Value& machines = call.player["brdmcn"]["bml"];
    require(!machines.find("mid", number), "he has that machine");
    Value machine = emptyMachine();
    machine["mid"] = digits(number);
    machines.add(machine);
}

// The name of each rule includes the "act" that it answers, and that picks the effect. `use` still
// looks up the record by "act", so the two raid items share a rule and each takes price and value
// from its own record.
const Rule uses[] = {
    {"useitem/apply?act=itu0001", use<addBreedEnergy>},
    {"useitem/apply?act=itu0002", use<addStamina>},
    {"useitem/apply?act=itu0005", use<addAlienSlots>},
    {"useitem/apply?act=itu0006", use<addFriendSlots>},
    {"useitem/apply?act=itu0007", use<addMachine<2>>},
    {"useitem/apply?act=itu0008", use<addMachine<3>>},
    {"useitem/apply?act=itu0009", use<addMachine<4>>},
    {"useitem/apply?act=itu0010", use<addMachine<5>>},
    {"useitem/apply?act=itu0016 useitem/apply?act=itu0017", use<addRaidPoints>},
};

}  // namespace
}  // namespace server
