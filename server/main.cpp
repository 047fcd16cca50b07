// Stands in for the game's servers on this machine: tests talk to it, and ./run does.
#include <httplib.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <mutex>
#include <thread>

#include "server/api.h"
#include "server/frame/rulebook.h"
#include "server/resources.h"
#include "server/sample/players.h"
#include "server/saved_game.h"
#include "server/seasons.h"

using namespace server;

namespace {

const char kHelp[] = R"(options:
    --port N            0 takes a free one; the first line of the output names it
    --player NAME       who plays: a folder of players ("settled", "new")
    --keep FILE         the game is saved there, and goes on from there
    --begin SECONDS     the clock of a game begins there; else where the sample world begins
    --clock SECONDS     the clock stands still there; "game": it is the game's own, as each request tells it
    --seed N            of the dice
    --replies FOLDER    its replies go before the rules
    --resources FOLDER  in the place of the server's own
)";

using Options = std::map<std::string, std::string>;

// Empty when the words are no options.
Options readOptions(int count, char** words) {
    // These defaults also serve as the list of known options: a word that isn't a key here is
    // refused.
    Options options = {
        {"--port", "8080"}, {"--player", "settled"},
        {"--keep", ""},     {"--begin", std::to_string(kWorldBegins)},
        {"--clock", ""},    {"--seed", "1"},
        {"--replies", ""},  {"--resources", ownFile("resources")},
    };
    for (int i = 1; i < count; i += 2) {
        auto option = options.find(words[i]);
        // Unknown words and an option without its value both end here. The defaults are never
        // empty, so an empty map can't be mistaken for good options.
        if (option == options.end() || i + 1 == count) return {};
        option->second = words[i + 1];
    }
    return options;
}

void serveRequests(httplib::Server& http, Api& api) {
    // The library answers requests on several threads, but there is one game, so the rules run one
    // request at a time.
    static std::mutex mutex;
    using Reader = httplib::ContentReader;
    http.Post("/work/([a-z0-9_/]+)",
              [&](const httplib::Request& request, httplib::Response& response, const Reader& read) {
                  // The library reads only short forms by itself.
                  std::string body;
                  read([&](const char* data, size_t size) {
                      body.append(data, size);
                      return true;
                  });
                  httplib::Params form;
                  httplib::detail::parse_query_text(body, form);
                  Api::Answer answer;
                  {
                      std::lock_guard lock(mutex);
                      answer = api.answer(request.matches[1], {form.begin(), form.end()});
                  }
                  // Waits after the lock is released, so a slow answer doesn't hold up the others.
                  std::this_thread::sleep_for(std::chrono::duration<double>(answer.delay));
                  response.status = answer.code;
                  response.set_content(answer.body, "text/plain");
              });
}

void servePages(httplib::Server& http) {
    // The pattern allows slashes but no dots: a page may lie in a subfolder, and the ending is
    // added here.
    http.Get("/work/([a-z0-9_/]+)", [](const httplib::Request& request, httplib::Response& response) {
        std::ifstream page(ownFile("pages/" + request.matches[1].str() + ".html"));
        response.status = page ? 200 : 404;
        if (page) response.set_content(std::string(std::istreambuf_iterator(page), {}), "text/html");
    });
}

void serveResources(httplib::Server& http, const Resources& resources) {
    http.Get("/app/(\\d{5})/([0-9a-f]{32})",
             [&](const httplib::Request& request, httplib::Response& response) {
                 // The number loses its leading zeros: "00021" asks for version 21.
                 auto file = resources.file(std::stoi(request.matches[1]), request.matches[2]);
                 response.status = file ? 200 : 404;
                 if (file) response.set_content(*file, "application/octet-stream");
             });
}

// Binds first, then prints the address, then serves. Whoever reads the line can connect at once,
// even before the first request is handled.
bool listen(httplib::Server& http, int port) {
    const char* host = "127.0.0.1";
    // With port 0 the system chooses, and the real number must be kept for the line below. Both
    // ways of binding report failure as a negative port.
    if (port == 0)
        port = http.bind_to_any_port(host);
    else if (!http.bind_to_port(host, port))
        port = -1;
    if (port < 0) {
        std::cerr << "the port is taken" << std::endl;
        return false;
    }
    // Whoever has started the server waits for this line.
    if (!(std::cout << "http://" << host << ":" << port << "/" << std::endl)) {
        std::cerr << "The server can't write its log. Is there room on the disk?" << std::endl;
        return false;
    }
    // Blocks for as long as the server runs.
    return http.listen_after_bind();
}

}  // namespace

int main(int count, char** words) {
    Options options = readOptions(count, words);
    if (options.empty()) {
        std::cerr << kHelp;
        return 1;
    }
    const std::string keep = options["--keep"], clock = options["--clock"];
    // A clock that stands still is also where a new game begins, and "--begin" is then ignored.
    // "game" is no number, so it must not reach stol.
    const long begin = std::stol(clock.empty() || clock == "game" ? options["--begin"] : clock);
    std::optional<SavedGame> saved = keep.empty() ? std::nullopt : SavedGame::load(keep);
    // Beside the player stands the distance from real time to the world's: a world that begins at
    // 1000 when the real clock says 5000 gets -4000. A loaded game brings its own, and "--player"
    // no longer counts.
    if (!saved) saved = {samplePlayer(options["--player"], begin), begin - std::time(nullptr)};
    if (!saved->player) {
        std::cerr << "there is no player " << options["--player"] << std::endl;
        return 1;
    }

    Api api;
    // A copy: from here on the game lives in api, and saved is not looked at again.
    api.game = *saved;
    api.oddReplies = options["--replies"];
    // Refers to clock, begin and api by reference, which works because main stays in listen while
    // requests come in.
    api.clock = [&](const Value& request) {
        if (clock.empty()) return api.game.worldTime(std::time(nullptr));
        return clock == "game" ? request["ajs"].number() : begin;
    };
    // Declared outside the block because onEntering uses it for as long as the server runs.
    std::optional<Seasons> seasons;
    if (!keep.empty()) {
        // Seasons turn just for a kept game whose clock runs with real time.
        if (clock.empty()) {
            const std::string served = keep + ".resources";
            // Hands the chosen folder to the seasons and puts the served one in its place, so
            // Resources must be made after this.
            seasons.emplace(std::exchange(options["--resources"], served), served);
            api.onEntering = [&](long now) { seasons->turn(now, api.game.player); };
            // The empty request will do, since this clock doesn't read it.
            api.onEntering(api.clock({}));
        }
        api.keep = [&](const SavedGame& game) { return game.save(keep); };
        // Saves at once, after the first turn of the seasons, which is given the player too.
        api.keep(api.game);
    }
    seedDice(std::stoul(options["--seed"]));
    const Resources resources(options["--resources"]);

    httplib::Server http;
    serveRequests(http, api);
    servePages(http);
    serveResources(http, resources);
    // A port that can't be had and a log that can't be written both end the program with 1.
    return listen(http, std::stoi(options["--port"])) ? 0 : 1;
}
