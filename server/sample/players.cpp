/*
 * Builds players and people from JSON files whose clock and request fields are still open.
 * `readJson` parses a file, `fillIn` replaces the placeholders, and `samplePlayer` merges a folder
 * of sections before it fills them in and counts them. The people are read once and kept with
 * their placeholders, so that each call can fill in a copy by its own clock.
 */
#include "server/sample/players.h"

#include <bit>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <iostream>

namespace server {
namespace {

Value meaningOf(const std::string& text, long now, const Value& request) {
    if (text == "$key") return kPlayerKey;
    if (text == "$date") {
        char date[32];
        const std::time_t time = now;
        std::strftime(date, sizeof date, "%Y-%m-%d %H:%M:%S", std::gmtime(&time));
        return date;
    }
    // "$now+3600" leaves "+3600" to `atol`, and a bare "$now" adds 0.
    if (text.starts_with("$now")) return digits(now + std::atol(text.c_str() + 4));
    if (text.starts_with("$#")) return request[text.substr(2)].real();
    return request[text.substr(1)].text();
}

// Each bit of these words is something that he has.
long countBits(const Value& section) {
    // A word of 5 has two bits set and counts as 2.
    long bits = 0;
    for (auto& [name, word] : section.members())
        if (name != "ufc") bits += std::popcount(static_cast<unsigned long>(word.number()));
    return bits;
}

const Value& peopleAsWritten() {
    static const Value all = *readJson(ownFile("people.json"));
    return all;
}

}  // namespace

std::optional<Value> readJson(const std::string& path) {
    std::ifstream file(path);
    std::string text, error;
    // Reads up to a zero byte, which means the whole of a text file. An empty file counts as none.
    if (!std::getline(file, text, '\0')) return std::nullopt;
    if (auto value = Value::parse(text, &error)) return value;
    std::cerr << path << ": " << error << std::endl;
    std::exit(1);
}

void fillIn(Value& value, long now, const Value& request) {
    if (value.isText() && value.text().starts_with('$')) {
        Value meaning = meaningOf(value.text(), now, request);
        value = Value();  // or a number would stay a text
        value = meaning;
        return;
    }
    // "person" is taken out first, then the rest is laid over the person's own fields. This
    // precedes the loops below, so placeholders from people.json are filled in as well.
    if (auto named = value.members().extract("person")) {
        const Value* person = peopleAsWritten().find("id", named.mapped());
        Value whole = person ? *person : Value();
        whole.merge(value);
        value = whole;
    }
    for (auto& [name, member] : value.members()) fillIn(member, now, request);
    for (Value& entry : value) fillIn(entry, now, request);
}

Value samplePlayer(const std::string& name, long now) {
    Value player;
    // Takes the error of a missing folder, which would otherwise be thrown. Files come in no fixed
    // order, so two of them shouldn't set the same field.
    std::error_code noFolder;
    for (auto& file : std::filesystem::directory_iterator(ownFile("players/" + name), noFolder))
        if (auto sections = readJson(file.path())) player.merge(*sections);
    fillIn(player, now);
    // Counting would create sections, and a player without files has to stay empty.
    if (player) countRecords(player);
    return player;
}

void countRecords(Value& player) {
    long quests = 0;
    for (const Value& world : player["quest"]["ql"]) quests += countBits({{"cl", world["cl"]}});
    player["status"]["lt"] = digits(countBits(player["lib"]));
    player["status"]["slt"] = digits(countBits(player["shp"]));
    player["status"]["qsc"] = digits(quests);
}

Value people(long now) {
    Value all = peopleAsWritten();
    fillIn(all, now);
    return all;
}

}  // namespace server
