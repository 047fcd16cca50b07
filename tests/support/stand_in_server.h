// The stand-in for the game's servers, running beside the test on a port of its own. Tests of the whole game
// get one with online_test.h.
#pragma once

#include <optional>

#include "tests/support/test_folder.h"
#include "tools/visitor/server_process.h"

class StandInServer {
public:
    static constexpr const char* kSavedGame = "saved_game.json";  // in the folder

    // `options` are the program's own, such as {"--player", "new"}: the settled player plays unless somebody
    // else is named, and its clock is the game's.
    explicit StandInServer(const TestFolder& folder, std::vector<std::string> options = {})
        : folder_(folder), options_(std::move(options)) {
        options_.insert(options_.end(),
                        {"--replies", folder.path() + "replies", "--keep", folder.path() + kSavedGame});
        options_.insert(options_.begin(), {"--clock", "game"});
        start();
    }
    // It is killed, and comes back at the same address.
    void restart() {
        options_.insert(options_.end(), {"--port", std::to_string(process_->port())});
        start();
    }

    const std::string& address() const { return process_->address(); }  // ends with a slash

    // The answer to an action ("chara/lock") from now on, in the form that server/api.h describes.
    void reply(const std::string& action, const std::string& json) const {
        folder_.write("replies/" + action + ".json", json);
    }
    // The action fails from now on: with one of the game's error codes, or as if the server were down.
    void refuse(const std::string& action, int code = 1018) const {
        reply(action, R"({"statusHeader": {"dataStatus": "ng", "errorCode": )" + std::to_string(code) + "}}");
    }
    void breakDown(const std::string& action) const { reply(action, R"({"http": {"code": 503}})"); }
    // It does all that it is asked, but its answers don't arrive.
    void loseAnswers(bool on) const {
        if (on)
            folder_.write("replies/lost", "");
        else
            std::remove((folder_.path() + "replies/lost").c_str());
    }
    // Its rule answers it again.
    void mend(const std::string& action) const {
        std::remove((folder_.path() + "replies/" + action + ".json").c_str());
    }

    // What it has been asked since its start: "action {body}".
    std::vector<std::string> requests() const { return said(false); }
    std::vector<std::string> requests(const std::string& action) const {
        std::vector<std::string> lines = requests();
        std::erase_if(lines, [&](auto& line) { return !line.starts_with(action + " "); });
        return lines;
    }
    size_t timesAsked(const std::string& action) const { return requests(action).size(); }
    // Why its rules have refused, a line each.
    std::vector<std::string> refusals() const { return said(true); }

private:
    void start() {
        process_.emplace(folder_.path() + "server.log", options_);
        if (address().empty()) ADD_FAILURE() << "the server does not start";
        process_->use();
    }
    std::vector<std::string> said(bool remarks) const {
        std::vector<std::string> all = process_->lines();
        std::erase_if(all, [&](auto& line) { return line == address() || line.starts_with('#') != remarks; });
        return all;
    }

    const TestFolder& folder_;
    std::vector<std::string> options_;
    std::optional<ServerProcess> process_;
};
