#include "engine/platform/zip.h"

#include <minizip/unzip.h>

namespace {

struct Archive {
    explicit Archive(const std::string& path) : file(unzOpen64(path.c_str())) {}
    ~Archive() {
        if (file) unzClose(file);
    }
    unzFile file;
};

std::string currentName(unzFile file) {
    unz_file_info64 info;
    if (unzGetCurrentFileInfo64(file, &info, nullptr, 0, nullptr, 0, nullptr, 0) != UNZ_OK) return "";
    std::string name(info.size_filename, '\0');
    unzGetCurrentFileInfo64(file, &info, name.data(), name.size(), nullptr, 0, nullptr, 0);
    return name;
}

}  // namespace

std::vector<std::string> zip::listEntries(const std::string& archivePath) {
    std::vector<std::string> names;
    Archive archive(archivePath);
    if (!archive.file) return names;
    for (int state = unzGoToFirstFile(archive.file); state == UNZ_OK; state = unzGoToNextFile(archive.file))
        names.push_back(currentName(archive.file));
    return names;
}

bool zip::readEntry(const std::string& archivePath, const std::string& entry,
                    std::vector<unsigned char>& data) {
    data.clear();
    Archive archive(archivePath);
    constexpr int kCaseCounts = 1;
    if (!archive.file || unzLocateFile(archive.file, entry.c_str(), kCaseCounts) != UNZ_OK ||
        unzOpenCurrentFile(archive.file) != UNZ_OK)
        return false;
    // Piece by piece: the size that a broken archive promises may be anything.
    unsigned char piece[16384];
    int got;
    while ((got = unzReadCurrentFile(archive.file, piece, sizeof piece)) > 0)
        data.insert(data.end(), piece, piece + got);
    bool sound = unzCloseCurrentFile(archive.file) == UNZ_OK && got == 0;  // closing compares the checksum
    if (!sound) data.clear();
    return sound;
}
