#include "server/seasons.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "server/frame/table_sources.h"
#include "server/frame/tables.h"
#include "server/sample/players.h"

namespace server {

namespace fs = std::filesystem;

namespace {

// The sample events are dated for it.
constexpr long kFirstSeasonBegins = kWorldBegins - 5 * kDay - 7 * kHour;

}  // namespace

Seasons::Seasons(const std::string& resources, const std::string& served) : served_(served) {
    fs::create_directories(served);
    // A copy that broke off on a full disk is newer than its original, but it isn't whole.
    for (const auto& entry : fs::recursive_directory_iterator(resources)) {
        const fs::path copy = served / entry.path().lexically_relative(resources);
        std::error_code missing;
        if (entry.is_regular_file() && fs::file_size(copy, missing) != entry.file_size()) fs::remove(copy);
    }
    fs::copy(resources, served, fs::copy_options::recursive | fs::copy_options::update_existing);
}

void Seasons::turn(long now, Value& player) {
    const long season = std::max(0L, (now - kFirstSeasonBegins) / kSeason);
    if (season == season_) return;
    static const MadeTables asWritten = makeTables(tableSources());
    moveDatesOfTables(season * kSeason);

    Value &delivered = player["notes"]["season"], &version = player["ver"]["rv"];
    auto files = makeTables(tableSources()).files;
    std::erase_if(files, [](auto& file) { return file.second == asWritten.files.at(file.first); });
    auto pack = [&](long number) { return fs::path(served_) / std::to_string(number) / "season"; };
    // A new release may have other tables for a season that was delivered already.
    const bool isCurrent = delivered.number() == season && std::ranges::all_of(files, [&](auto& file) {
                               std::ifstream old(pack(version.number()) / file.first, std::ios::binary);
                               return std::string(std::istreambuf_iterator(old), {}) == file.second;
                           });
    const long next = version.number() + !isCurrent;
    fs::create_directories(pack(next));
    for (auto& [name, bytes] : files) {
        std::ofstream file(pack(next) / name, std::ios::binary);
        file.exceptions(std::ios::badbit | std::ios::failbit);  // half a table would take the events away
        file << bytes << std::flush;
    }
    version = next;
    delivered = season_ = season;
}

}  // namespace server
