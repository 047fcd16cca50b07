/*
 * Starts the server as a child process whose output goes to a log file, and learns its address
 * from the first line there. The same file later tells what the server has said.
 */
#include "tools/visitor/server_process.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>

ServerProcess::ServerProcess(const std::string& logFile, const std::vector<std::string>& options)
    : log_(logFile) {
    std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "stand_in_server";
    std::vector<std::string> words = {program, "--port", "0"};
    words.insert(words.end(), options.begin(), options.end());
    std::vector<char*> arguments;
    // These point into words, which must not change before execv().
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);

    int output = open(log_.c_str(), O_CREAT | O_WRONLY | O_TRUNC | O_CLOEXEC, 0600);
    if (output < 0) return;
    process_ = fork();
    if (process_ == 0) {
        // Sent when the thread that forked ends, so that thread must outlive the object's use.
        prctl(PR_SET_PDEATHSIG, SIGKILL);  // also when the game crashes
        dup2(output, STDOUT_FILENO);
        execv(arguments[0], arguments.data());
        _exit(127);
    }
    close(output);
    if (process_ < 0) return;
    using Clock = std::chrono::steady_clock;
    const auto latest = Clock::now() + std::chrono::seconds(60);
    while (lines().empty()) {
        if (waitpid(process_, nullptr, WNOHANG) != 0) {
            // The child is gone and reaped, so the destructor must not signal that number.
            process_ = -1;
            return;
        }
        // Leaves address_ empty but process_ set, so the destructor still ends the child.
        if (Clock::now() > latest) return;
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    address_ = lines()[0];
}

ServerProcess::~ServerProcess() {
    if (process_ < 0) return;
    kill(process_, SIGKILL);
    waitpid(process_, nullptr, 0);
}

void ServerProcess::use() const {
    setenv("VEXA_SERVER", address_.c_str(), 1);
    setenv("VEXA_RESOURCES", (address_ + "app/").c_str(), 1);
}

std::vector<std::string> ServerProcess::lines() const {
    std::vector<std::string> all;
    std::ifstream file(log_);
    // A last line without its line break sets eof and is left out, as it may be half written.
    for (std::string line; std::getline(file, line) && !file.eof();) all.push_back(line);
    return all;
}
