// The texts of a request: its JSON body, where all values travel as texts, and the form that carries it.
#pragma once

#include <cstdint>
#include <string>
#include <type_traits>
#include <vector>

// Drops line breaks, tabs and the like, and escapes quotes.
std::string ChangeEscapeChar(const std::string& text);

// The first value opens the object. Names are written as they are.
void AddParam(std::string* body, const std::string& name, const std::string& value);
void AddParam(std::string* body, const std::string& name, double value);    // 6 decimals
void AddParam(std::string* body, const std::string& name, uint64_t value);  // signed, as the servers read ids
void AddParam(std::string* body, const std::string& name, const std::vector<std::string>& values);  // "a,b,c"
inline void FinishParam(std::string* body) { *body += "}"; }

// Adds a pair to the form.
void AddGetParam(std::string* query, const std::string& name, const std::string& value);

template <class Integer>
requires std::is_integral_v<Integer>
void AddParam(std::string* body, const std::string& name, Integer value) {
    AddParam(body, name, std::to_string(value));
}
template <class Integer>
requires std::is_integral_v<Integer>
void AddGetParam(std::string* query, const std::string& name, Integer value) {
    AddGetParam(query, name, std::to_string(value));
}
