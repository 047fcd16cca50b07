/*
 * Runs posted functions in order on one thread. `post` fills a queue under the mutex, and `run`
 * takes from its front.
 */
#include "engine/base/worker.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

struct Worker::Impl {
    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::function<void()>> waiting;
    bool ending = false;
    std::thread thread;

    void run() {
        std::unique_lock lock(mutex);
        for (;;) {
            changed.wait(lock, [this] { return ending || !waiting.empty(); });
            // Checked before the queue is looked at, which is how waiting functions get dropped.
            if (ending) return;
            std::function<void()> function = std::move(waiting.front());
            waiting.pop_front();
            // Unlocked during the call, so the function itself may post more work.
            lock.unlock();
            function();
            // Destroys what the function captured before the mutex is taken again, as those
            // destructors may post too.
            function = nullptr;
            lock.lock();
        }
    }
};

Worker::Worker() : impl_(std::make_unique<Impl>()) {}

Worker::~Worker() {
    {
        std::lock_guard lock(impl_->mutex);
        impl_->ending = true;
    }
    impl_->changed.notify_one();
    if (impl_->thread.joinable()) impl_->thread.join();
}

void Worker::post(std::function<void()> function) {
    {
        std::lock_guard lock(impl_->mutex);
        impl_->waiting.push_back(std::move(function));
        if (!impl_->thread.joinable()) impl_->thread = std::thread([this] { impl_->run(); });
    }
    impl_->changed.notify_one();
}
