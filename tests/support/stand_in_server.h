// The stand-in for the game's servers, running beside the test on a port of its own.
#pragma once

#include "tests/support/test_folder.h"
#include "tools/visitor/server_process.h"

class StandInServer {
public:
    // `options` are the program's own, such as {"--player", "new"}: the settled player plays unless somebody
    // else is named.
    explicit StandInServer(const TestFolder& folder, std::vector<std::string> options = {})
        : folder_(folder), process_(folder.path() + "server.log", withReplies(std::move(options))) {
        if (process_.address().empty()) ADD_FAILURE() << "the server does not start";
        process_.use();
    }

    const std::string& address() const { return process_.address(); }  // ends with a slash

    // The answer to an action ("chara/lock") from now on, in the form that server/api.h describes.
    void reply(const std::string& action, const std::string& json) const {
        folder_.write("replies/" + action + ".json", json);
    }

    // What it has been asked so far: "action {body}".
    std::vector<std::string> requests() const {
        std::vector<std::string> all = process_.lines();
        all.erase(all.begin());
        return all;
    }

private:
    std::vector<std::string> withReplies(std::vector<std::string> options) const {
        options.insert(options.end(), {"--replies", folder_.path() + "replies"});
        return options;
    }

    const TestFolder& folder_;
    ServerProcess process_;
};
