// An XML property list of text values, written whole and read back.
#pragma once

#include <map>
#include <string>

namespace dictionary_file {

// Empty for a missing or broken file.
std::map<std::string, std::string> read(const std::string& path);
bool write(const std::string& path, const std::map<std::string, std::string>& values);

}  // namespace dictionary_file
