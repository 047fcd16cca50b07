// Two aliens meet, and an egg lies in a machine. What will hatch from it is settled here, and kept in the
// notes "eggs" under the machine's id: {"child": its entry in the list of aliens, "partner": {"id",
// "alien"}}.
#include <cmath>

#include "server/frame/verbs.h"
#include "server/rules/friends.h"

namespace server {
namespace {

// What the game reads in "st" of the section "breed". kBred comes with an egg, the others without
// one.
enum Response { kBred = 0, kAlienGone = 1, kNobody = 2, kNotYet = 3 };

constexpr long kRipeningPerStar = kHour / 2;
constexpr long kSpecialChance = 30, kCrossChance = 30, kInheritChance = 60;  // percent
const std::string kSpecialChild = "cha0154";
constexpr int kRecommendLesson = 2, kShakeLesson = 9;

const Value& kindOf(const Value& id) { return record("chara_list2", id.text()); }

// The partner's alien is the entry of type 0. It is answered as a copy, so it stays the same
// whatever happens to the friend's entry.
Value helperOf(const Value& somebody) {
    const Value* helper = somebody["cli"].find("ty", 0);
    require(helper, "the partner has no alien", kBreedFailed);
    return *helper;
}

// The list of friends in which somebody stands; null for a stranger.
const char* friendListOf(const Call& call, const Value& id) {
    // The order matters for somebody who stands in both lists: "rfri" is found first, and feeOf
    // then takes that list's rate.
    for (const char* list : {"rfri", "fri"})
        if (call.player[list]["li"].find("id", id)) return list;
    return nullptr;
}

// The pointer leads into the player's own list, so what is written through it is kept. It is null
// for a stranger.
Value* findFriend(Call& call, const Value& id) {
    const char* list = friendListOf(call, id);
    return list ? call.player[list]["li"].find("id", id) : nullptr;
}

// --- The child ---

bool isSpecialPair(const Call& call, const Value& a, const Value& b) {
    // The pair fits in either order. A lot that isn't open now is passed over, as a later one may
    // name the same pair.
    for (const Value& lot : table("specialbreedlot_list")) {
        const bool fits =
            (lot["CharaId1"] == a && lot["CharaId2"] == b) || (lot["CharaId1"] == b && lot["CharaId2"] == a);
        if (fits && isOpen(call, lot)) return true;
    }
    return false;
}

// The first case that fits decides: a special pair with its 30 percent, then parents of different
// elements, then the two ways to evolve, and last the player's own kind. `own` and `partner`
// aren't alike here: evolving looks at the player's alien alone.
Value kindOfChild(const Call& call, const Value& own, const Value& partner) {
    const Value &id = own["id"], &kind = kindOf(id), &rarity = rarityOf(id.text());
    if (isSpecialPair(call, id, partner["ch"]) && chance(kSpecialChance)) return kSpecialChild;
    // This case returns in both outcomes, so parents of different elements don't lead to an
    // evolution. The other kind needs an "Assign" of 0 and luck.
    if (elementOf(id.text()) != elementOf(partner["ch"].text()))
        return kind["Assign"].number() == 0 && chance(kCrossChance) ? kindOf(partner["ch"])["SourceChara"]
                                                                    : id;
    if (kind["EvoId"] && own["lv"].number() >= rarity["LevelLimit"].number()) return kind["EvoId"];
    if (kind["MaxAwakeEvoId"] && own["sm"].number() > rarity["DnaFrameCnt"].number())
        return kind["MaxAwakeEvoId"];
    return id;
}

// The last two digits of a trait's id are its level.
std::string_view withoutLevel(std::string_view trait) { return trait.substr(0, trait.size() - 2); }

// Those of its kind, then for sure the first new one of the partner's, then others of both parents by chance.
// Of two levels of one trait it gets the higher.
std::vector<std::string> traitsOfChild(const Value& id, const Value& own, const Value& partner) {
    std::vector<std::string> traits;
    for (const Value& native : kindOf(id)["DNA"]) traits.push_back(native.text());
    // Remembered to tell later whether something has been added to the native traits.
    const size_t natives = traits.size();
    // The child's rarity says how many traits may be added: 2 native ones and 1 frame leave room
    // for 3, though for no more than kTraits.
    const size_t room = std::min<size_t>(kTraits, natives + rarityOf(id.text())["DnaFrameCnt"].number());
    for (int slot = 0; slot < kTraits; ++slot) {
        for (const Value* parent : {&partner, &own}) {
            const std::string trait = (*parent)[traitField(slot)].text();
            if (trait.empty()) continue;
            // Holds as long as nothing has been added to the native traits. A trait that merely
            // raises the level of a native one doesn't use it up.
            const bool isSure = parent == &partner && traits.size() == natives;
            // The ids differ in their last two digits at most, so the greater string has the
            // higher level: of "dna_jp_000101" and "dna_jp_000103" the second stays. This needs
            // neither room nor luck, as the list doesn't grow.
            if (auto same = std::ranges::find(traits, withoutLevel(trait), withoutLevel);
                same != traits.end())
                *same = std::max(*same, trait);
            else if (traits.size() < room && (isSure || chance(kInheritChance)))
                traits.push_back(trait);
        }
    }
    return traits;
}

Value makeChild(Call& call, const Value& own, const Value& partner) {
    // The last number given is kept in the notes, because a child in its egg isn't in the list of
    // aliens yet. The loop covers aliens that came in another way: with 41 as the highest in the
    // list and 43 in the notes, the child gets 44.
    Value& slot = call.notes("chara")["lastSlot"];
    for (const Value& other : call.player["chara"]["cl"])
        slot = std::max(slot.number(), other["so"].number());
    slot += 1;

    const Value id = kindOfChild(call, own, partner);
    // One more than the player's own alien has, up to the limit of the child's rarity. The
    // partner's luck doesn't count.
    const long luck = std::min(own["pu"].number() + 1, rarityOf(id.text())["LuckMax"].number());
    Value child = {{"so", slot},         {"id", id},  {"lv", "1"},
                   {"ep", "0"},          {"st", "1"}, {"lc", "0"},
                   {"pu", digits(luck)}, {"sm", "0"}, {"uq", call.status()["id"].text() + "-" + slot.text()}};
    const auto traits = traitsOfChild(id, own, partner);
    for (size_t i = 0; i < traits.size(); ++i) child[traitField(i)] = traits[i];
    return child;
}

std::string eggOf(const Value& id) {
    // The first egg with the child's element and rarity. Without one the breeding is refused.
    for (const Value& egg : table("egg_list"))
        if (egg["Element"] == elementOf(id.text()) && egg["Rare"].number() == kindOf(id)["Rare"].number())
            return egg["Id"].text();
    refuse(kBreedFailed, id.text() + " has no egg");
}

// --- The egg ---

Value& requireReady(Call& call, long slot, const Value& machineId) {
    Value& machines = call.player["brdmcn"]["bml"];
    Value* machine = machines.find("mid", machineId);
    // The machine must exist and be in state 0, which layEgg changes to 1.
    require(machine && (*machine)["st"] == 0, "machine " + machineId.text() + " is not free",
            kMachineNotEmpty);
    // Looks through the parents noted in the machines, so that one alien doesn't have two eggs at
    // a time.
    require(!machines.find("psid", chara(call, slot)["so"]), "it has an egg already", kBreedFailed);
    return *machine;
}

// Answers the machine.
Value& layEgg(Call& call, long slot, const Value& machineId, const Value& somebody) {
    // Checked before makeChild, which uses up a slot number. `check` relies on this as well, since
    // the machine may have been filled after the search began.
    Value& machine = requireReady(call, slot, machineId);
    const Value own = chara(call, slot), helper = helperOf(somebody);
    const Value child = makeChild(call, own, helper);
    // Depends on the child's stars, not on the parents': three stars take an hour and a half.
    const long ripening = kRipeningPerStar * rarityOf(child["id"].text())["Star"].number();
    machine.merge({{"st", "1"},
                   {"psid", slot},
                   {"csid", child["so"]},
                   {"ceid", eggOf(child["id"])},
                   {"ash", digits(child["id"] != own["id"])},  // it glows when something new is inside
                   {"ht", digits(call.now + ripening)},
                   {"th", digits(call.now)},
                   {"uq", child["uq"]}});
    // The machine shows the egg, and the whole child waits here under the machine's id. An older
    // entry of the same machine is replaced.
    call.notes("eggs")[machineId.text()] = {
        {"child", child}, {"partner", {{"id", somebody["id"]}, {"na", somebody["na"]}, {"alien", helper}}}};
    countDeed(call, Deed::Breed);

    // What the game shows of the partner: the alien's kind and level, and the listed fields of the
    // person.
    Value partner = {{"ci", helper["ch"]}, {"clv", helper["cl"]}, {"si", 0}};
    for (const char* field : {"id", "na", "sx", "cm", "lv", "shp", "ict", "emb", "bgid"})
        partner[field] = somebody[field];
    const Value egg = {{"id", machine["ceid"]}, {"so", child["so"]}};
    call.reply["breed"] = {{"st", digits(kBred)},
                           {"ct", 1},
                           {"li", Value::list({egg})},
                           {"tct", 1},
                           {"tar", Value::list({partner})}};
    return machine;
}

// For the outcomes without an egg. With an egg, layEgg writes the section itself.
void answer(Call& call, Response response) { call.reply["breed"]["st"] = digits(response); }
long energyOfOne() { return constant("breedEnergyLimit", 1); }

// --- With a chosen partner ---

// In single precision, as the game has it; a half goes down.
long feeOf(const Call& call, const Value& own, const Value& somebody) {
    const char* list = friendListOf(call, somebody["id"]);
    // Without a list this names the friends' rate, but it isn't used: the last line takes 1.0 for
    // a stranger.
    const char* rate =
        list && std::string(list) == "rfri" ? "breedDiscountRateRealFriend" : "breedDiscountRateFriend";
    const float base = record("growth_list2", kindOf(own["id"])["Growth"].text())["Fee"].number();
    const float correction = rarityOf(helperOf(somebody)["ch"].text())["FeeCorrect"].real();
    // The friends' rates are percentages. A base of 1000, a correction of 1.5 and a rate of 80
    // make 1200. Subtracting a half before rounding up turns 12.5 into 12 and 12.6 into 13.
    // `breed` compares the result exactly, so another way of rounding would refuse requests.
    return std::ceil(base * correction * (list ? constant(rate, 1) * 0.01f : 1.0f) - 0.5f);
}

const Rule breed("breedsearch/breeding", [](Call& call) {
    const Value& asked = call.request;
    Value* known = findFriend(call, asked["tuid"]);
    // A stranger is accepted only with the request's mark for a recommended one.
    require(known || asked["rmd"] == 1, "neither a friend nor recommended", kBreedFailed);
    const Value somebody = known ? *known : person(call, asked["tuid"].text());
    // The partner may have put forward another alien since the game showed the list. This is
    // answered before gold or energy is taken.
    if (helperOf(somebody)["cs"].number() != asked["tsid"].number()) return answer(call, kAlienGone);

    const long slot = asked["sid"].number(), fee = feeOf(call, chara(call, slot), somebody);
    // The fee is worked out here again, and the price that the game showed must agree with it.
    require(asked["prc"] == fee, "the fee is " + std::to_string(fee), kBreedFailed);
    take(call, kGold, fee);
    spend(call, Gauge::BreedEnergy, energyOfOne());
    layEgg(call, slot, asked["mid"], somebody);
    // Marks the friend as used today. friendsPlayOn takes the time into account.
    if (known) (*known)["lb"] = digits(call.now);
});

// A friend can be chosen again when they have played since, which the sample people do every day.
const After friendsPlayOn(kLogIn, [](Call& call) {
    for (const char* list : {"rfri", "fri"}) {
        for (const Value& somebody : call.before[list]["li"]) {
            // Played, bred with him or fought beside him.
            const long seen =
                std::max({somebody["ll"].number(), somebody["lb"].number(), somebody["lh"].number()});
            // Whoever was active today in one of the three ways is left alone. A friend who helped
            // yesterday gets a new "ll" at today's first login, which is later than his "lh" and
            // "lb".
            if (seen >= dayBegin(call.now)) continue;
            if (Value* known = findFriend(call, somebody["id"])) (*known)["ll"] = digits(call.now);
        }
    }
});

// --- With whoever is near ---

constexpr long kSearchSeconds = 4;

// The sample people take turns, but for every fourth search; and nobody is where the phone doesn't know its
// place.
Value whoIsNear(Call& call) {
    constexpr long kAnySex = 3, kUnluckyTurn = 4, kStride = 5;
    const Value& asked = call.request;
    // Counts the searches that find nobody, too, so that every fourth stays the unlucky one. The
    // first turn is 1.
    const long turn = (call.notes("breeding")["searches"] += 1).number();
    Value near = people(call);
    near.removeIf([&](const Value& one) { return asked["sx"] != kAnySex && one["sx"] != asked["sx"]; });
    // The test for an empty list also keeps the remainder below from dividing by zero. A place of
    // 0 and 0 stands for an unknown one.
    if (near.size() == 0 || turn % kUnluckyTurn == 0 ||
        (asked["lat"].real() == 0 && asked["lon"].real() == 0))
        return {};
    // Steps through the list by five: with 7 people the turns 1, 2 and 3 pick the places 0, 5 and
    // 3.
    return near.at((turn - 1) * kStride % near.size())["id"];
}

// A meeting completes the level that the bond is at.
void meetFriend(Call& call, const Value& id) {
    // Needs somebody who stands in one of the lists. The width of a level is at least 1, so that
    // the remainder is defined.
    const long width = std::max(1L, call.player[friendListOf(call, id)]["bmx"].number());
    // Gives what is missing to the next multiple of the width: with 230 points and a width of 100
    // that is 70. Exactly 200 points bring a full 100.
    const Value gain = growBond(call, id.text(), width - (*findFriend(call, id))["bp"].number() % width);
    call.reply["frbp"] = counted(Value::list({gain}));
}

void greetStranger(Call& call, const Value& somebody) {
    // The exchange marks the stranger as met and answers whether he was before, so the gem comes
    // once for each person.
    if (std::exchange(call.notes("breeding")["met"][somebody["id"].text()], true)) return;
    give(call, kFreeGem, 1);
    const Value met = {{"na", somebody["na"]}, {"it", kFreeGem}, {"itc", "1"}};
    call.reply["ctt"] = {{"pct", 1}, {"li", Value::list({met})}};
}

const Rule search("breedcouple/couple", [](Call& call) {
    const Value& asked = call.request;
    // The machine, the parent and the energy are only checked here. The energy is spent in
    // `check`, when an egg is really laid.
    requireReady(call, asked["sid"].number(), asked["mid"]);
    require(points(call, Gauge::BreedEnergy) >= energyOfOne(), "too little energy", kNoBreedEnergy);
    const Value partner = whoIsNear(call);
    // The partner is settled now but not told yet; null means nobody. A new search replaces one
    // still open.
    call.notes("breeding")["search"] = {
        {"slot", asked["sid"]}, {"machine", asked["mid"]}, {"partner", partner}};
    answer(call, kNotYet);
    call.reply["breed"]["sec"] = digits(kSearchSeconds);
});

const Rule check("breedcouple/check_couple", [](Call& call) {
    // A copy, since the notes are cleared below while its fields are still needed.
    const Value open = call.notes("breeding")["search"];
    if (!open) return answer(call, kNobody);
    // With nobody near, the game is kept waiting until its request says with "fin" that it is the
    // last one. The search stays open until then.
    if (!open["partner"] && call.request["fin"] != 1) return answer(call, kNotYet);
    // Closed before the egg is laid, so that asking again finds no search and gets kNobody instead
    // of a second egg.
    call.notes("breeding")["search"] = Value();
    if (!open["partner"]) return answer(call, kNobody);

    const Value* known = findFriend(call, open["partner"]);
    const Value somebody = known ? *known : person(call, open["partner"].text());
    spend(call, Gauge::BreedEnergy, energyOfOne());
    layEgg(call, open["slot"].number(), open["machine"], somebody);
    known ? meetFriend(call, somebody["id"]) : greetStranger(call, somebody);
});

// --- The two lessons: they cost nothing, and their requests say nothing ---

void breedForLesson(Call& call, int lesson, long slot, const Value& somebody) {
    require(isAtLesson(call, lesson), "that lesson is not due");
    // The request names no machine, so the first free one is taken.
    const Value* machine = call.player["brdmcn"]["bml"].find("st", 0);
    require(machine, "no machine is free", kMachineNotEmpty);
    // The id is copied because layEgg changes the entry that it stands in. The time set there by
    // the child's stars is replaced with half an hour, whatever hatches.
    layEgg(call, slot, Value((*machine)["mid"]), somebody)["ht"] = digits(call.now + kRipeningPerStar);
    passLesson(call, lesson);
}

// With the two whom the game shows of its own accord: the last of the party, and a visitor who is no player.
const Rule recommendLesson("breedtutorial/recommend", [](Call& call) {
    const Value alien = {{"ty", 0}, {"ch", "cha0154"}, {"cl", "10"}, {"pu", "1"}, {"d1", "dna_jp_000101"}};
    // A copy of the first sample person, whose id, name and alien are then replaced. Fields not
    // named here keep that person's values.
    Value visitor = people(call).at(0);
    visitor.merge({{"id", "15002"}, {"na", "Noether"}, {"cm", ""}, {"lv", "1"}, {"ict", "1"}});
    visitor["cli"] = Value::list({alien});
    breedForLesson(call, kRecommendLesson, call.player["dck"]["dl"].at(0)["s3"].number(), visitor);
});

// With the alien that the game's list points at.
const Rule shakeLesson("breedtutorial/couple", [](Call& call) {
    const Value& aliens = call.player["chara"]["cl"];
    // Falls back on the first alien of the list when the player has none of this kind.
    const Value* taught = aliens.find("id", "cha0046");
    breedForLesson(call, kShakeLesson, (taught ? *taught : aliens.at(0))["so"].number(), people(call).at(1));
});

}  // namespace
}  // namespace server
