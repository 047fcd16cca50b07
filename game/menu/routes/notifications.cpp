/*
 * Plans reminders with the phone when the game leaves the foreground and withdraws them when it
 * returns. Startup registers both reactions; plan walks the table and asks each entry for its
 * seconds, and Drop cancels by the same places in the table. Since the place is the id, the order
 * and length of the table bind both functions.
 */
#include "game/menu/routes/notifications.h"

#include "game/app/base/flow/background.h"
#include "game/app/base/time/dates.h"
#include "game/app/platform/services.h"
#include "game/data/device/save_data.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/home_income.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/status.h"

namespace CGameTool::LocalNotification {
namespace {

struct Reminder {
    const char* text;
    Time (*seconds)();  // from now on; 0 for nothing to wait for
};

// The phone knows them by their places, from 1 on.
const Reminder kReminders[] = {
    {"Push_ApRecover", MenuData::MaxApRemainSec},
    {"Push_BreedEnergyRecover", MenuData::BreedCountMaxRemainSec},
    {"Push_EggHatch", MenuData::GetAllHatchRemainTime},
    {"Push_BackMax", MenuData::PiggyBankRemainTime},
    {"Push_After7Days", Remain7DaysSecond},
    {"Push_After30Days", Remain30DaysSecond},
};

void plan() {
    if (!tSaveData::Instance().IsOptionFlag(tSaveData::kPushNotifications)) return;
    int id = 0;
    for (auto& reminder : kReminders) {
        // Counted before the test, so a skipped entry still uses up its number: if only the third
        // has something to wait for, it is shown under 3.
        ++id;
        Time seconds = reminder.seconds();
        std::string text = tStringParam::Value(reminder.text);
        if (seconds > 0 && !text.empty()) LocalNotify::Show(text, seconds, id);
    }
}

}  // namespace

void Startup() {
    CAppDelegateST::RegistDidEnterBackground(plan);
    CAppDelegateST::RegistWillEnterForeground([] {
        Drop();
        // Runs even when Drop has returned early because of the log-in test.
        LocalNotify::Clear();
    });
}

void Drop() {
    if (tUserStatus::Instance().userId == tUserStatus().userId) return;  // nobody has logged in yet
    for (size_t i = 0; i < std::size(kReminders); ++i) LocalNotify::Cancel(i + 1);
}

}  // namespace CGameTool::LocalNotification
