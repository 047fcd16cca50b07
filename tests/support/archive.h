/*
 * Makes a zip file at a path in one call, closing each entry before the next one opens.
 */
#pragma once

#include <minizip/zip.h>

#include <string>
#include <utility>
#include <vector>

// Writes a zip archive of named texts; long ones are packed.
inline void writeArchive(const std::string& path,
                         const std::vector<std::pair<std::string, std::string>>& entries) {
    zipFile archive = zipOpen64(path.c_str(), APPEND_STATUS_CREATE);
    for (auto& [name, text] : entries) {
        // A text of 1000 bytes is stored as it is; one of 1001 is deflated at the fastest level.
        zipOpenNewFileInZip(archive, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr,
                            text.size() > 1000 ? Z_DEFLATED : 0, Z_BEST_SPEED);
        zipWriteInFileInZip(archive, text.data(), text.size());
        zipCloseFileInZip(archive);
    }
    zipClose(archive, nullptr);
}
