/*
 * Shifts two times back by the login hour and compares their year and day.
 */
#include "game/data/rules/login_day.h"

#include "game/app/base/time/dates.h"
#include "game/app/base/time/durations.h"
#include "game/data/master/string_param.h"

bool CGameTool::IsLoginSameDay(Time a, Time b) {
    Time begin = Time{tConstParam::Value("loginHour", 5)} * kHour;
    // With hour 5, 04:59 still belongs to the day before. Shifted times stop at 0.
    CAppTool::tDate first = CAppTool::Date(std::max<Time>(a - begin, 0));
    CAppTool::tDate second = CAppTool::Date(std::max<Time>(b - begin, 0));
    return first.year == second.year && first.dayOfYear == second.dayOfYear;
}
