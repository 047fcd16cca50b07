/*
 * Gathers the running texts for the quest screens from the master records and from tTelopList.
 * GetTexts first parts the records into those of events and the rest, then appends group after
 * group in a fixed order.
 */
#include "game/data/rules/quest/notices.h"

#include "game/app/base/text/text.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/notice_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/telop.h"

namespace CGameTool::Telop {

// Whole names are compared, so "menu_quest" isn't found in "menu_quest_top|menu_home".
bool CheckNowSceneTelop(const std::string& scenes, const std::string& scene) {
    auto names = CAppTool::split(scenes, "|");
    return std::find(names.begin(), names.end(), scene) != names.end();
}

std::vector<std::string> GetTexts() {
    std::vector<const tTelopParam*> records, ofEvents, others;
    tTelopParam::FindEnableList(&records);
    for (auto* record : records) {
        if (!record->text || !CheckNowSceneTelop(record->scenes ? record->scenes : "", "menu_quest_top"))
            continue;
        // A record whose event isn't in the master data joins the general ones; one whose event is
        // known but not in force is dropped.
        if (!tEventParam::Find(record->eventId))
            others.push_back(record);
        else if (MenuData::IsEnableEvent(record->eventId, NowTime()))
            ofEvents.push_back(record);
    }
    // Stable, so records of equal priority keep the order of FindEnableList.
    std::stable_sort(ofEvents.begin(), ofEvents.end(),
                     [](auto* a, auto* b) { return a->priority > b->priority; });

    std::vector<std::string> texts;
    for (auto* record : ofEvents) texts.push_back(record->text);
    const tTelopList& told = tTelopList::Instance();
    if (!told.shareItemTelop.empty()) texts.push_back(told.shareItemTelop);
    for (auto* list : {&told.friendTelops, &told.telops, &told.systemTelops})
        for (auto& telop : *list) texts.push_back(telop.text);
    for (auto* record : others) texts.push_back(record->text);
    return texts;
}

}  // namespace CGameTool::Telop
