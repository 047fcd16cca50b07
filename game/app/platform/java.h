// Static Java methods as functions, and functions as native methods of Java classes. The compiler works out
// the signature of a call from the C++ types:
//
//     inline constexpr JavaMethod<bool()> IsScreenLock{"isScreenLock"};
//     if (IsScreenLock()) ...
//
// Without an Android side, or without that method, a call answers the default.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/callback.h"
#include "engine/platform/android.h"

namespace java {

// The package of the bridge classes, shared with the Android side.
inline constexpr const char* kPackage = "vexa/bridge/";

// How a C++ type is called in a signature, and what it travels as.
template <class T>
struct Type;

template <class T, class Travel>
struct Plain {
    static android::Value pack(const T& value) { return static_cast<Travel>(value); }
    static T unpack(const android::Value& value) {
        auto* held = std::get_if<Travel>(&value);
        return held ? static_cast<T>(*held) : T();
    }
};

// clang-format off
template <> struct Type<bool> : Plain<bool, bool> { static constexpr const char* kName = "Z"; };
template <> struct Type<int> : Plain<int, int32_t> { static constexpr const char* kName = "I"; };
template <> struct Type<int64_t> : Plain<int64_t, int64_t> { static constexpr const char* kName = "J"; };
template <> struct Type<uint64_t> : Plain<uint64_t, int64_t> { static constexpr const char* kName = "J"; };
template <> struct Type<double> : Plain<double, double> { static constexpr const char* kName = "D"; };
template <> struct Type<std::string> : Plain<std::string, std::string> { static constexpr const char* kName = "Ljava/lang/String;"; };
template <> struct Type<android::Secret> : Plain<android::Secret, android::Secret> { static constexpr const char* kName = "Ljava/lang/String;"; };
template <> struct Type<android::Texts> : Plain<android::Texts, android::Texts> { static constexpr const char* kName = "[Ljava/lang/String;"; };
template <> struct Type<android::Object> : Plain<android::Object, android::Object> { static constexpr const char* kName = "Landroid/content/Context;"; };
template <> struct Type<void> { static constexpr const char* kName = "V"; };
// clang-format on

template <>
struct Type<std::vector<uint64_t>> {
    static constexpr const char* kName = "[J";
    static android::Value pack(const std::vector<uint64_t>& ids) {
        return android::Numbers(ids.begin(), ids.end());
    }
    static std::vector<uint64_t> unpack(const android::Value& value) {
        auto* held = std::get_if<android::Numbers>(&value);
        return held ? std::vector<uint64_t>(held->begin(), held->end()) : std::vector<uint64_t>();
    }
};

// A function that takes its arguments out of a list; what is missing there has its default.
template <class Result, class... Args, class Function>
android::Function receiveBy(Function function) {
    return [function](const std::vector<android::Value>& values) -> android::Value {
        size_t next = 0;
        [[maybe_unused]] auto argument = [&] {
            return next < values.size() ? values[next++] : android::Value();
        };
        std::tuple<std::decay_t<Args>...> arguments{Type<std::decay_t<Args>>::unpack(argument())...};
        if constexpr (std::is_void_v<Result>) {
            std::apply(function, std::move(arguments));
            return {};
        } else if constexpr (std::is_same_v<Result, android::Value>) {
            return std::apply(function, std::move(arguments));
        } else {
            return Type<Result>::pack(std::apply(function, std::move(arguments)));
        }
    };
}

template <class Result, class... Args>
android::Function receiver(Result (*function)(Args...)) {
    return receiveBy<Result, Args...>(function);
}

// Calls whatever is in the slot by then.
template <class Result, class... Args>
android::Function receiver(const Callback<Result(Args...)>* slot) {
    return receiveBy<Result, Args...>([slot](Args... args) { return (*slot)(std::forward<Args>(args)...); });
}

}  // namespace java

template <class Signature>
class JavaMethod;

template <class Result, class... Args>
class JavaMethod<Result(Args...)> {
public:
    constexpr explicit JavaMethod(const char* name, const char* className = "vexa")
        : name_(name), className_(className) {}

    Result operator()(const Args&... arguments) const {
        android::Value answer = call(arguments...);
        if constexpr (!std::is_void_v<Result>) return java::Type<Result>::unpack(answer);
    }
    // Stands in for the Android side, as a desktop and tests do.
    template <class Function>
    void answerWith(Function function) const {
        android::registerFunction(className(), name_, signature(),
                                  java::receiveBy<Result, Args...>(function));
    }

private:
    std::string className() const { return java::kPackage + std::string(className_); }
    static std::string signature() {
        return (std::string("(") + ... + java::Type<Args>::kName) + ")" + java::Type<Result>::kName;
    }
    android::Value call(const Args&... arguments) const {
        return android::call(className(), name_, signature(), {java::Type<Args>::pack(arguments)...});
    }

    const char *name_, *className_;
};

// Methods of different names under one C++ name.
template <class... Methods>
struct JavaOverloads : Methods... {
    constexpr explicit JavaOverloads(Methods... methods) : Methods(methods)... {}
    using Methods::operator()...;
};
