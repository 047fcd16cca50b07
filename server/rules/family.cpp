// Family trees: the two parents, then the parents of each. Those of aliens that have hatched here are kept in
// the notes "family" under the slot.
#include "server/frame/verbs.h"

namespace server {
namespace {

constexpr size_t kParents = 2, kAncestors = 6;

Value ancestor(const Value& owner, const Value& comment, const Value& kind, const Value& level,
               const Value& alien) {
    Value entry = {{"ui", owner["id"]},
                   {"un", owner["na"]},
                   {"lv", owner["lv"]},
                   {"co", comment},
                   {"sx", owner["sx"]},
                   {"ict", owner["ict"]},
                   {"ci", kind},
                   {"cl", digits(level.number())},
                   {"sm", digits(alien["sm"].number())}};
    for (const char* trait : {"d1", "d2", "d3", "d4", "d5"}) entry[trait] = alien[trait].text();
    return entry;
}

Value ownAncestor(Call& call, const Value& alien) {
    return ancestor(call.status(), call.status()["co"], alien["id"], alien["lv"], alien);
}

Value othersAncestor(const Value& owner, const Value& alien) {
    return ancestor(owner, owner["cm"], alien["ch"], alien["cl"], alien);
}

// Nobody has kept the others: the first parent of the player's own is of the same kind as its child, and the
// rest are the helpers of other people, always the same ones for a slot.
Value inventedTree(Call& call, long slot, const Value* own) {
    const Value everybody = people(call);
    Value list = Value::list();
    if (own) list.add(ownAncestor(call, *own));
    for (size_t i = std::abs(slot); list.size() < kAncestors; ++i) {
        const Value& owner = everybody.at(i % everybody.size());
        list.add(othersAncestor(owner, owner["cli"].at(0)));
    }
    return list;
}

Value treeOfAlien(Call& call, long slot) {
    const Value& kept = call.before["notes"]["family"][std::to_string(slot)];
    return kept ? kept : inventedTree(call, slot, call.player["chara"]["cl"].find("so", slot));
}

Value treeOfEgg(Call& call, const Value& machine) {
    const long parent = machine["psid"].number();
    const Value& partner = call.before["notes"]["eggs"][machine["mid"].text()]["partner"];
    const Value everybody = people(call), guest = {{"id", partner["id"]}, {"na", partner["na"]}, {"lv", "1"}};
    const Value* owner = everybody.find("id", partner["id"]);

    Value list = Value::list(
        {ownAncestor(call, chara(call, parent)), othersAncestor(owner ? *owner : guest, partner["alien"])});
    for (const Value& tree : {treeOfAlien(call, parent), inventedTree(call, partner["id"].number(), nullptr)})
        for (size_t i = 0; i < kParents; ++i) list.add(tree.at(i));
    return list;
}

void sendTree(Call& call, size_t count) {
    const long slot = call.request["sid"].number();
    const bool isOwn = !call.request["tuid"] || call.request["tuid"] == call.status()["id"];
    const Value* machine = call.before["brdmcn"]["bml"].find("csid", slot);
    const Value tree = !isOwn    ? inventedTree(call, slot, nullptr)
                       : machine ? treeOfEgg(call, *machine)
                                 : treeOfAlien(call, slot);
    call.reply["tree"]["st"] = "1";
    for (size_t i = 0; i < count; ++i) call.reply["tree"]["li"].add(tree.at(i))["rs"] = digits(i);
}

const Rule tree("family/tree", [](Call& call) { sendTree(call, kAncestors); });
const Rule parents("family/parent", [](Call& call) { sendTree(call, kParents); });

const After keepTree("chara/hatch hatch/right_now", [](Call& call) {
    const Value& machine = *call.player["brdmcn"]["bml"].find("mid", call.request["mid"]);
    call.notes("family")[machine["csid"].text()] = treeOfEgg(call, machine);
});

// Descendants have copies of what they show.
const After forgetTreesOfTheGone(kEnterGame, [](Call& call) {
    const Value& aliens = std::as_const(call.player)["chara"]["cl"];
    std::erase_if(call.notes("family").members(), [&](auto& tree) { return !aliens.find("so", tree.first); });
});

}  // namespace
}  // namespace server
