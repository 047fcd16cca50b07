// The present box, and the sale of items.
#include "server/frame/verbs.h"

namespace server {
namespace {

enum Result { kReceived = 0, kAlready = -1, kFull = -2, kExpired = -3 };
constexpr size_t kHistoryLength = 50;

// An id that begins with "cha" fits while "us" plus the count is no more than "ms" plus "bms".
// Anything else has room without end if it has no item record or its "Limit" is zero or less.
bool hasRoom(Call& call, const std::string& id, long count) {
    Value& status = call.status();
    if (id.starts_with("cha"))
        return status["us"].number() + count <= status["ms"].number() + status["bms"].number();
    const Value* item = findRecord("item_list2", id);
    return !item || (*item)["Limit"].number() <= 0 || owned(call, id) + count <= (*item)["Limit"].number();
}

bool isOver(const Call& call, const Value& present) {
    return call.now > present["rt"].number() + constant("presentValidityPeriod");
}

Result receive(Call& call, const std::string& presentId) {
    Value& box = call.player["ppbl"];
    if (!box["li"].find("id", presentId)) return kAlready;
    // A copy, because the entry leaves the box below but is still needed for the grant and the
    // history.
    Value present = *box["li"].find("id", presentId);
    // A present that is over skips the test for room, so a lack of room can't keep it in the box.
    if (!isOver(call, present) && !hasRoom(call, present["it"].text(), present["p1"].number())) return kFull;
    box["li"].remove("id", presentId);
    box["ts"] = digits(call.now);
    if (isOver(call, present)) return kExpired;

    grant(call, present["it"].text(), present["p1"].number());
    present["tt"] = digits(call.now);
    Value& history = call.player["prh"]["li"];
    history.addFirst(present);
    // Each call adds one entry, so one removal is enough: at 51 entries, index 50 is the oldest.
    if (history.size() > kHistoryLength) history.remove("id", history.at(kHistoryLength)["id"]);
    return kReceived;
}

const Rule receiveOne("userpresent/one", [](Call& call) {
    const Result result = receive(call, call.request["pid"].text());
    call.reply["ppbr"] = {{"st", int{result}}, {"ct", int{result == kReceived}}};
    call.send("ppbl");
});

// What doesn't fit stays. Those that are over aren't shown any more, so they go without a word.
const Rule receiveAll("userpresent/all", [](Call& call) {
    std::map<Result, int> counts;
    // Walks the list in call.before, since receive() removes entries from the live one.
    for (const Value& present : call.before["ppbl"]["li"]) ++counts[receive(call, present["id"].text())];
    // The first of these that occurred is told: three received and one without room give kFull
    // with "ct" 3. An empty box gives kAlready.
    const Result result = counts[kFull]       ? kFull
                          : counts[kReceived] ? kReceived
                          : counts[kExpired]  ? kExpired
                                              : kAlready;
    call.reply["ppbr"] = {{"st", int{result}}, {"ct", counts[kReceived]}};
    call.send("ppbl");
});

const After throwOldOnesAway(kEnterGame, [](Call& call) {
    call.player["ppbl"]["li"].removeIf([&](const Value& present) { return isOver(call, present); });
});

const Rule history("userpresent/history", [](Call& call) { call.send("prh"); });

const Rule sellItem("useitem/sell", [](Call& call) {
    const std::string item = call.request["itm"].text();
    const long count = call.request["itc"].number(), price = record("item_list2", item)["SellPrice"].number();
    // Without this, a count of -2 at a price of 10 would reach take() as -2 and give() as -20.
    require(count > 0 && price > 0, "nothing to sell");
    take(call, item, count);
    give(call, kGold, count * price);
});

}  // namespace
}  // namespace server
