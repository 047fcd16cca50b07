/*
 * Keeps one process-wide number of running jobs behind a mutex; whoever waits sleeps until it
 * falls to zero or the time is up.
 */
#include "engine/base/side_work.h"

#include <chrono>
#include <condition_variable>
#include <mutex>

namespace {

struct Count {
    std::mutex mutex;
    std::condition_variable changed;
    int underWay = 0;
};

// Never destroyed: threads may end after the program's last function.
Count& count() {
    static Count& all = *new Count;
    return all;
}

}  // namespace

void side_work::begin() {
    std::lock_guard lock(count().mutex);
    ++count().underWay;
}

void side_work::end() {
    std::lock_guard lock(count().mutex);
    --count().underWay;
    count().changed.notify_all();
}

bool side_work::waitUntilDone(float seconds) {
    std::unique_lock lock(count().mutex);
    auto isDone = [] { return count().underWay <= 0; };
    // The wait gives up the mutex while it sleeps, otherwise `end` could never lower the number.
    return isDone() || count().changed.wait_for(lock, std::chrono::duration<float>(seconds), isDone);
}
