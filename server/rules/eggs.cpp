// From the egg that breeding.cpp has laid into a machine to the choice between parent and child.
#include <algorithm>

#include "server/frame/verbs.h"

namespace server {
namespace {

// Takes a machine from ripening to hatched and back to empty. "ht" holds the time at which the egg
// is ripe: touches and items bring it nearer, while gems hatch the egg at once. Both ways of
// hatching end in hatch, which creates the child from the notes "eggs" kept under the machine's
// id. The machine stays occupied until generation settles whether parent or child remains, or the
// egg is thrown away.
enum MachineState { kEmpty, kRipening, kHatched };
constexpr int kHatchLesson = 3, kGenerationLesson = 4;
constexpr long kMinute = 60, kSecondsForGem = 3000;
const char* const kShortcutItems[] = {"itm0008", "itm0009", "itm0010"};

Value& machineOf(Call& call) {
    Value* machine = call.player["brdmcn"]["bml"].find("mid", call.request["mid"]);
    require(machine && (*machine)["st"].number() != kEmpty, "no egg in that machine");
    return *machine;
}

// One whose egg still needs time.
Value& ripening(Call& call) {
    Value& machine = machineOf(call);
    // An egg whose time is up is refused with the same code as a hatched one, so it can be neither
    // hurried nor paid for; chara/hatch is left for it.
    require(machine["st"].number() == kRipening && call.now < machine["ht"].number(), "it is ripe",
            kAlreadyHatched);
    return machine;
}

void hurry(Call& call, Value& machine, long seconds) {
    // Never goes back before now: with 1000 seconds left, taking off 1800 makes the egg ripe at
    // this moment.
    machine["ht"] = digits(std::max(call.now, machine["ht"].number() - seconds));
}

void hatch(Call& call, Value& machine) {
    require(machine["st"].number() == kRipening, "it has hatched", kAlreadyHatched);
    const Value child = call.notes("eggs")[machine["mid"].text()]["child"];
    addChara(call, child["id"].text()).merge(child);  // into the slot that was kept for it
    machine["st"] = digits(kHatched);
    // An egg hatched early, with gems or in the lesson, gets the present time; one collected late
    // keeps the time at which it became ripe.
    machine["ht"] = digits(std::min(call.now, machine["ht"].number()));
    call.status()["hc"] = digits(call.status()["hc"].number() + 1);
    countDeed(call, Deed::Hatch);
    // Looks up the parent among the player's aliens, so it must still be there. A child of the
    // kind that the parent evolves into counts as an evolution as well.
    if (record("chara_list2", chara(call, machine["psid"].number())["id"].text())["EvoId"] == child["id"])
        countDeed(call, Deed::Evolve);
    if (isAtLesson(call, kHatchLesson)) passLesson(call, kHatchLesson);
}

void empty(Call& call, Value& machine) {
    call.notes("eggs").members().erase(machine["mid"].text());
    machine.merge(emptyMachine());
}

// The more ships, the more minutes.
const Rule touch("hatch/touch", [](Call& call) {
    Value& machine = ripening(call);
    require(call.now - machine["th"].number() >= constant("breedShortenedInterval", 1),
            "it was just touched");
    machine["th"] = digits(call.now);
    // At least one minute comes off, even if the ship class gives 0; a value of 3 takes off 180
    // seconds.
    hurry(call, machine, std::max(1L, shipClass(call)["ShorteningHatch"].number()) * kMinute);
});

const Rule shortcut("hatch/shortcut", [](Call& call) {
    Value& machine = ripening(call);
    // The number in the request's field, the item's place in the list and the constant's name
    // belong together: "t2c" counts the second item. The whole count is taken, even if fewer would
    // have made the egg ripe.
    for (size_t i = 0; i < std::size(kShortcutItems); ++i) {
        const std::string number = std::to_string(i + 1);
        const long count = call.request["t" + number + "c"].number();
        take(call, kShortcutItems[i], count);
        hurry(call, machine, count * constant("egg_ShortCut_" + number, 1));
    }
});

// The price may have fallen since the player was asked, but he never pays more.
const Rule hatchNow("hatch/right_now", [](Call& call) {
    Value& machine = ripening(call);
    // Rounds up: 3000 seconds left cost 1 gem, 3001 cost 2. As ripening guarantees at least one
    // second, the price is never 0.
    const long gems = (machine["ht"].number() - call.now + kSecondsForGem - 1) / kSecondsForGem;
    require(call.request["stc"].number() >= gems, "it costs " + std::to_string(gems));
    take(call, kFreeGem, gems);
    hatch(call, machine);
});

const Rule hatchInTime("chara/hatch", [](Call& call) {
    // Not ripening(), which refuses just the eggs that are ready. In the lesson the egg may hatch
    // before its time.
    Value& machine = machineOf(call);
    require(call.now >= machine["ht"].number() || isAtLesson(call, kHatchLesson), "it is not ripe");
    hatch(call, machine);
});

const Rule throwAway("chara/trash", [](Call& call) {
    Value& machine = machineOf(call);
    // Once hatched, the child is already among the player's aliens and has to be removed along
    // with the machine's contents.
    if (machine["st"].number() == kHatched) removeChara(call, machine["csid"].number());
    empty(call, machine);
});

// It takes its parent's place in the parties and on the profile, its lock, and its awakenings unless it is of
// another kind.
void succeed(Call& call, const Value& parent, Value& child) {
    for (Value& deck : call.player["dck"]["dl"])
        for (auto& [place, member] : deck.members())
            if (member == parent["so"]) member = child["so"];
    for (Value& use : call.player["dckext"]["li"])
        if (use["sid"] == parent["so"]) use["sid"] = child["so"].number();
    if (call.status()["ls"] == parent["so"]) call.status()["ls"] = child["so"].number();
    child["lc"] = parent["lc"];
    if (child["id"] == parent["id"]) child["sm"] = digits(parent["sm"].number());
}

const Rule generation("chara/generation", [](Call& call) {
    Value& machine = machineOf(call);
    require(machine["st"].number() == kHatched, "it has not hatched");
    // Read as numbers first, because the machine is emptied before the rule ends.
    const long parent = machine["psid"].number(), child = machine["csid"].number();
    const long stays = call.request["sid"].number();
    require(stays == parent || stays == child, "neither parent nor child");
    if (stays == child) {
        // Must come before the parent is removed, or there would be no lock and awakenings to hand
        // over.
        succeed(call, chara(call, parent), chara(call, child));
    } else {
        // The child that has to go is sold for a single SellPrice, without the level that
        // chara/sell multiplies by.
        const long gold = rarityOf(chara(call, child)["id"].text())["SellPrice"].number();
        call.reply["slrwd"]["rl"].add(grant(call, kGold, gold));
    }
    removeChara(call, stays == child ? parent : child);
    empty(call, machine);
    if (isAtLesson(call, kGenerationLesson)) passLesson(call, kGenerationLesson);
});

// What the lesson has the player tap.
const After giftForLesson("*", [](Call& call) {
    // Runs after every request, so the comparison with the earlier "tui" keeps the gift to the
    // request that changed it.
    if (isAtLesson(call, kHatchLesson) && call.before["status"]["tui"] != call.status()["tui"])
        give(call, kShortcutItems[1], 1);
});

}  // namespace
}  // namespace server
