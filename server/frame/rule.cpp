/*
 * Holds the rules of all actions and runs the one that fits a request, followed by the additions
 * of other features. Rule and After objects enter their functions in one shared book as they are
 * constructed, and runRules searches it later. A function ends early by calling refuse, which
 * throws a Refusal through runRules to the caller. The dice that rules roll are shared too, so the
 * order of rolls decides the numbers.
 */
#include <iostream>
#include <random>
#include <sstream>

#include "server/frame/rulebook.h"

namespace server {
namespace {

struct Entry {
    std::string path, field, value;
    void (*run)(Call&);

    // An empty field fits any request for the path; otherwise the request's field must have
    // exactly the value.
    bool fits(const std::string& asked, const Value& request) const {
        return (path == asked || path == "*") && (field.empty() || request[field] == value);
    }
};

// Rules enter themselves while the program loads.
struct Book {
    std::vector<Entry> rules, additions;
};
// Made at the first call: rules in other files may be constructed before the variables of this
// one.
Book& book() {
    static Book book;
    return book;
}

std::vector<Entry> entriesFor(const char* paths, void (*run)(Call&)) {
    std::vector<Entry> entries;
    std::istringstream words(paths);
    for (std::string word; words >> word;) {
        Entry& entry = entries.emplace_back();
        std::istringstream parts(word);
        // "useitem/apply?act=itu0002" gives the path "useitem/apply", the field "act" and the
        // value "itu0002". A word without "?" leaves field and value empty.
        std::getline(std::getline(std::getline(parts, entry.path, '?'), entry.field, '='), entry.value);
        entry.run = run;
    }
    return entries;
}

std::mt19937 dice;

}  // namespace

Rule::Rule(const char* paths, void (*answer)(Call&)) {
    for (Entry& entry : entriesFor(paths, answer)) {
        for (const Entry& other : book().rules) {
            // The same path may be entered again with another field or value.
            if (other.path != entry.path || other.field != entry.field || other.value != entry.value)
                continue;
            std::cerr << "two rules for " << entry.path << std::endl;
            std::exit(1);
        }
        book().rules.push_back(entry);
    }
}

After::After(const char* paths, void (*add)(Call&)) {
    for (Entry& entry : entriesFor(paths, add)) book().additions.push_back(entry);
}

bool runRules(const std::string& path, Call& call) {
    const Entry* best = nullptr;
    // A rule with a field replaces one without, and is itself not replaced by a later one.
    for (const Entry& rule : book().rules)
        if (rule.fits(path, call.request) && (!best || best->field.empty())) best = &rule;
    // Additions need a rule: an action answered from a file does not run them.
    if (!best) return false;
    best->run(call);
    // Those for every path come last: they see what all others have done.
    for (bool everyPath : {false, true})
        for (const Entry& addition : book().additions)
            if ((addition.path == "*") == everyPath && addition.fits(path, call.request)) addition.run(call);
    return true;
}

void refuse(int code, const std::string& reason) { throw Refusal{code, reason}; }

void require(bool holds, const std::string& reason, int code) {
    if (!holds) refuse(code, reason);
}

void seedDice(unsigned seed) { dice.seed(seed); }
// With no sides the result is 0 and the dice are not rolled, which leaves the following numbers as
// they were.
long roll(long sides) { return sides > 0 ? dice() % sides : 0; }

}  // namespace server
