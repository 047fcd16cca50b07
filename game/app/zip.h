// Zip archives on the device.
#pragma once

#include <functional>
#include <string>

namespace CAppZip {

// Unpacks the entries that the filter takes (all, without one) and makes their folders. False when anything
// went wrong: a broken archive or entry, a file that can't be written, a name that leads out of the folder,
// in which case nothing is unpacked at all. Every file is either the old one or the whole new one.
bool UnzipFileToDir(const std::string& archivePath, const std::string& folder,
                    const std::function<bool(const std::string& name)>& filter = nullptr);

}  // namespace CAppZip
