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
    --port N         0 takes a free one; the first line of the output names it
    --replies FOLDER
    --resources FOLDER
    --player NAME    who plays: a folder of players ("settled", "new")
    --clock SECONDS  the time stands still there
)";

}  // namespace

int main(int count, char** words) {
    int port = 8080;
    std::filesystem::path replies = SERVER_FOLDER "/replies", resources = SERVER_FOLDER "/resources",
                          player = SERVER_FOLDER "/players/settled";
    std::function<long()> clock = [] { return std::time(nullptr); };
    for (int i = 1; i + 1 < count; i += 2) {
        std::string option = words[i], value = words[i + 1];
        if (option == "--port")
            port = std::stoi(value);
        else if (option == "--replies")
            replies = value;
        else if (option == "--resources")
            resources = value;
        else if (option == "--player")
            player = player.parent_path() / value;
        else if (option == "--clock")
            clock = [time = std::stol(value)] { return time; };
        else
            count = 0;
    }
    if (count % 2 == 0) {
        std::cerr << kHelp;
        return 1;
    }

    Api api(replies, player, clock);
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
                   auto file = Resources(resources).file(std::stoi(request.matches[1]), request.matches[2]);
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
