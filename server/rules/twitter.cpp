// The link to a Twitter account, and the weekly bonus for friends there.
#include <algorithm>

#include "server/frame/verbs.h"
#include "server/rules/friends.h"

namespace server {
namespace {

// The first is the number by which requests and "ict" name Twitter, the second a bit in "lns".
constexpr long kTwitter = 101, kLinkedToTwitter = 2;
const std::string kBonusItem = "itm0201";  // the text "Friend.Twitter.Follow.Bonus.Item" shows it

long bonusConstant(const std::string& name) {
    return constant("Friend.Twitter.Follow.Bonus.Count." + name, 1);
}

// The latest beginning of a bonus week, at or before `time`. 1970 began on a Thursday, so its
// first Sunday came three days later. With "Week" 1, "Hour" 5 and the rest 0, weeks begin on
// Mondays at 5:00 UTC; two weeks and three days after such a moment, the three days are taken off
// again.
long weekBegin(long time) {
    constexpr long kWeek = 7 * kDay, kFirstSunday = 3 * kDay;
    const long first = kFirstSunday + bonusConstant("Week") * kDay + bonusConstant("Hour") * kHour +
                       bonusConstant("Minute") * 60 + bonusConstant("Second");
    return time - (time - first) % kWeek;
}

const Rule link("status/sns_login", [](Call& call) {
    require(call.request["lis"] == kTwitter && !call.request["tid"].text().empty(), "no Twitter account");
    call.status()["snt"] = call.request["tid"];
    call.status()["lns"] |= kLinkedToTwitter;
});

const Rule unlink("status/sns_logout", [](Call& call) {
    require(call.request["los"] == kTwitter, "only Twitter can be linked");
    call.status()["snt"] = "";
    // Clears only this bit: 3 becomes 1.
    call.status()["lns"] = call.status()["lns"].number() & ~kLinkedToTwitter;
    // "ict" must not go on naming Twitter once the link is gone.
    if (call.status()["ict"] == kTwitter) call.status()["ict"] = 0;
});

const Rule findPlayers("friend/get_twitter_list", [](Call& call) {
    const auto ids = split(call.request["list"].text(), ',');
    // Begins with everybody and drops those who weren't asked for, so unknown ids are simply
    // ignored.
    Value players = people(call);
    players.removeIf(
        [&](const Value& somebody) { return std::ranges::count(ids, somebody["tid"].text()) == 0; });
    call.reply["frtw"] = listOfPeople(players);
});

// Who follows whom only the phone knows; the rest is checked.
const Rule followBonus("followbonus", [](Call& call) {
    require(call.status()["lns"].number() & kLinkedToTwitter, "not linked to Twitter");
    require(call.status()["fbt"].number() < weekBegin(call.now), "this week's bonus was taken");
    // A copy, from which each friend is struck out once he is counted. Whoever is named twice,
    // even in two different fields, is no longer found and the request is refused.
    Value friends = friendsOf(call.before);

    long count = 0;
    for (auto [field, relation] : {std::pair{"fri", "Friend"}, {"foe", "Follower"}, {"fol", "Follow"}}) {
        for (const std::string& id : split(call.request[field].text(), ',')) {
            const Value* somebody = friends.find("id", id);
            require(somebody && !(*somebody)["tid"].text().empty(),
                    id + " is no friend on Twitter, or named twice");
            // A friend whose "ll" is too old is no mistake, but adds nothing.
            if (call.now - (*somebody)["ll"].number() < bonusConstant("Inactive") * kDay)
                count += bonusConstant(relation);
            // From here on `somebody` points to nothing.
            friends.remove("id", id);
        }
    }
    // Comes before "fbt" is set, so a request that brings nothing doesn't use up the week.
    require(count > 0, "nobody brings a bonus");
    call.status()["fbt"] = digits(call.now);
    call.reply["fbrw"] = counted(Value::list({grant(call, kBonusItem, count)}), "rl");
});

}  // namespace
}  // namespace server
