// Missions. The player has a line for each class and type of mission; it stands at one of its steps.
#include "server/frame/verbs.h"

namespace server {
namespace {

enum Class { kLasting = 0, kDaily = 1 };

bool belongsTo(const Value& step, const Value& line) {
    return step["Class"].number() == line["li"].number() && step["Type"].number() == line["ti"].number();
}

// Null when the line has come to its end, or its event has.
const Value* currentStep(const Call& call, const Value& line) {
    long place = 0;
    for (const Value& step : table("mission_list2"))
        if (belongsTo(step, line) && isOpen(call, step) && place++ == line["cl"].number()) return &step;
    return nullptr;
}

void judge(const Call& call, Value& line) {
    const Value* step = currentStep(call, line);
    line["st"] = int(step && line["pr"].number() >= (*step)["Complete"].number());
}

long limitOf(const Call& call, const Value& step) {
    if (step["Class"].number() == kDaily) return dayBegin(call.now) + kDay;
    return step["EventId"] ? eventEnd(step["EventId"].text()) : 0;
}

long kindsCollected(Call& call) {
    return std::ranges::count_if(table("chara_list2"),
                                 [&](auto& kind) { return hasCollected(call, "lib", kind["Id"].text()); });
}

// Lines whose time is over go; every open mission has one.
Value& lines(Call& call) {
    Value& all = call.player["mis"]["li"];
    all.removeIf([&](const Value& line) { return line["lm"].number() && line["lm"].number() <= call.now; });
    for (const Value& step : table("mission_list2")) {
        if (std::ranges::any_of(all, [&](const Value& line) { return belongsTo(step, line); })) continue;
        if (!step["Enable"].number() || !isOpen(call, step)) continue;
        all.add({{"li", step["Class"].number()},
                 {"ti", step["Type"].number()},
                 {"cl", 0},
                 {"pr", step["Type"] == int(Deed::CollectAlien) ? kindsCollected(call) : 0},
                 {"st", 0},
                 {"lm", digits(limitOf(call, step))}});
    }
    return all;
}

// The line that stands at this step; null without one.
Value* lineAt(Call& call, const std::string& stepId) {
    for (Value& line : lines(call))
        if (currentStep(call, line) == &record("mission_list2", stepId)) return &line;
    return nullptr;
}

// A new release may ask for less than the player has done already.
const After openMissions(kEnterGame, [](Call& call) {
    for (Value& line : lines(call)) judge(call, line);
});

const Rule claim("mission", [](Call& call) {
    const Value& step = record("mission_list2", call.request["mid"].text());
    Value* line = lineAt(call, step["Id"].text());
    require(line && (*line)["st"].number(), "he has not done that");
    (*line)["cl"] += 1;
    judge(call, *line);
    grant(call, step["RewardId"].text(), step["RewardCnt"].number());
    if (step["Emblem"]) grant(call, step["Emblem"].text());
    call.reply["mir"] = {{"st", 1}, {"ct", step["RewardCnt"]}};
});

// What only the game can know: a page was visited, a tweet sent. It says so again after the reward was
// claimed.
const Rule report("mission/clear", [](Call& call) {
    constexpr long kFirstReportedType = 19;
    for (const std::string& id : split(call.request["mid"].text(), ',')) {
        Value* line = lineAt(call, id);
        if (!line) continue;
        require((*line)["ti"].number() >= kFirstReportedType, "the server counts that itself");
        (*line)["pr"] += 1;
        judge(call, *line);
    }
});

}  // namespace

void countDeed(Call& call, Deed deed, long times, const std::string& stage) {
    for (Value& line : lines(call)) {
        const Value* step = line["ti"].number() == static_cast<int>(deed) ? currentStep(call, line) : nullptr;
        if (!step || ((*step)["StageId"] && (*step)["StageId"] != stage)) continue;
        line["pr"] += times;
        judge(call, line);
    }
}

}  // namespace server
