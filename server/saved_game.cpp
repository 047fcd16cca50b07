/*
 * Keeps the state of a game in one file, and its clock from running backwards. `load` gives back
 * what `save` wrote, including `latest` and `lead`, with which `worldTime` goes on after a
 * restart.
 */
#include "server/saved_game.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iostream>

namespace server {

long SavedGame::worldTime(long realTime) {
    // With `latest` 1000 and a clock at 900, `lead` becomes 100 and the answer is 1000. At 910
    // only 90 are missing, `lead` stays, and time moves on to 1010. Once at most a tenth of it is
    // missing, `lead` shrinks to that.
    const long usual = realTime + clockOffset, missing = std::max(0L, latest - usual);
    // The clock has gone back (further), or is right again, as nearly as people set clocks.
    if (missing > lead || missing <= lead / 10) lead = missing;
    return latest = usual + lead;
}

std::optional<SavedGame> SavedGame::load(const std::string& path) {
    if (!std::filesystem::exists(path)) return std::nullopt;
    std::string text;
    std::getline(std::ifstream(path), text, '\0');
    // A text that can't be parsed becomes an empty value, lacks the status and ends up below as
    // damaged.
    const Value file = Value::parse(text).value_or(Value());
    if (const Value& status = file["player"]["status"]; status.isObject()) {
        // Older files don't say it, but when the player's AP were counted last.
        const long latest = std::max(file["latest"].number(), status["stu"].number());
        return SavedGame{file["player"],        file["clockOffset"].number(), latest,
                         file["lead"].number(), file["lastRequest"].text(),   file["lastReply"]};
    }

    // Earlier damaged files are kept, too: the name grows until it is free.
    std::string aside = path + ".damaged";
    while (std::filesystem::exists(aside)) aside += "+";
    std::filesystem::rename(path, aside);
    std::cerr << "The saved game is damaged. It is kept as " << aside << "; the game begins again."
              << std::endl;
    return std::nullopt;
}

bool SavedGame::save(const std::string& path) const {
    const Value content = {{"player", player}, {"clockOffset", clockOffset}, {"latest", latest},
                           {"lead", lead},     {"lastRequest", lastRequest}, {"lastReply", lastReply}};
    const std::string text = content.json(true) + "\n";
    // The new text is written in full beside the old file and flushed to disk before it takes its
    // place, so a failure on the way leaves the last saved game intact.
    const std::string next = path + ".next";
    std::FILE* file = std::fopen(next.c_str(), "w");
    bool written = file && std::fputs(text.c_str(), file) >= 0 && !std::fflush(file) && !fsync(fileno(file));
    if (file) std::fclose(file);
    if (written && !std::rename(next.c_str(), path.c_str())) return true;
    std::cerr << "The game can't be saved in " << path << std::endl;
    unlink(next.c_str());
    return false;
}

}  // namespace server
