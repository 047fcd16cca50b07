// Stands in for the game's servers on this machine: tests talk to it, and ./run does.
#include <httplib.h>

#include <chrono>
#include <filesystem>
#include <iostream>
#include <mutex>
#include <thread>

#include "server/api.h"
#include "server/resources.h"

namespace {

const char kHelp[] = R"(options:
    --port N            0 takes a free one; the first line of the output names it
    --player NAME       who plays: a folder of players ("settled", "new")
    --keep FILE         what happens to the player is remembered there
    --begin SECONDS     the clock begins there; else where the sample world begins
    --clock SECONDS     the clock stands still there
    --replies FOLDER    looked into before the server's own replies
    --resources FOLDER  in the place of the server's own
)";

const std::filesystem::path kFolder = SERVER_FOLDER;

}  // namespace

int main(int count, char** words) {
    std::map<std::string, std::string> options = {
        {"--port", "8080"},        {"--player", "settled"}, {"--keep", ""},
        {"--begin", "1768478400"},  // 2026-01-15 12:00: the sample world's events are dated to fit
        {"--clock", ""},           {"--replies", ""},       {"--resources", kFolder / "resources"},
    };
    for (int i = 1; i < count; i += 2) {
        auto option = options.find(words[i]);
        if (option == options.end() || i + 1 == count) {
            std::cerr << kHelp;
            return 1;
        }
        option->second = words[i + 1];
    }
    std::function<long()> clock = [offset = std::stol(options["--begin"]) - std::time(nullptr)] {
        return std::time(nullptr) + offset;
    };
    if (!options["--clock"].empty()) clock = [time = std::stol(options["--clock"])] { return time; };
    std::vector<std::filesystem::path> replies = {kFolder / "replies"};
    if (!options["--replies"].empty()) replies.insert(replies.begin(), options["--replies"]);

    Api api(std::move(replies), kFolder / "players" / options["--player"], clock);
    if (!options["--keep"].empty()) api.keepPlayer(options["--keep"]);
    const Resources resources(options["--resources"]);
    int port = std::stoi(options["--port"]);
    std::mutex mutex;
    httplib::Server server;
    using Reader = httplib::ContentReader;
    server.Post("/work/([a-z0-9_/]+)",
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
                    std::this_thread::sleep_for(std::chrono::duration<double>(answer.delay));
                    response.status = answer.code;
                    response.set_content(answer.body, "text/plain");
                });
    server.Get("/app/(\\d{5})/([0-9a-f]{32})",
               [&](const httplib::Request& request, httplib::Response& response) {
                   auto file = resources.file(std::stoi(request.matches[1]), request.matches[2]);
                   response.status = file ? 200 : 404;
                   if (file) response.set_content(*file, "application/octet-stream");
               });

    const char* host = "127.0.0.1";
    if (port == 0)
        port = server.bind_to_any_port(host);
    else if (!server.bind_to_port(host, port))
        port = -1;
    if (port < 0) {
        std::cerr << "the port is taken" << std::endl;
        return 1;
    }
    std::cout << "http://" << host << ":" << port << "/" << std::endl;
    return server.listen_after_bind() ? 0 : 1;
}
