/*
 * Looks up calls in one table of functions, whichever way they go between the game and the Android
 * side. A call out of the game is recorded in a list first and then answered from the table. A
 * call into the game uses the same table with a marker instead of the signature, and leaves no
 * record. Table and list are static locals, made at their first use.
 */
#include "engine/platform/android.h"

#include <map>
#include <sstream>
#include <tuple>

namespace {

constexpr size_t kRememberedCalls = 1000;
// The signature of a Java method begins with a parenthesis, so this marker can't collide with one:
// a native and an outgoing method of the same name have separate entries.
constexpr const char* kNative = "native";  // in place of a signature

using Key = std::tuple<std::string, std::string, std::string>;

std::map<Key, android::Function>& functions() {
    static std::map<Key, android::Function> table;
    return table;
}

android::Value answer(const Key& key, const std::vector<android::Value>& arguments) {
    auto found = functions().find(key);
    if (found == functions().end()) return {};
    android::Function function = found->second;  // it may register another one in its place
    return function(arguments);
}

std::vector<android::Call>& calls() {
    static std::vector<android::Call> list;
    return list;
}

struct Printer {
    std::ostream& out;

    void operator()(std::monostate) const { out << "nothing"; }
    void operator()(bool value) const { out << (value ? "true" : "false"); }
    void operator()(const std::string& text) const { out << '"' << text << '"'; }
    void operator()(const android::Secret&) const { out << "(secret)"; }
    void operator()(android::Object object) const { out << (object ? "object" : "null"); }
    // Takes integers and floating numbers without conversion. A bool still goes to its own
    // overload, since a plain function wins over a template that matches equally well.
    template <class Number>
    requires std::is_arithmetic_v<Number>
    void operator()(Number number) const { out << number; }
    // Sends the items back through the overloads, so texts get their quotes here too: two texts
    // print as ["a", "b"], two numbers as [1, 2].
    template <class Item>
    void operator()(const std::vector<Item>& items) const {
        out << '[';
        for (size_t i = 0; i < items.size(); ++i) {
            if (i) out << ", ";
            (*this)(items[i]);
        }
        out << ']';
    }
};

}  // namespace

std::string android::Call::text() const {
    std::ostringstream out;
    out << className << '.' << method << signature;
    for (auto& argument : arguments) {
        out << ' ';
        std::visit(Printer{out}, argument);
    }
    return out.str();
}

void android::registerFunction(const std::string& className, const std::string& method,
                               const std::string& signature, Function function) {
    Key key{className, method, signature};
    if (function)
        functions()[key] = std::move(function);
    else
        functions().erase(key);
}

android::Value android::call(const std::string& className, const std::string& method,
                             const std::string& signature, std::vector<Value> arguments) {
    if (calls().size() >= kRememberedCalls) calls().erase(calls().begin());
    // Recorded before the function runs, so calls that the function makes itself stand behind this
    // one.
    calls().push_back({className, method, signature, arguments});
    return answer({className, method, signature}, arguments);
}

void android::registerNative(const std::string& className, const std::string& method, Function function) {
    registerFunction(className, method, kNative, std::move(function));
}

android::Value android::callNative(const std::string& className, const std::string& method,
                                   const std::vector<Value>& arguments) {
    return answer({className, method, kNative}, arguments);
}

const std::vector<android::Call>& android::getCalls() { return calls(); }

void android::clearCalls() { calls().clear(); }
