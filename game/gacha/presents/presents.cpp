/*
 * Decides which presents can be received at a given time, how long each has left, and how its
 * content appears on a panel. SelectRecords and RemainingTime both take the end of the term from
 * endOf, so the list and the time shown follow the same limit.
 */
#include "game/gacha/presents/presents.h"

#include "game/app/base/time/dates.h"
#include "game/app/base/time/durations.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/products.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/thing_panels.h"

using namespace CAppUIUtil;

namespace nsPresent {

namespace {

// As the player reads it.
Time wholeMinutes(Time time) { return time - time % kMinute; }

// The sum is rounded, not its parts: with a minute of 60, a present of time 125 and a validity of
// 3600 ends at 3720.
Time endOf(const tPresentData& present, Time validity) { return wholeMinutes(present.rtValue + validity); }

Time getValidity() { return tConstParam::Value("presentValidityPeriod", 1); }

}  // namespace

std::vector<tPresentData> SelectRecords(Time now) {
    const Time validity = getValidity();
    std::vector<tPresentData> listed;
    for (const tPresentData& present : tPresentBox::Instance().presents) {
        if (present.state != kShowsItsTerm && present.state != kHidesItsTerm) continue;
        // Both ends are included. The start is rounded down too, so a present counts from the
        // beginning of the minute in which it was given.
        if (wholeMinutes(present.rtValue) <= now && now <= endOf(present, validity))
            listed.push_back(present);
    }
    return listed;
}

Time RemainingTime(const tPresentData& present, Time now) {
    // GetLimitSec takes the end as text; the local string keeps that text alive during the call.
    const std::string end = CAppTool::time_t2str(endOf(present, getValidity()));
    return CGameTool::ResourceData::GetLimitSec(end.c_str(), now);
}

TextBMFont* ShowContent(Widget* panel, const tPresentData& present, const char* countText) {
    CThingPanel::SetReward(panel, present.itemId, present.p1Value, countText);
    // The name is asked for a single piece, and GetMultiplyName then fits it to the real count.
    const std::string name = CShopTrait::CreateProductTextDict(present.itemId, 1).name;
    return SetText(panel, "txt_item_name", tIrregularNounsParam::GetMultiplyName(name, present.p1Value));
}

}  // namespace nsPresent
