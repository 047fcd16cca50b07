#include "server/rules/rivals.h"

#include "server/rules/battle.h"

namespace server {
namespace {

// With a friend or a visitor. It costs nothing and brings nothing, so its end is not reported.
const Rule friendlyMatch("challengestart/friend", [](Call& call) {
    const Value* world = table("world_list2").find("EventType", 8);
    require(world && isOpen(call, *world), "there are no friendly matches now", kMapClosed);
    partyOf(call, call.request["mde"].number());
    call.status()["de"] = digits(call.request["mde"].number());
    call.reply["rvl"] = rivalOf(person(call, call.request["tuid"].text()));
});

}  // namespace

Value rivalOf(const Value& person) {
    Value team = Value::list();
    for (const Value& alien : person["cli"]) {
        if (alien["ty"].number() < 1 || alien["ty"].number() > 3) continue;
        Value& member = team.add({{"id", alien["ch"]}, {"lv", alien["cl"]}});
        for (const char* trait : {"d1", "d2", "d3", "d4", "d5"}) member[trait] = alien[trait];
    }
    Value rival = counted(team);
    for (const char* field : {"na", "shp", "sx", "ict", "tid", "emb", "bgid"}) rival[field] = person[field];
    return rival;
}

}  // namespace server
