// The stand-in for the game's servers (server/), running beside this program for as long as the object lives.
#pragma once

#include <string>
#include <vector>

#include <sys/types.h>

class ServerProcess {
public:
    // Answers when this returns, unless it can't be started. Takes a free port; `options` are the program's
    // own, such as {"--player", "new"}.
    ServerProcess(const std::string& logFile, const std::vector<std::string>& options);
    ~ServerProcess();
    ServerProcess(const ServerProcess&) = delete;
    ServerProcess& operator=(const ServerProcess&) = delete;

    // Ends with a slash; empty when it hasn't started.
    const std::string& address() const { return address_; }
    int port() const { return std::atoi(address_.c_str() + address_.rfind(':') + 1); }
    // The game of this program, and of those that it starts, finds the server from now on.
    void use() const;
    // All that it has said: its address, and then each request as "action {body}" and each remark
    // behind a "#".
    std::vector<std::string> lines() const;

private:
    std::string log_, address_;
    pid_t process_ = -1;
};
