// A story that is a stage: who has seen it, or skipped it, has cleared it.
#include "server/rules/battle.h"

namespace server {
namespace {

const Rule seeStory("story", [](Call& call) {
    const std::string id = call.request["stg"].text();
    const Value& stage = record("stage_list2", id);
    require(stage["Type"].number() == 1, id + " is no story");
    requireOpen(call, stage);
    bool isFirst = clearStage(call, stage);
    long gold = isFirst ? stage["Gold"].number() : 0;
    give(call, kGold, gold);
    call.reply["qurlt"] = {
        {"gol", digits(gold)}, {"ex", digits(0)}, {"ne", isFirst ? stage["NextStage"].text() : ""}};
    if (isFirst) countDeed(call, Deed::ClearQuest, 1, id);
});

}  // namespace
}  // namespace server
