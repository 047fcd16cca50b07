/*
 * Numbers and lists are turned into text first and end in the string overloads, which alone place
 * separators and escapes.
 */
#include "game/net/request_text.h"

std::string ChangeEscapeChar(const std::string& text) {
    std::string escaped;
    for (char c : text) {
        if (std::string_view("\b\t\n\f\r").find(c) != std::string_view::npos) continue;
        if (c == '"' || c == '\\') escaped += '\\';
        escaped += c;
    }
    return escaped;
}

// An empty body marks the first value: a = 1 and b = 2 give {"a":"1","b":"2" without the closing
// brace.
void AddParam(std::string* body, const std::string& name, const std::string& value) {
    *body += (body->empty() ? "{\"" : ",\"") + name + "\":\"" + ChangeEscapeChar(value) + "\"";
}

void AddParam(std::string* body, const std::string& name, double value) {
    AddParam(body, name, std::to_string(value));
}

void AddParam(std::string* body, const std::string& name, uint64_t value) {
    // The largest unsigned value goes out as "-1".
    AddParam(body, name, std::to_string(static_cast<int64_t>(value)));
}

void AddParam(std::string* body, const std::string& name, const std::vector<std::string>& values) {
    std::string list;
    // Addresses are compared, not texts, so two equal entries still get their comma.
    for (const std::string& value : values) list += (&value == &values.front() ? "" : ",") + value;
    AddParam(body, name, list);
}

void AddGetParam(std::string* query, const std::string& name, const std::string& value) {
    *query += (query->empty() ? "" : "&") + name + "=" + ChangeEscapeChar(value);
}
