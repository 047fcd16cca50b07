// An XML property list of text values, written whole and read back.
#pragma once

#include <map>
#include <string>
#include <string_view>

namespace dictionary_file {

// Empty for a missing or broken file.
std::map<std::string, std::string> read(const std::string& path);
// The same from text in memory. Numbers come as they are written, true and false as "true" and "false"; lists
// and dictionaries inside are left out.
std::map<std::string, std::string> parse(std::string_view text);
bool write(const std::string& path, const std::map<std::string, std::string>& values);

}  // namespace dictionary_file
