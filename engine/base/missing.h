// What was asked for by name and not found. Look-ups answer null or keep the old look, so a misspelt name in
// one of many layouts would never be seen: here it is. Tests ask that the list is empty, `./run --missing`
// prints it.
#pragma once

#include <set>
#include <string>
#include <string_view>

namespace missing {

// `kind` is a short word such as "file", "frame", "widget", "text". Safe from any thread.
void report(std::string_view kind, std::string_view name);

// "kind: name", each once, sorted.
std::set<std::string> list();
void clear();

}  // namespace missing
