// The stand-in for the game's servers, running beside the test on a port of its own.
#pragma once

#include <fcntl.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>

#include <chrono>
#include <fstream>
#include <thread>

#include "tests/support/test_folder.h"

class StandInServer {
public:
    // Answers when this returns. `options` are the program's own, such as {"--player", "new"}: the settled
    // player plays unless somebody else is named.
    explicit StandInServer(const TestFolder& folder, std::vector<std::string> options = {})
        : folder_(folder) {
        std::vector<std::string> words = {program(), "--port", "0", "--replies", folder.path() + "replies"};
        words.insert(words.end(), options.begin(), options.end());
        std::vector<char*> arguments;
        for (std::string& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);

        int output = open(log().c_str(), O_CREAT | O_WRONLY | O_CLOEXEC, 0600);
        process_ = fork();
        if (process_ == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);  // also when the test crashes
            dup2(output, STDOUT_FILENO);
            execv(arguments[0], arguments.data());
            _exit(127);
        }
        close(output);
        while (lines().empty() && waitpid(process_, nullptr, WNOHANG) == 0)
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        if (lines().empty()) {
            ADD_FAILURE() << "the server does not start";
            return;
        }
        address_ = lines()[0];
        // The game finds this server from now on.
        setenv("VEXA_SERVER", address_.c_str(), 1);
        setenv("VEXA_RESOURCES", (address_ + "app/").c_str(), 1);
    }
    ~StandInServer() {
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
    }
    StandInServer(const StandInServer&) = delete;
    StandInServer& operator=(const StandInServer&) = delete;

    const std::string& address() const { return address_; }  // ends with a slash

    // The answer to an action ("chara/lock") from now on, in the form that server/api.h describes.
    void reply(const std::string& action, const std::string& json) const {
        folder_.write("replies/" + action + ".json", json);
    }

    // What it has been asked so far: "action {body}".
    std::vector<std::string> requests() const {
        std::vector<std::string> all = lines();
        all.erase(all.begin());
        return all;
    }

private:
    static std::string program() {
        char path[4096];
        ssize_t size = readlink("/proc/self/exe", path, sizeof path);
        std::string self(path, size > 0 ? size : 0);
        return self.substr(0, self.rfind('/') + 1) + "stand_in_server";
    }
    std::string log() const { return folder_.path() + "server.log"; }
    std::vector<std::string> lines() const {
        std::vector<std::string> all;
        std::ifstream file(log());
        for (std::string line; std::getline(file, line) && !file.eof();) all.push_back(line);
        return all;
    }

    const TestFolder& folder_;
    std::string address_;
    pid_t process_;
};
