// The program: ./run starts it.
#include <cstdlib>
#include <ctime>
#include <iostream>
#include <optional>

#include "engine/base/missing.h"
#include "engine/platform/android.h"
#include "engine/platform/files.h"
#include "engine/platform/window.h"
#include "game/app/platform/java_accessor.h"
#include "game/main/saved_games.h"
#include "game/main/show.h"
#include "game/main/tell.h"
#include "game/net/resource_manager.h"
#include "game/net/url_manager.h"
#include "game/start/launch.h"
#include "tools/visitor/server_process.h"

namespace {

const char kHelp[] =
    R"(./run                   goes on with the game that was played last; the first is that of a settled player.
                        VEXA_SERVER names a server to play on, otherwise one runs beside the game
./run --new             begins a new game, on an empty device; the one before is kept
./run --show SCENE      plays by itself, without a display, and saves a picture
./run --missing ...     lists at the end what was asked for by name and not found
./run --calls ...       lists at the end what a phone would have been asked to do
./run --tell FILE       plays, and keeps writing into the file what is on the screen

Keys: Escape is the phone's back key, Space shakes it. VEXA_LOCATION=35.68,139.77 says where it is.

What --show understands, one step after the other:
)";

// Checks whatever could prevent a game before the launcher runs, and answers 1 with a message if
// something does. The folder must be locked before the server starts, since the saved game that
// the server is given lies in it.
int play(bool newGame, const std::string& tellFile = "") {
    if (!Window::hasDisplay()) {
        std::cerr << "There is no display. ./run --show menu_home saves a picture without one.\n";
        return 1;
    }
    const std::string resources = CURLManager::GetResourceURL();
    // A base URL other than the one asked for means that the latter was not accepted.
    if (std::getenv("VEXA_SERVER") && CResourceManager::BaseURL() != resources) {
        std::cerr << "From another machine resources come over https only, and not from " << resources
                  << ".\nIf it is in your own network, set VEXA_PLAIN_HTTP=1.\n";
        return 1;
    }
    const std::string folder = gameFolder(FileUtils().getWritablePath(), newGame);
    if (!lockGame(folder)) {
        std::cerr << "The game in " << folder << " is open already. ./run --new begins another one.\n";
        return 1;
    }
    setenv("VEXA_HOME", folder.c_str(), 1);
    // Stays empty when VEXA_SERVER names one. Declared out here so that the server's object lives
    // until the launcher has returned.
    std::optional<ServerProcess> server;
    if (!std::getenv("VEXA_SERVER")) {
        server.emplace(folder + "server.log",
                       std::vector<std::string>{"--player", newGame ? "new" : "settled", "--keep",
                                                folder + "saved_game.json", "--seed",
                                                std::to_string(std::time(nullptr))});
        if (server->address().empty()) {
            std::cerr << "The server doesn't start. Can it write in " << folder << "?\n";
            // The server is let go before its folder is removed. Without the removal, the empty
            // new game would have the highest number and be played next time.
            server.reset();
            if (newGame) files::removeFolder(folder);  // the next start goes on with the game before
            return 1;
        }
        server->use();
    }
    // On a phone the activity does this while it comes up.
    android::callNative(CJavaAccessor::mDefClassName, "initCricket", {});
    return tellFile.empty() ? CAppLauncher().run() : CTellingLauncher(tellFile).run();
}

// The words for playing are taken out of a copy. If anything is left, show gets all the words as
// they came, so "--new --show menu_home" ends with the question what --new is.
int run(const std::vector<std::string>& words) {
    if (std::ranges::count(words, "--help")) {
        std::cout << kHelp << helpForShow();
        return 0;
    }
    std::vector<std::string> rest = words;
    const bool newGame = std::erase(rest, "--new") > 0;
    std::string tellFile;
    // The distance to the end is 0 when --tell is absent and 1 when it is the last word; only
    // above that does tell[1] exist. A --tell without a file stays in rest, and show turns it
    // down.
    if (auto tell = std::ranges::find(rest, "--tell"); rest.end() - tell > 1) {
        tellFile = tell[1];
        rest.erase(tell, tell + 2);
    }
    return rest.empty() ? play(newGame, tellFile) : show(words);
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> words(arguments + 1, arguments + count);
    // Both can stand anywhere and must go before run sees the words, since show knows neither. The
    // lists are printed after run, when everything has been gathered.
    bool listMissing = std::erase(words, "--missing") > 0, listCalls = std::erase(words, "--calls") > 0;
    int result = run(words);
    if (listMissing)
        for (auto& line : missing::list()) std::cout << line << "\n";
    if (listCalls)
        for (auto& call : android::getCalls()) std::cout << call.text() << "\n";
    return result;
}
