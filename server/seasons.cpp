#include "server/seasons.h"

#include <filesystem>
#include <fstream>

#include "server/frame/table_sources.h"
#include "server/frame/tables.h"
#include "server/sample/players.h"

namespace server {
namespace {

// Whole weeks, so that weekends stay weekends. The first began with the sample events, which last a day
// longer.
constexpr long kSeason = 14 * kDay, kFirstSeasonBegins = kWorldBegins - 5 * kDay - 7 * kHour;

}  // namespace

std::string beginSeason(long now, Value& player, const std::string& own, const std::string& made) {
    namespace fs = std::filesystem;
    const long season = (now - kFirstSeasonBegins) / kSeason;
    if (season <= 0) return own;
    const MadeTables asWritten = makeTables(tableSources());
    moveDatesOfTables(season * kSeason);

    Value &delivered = player["notes"]["season"], &version = player["ver"]["rv"];
    if (delivered.number() != season) version += 1;
    delivered = season;
    fs::create_directories(made);
    fs::copy(own, made, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    const fs::path pack = fs::path(made) / version.text() / "season";
    fs::create_directories(pack);
    for (auto& [name, bytes] : makeTables(tableSources()).files)
        if (bytes != asWritten.files.at(name)) std::ofstream(pack / name, std::ios::binary) << bytes;
    return made;
}

}  // namespace server
