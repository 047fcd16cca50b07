// Reads files out of a zip archive.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace zip {

std::vector<std::string> listEntries(const std::string& archivePath);
// False when the archive or the entry is missing or broken.
bool readEntry(const std::string& archivePath, const std::string& entry, std::vector<unsigned char>& data);

// Shows every entry in order; `read` unpacks the one at hand. Stops when the visitor answers false, and
// answers whether it has come to the end of a sound archive.
using ReadEntry = std::function<bool(std::vector<unsigned char>& data)>;
bool visitEntries(const std::string& archivePath,
                  const std::function<bool(const std::string& name, const ReadEntry& read)>& visitor);

}  // namespace zip
