// Friends of both grades, requests in both directions, and looking other players up. The sample people accept
// a request after a while.
#include "server/rules/friends.h"

namespace server {
namespace {

// Keeps six lists of people in the player's record, three for each grade, and moves people between
// them. The rules let the helpers check and change the lists, and put a Result number into the
// reply. ask() also notes the time of a request, which answerRequests looks at in later calls to
// turn it into a friendship. Bond points live in the friend's own list entry, so whatever moves a
// friend has to carry that entry along.
constexpr long kAnswerTime = 60, kBondOfQuest = 20, kBondLevels = 10;
constexpr size_t kLastingStrangers = 3;

// What the game makes a dialog of.
enum Result {
    kDone = 1,
    kOwnListFull = 2,
    kRealFriendAlready = 3,
    kFriendAlready = 4,
    kNoFriend = 5,
    kAskedAlready = 6,
    kAskedRealAlready = 7,
    kNoRequest = 8,
    kHasAskedFirst = 14,
};

struct Grade {
    const char *friends, *received, *sent;
};
constexpr Grade kNormal{"fri", "frrq", "frsd"}, kReal{"rfri", "rfrrq", "rfrsd"};

const Value* findIn(const Call& call, const char* list, const Value& id) {
    return call.player[list]["li"].find("id", id);
}

bool removeFrom(Call& call, const char* list, const Value& id) {
    return findIn(call, list, id) && call.player[list]["li"].remove("id", id) > 0;
}

// Replaces the whole section, not just its list: other fields, like the bmx that growBond reads,
// are then whatever listOfPeople supplies.
void addTo(Call& call, const char* list, const Value& somebody) {
    Value all = std::as_const(call.player)[list]["li"];
    if (!all) all = Value::list();
    all.add(somebody);
    call.player[list] = listOfPeople(all);
}

// A friend who becomes a real friend needs no new place.
bool hasRoomFor(const Call& call, const Value& id) {
    const Value& player = call.player;
    // Both grades share one limit, and waiting requests take no place. With fm 30 and bfm 5, a new
    // friend fits at 34 friends but not at 35.
    const long friends = player["fri"]["li"].size() + player["rfri"]["li"].size();
    return findIn(call, kNormal.friends, id) ||
           friends < player["status"]["fm"].number() + player["status"]["bfm"].number();
}

// A bond that there is goes along.
void befriend(Call& call, const Grade& grade, const Value id) {
    const Value* known = findIn(call, kNormal.friends, id);
    // Must be read before the loop below removes the entry that known points to; it brings bp and
    // bpd into the new list.
    const Value somebody = known ? *known : person(call, id.text());
    if (!known) countDeed(call, Deed::MakeFriend);
    for (const Grade& each : {kNormal, kReal})
        for (const char* list : {each.friends, each.received, each.sent}) removeFrom(call, list, id);
    addTo(call, grade.friends, somebody);
}

// The order decides the answer when several cases apply. For kReal the second and fourth checks
// repeat the ones before them, so kFriendAlready and kAskedAlready come only from normal requests.
// A normal friend can still be asked to become a real one.
Result ask(Call& call, const Grade& grade, const std::string& id) {
    if (findIn(call, kReal.friends, id)) return kRealFriendAlready;
    if (findIn(call, grade.friends, id)) return kFriendAlready;
    if (findIn(call, kReal.sent, id)) return kAskedRealAlready;
    if (findIn(call, grade.sent, id)) return kAskedAlready;
    if (findIn(call, grade.received, id)) return kHasAskedFirst;
    if (!hasRoomFor(call, id)) return kOwnListFull;
    addTo(call, grade.sent, person(call, id));
    call.notes("friends")["asked"][id] = call.now;
    return kDone;
}

// Several are asked at once; it has worked when it has for one of them.
void request(Call& call, const Grade& grade) {
    const auto ids = split(call.request["tuid"].text(), ',');
    require(!ids.empty(), "nobody is asked");
    // The start value is always overwritten, as ids isn't empty. Once kDone, the result stays;
    // otherwise the last failure counts: 4, 1, 6 answers 1, and 4, 6 answers 6.
    int result = kOwnListFull;
    for (const std::string& id : ids) {
        const Result one = ask(call, grade, id);
        if (result != kDone) result = one;
    }
    call.reply["frlt"]["st"] = result;
}

void accept(Call& call, const Grade& grade) {
    const Value& id = call.request["tuid"];
    // Only a request of the same grade counts. With a full list the request stays where it is, so
    // it can be accepted later.
    const Result result = !findIn(call, grade.received, id) ? kNoRequest
                          : hasRoomFor(call, id)            ? kDone
                                                            : kOwnListFull;
    if (result == kDone) befriend(call, grade, id);
    call.reply["frlt"]["st"] = static_cast<int>(result);
}

// From both grades' lists.
void drop(Call& call, const char* Grade::*list, Result whenAbsent) {
    // Two separate statements, because a single || over both calls would skip the real list once
    // the normal one had the person.
    const bool wasNormal = removeFrom(call, kNormal.*list, call.request["tuid"]);
    const bool wasReal = removeFrom(call, kReal.*list, call.request["tuid"]);
    call.reply["frlt"]["st"] = static_cast<int>(wasNormal || wasReal ? kDone : whenAbsent);
}

const Rule askFriend("friend/request", [](Call& call) { request(call, kNormal); });
const Rule askRealFriend("friend/real_request", [](Call& call) { request(call, kReal); });
const Rule acceptFriend("friend/accept", [](Call& call) { accept(call, kNormal); });
const Rule acceptRealFriend("friend/real_accept", [](Call& call) { accept(call, kReal); });
const Rule refuseFriend("friend/refusal", [](Call& call) { drop(call, &Grade::received, kNoRequest); });
const Rule release("friend/cancel", [](Call& call) { drop(call, &Grade::friends, kNoFriend); });

const Rule list("friend/get_list", [](Call& call) {
    for (const Grade& grade : {kNormal, kReal})
        for (const char* section : {grade.friends, grade.received, grade.sent}) call.send(section);
});

// The player hears of it with the next answer, whatever he has asked.
const After answerRequests("*", [](Call& call) {
    // Real requests go first: somebody asked for both grades becomes a real friend, and befriend()
    // clears his normal request before that list is read.
    for (const Grade& grade : {kReal, kNormal}) {
        const Value waiting = std::as_const(call.player)[grade.sent]["li"];
        for (const Value& asked : waiting) {
            const Value& since = call.before["notes"]["friends"]["asked"][asked["id"].text()];
            // The noted time outlives the friendship. Without this check somebody released and
            // asked again in this very call would still have his old time in call.before and
            // accept at once.
            const bool wasWaiting = call.before[grade.sent]["li"].find("id", asked["id"]);
            if (since && wasWaiting && call.now >= since.number() + kAnswerTime &&
                hasRoomFor(call, asked["id"]))
                befriend(call, grade, asked["id"]);
        }
    }
});

// Each day one of those whom he doesn't know asks him, unless a request still waits. The last few stay
// strangers: they help in every battle, and friends in one a day.
const After somebodyAsks(kLogIn, [](Call& call) {
    const Value& player = call.player;
    if (dayBegin(call.before["status"]["li"].number()) == dayBegin(call.now) ||
        player[kNormal.received]["li"].size() > 0)
        return;
    Value strangers = people(call);
    for (const Grade& grade : {kNormal, kReal})
        for (const char* list : {grade.friends, grade.received, grade.sent})
            for (const Value& known : player[list]["li"]) strangers.remove("id", known["id"]);
    // The day picks the person: with 5 strangers, day 12 gives 12 % 5, index 2. With just three
    // left nobody asks.
    if (strangers.size() > kLastingStrangers)
        addTo(call, kNormal.received, strangers.at(call.now / kDay % strangers.size()));
});

const Rule search("friend/search", [](Call& call) {
    Value found = people(call);
    found.removeIf(
        [&](const Value& somebody) { return somebody["id"].text() != call.request["tuid"].text(); });
    call.reply["frsh"] = listOfPeople(found);
});

// Those who defend in the colosseum also stand in front of the house.
const Rule showProfile("status/friend_profile", [](Call& call) {
    constexpr long kFromColosseumToHouse = 3;
    Value somebody = person(call, call.request["tuid"].text());
    // Has to come before the shift, which would turn 0 into 3; clict is counted after it. A ty of
    // 1 becomes 4.
    somebody["cli"].remove("ty", 0);
    for (Value& alien : somebody["cli"]) alien["ty"] += kFromColosseumToHouse;
    somebody["clict"] = somebody["cli"].size();
    call.reply["frpr"] = listOfPeople(Value::list({somebody}));
});

const After thankHelper("questend/success",
                        [](Call& call) { growBond(call, call.request["hp"].text(), kBondOfQuest); });

}  // namespace

Value friendsOf(const Value& player) {
    Value friends = Value::list();
    for (const Grade& grade : {kNormal, kReal})
        for (const Value& somebody : player[grade.friends]["li"]) friends.add(somebody);
    return friends;
}

Value growBond(Call& call, const std::string& id, long points) {
    for (const char* list : {kNormal.friends, kReal.friends}) {
        if (!findIn(call, list, id)) continue;
        Value& somebody = *call.player[list]["li"].find("id", id);
        // A level completed today sets bpd, and for the rest of that day points count as 0, also
        // in the entry that is returned.
        if (dayBegin(somebody["bpd"].number()) == dayBegin(call.now)) points = 0;
        const long width = std::max(1L, call.player[list]["bmx"].number()), before = somebody["bp"].number();
        somebody["bp"] = digits(before + points);
        // Until tomorrow the game shows it as full, and its present as received.
        if ((before + points) / width > before / width) somebody["bpd"] = digits(call.now);
        // One present for each level crossed. With width 100, going from 180 to 210 runs once with
        // level 1 and takes record 2; level 10 starts again at record 1.
        for (long level = before / width; level < (before + points) / width; ++level) {
            const Value& bonus = record("bondbonus_list", std::to_string(level % kBondLevels + 1));
            sendPresent(call, bonus["ItemId"].text(), bonus["Count"].number(),
                        "Bond with " + somebody["na"].text());
        }
        return {{"id", id}, {"bp", digits(points)}};
    }
    return {};
}

}  // namespace server
