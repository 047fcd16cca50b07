// Events whose battles are quests: the points of a ranking event, and areas that a ticket opens.
#include <cmath>

#include "server/rules/battle.h"
#include "server/rules/ranking.h"

namespace server {
namespace {

constexpr long kBossPointEvent = 2;

// Those of the party whom the world names, as in "cha0020:1.5", with their rates in hundredths.
Value bonusCharas(Call& call, const Value& world, const Value& party) {
    Value found = Value::list();
    for (const Value& slot : party) {
        const Value id = chara(call, slot.number())["id"];
        for (const std::string& entry : split(world["EventBonusChara"].text(), '|')) {
            const auto pieces = split(entry, ':');
            if (pieces.size() == 2 && id == pieces[0])
                found.add({{"id", id}, {"rt", std::lround(std::stod(pieces[1]) * 100)}});
        }
    }
    return found;
}

const After countPoints("questend/success", [](Call& call) {
    const Value& battle = call.before["notes"]["battle"];
    if (!battle["stage"]) return;
    const Value& world = record("world_list2", worldOf(battle["stage"].text()));
    if (world["EventType"].number() != kBossPointEvent) return;

    // Ten for each degree of difficulty, and more for bonuses. A battle that has outlasted its event brings
    // none.
    const Value bonuses = bonusCharas(call, world, battle["party"]);
    long rate = 100;
    for (const Value& bonus : bonuses) rate += bonus["rt"].number();
    const long points = isOpen(call, world) ? stageOfBattle(call)["Difficulty"].number() * rate / 10 : 0;

    const std::string ranking = world["RankingId"].text();
    const Value reached = addPoints(call, ranking, points);
    addDailyPoints(call, ranking, points);
    call.reply["bqe"] = {{"en", 1},
                         {"add", points},
                         {"total", totalPoints(call, ranking)},
                         {"bct", bonuses.size()},
                         {"bli", bonuses},
                         {"rwc", reached.size()},
                         {"rwd", reached}};
});

const Rule openArea("openmap", [](Call& call) {
    const Value& world = record("world_list2", call.request["wld"].text());
    require(world["MapItem"] && world["MapItem"] == call.request["itm"], "that ticket is not for this area");
    require(isOpen(call, world), "the area's event is not on", kMapClosed);
    Value& progress = progressIn(call, world["Id"].text());
    if (progress["tl"].number() > call.now) return call.send("quest");  // asked again after a lost reply
    take(call, world["MapItem"].text(), 1);
    progress["tl"] = digits(call.now + world["ReleaseTime"].number() * 60);
});

}  // namespace
}  // namespace server
