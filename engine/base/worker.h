// A thread that runs what it is given, one function after the other. It starts with the first one.
#pragma once

#include <functional>
#include <memory>

class Worker {
public:
    Worker();
    // Finishes the function that is running; the waiting ones are dropped.
    ~Worker();
    Worker(const Worker&) = delete;
    Worker& operator=(const Worker&) = delete;

    void post(std::function<void()> function);

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};
