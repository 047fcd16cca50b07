// Raising, awakening and selling aliens.
#include <algorithm>

#include "server/frame/verbs.h"

namespace server {
namespace {

// Works out on the server what each change to an alien costs and applies it to the player's data.
// The care rule replays the requested steps one at a time on the alien itself, because each price
// depends on the counters left by the step before. Costs gather in a Bill, which pay settles at
// the end. Awakening and selling both go through giveUp, which checks that the alien can be spared
// and hands back a copy for working out the result.
const std::string kEraser = "itm0006";
const char* const kMeals[] = {"si", "mo", "mv"};

using Bill = std::map<std::string, long>;

const Value& kindOf(const Value& one) { return record("chara_list2", one["id"].text()); }
const Value& growthOf(const Value& one) { return record("growth_list2", kindOf(one)["Growth"].text()); }

// The key joins the growth's feeding id and the element, so "3" and element 2 read the record
// "3_2".
const Value& feedingOf(const Value& one) {
    return record("feeding_list",
                  growthOf(one)["FeedingId"].text() + "_" + std::to_string(elementOf(one["id"].text())));
}

// The appetite grows in three steps.
size_t stepOf(const Value& steps, long meal) {
    // The second comparison counts as 0 or 1. With 10 and 20 at places 1 and 2, meal 9 gives step
    // 0, meal 10 step 1 and meal 20 step 2.
    return meal >= steps.at(2).number() ? 2 : meal >= steps.at(1).number();
}

void feedPersonality(Value& one, long kind, Bill& bill) {
    require(kind >= 0 && kind < 3, "no such food");
    long meal = 1;
    // All three foods share one count: after 2, 0 and 1 meals the next is number 4, whichever food
    // it is.
    for (const char* eaten : kMeals) meal += one[eaten].number();
    require(meal <= constant("eatFoodNumMax", 1), "it has eaten enough");
    const Value& feeding = feedingOf(one);
    // The items lie in groups of three steps for each food, so food 1 at step 2 is item 5.
    bill[feeding["Items"].at(kind * 3 + stepOf(feeding["Steps"], meal)).text()] +=
        curve(feeding["Curve"].text(), meal);
    one[kMeals[kind]] += 1;
}

void feedLevel(Value& one, Bill& bill) {
    const long meal = one["bl"].number() + 1;
    // The limit grows with rarity: 4 stars and a constant of 5 allow 20 meals.
    require(meal <= rarityOf(one["id"].text())["Star"].number() * constant("eatFoodNumPerRare", 1),
            "it has eaten enough");
    const Value& feeding = feedingOf(one);
    bill[feeding["SpecialItems"].at(stepOf(feeding["SpecialSteps"], meal)).text()] +=
        curve(feeding["SpecialCurve"].text(), meal);
    one["bl"] = meal;
}

void buyLevel(Value& one, Bill& bill) {
    require(one["lv"].number() < rarityOf(one["id"].text())["LevelLimit"].number(), "at its limit");
    one["lv"] += 1;
    // The curve is read at the new level, and experience already gathered lowers the price: 500
    // less 120 costs 380. What exceeds the price is dropped below, so when several levels are
    // bought only the first gets the discount.
    bill[kGold] +=
        std::max(0L, curve(kindOf(one)["ExpTableId"].text(), one["lv"].number()) - one["ep"].number());
    one["ep"] = "0";
}

// The traits behind it move up.
void release(Value& one, int slot, Bill& bill) {
    const int natives = std::max<int>(1, kindOf(one)["DNA"].size());
    // The alien's native traits fill the lowest slots and cannot be released; at least slot 0
    // counts as native.
    require(slot >= natives && slot < kTraits && !one[traitField(slot)].text().empty(), "no inherited trait");
    // Goes upward so that each trait has been copied down before its own slot is overwritten.
    for (; slot < kTraits; ++slot) one[traitField(slot)] = one[traitField(slot + 1)].text();
    bill[kEraser] += 1;
}

void pay(Call& call, const Bill& bill) {
    for (auto& [item, count] : bill) take(call, item, count);
}

// All that was done while the alien's screen was open. Its price is worked out here.
const Rule care("care", [](Call& call) {
    const Value& asked = call.request;
    Value& one = chara(call, asked["sid"].number());
    Bill bill;
    long meals = 0, levels = 0;
    for (; meals < asked["fdc"].number(); ++meals)
        feedPersonality(one, asked["f" + std::to_string(meals)].number(), bill);
    // "lb" is the level to reach, not a number of meals. The count goes on from the loop above, so
    // the deed covers both kinds of feeding.
    for (; one["bl"].number() < asked["lb"].number(); ++meals) feedLevel(one, bill);
    for (; one["lv"].number() < asked["lv"].number(); ++levels) buyLevel(one, bill);
    // Starts at the highest slot, since a release moves only the traits above it and the lower
    // ones must still match the names in the request. "dn0" stands for slot 1, and "0" leaves a
    // slot as it is.
    for (int slot = kTraits - 1; slot > 0; --slot) {
        const Value& named = asked["dn" + std::to_string(slot - 1)];
        if (named == "0") continue;
        require(named == one[traitField(slot)], "it has another trait there");
        release(one, slot, bill);
    }
    one["lc"] = digits(asked["lo"] == 1);

    // Only gold is compared with the game's figure. The lookup adds a gold entry of 0 if no level
    // was bought.
    require(asked["go"] == bill[kGold], "the levels have another price");
    pay(call, bill);
    if (meals) countDeed(call, Deed::Feed, meals);
    if (levels) countDeed(call, Deed::LevelUp, levels);
    call.send("chara");
});

const Rule resetFood("care/foodreset", [](Call& call) {
    // The next feeding counts from meal 1 again, at the first price; "bl" stays.
    for (const char* eaten : kMeals) chara(call, call.request["sid"].number())[eaten] = 0;
    call.send("chara");
});

const Rule releaseAtOnce("useitem/apply?act=itu0004", [](Call& call) {
    Bill bill;
    // The request counts from the slot after the first, like "dn" in care: 0 means slot 1.
    release(chara(call, call.request["p1"].number()), call.request["p2"].number() + 1, bill);
    pay(call, bill);
});

// Takes an alien away that the player can spare, and answers it.
Value giveUp(Call& call, long slot) {
    // A copy, because the callers still read the alien after it has been removed.
    Value one = chara(call, slot);
    require(one["lc"].number() != 1, "it is locked");
    require(!call.player["brdmcn"]["bml"].find("psid", slot), "it is breeding");
    for (const Value& deck : call.player["dck"]["dl"])
        for (auto& [place, member] : deck.members()) require(member.number() != slot, "it is in a party");
    removeChara(call, slot);
    return one;
}

const Rule awaken("samemix", [](Call& call) {
    constexpr int kWild = 2;
    // Given up before the other alien is looked up, so that no reference into the list is held
    // across the removal.
    const Value material = giveUp(call, call.request["msid"].number());
    Value& one = chara(call, call.request["ssid"].number());
    const bool isWild = kindOf(material)["SpType"] == kWild &&
                        kindOf(material)["Rare"] == kindOf(one)["Rare"] &&
                        elementOf(material["id"].text()) == elementOf(one["id"].text());
    require(material["id"] == one["id"] || isWild, "not of its kind");
    require(kindOf(one)["EvoId"].text().empty(), "it can still evolve");
    const long most = rarityOf(one["id"].text())["DnaFrameCnt"].number() + 1;
    require(one["sm"].number() < most, "it is wide awake");
    // The material brings its own awakenings and one for itself: 1 and 2 make 4. What goes beyond
    // the limit is lost.
    one["sm"] = digits(std::min(most, one["sm"].number() + material["sm"].number() + 1));
    countDeed(call, Deed::Awaken);
});

const Rule sell("chara/sell", [](Call& call) {
    constexpr int kSellOnly = 1;
    const char* const kKeepsakes[] = {"BeastAwakeItem", "InsectAwakeItem", "MachineAwakeItem",
                                      "MysteryAwakeItem"};
    const std::vector<std::string> slots = split(call.request["sids"].text(), ',');
    require(!slots.empty(), "nothing to sell");
    Bill gains;
    for (const std::string& slot : slots) {
        const Value one = giveUp(call, Value(slot).number());
        const Value& rarity = rarityOf(one["id"].text());
        // Aliens that are only for selling have a fixed price; others bring their level times the
        // rate, so level 30 at 50 gives 1500.
        gains[kGold] += kindOf(one)["SpType"] == kSellOnly
                            ? rarity["SellAlienPrice"].number()
                            : one["lv"].number() * rarity["SellPrice"].number();
        const long element = elementOf(one["id"].text()), count = growthOf(one)["ItemCntBySell"].number();
        // Elements 1 to 4 pick the keepsake by their order in the list above; any other element
        // brings gold alone.
        if (count && element >= 1 && element <= 4)
            gains[growthOf(one)[kKeepsakes[element - 1]].text()] += count;
    }
    for (auto& [item, count] : gains) call.reply["slrwd"]["rl"].add(grant(call, item, count));
    countDeed(call, Deed::SellAlien, slots.size());
});

const After firstParty("chara/update", [](Call& call) {
    constexpr int kPartyLesson = 7;
    if (isAtLesson(call, kPartyLesson)) passLesson(call, kPartyLesson);
});

}  // namespace
}  // namespace server
