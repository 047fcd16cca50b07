// The home: piggy bank, starlight, rent, what friends share, and visitors.
#include "server/frame/verbs.h"
#include "server/rules/friends.h"

namespace server {
namespace {

// Hands out what gathers at home while time passes, and changes the visitors. Gold and stars are
// worked out on demand from the time of the last pickup, in "apt" and "sl". Rent and shared food
// are put into the player's record by bringNews, once the time in notes("home") has come; taking
// them empties the entry and sets the next time. Visitors come for gold or, after a wait of
// kVisitEvery, for nothing, and newDay sets the counters behind the price back.
enum Campaign { kCheapVisits = 4, kMoreStarlight = 5 };
constexpr long kRentEvery = 4 * kHour, kShareEvery = 6 * kHour, kVisitEvery = 6 * kHour;

// --- The piggy bank ---

long savedGold(Call& call) {
    // Only the first ms + bms aliens of the list produce.
    long pace = 0, room = call.status()["ms"].number() + call.status()["bms"].number();
    for (const Value& alien : call.player["chara"]["cl"])
        if (room-- > 0) pace += record("chara_list2", alien["id"].text())["Production"].number();
    pace = std::clamp(pace, 1L, constant("ProductGold.SavingsPaceLimit", INT32_MAX));
    const long seconds =
        std::min(call.now - call.status()["apt"].number(), constant("calcProductGoldDurationLimit"));
    // Counts whole ticks only: 125 seconds with a tick of 60 and a pace of 250 make 2 * 250 / 100
    // = 5 gold, up to the tank's limit.
    return std::min(seconds / constant("productGoldAddingDelimitedTime", 1) * pace / 100,
                    shipClass(call)["GoldTankLimit"].number());
}

const Rule emptyBank("chara/accept", [](Call& call) {
    require(call.now >= call.status()["apt"].number() + constant("collectableProductGoldTime"), "too soon");
    // No more than he was shown: the bank may have ticked while the request was on its way.
    give(call, kGold, std::min(savedGold(call), call.request["tgp"].number()));
    // Has to follow savedGold(), which counts from this time. Gold beyond the amount shown isn't
    // carried over.
    call.status()["apt"] = digits(call.now);
    countDeed(call, Deed::CollectAtHome);
});

// --- Starlight ---

long fallenStars(Call& call) {
    const long last = call.status()["sl"].number(), regular = last + constant("starlightRecoveryTime", 1);
    const auto running = campaigns(call, kMoreStarlight);
    // Without a campaign one star at most is there, however long he waited.
    if (running.empty()) return regular <= call.now;
    const Value& campaign = *running[0];
    const long begin = eventBegin(campaign["EventId"].text());
    // Campaign stars count from its begin or the last pickup, whichever is later. With last 1000,
    // begin 2000, recovery 600, a RestrictionValue of 300 and now 2900, one regular star and 900 /
    // 300 = 3 more make 4, if Value allows.
    const long since =
        (call.now - std::max(begin, last)) / std::max(1L, campaign["RestrictionValue"].number());
    return std::min((regular <= begin) + since, campaign["Value"].number());
}

const Rule pickUpStars("starlight", [](Call& call) {
    const long stars = call.request["gs"].number();
    require(stars > 0 && stars <= fallenStars(call), "so many have not fallen", kStarlightNotYet);
    give(call, kFreeGem, stars);
    call.status()["sl"] = digits(call.now);
    call.reply["slr"] = {{"id", kFreeGem}, {"num", stars}};
    countDeed(call, Deed::CollectAtHome);
});

// --- What others bring ---

const Rule takeRent("breedrent", [](Call& call) {
    Value& rent = call.player["brc"];
    require(rent["ex"].number(), "nobody has rented his alien");
    give(call, kGold, rent["go"].number());
    // Must be built before rent is emptied, as rent refers to the player's own section.
    call.reply["brr"] = {{"go", rent["go"]}, {"uc", rent["uc"]}};
    rent = {{"ex", 0}, {"go", 0}, {"uc", 0}};
    call.notes("home")["rentAt"] = call.now + kRentEvery;
    countDeed(call, Deed::CollectAtHome);
});

const Rule takeShare("takeshareitem", [](Call& call) {
    Value& shares = call.player["shi"]["li"];
    const Value* share = shares.find("id", call.request["fi"]);
    // The time has to match too, so a late request for an old gift can't take a newer one from the
    // same friend.
    require(share && (*share)["rt"] == call.request["rt"], "nothing of the kind was shared");
    // Granted before the removal, since share points into the list.
    grant(call, (*share)["it"].text(), (*share)["ic"].number());
    shares.remove("id", call.request["fi"]);
    call.notes("home")["shareAt"] = call.now + kShareEvery;
    countDeed(call, Deed::CollectAtHome);
});

// The first time it is asked, the wait begins.
bool isDue(Call& call, const char* note, long wait) {
    Value& time = call.notes("home")[note];
    if (!time) time = call.now + wait;
    return time.number() <= call.now;
}

// Rent and gifts come while he is away; whatever he asks next tells of them. They go by the hour, and leave
// the dice to the rule that was asked.
const After bringNews("*", [](Call& call) {
    if (call.player["str"]["st"].number()) return;  // he has no home yet
    const long hour = call.now / kHour;
    if (!call.player["brc"]["ex"].number() && isDue(call, "rentAt", kRentEvery)) {
        // Hour 5 gives 1 + 5 % 3 = 3 times and 600 gold.
        const long times = 1 + hour % 3;
        call.player["brc"] = {{"ex", 1}, {"go", times * 200}, {"uc", times}};
    }
    const Value friends = friendsOf(call.player);
    // isDue() stands last because asking it may start the wait: that begins only once he has a
    // friend and no gift lies there.
    if (friends.size() && !call.player["shi"]["li"].size() && isDue(call, "shareAt", kShareEvery)) {
        const char* const kFood[] = {"itm0201", "itm0211", "itm0221"};
        const Value& giver = friends.at(hour % friends.size());
        call.player["shi"]["li"].add({{"id", giver["id"]},
                                      {"na", giver["na"]},
                                      {"sh", giver["shp"]},
                                      {"rt", digits(call.now)},
                                      {"it", kFood[hour % 3]},
                                      {"ic", 3}});
    }
});

// What runs along the screen. The news of an event end with it.
const After tellNews(kEnterGame, [](Call& call) {
    Value news = Value::list();
    for (const Value& notice : table("telop_list")) {
        if (!notice["Enable"].number() || !isOpen(call, notice)) continue;
        Value& told = news.add({{"tlp", notice["Text"]}});
        if (notice["EventId"]) told["end"] = digits(eventEnd(notice["EventId"].text()));
    }
    call.player["tlp"]["li"] = news;
});

// --- Visitors ---

void inviteOthers(Call& call) {
    constexpr size_t kVisitors = 3;
    Value &section = call.player["vis"], others = people(call), visitors = Value::list();
    // Present visitors leave the pool, so none of them comes again right away; a small pool may
    // give fewer than three.
    for (const Value& old : section["li"]) others.remove("id", old["id"]);
    while (visitors.size() < kVisitors && others.size() > 0) {
        Value& visitor = visitors.add(others.at(roll(others.size())));
        others.remove("id", visitor["id"]);
        for (const char* list : {"fri", "rfri"})  // with their bond
            if (const Value* known = call.player[list]["li"].find("id", visitor["id"])) visitor = *known;
    }
    // Merged, as the section also keeps ts, the time of the next free visit.
    section.merge(listOfPeople(visitors));
}

long visitPrice(Call& call) {
    // Two paid visits today make the next one step 3; from the limit on the price stays.
    const long step = std::min(call.status()["vcn"].number() + 1, constant("alienVisitingLimit", 1));
    const long price = curve("cv_visitor_cost_0000", step);
    const auto running = campaigns(call, kCheapVisits);
    return running.empty() ? price : std::min(price, (*running[0])["Value"].number());
}

const Rule callVisitors("visitors", [](Call& call) {
    // One call a day is free while lns is set, and it is counted in vcs so that the paid steps
    // don't rise.
    const bool isFreeByLink = call.status()["lns"].number() && !call.status()["vcs"].number();
    const long price = isFreeByLink ? 0 : visitPrice(call);
    // A campaign may have ended while the player waited for a connection.
    require(call.request["itc"].number() >= price, "it costs " + std::to_string(price));
    take(call, kGold, price);
    call.status()[isFreeByLink ? "vcs" : "vcn"] += 1;
    inviteOthers(call);
});

// Who asks too early keeps the visitors that he has.
const Rule freeVisit("visitors/free", [](Call& call) {
    call.send("vis");
    if (call.now < call.player["vis"]["ts"].number()) return;
    inviteOthers(call);
    call.player["vis"]["ts"] = digits(call.now + kVisitEvery);
});

const After newDay(kLogIn, [](Call& call) {
    if (dayBegin(call.before["status"]["li"].number()) != dayBegin(call.now))
        call.status()["vcn"] = call.status()["vcs"] = 0;
});

}  // namespace
}  // namespace server
