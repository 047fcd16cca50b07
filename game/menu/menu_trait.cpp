/*
 * Keeps track of the record numbers the player has seen, in named lists of the save data, and
 * shows how long something is still offered. HasNewNumber and MemorizeNumbers go through
 * findListInUse, so before the tutorials end nothing counts as new and nothing is remembered. Save
 * takes the list directly and doesn't depend on the tutorials.
 */
#include "game/menu/menu_trait.h"

#include <algorithm>

#include "game/app/base/time/dates.h"
#include "game/app/stage/screen.h"
#include "game/data/device/save_data.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/tutorial_util.h"
#include "game/ui/layout/find.h"
#include "game/ui/widget/time_count.h"

namespace CMenuTrait {

namespace {

tLookData* findList(const std::string& name) {
    CSaveData* data = CSaveData::mpInstance;
    return data ? data->Find<tLookData>(name) : nullptr;
}

// Null before the tutorials are finished.
tLookData* findListInUse(const std::string& name) {
    return CTutorialUtil::IsFinished() ? findList(name) : nullptr;
}

}  // namespace

Widget* CreateTouchMask(const std::string& name) {
    Layout* canvas = CAppTool::pWidgetLayout("UI/canvas.json", 1);
    Layout* region = CAppUIUtil::GetLayout(canvas, "region");
    if (!region) return nullptr;
    // The name goes to the inner region, while the caller gets the canvas around it.
    region->setName(name);
    region->setTouchEnabled(true);
    return canvas;
}

bool HasNewNumber(const std::string& name, const std::vector<int>& numbers) {
    tLookData* list = findListInUse(name);
    // Without a list nothing is new; with one, a single unseen number is enough.
    return list && std::any_of(numbers.begin(), numbers.end(), [&](int id) { return !list->IsLooked(id); });
}

void MemorizeNumbers(const std::string& name, const std::vector<int>& numbers) {
    tLookData* list = findListInUse(name);
    for (int id : numbers) {
        if (list) list->Looked(id);
    }
}

bool Save(const std::string& name) {
    tLookData* list = findList(name);
    if (!list) return false;
    std::sort(list->Ids().begin(), list->Ids().end());
    return list->Write(false);
}

bool IsFiniteEvent(const char* eventId) {
    return eventId && *eventId && !CGameTool::MenuData::IsEndlessEvent(eventId);
}

bool IsFinite(const tShopVarietyParam* record) {
    // Group 1 is finite whatever its event, even without one.
    return record->group == 1 || IsFiniteEvent(record->eventId);
}

bool ShowRemaining(TextBMFont* label, bool limited, Time remaining) {
    if (label) label->setVisible(limited);
    if (!limited) return false;
    std::string text = CAppTool::RemainingTimeBySecond(remaining, CAppTool::kAsLargestUnit);
    if (label) label->setString(text);
    // The count runs to an absolute time: at 1000 with 90 left, that is 1090.
    CTimeLeft::create(label, CGameTool::NowTime() + remaining);  // hours may pass on the open screen
    return !text.empty();
}

}  // namespace CMenuTrait
