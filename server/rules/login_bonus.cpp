// The presents with which a day begins.
#include "server/frame/verbs.h"

namespace server {
namespace {

// Gives presents at the first login of a day after the tutorial, and tells the game the state of
// the boards and event cards. notes("loginBonus") holds the time of the last such login, the
// number of days so far and a count for each card. beginDay raises the counts and sends presents;
// preview goes through the same helpers but leaves the counts as they are.
enum Type { kTotal, kDaily, kCard };
constexpr const char* kGroup = "lgb_0001";
constexpr long kWeek = 7, kLastLesson = 1 << 10;

// The cards of login events. Their rewards are a group of the table.
constexpr struct { const char *card, *event; } kCards[] = {{"lev001", "evt_login"}};

std::vector<const Value*> rewardsOf(const std::string& group, Type type) {
    std::vector<const Value*> rewards;
    for (const Value& reward : table("loginbonus_reward_list")) {
        if (reward["LoginBonusId"] == group && reward["Type"].number() == type) rewards.push_back(&reward);
    }
    return rewards;
}

bool fallsOn(const Value& reward, long day) {
    // Day 3 with interval 5 falls on days 3, 8 and 13; with interval 0 on day 3 alone.
    const long since = day - reward["Day"].number(), interval = reward["Interval"].number();
    return since == 0 || (since > 0 && interval > 0 && since % interval == 0);
}

Value boardState(Call& call) {
    return {{"tgld", kGroup}, {"sgld", ""}, {"ttld", call.notes("loginBonus")["days"].number()}, {"spld", 0}};
}

void stampBoards(Call& call) {
    const long days = (call.notes("loginBonus")["days"] += 1).number();
    Value today = Value::list();
    for (Type type : {kDaily, kTotal}) {
        for (const Value* reward : rewardsOf(kGroup, type)) {
            // The daily board repeats after a week: login day 8 gives (8 - 1) % 7 + 1 = 1. The
            // other one goes by the full count.
            if (!fallsOn(*reward, type == kDaily ? (days - 1) % kWeek + 1 : days)) continue;
            sendPresent(call, (*reward)["RewardId"].text(), (*reward)["Count"].number(),
                        type == kDaily ? "Daily login" : "Login day " + std::to_string(days),
                        "See you tomorrow!");
            today.add({{"sd", days}, {"id", (*reward)["RewardId"]}, {"ct", (*reward)["Count"]}});
        }
    }
    // After the count was raised, since boardState() reads it.
    call.reply["lgb"] = boardState(call);
    call.reply["lgb"].merge({{"ttlct", today.size()}, {"ttl", today}});
}

// A card is shown up to the day of its last reward.
void showCards(Call& call, bool isNewDay) {
    Value events = Value::list(), rewards = Value::list();
    for (auto [card, event] : kCards) {
        if (!isOpen(call, {{"EventId", event}})) continue;
        // Adds 1 on a new day and 0 for a preview.
        const long days = (call.notes("loginBonus")[card] += isNewDay).number();
        long received = 0, next = 0;
        bool rewardsToday = false;
        for (const Value* reward : rewardsOf(card, kCard)) {
            const long day = (*reward)["Day"].number();
            received += day <= days;
            // The nearest later reward, in whatever order the table has them; 0 means none. With
            // rewards on days 1, 3 and 7, day 3 gives received 2 and next 7.
            if (day > days && (next == 0 || day < next)) next = day;
            if (day != days || !isNewDay) continue;
            rewardsToday = true;
            sendPresent(call, (*reward)["RewardId"].text(), (*reward)["Count"].number(),
                        record("event_list2", event)["Name"].text(), "Thank you for dropping by!");
            rewards.add({{"id", card},
                         {"da", day},
                         {"ii", (*reward)["RewardId"]},
                         {"in", (*reward)["Count"]},
                         {"ie", 0}});
        }
        if (next != 0 || rewardsToday)
            events.add({{"id", card}, {"dc", days}, {"cc", received}, {"nd", next}});
    }
    call.reply["ule"] = counted(events);
    call.reply["ler"] = counted(rewards);
}

// The first one comes with the end of the tutorial.
const After beginDay(kLogIn, [](Call& call) {
    Value& last = call.notes("loginBonus")["at"];
    if (!(call.status()["tui"].number() & kLastLesson) || dayBegin(last.number()) == dayBegin(call.now))
        return;
    // A card last counted before the event's present term starts again at 0. This has to come
    // before last is overwritten.
    for (auto [card, event] : kCards)
        if (last && last.number() < eventBegin(event)) call.notes("loginBonus")[card] = 0;
    last = digits(call.now);
    stampBoards(call);
    showCards(call, /*isNewDay=*/true);
});

const Rule preview("logininfo", [](Call& call) {
    call.reply["lgi"] = boardState(call);
    showCards(call, /*isNewDay=*/false);
});

}  // namespace
}  // namespace server
