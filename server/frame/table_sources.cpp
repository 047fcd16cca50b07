/*
 * Reads the table texts from disk once and hands out the same list from then on, with its dates
 * moved if asked. tableSources gives the list to the reader of tables, and moveDatesOfTables
 * changes it in place and drops the tables already parsed.
 */
#include "server/frame/table_sources.h"

#include <ctime>
#include <filesystem>
#include <fstream>

#include "server/frame/tables.h"
#include "server/sample/players.h"

namespace server {
namespace {

std::vector<TableSource> readSources() {
    std::vector<TableSource> all;
    for (auto& file : std::filesystem::directory_iterator(ownFile("../content/txp"))) {
        if (file.path().extension() != ".records") continue;
        all.push_back({file.path().filename(), ""});
        std::getline(std::ifstream(file.path()), all.back().text, '\0');
    }
    // A directory is listed in no fixed order, but the order of the sources must be the same
    // everywhere.
    std::ranges::sort(all, {}, &TableSource::name);
    return all;
}

std::vector<TableSource>& sources() {
    static std::vector<TableSource> all = readSources();
    return all;
}

}  // namespace

const std::vector<TableSource>& tableSources() { return sources(); }

void moveDatesOfTables(long seconds) {
    constexpr std::string_view kBegin = "\"2026/";  // later ones stand for "never"
    // Starts from the dates as written, so that moves don't add up.
    sources() = readSources();
    for (TableSource& source : sources()) {
        for (size_t at = 0; (at = source.text.find(kBegin, at)) != std::string::npos; ++at) {
            char date[sizeof "2026/01/15"];
            // Counted from midnight: 86400 seconds turn 2026/01/31 into 2026/02/01, and a time of
            // day after the date stays as it is.
            const std::time_t moved = timeOf(source.text.substr(at + 1, sizeof date - 1)) + seconds;
            std::strftime(date, sizeof date, "%Y/%m/%d", std::gmtime(&moved));
            source.text.replace(at + 1, sizeof date - 1, date);
        }
    }
    // Parsed tables would still hold the former dates.
    forgetTables();
}

}  // namespace server
