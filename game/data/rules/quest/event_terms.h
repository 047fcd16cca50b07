// Whether something is in force: by the event it belongs to, or by the dates of its record.
#pragma once

#include <functional>

#include "game/app/base/text/record_text.h"
#include "game/app/base/time/time.h"

struct tEventWindow;

namespace CGameTool::MenuData {

// Events by the id of their master record. What belongs to no event (a null id) is always in force.
bool IsEnableEvent(TextOrNull id, Time now);
bool IsEnableBeforeEvent(TextOrNull id, Time now);  // announced
bool IsEnableAfterEvent(TextOrNull id, Time now);   // just over
bool IsEnableEvent(const std::function<bool(const tEventWindow&, Time)>& test, TextOrNull id, Time now);
// The opening that counts now; 0 for an unknown event, here and below.
Time EventStartTime(const char* id, Time now);
Time EventLimitSec(const char* id, Time now);
Time EventLimitTime(const char* id);
Time EventLimitAfterTime(const char* id);
bool IsGuerillaEvent(const char* id);
// Has no end that a player would live to see.
bool IsEndlessEvent(const char* id);

}  // namespace CGameTool::MenuData

namespace CGameTool::ResourceData {

// "0" and "-1" stand for no date.
bool IsTermEnable(TextOrNull start, TextOrNull end);
bool IsTermTime(TextOrNull start, TextOrNull end, Time now);
// Seconds until the end; a very long time without one.
Time GetLimitSec(TextOrNull end, Time now);
// Until the end of the next day with the weekday, today included; 0 is Sunday.
Time GetLimitSecByWeek(int weekday, Time now);
// The end of what has no end.
constexpr Time OverTime() { return 32503593600; }

}  // namespace CGameTool::ResourceData
