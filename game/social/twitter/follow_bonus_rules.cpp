/*
 * Rules of the follow bonus: when its week began, who counts as active, what a relation brings and
 * how friends are ordered. The numbers come from constants whose names BonusKey builds. Its
 * suffixes, like the order in StatusOf, are indexed by the relation's value and must match that
 * enum.
 */
#include "game/social/twitter/follow_bonus_rules.h"

#include "game/app/base/time/dates.h"
#include "game/app/base/time/durations.h"
#include "game/data/master/string_param.h"
#include "game/menu/tutorial/tutorial_trait.h"

namespace nsFollowBonus {
namespace {

int constant(const char* name) {
    return tConstParam::Value(BonusKey(std::string("Count.") + name).c_str(), 1);
}

}  // namespace

std::string BonusKey(const std::string& name) { return "Friend.Twitter.Follow.Bonus." + name; }

std::string BonusKey(const std::string& name, tRelation relation) {
    constexpr const char* kSuffixes[] = {"None", "Follow", "Follower", "Friend"};
    return BonusKey(name + kSuffixes[relation]);
}

Time GetReceiptTime(Time now) {
    auto atResetTime = [](Time day) {
        CAppTool::tDate date = CAppTool::Date(day);
        date.hour = constant("Hour");
        date.minute = constant("Minute");
        date.second = constant("Second");
        return CAppTool::TimeOf(date);
    };
    // Days back to the reset weekday. With a reset on weekday 1 at 5:00, weekday 3 gives 2 and
    // weekday 0 gives -1, which becomes 6. Weekday 1 at 4:00 gives 0 but lies before the reset, so
    // it becomes 7.
    int days = CAppTool::Date(now).weekday - constant("Week");
    if (days < 0 || (days == 0 && now < atResetTime(now))) days += 7;
    return atResetTime(now - days * kDay);
}

bool IsActive(Time lastLogin, Time now) { return now - lastLogin < constant("Inactive") * kDay; }

unsigned RewardCount(tRelation relation) {
    return tConstParam::Value(BonusKey("Count.", relation).c_str(), 1);
}

int StatusOf(tRelation relation, bool isActive) {
    constexpr int kOfRelation[] = {3, 1, 2, 0};
    // Four kinds of relation take 0 to 3, so adding 4 puts the inactive behind all the active.
    return kOfRelation[relation] + (isActive ? 0 : 4);
}

void ShowHelp() { CTutorialUtil::CreateTutorial(CTutorialUtil::eTutorialNo(4259947)); }

}  // namespace nsFollowBonus
