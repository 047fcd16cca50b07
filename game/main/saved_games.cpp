/*
 * Finds or creates the folder of a game and locks it for this program.
 */
#include "game/main/saved_games.h"

#include <fcntl.h>
#include <sys/file.h>

#include <cerrno>
#include <filesystem>
#include <iostream>

#include "engine/platform/files.h"

std::string gameFolder(const std::string& home, bool another) {
    auto folder = [&](int number) { return home + "games/" + std::to_string(number) + "/"; };
    int last = 0;
    // Without a games folder the loop is simply empty instead of throwing.
    std::error_code noGames;
    for (auto& game : std::filesystem::directory_iterator(home + "games", noGames))
        last = std::max(last, std::atoi(game.path().filename().c_str()));
    if (last > 0 && !another) return folder(last);
    if (last > 0)
        std::cout << "The game before is kept in " << folder(last) << ". To go on with it, remove "
                  << folder(last + 1) << std::endl;
    files::createFolder(folder(last + 1));
    return folder(last + 1);
}

bool lockGame(const std::string& folder) {
    // Closing it would unlock the game, and child processes must not inherit it.
    const int file = open((folder + "lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);  // stays open
    return flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}
