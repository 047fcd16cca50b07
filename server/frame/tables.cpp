/*
 * Parses master tables on demand, keeps them by name and answers questions about their records.
 * The calendar functions build on those lookups: an event's term, days and hours decide whether it
 * is open, and campaigns filters by that. References and pointers handed out lead into the kept
 * tables, so they end with forgetTables.
 */
#include "server/frame/tables.h"

#include <ctime>
#include <iostream>
#include <sstream>

#include "game/data/master/comparison.h"
#include "server/frame/table_sources.h"

namespace server {
namespace {

bool isOpenAt(const Value& event, long now) {
    if (now < eventBegin(event["Id"].text()) || now >= eventEnd(event["Id"].text())) return false;
    const char* kWeekdays[] = {"SUN", "MON", "TUE", "WED", "THU", "FRI", "SAT"};
    const std::time_t time = now;
    const std::tm date = *std::gmtime(&time);
    const std::string weekdays = event["OpenDate"].text();
    const long monthDays = event["MonthlyFlg"].number();
    // Bit 0 stands for the first of the month: a MonthlyFlg of 5 opens the 1st and the 3rd. One
    // fitting weekday or day of the month is enough.
    bool isOpenDay =
        weekdays.find(kWeekdays[date.tm_wday]) != weekdays.npos || monthDays >> (date.tm_mday - 1) & 1;
    // With neither weekdays nor days of the month given, every day of the term is open.
    if (!isOpenDay && (monthDays || !weekdays.empty())) return false;
    for (const Value& opening : event["StartTimes"]) {
        // Seconds since this opening today, in UTC. With "12:00:00" and an OpenTime of 60,
        // 12:59:59 gives 3599 and is open, 13:00:00 gives 3600 and is not.
        long since = now % kDay - timeOf("1970/01/01 " + opening.text());
        if (since >= 0 && since < event["OpenTime"].number() * 60) return true;
    }
    return event["StartTimes"].size() == 0;
}

Value tables;

}  // namespace

// Each is read when a rule first asks for it: a test that never does starts sooner.
const Value& table(const std::string& name) {
    Value& records = tables[name];
    if (records) return records;
    std::string complaints;
    auto read = Value::parse(readTable(tableSources(), name, &complaints));
    // Refuses before anything is stored, so the next request for the table tries to read it again.
    if (!complaints.empty()) {
        std::cerr << complaints << std::flush;
        refuse(kBadRequest, "the table " + name + " can't be read");
    }
    return records = (*read)["records"];
}

void forgetTables() { tables = Value(); }

const Value* findRecord(const std::string& name, const std::string& id) { return table(name).find("Id", id); }

const Value& record(const std::string& table, const std::string& id) {
    const Value* found = findRecord(table, id);
    // Does not return when nothing was found, so the pointer can be followed below.
    require(found, "\"" + id + "\" is not in " + table);
    return *found;
}

long constant(const std::string& name, long otherwise) {
    const Value* found = findRecord("const_list", name);
    return found ? (*found)["Value"].number() : otherwise;
}

// A place beyond the end takes the last point: with five points, place 9 reads the one at 4. The
// fraction is cut off, so 12.7 gives 12.
long curve(const std::string& id, long place) {
    const Value& points = record("curve_list", id)["Curve"];
    // In the precision that the game has it in.
    return static_cast<float>(points.at(std::min<size_t>(place, points.size() - 1)).real());
}

std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    std::istringstream stream(text);
    for (std::string piece; std::getline(stream, piece, separator);)
        if (!piece.empty()) pieces.push_back(piece);
    return pieces;
}

long timeOf(const std::string& text) {
    // Starts as zeros, so a date without a time means midnight.
    std::tm date{};
    int fields = std::sscanf(text.c_str(), "%d/%d/%d %d:%d:%d", &date.tm_year, &date.tm_mon, &date.tm_mday,
                             &date.tm_hour, &date.tm_min, &date.tm_sec);
    // std::tm counts years from 1900 and months from 0: 2026/01 becomes 126 and 0.
    date.tm_year -= 1900;
    date.tm_mon -= 1;
    return fields < 3 ? 0 : timegm(&date);
}

// With a loginHour of 5, 03:00 on the 10th lies 22 hours into its day, which began at 05:00 on the
// 9th.
long dayBegin(long time) { return time - (time + kDay - constant("loginHour", 5) * kHour) % kDay; }

long eventBegin(const std::string& id) { return timeOf(record("event_list2", id)["StartTime"].text()); }

// Its last minute counts.
long eventEnd(const std::string& id) {
    long end = timeOf(record("event_list2", id)["EndTime"].text());
    // An event without a readable end has practically none.
    return end ? end + 59 : INT32_MAX;
}

bool isOpen(const Call& call, const Value& record) { return isOpen(record, call.now); }

bool isOpen(const Value& record, long time) {
    if (record["EventId"].text().empty()) return true;
    // A record that names an unknown event is closed; the request is not refused for it.
    const Value* event = findRecord("event_list2", record["EventId"].text());
    return event && (*event)["Enable"].number() > 0 && isOpenAt(*event, time);
}

std::vector<const Value*> campaigns(const Call& call, int type, const std::vector<std::string>& targets) {
    std::vector<const Value*> found;
    for (const Value& campaign : table("campaign_list2")) {
        // EventId is tested here because isOpen takes a record without one as open, and such a
        // campaign is not to run.
        bool runs = campaign["Enable"].number() && campaign["EventId"] && isOpen(call, campaign);
        // Only a Restriction of 1 sets a limit. The level is the one from before the request, so a
        // level gained in it does not count yet.
        bool fitsRank =
            campaign["Restriction"].number() != 1 ||
            HoldsComparison(campaign["RestrictionCompare"].number(), call.before["status"]["lv"].number(),
                            campaign["RestrictionValue"].number());
        auto named = split(campaign["TargetArea"].text(), '|');
        // One name in common is enough.
        bool fitsPlace = targets.empty() || std::ranges::find_first_of(named, targets) != named.end();
        if (campaign["Type"].number() == type && runs && fitsRank && fitsPlace) found.push_back(&campaign);
    }
    return found;
}

}  // namespace server
