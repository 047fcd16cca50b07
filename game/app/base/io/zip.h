// Zip archives on the device.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/app/base/io/files.h"

namespace CAppZip {

// Unpacks the entries that the filter takes (all, without one) and makes their folders. False when anything
// went wrong: a broken archive or entry, a file that can't be written, a name that leads out of the folder,
// in which case nothing is unpacked at all. Every file is either the old one or the whole new one.
bool UnzipFileToDir(const std::string& archivePath, const std::string& folder,
                    const std::function<bool(const std::string& name)>& filter = nullptr);

// Single entries, and their names.
CAppTool::Data getFileDataFromZip(const std::string& archivePath, const std::string& entry, uint32_t* size);
std::vector<std::string> getFileListFromZip(const std::string& archivePath);

// Compresses bytes, without an archive around them. Null and size 0 when it fails.
CAppTool::Data compressDataZip(const void* data, uint32_t size, uint32_t* compressedSize);

}  // namespace CAppZip
