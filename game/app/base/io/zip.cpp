/*
 * Unpacks archives into a folder and compresses single blocks of bytes with zlib. Unpacking goes
 * over the archive twice: first all names are checked, then the entries are written one by one.
 */
#include "game/app/base/io/zip.h"

#include <zlib.h>

#include "engine/platform/files.h"
#include "engine/platform/zip.h"

namespace {

// Splits at both kinds of slash and refuses a part that is exactly "..": "a/../b" fails, "a/..b"
// passes.
bool StaysInside(const std::string& name) {
    if (name.empty() || name.find_first_of("/\\") == 0) return false;
    if (name.find('\0') != name.npos) return false;  // the file would have a shorter name
    for (size_t begin = 0; begin < name.size();) {
        size_t end = std::min(name.find_first_of("/\\", begin), name.size());
        if (name.compare(begin, end - begin, "..") == 0) return false;
        begin = end + 1;
    }
    return true;
}

}  // namespace

bool CAppZip::UnzipFileToDir(const std::string& archivePath, const std::string& folder,
                             const std::function<bool(const std::string& name)>& filter) {
    std::vector<std::string> names = zip::listEntries(archivePath);
    // The filter isn't asked yet, so one bad name refuses the archive even if its entry would be
    // left out.
    if (!std::all_of(names.begin(), names.end(), StaysInside)) return false;

    std::vector<unsigned char> data;
    return zip::visitEntries(archivePath, [&](const std::string& name, const zip::ReadEntry& read) {
        if (filter && !filter(name)) return true;
        // Plain joining: `folder` has to end with a slash. With "x/" and "a/b.png" the folder made
        // is "x/a"; an entry "a/" makes the same folder and writes no file.
        std::string path = folder + name;
        if (!files::createFolder(path.substr(0, path.rfind('/')))) return false;
        return name.ends_with('/') || (read(data) && files::writeAtomically(path, data.data(), data.size()));
    });
}

CAppTool::Data CAppZip::getFileDataFromZip(const std::string& archivePath, const std::string& entry,
                                           uint32_t* size) {
    return CAppTool::getFileDataFromZip(archivePath, entry, size);
}

std::vector<std::string> CAppZip::getFileListFromZip(const std::string& archivePath) {
    return zip::listEntries(archivePath);
}

CAppTool::Data CAppZip::compressDataZip(const void* data, uint32_t size, uint32_t* compressedSize) {
    constexpr int kLevel = 4;
    // The bound covers the worst case, so the buffer can't be too small. compress2 takes `length`
    // as the room and leaves the bytes used in it. The caller must keep the original size, which
    // unpacking needs and the result doesn't hold.
    uLongf length = compressBound(size);
    CAppTool::Data compressed(new unsigned char[length]);
    bool done = compress2(compressed.get(), &length, static_cast<const Bytef*>(data), size, kLevel) == Z_OK;
    *compressedSize = done ? length : 0;
    return done ? std::move(compressed) : nullptr;
}
