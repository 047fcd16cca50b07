// Calls between the game and the Android side.
//
// On a phone these are calls of static Java methods. Elsewhere one table of registered functions stands in
// for them: it records every call with its arguments, and tests register answers. A missing function answers
// the default. Main thread only.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <variant>
#include <vector>

namespace android {

using Texts = std::vector<std::string>;
using Numbers = std::vector<int64_t>;
using Object = void*;  // something on the Android side that the game only hands on
// A text that stays out of every list of calls.
struct Secret {
    std::string text;
    bool operator==(const Secret&) const = default;
};
using Value = std::variant<std::monostate, bool, int32_t, int64_t, float, double, std::string, Secret, Texts,
                           Numbers, Object>;

struct Call {
    std::string className, method, signature;
    std::vector<Value> arguments;

    // As in: com/example/Share.tweet(Ljava/lang/String;)V "Hello"
    std::string text() const;
};

using Function = std::function<Value(const std::vector<Value>&)>;

// Replaces an old one; an empty function removes it.
void registerFunction(const std::string& className, const std::string& method, const std::string& signature,
                      Function function);
Value call(const std::string& className, const std::string& method, const std::string& signature,
           std::vector<Value> arguments);

// The other direction: what the Android side calls in the game, by the same names. It does so on the main
// thread, between frames: a test that answers a call posts its answer (Engine::post).
void registerNative(const std::string& className, const std::string& method, Function function);
Value callNative(const std::string& className, const std::string& method,
                 const std::vector<Value>& arguments);

// What left the game so far; the newest 1000.
const std::vector<Call>& getCalls();
void clearCalls();

}  // namespace android
