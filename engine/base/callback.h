// A stored function object that may be replaced, emptied or destroyed while it runs: the call keeps the
// function that it started with alive. Calling an empty one does nothing and answers the default.
#pragma once

#include <functional>
#include <memory>
#include <utility>

template <class Signature>
class Callback;

template <class Result, class... Args>
class Callback<Result(Args...)> {
public:
    using Function = std::function<Result(Args...)>;

    Callback() = default;
    Callback(std::nullptr_t) {}
    Callback(Function function)
        : function_(function ? std::make_shared<const Function>(std::move(function)) : nullptr) {}
    template <class F>
    requires(std::is_invocable_r_v<Result, F&, Args...> && !std::is_same_v<std::decay_t<F>, Callback> &&
             !std::is_same_v<std::decay_t<F>, Function>) Callback(F function)
        : Callback(Function(std::move(function))) {}

    Result operator()(Args... args) const {
        std::shared_ptr<const Function> running = function_;
        if (running) return (*running)(std::forward<Args>(args)...);
        return Result();
    }
    explicit operator bool() const { return function_ != nullptr; }

private:
    std::shared_ptr<const Function> function_;
};

// The same for a plain function object.
inline void callIfSet(const std::function<void()>& function) {
    if (function) function();
}

// Empties the slot and calls what was in it, which may so store the next one.
inline void callOnce(std::function<void()>& slot) { callIfSet(std::exchange(slot, nullptr)); }
