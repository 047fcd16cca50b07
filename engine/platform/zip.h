// Reads single files out of a zip archive.
#pragma once

#include <string>
#include <vector>

namespace zip {

std::vector<std::string> listEntries(const std::string& archivePath);
// False when the archive or the entry is missing or broken.
bool readEntry(const std::string& archivePath, const std::string& entry, std::vector<unsigned char>& data);

}  // namespace zip
