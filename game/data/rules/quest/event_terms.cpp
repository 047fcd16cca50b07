/*
 * Tells whether events and dated records are in force, and how long they still last. The event
 * half passes its questions on to the one CMenuTemp, apart from the test for endless events; the
 * other half works on the date texts of a record itself.
 */
#include "game/data/rules/quest/event_terms.h"

#include "game/app/base/time/dates.h"
#include "game/app/base/time/durations.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/menu_temp.h"

namespace CGameTool::MenuData {

bool IsEnableEvent(TextOrNull id, Time now) { return !id || CMenuTemp::Instance().IsEnableEvent(id, now); }
bool IsEnableBeforeEvent(TextOrNull id, Time now) {
    return !id || CMenuTemp::Instance().IsEnableBeforeEvent(id, now);
}
bool IsEnableAfterEvent(TextOrNull id, Time now) {
    return !id || CMenuTemp::Instance().IsEnableAfterEvent(id, now);
}
bool IsEnableEvent(const std::function<bool(const tEventWindow&, Time)>& test, TextOrNull id, Time now) {
    return !id || CMenuTemp::Instance().IsEnableEvent(test, id, now);
}

Time EventStartTime(const char* id, Time now) { return CMenuTemp::Instance().EventStartTime(id, now); }
Time EventLimitSec(const char* id, Time now) { return CMenuTemp::Instance().EventLimitSec(id, now); }
Time EventLimitTime(const char* id) { return CMenuTemp::Instance().EventLimitTime(id); }
Time EventLimitAfterTime(const char* id) { return CMenuTemp::Instance().EventLimitAfterTime(id); }
bool IsGuerillaEvent(const char* id) { return CMenuTemp::Instance().IsGuerillaEvent(id); }

// An id without a record counts as endless.
bool IsEndlessEvent(const char* id) {
    auto* event = tEventParam::Find(id);
    if (!event) return true;
    return event->EndTime() >=
           CAppTool::str2time_t(tStringParam::Value("EventEndlessDate"), ResourceData::OverTime());
}

}  // namespace CGameTool::MenuData

namespace CGameTool::ResourceData {
namespace {

bool IsDate(const char* text) { return text && std::strcmp(text, "0") != 0 && std::strcmp(text, "-1") != 0; }

}  // namespace

bool IsTermEnable(TextOrNull start, TextOrNull end) { return IsDate(start) && IsDate(end); }

// Both ends belong to the term. The check for real dates comes first, so a record that lacks
// either one is never in force and its text isn't parsed.
bool IsTermTime(TextOrNull start, TextOrNull end, Time now) {
    return IsTermEnable(start, end) && CAppTool::str2time_t(start, 0) <= now &&
           now <= CAppTool::str2time_t(end, OverTime());
}

Time GetLimitSec(TextOrNull end, Time now) {
    if (!end) return 10000000;
    Time time = CAppTool::str2time_t(end, 0);
    // A far end is cut to kEndless itself, not to a difference; an end in the past gives 0.
    return time >= kEndless ? kEndless : std::max<Time>(0, time - now);
}

Time GetLimitSecByWeek(int weekday, Time now) {
    // Adding 7 keeps the remainder from going negative: from Friday to Monday it is (1 - 5 + 7) %
    // 7 = 3.
    int days = (weekday - CAppTool::Date(now).weekday + 7) % 7;
    // For 3 days, with 18 hours of today gone, this gives 4 days less 18 hours: 3 days and 6
    // hours.
    return (days + 1) * kDay - now % kDay;
}

}  // namespace CGameTool::ResourceData
