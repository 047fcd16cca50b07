/*
 * Reads archives through minizip: the names, one entry, or all in turn. Each call opens the
 * archive anew, and Archive closes it on every way out. minizip keeps one current entry, so
 * visitEntries() moves it along while currentName() and readCurrentEntry() work on wherever it
 * stands.
 */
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
    // Asked twice: first for the length alone, then for the name in a string of that length.
    if (unzGetCurrentFileInfo64(file, &info, nullptr, 0, nullptr, 0, nullptr, 0) != UNZ_OK) return "";
    std::string name(info.size_filename, '\0');
    unzGetCurrentFileInfo64(file, &info, name.data(), name.size(), nullptr, 0, nullptr, 0);
    return name;
}

// A megabyte of packed zeros would unfold to a gigabyte.
constexpr size_t kLargestEntry = 128 << 20;

// Piece by piece: the size that a broken archive promises may be anything.
bool readCurrentEntry(unzFile file, std::vector<unsigned char>& data) {
    data.clear();
    if (unzOpenCurrentFile(file) != UNZ_OK) return false;
    unsigned char piece[16384];
    int got;
    // `got` ends as 0 at the end of the entry, below 0 on an error and above 0 when a piece would
    // pass the limit, so only 0 is sound. 40000 bytes come as 16384, 16384, 7232 and 0.
    while ((got = unzReadCurrentFile(file, piece, sizeof piece)) > 0 && data.size() + got <= kLargestEntry)
        data.insert(data.end(), piece, piece + got);
    bool sound = unzCloseCurrentFile(file) == UNZ_OK && got == 0;  // closing compares the checksum
    if (!sound) data.clear();
    return sound;
}

}  // namespace

std::vector<std::string> zip::listEntries(const std::string& archivePath) {
    std::vector<std::string> names;
    visitEntries(archivePath, [&](const std::string& name, const ReadEntry&) {
        names.push_back(name);
        return true;
    });
    return names;
}

bool zip::readEntry(const std::string& archivePath, const std::string& entry,
                    std::vector<unsigned char>& data) {
    data.clear();
    Archive archive(archivePath);
    constexpr int kCaseCounts = 1;
    return archive.file && unzLocateFile(archive.file, entry.c_str(), kCaseCounts) == UNZ_OK &&
           readCurrentEntry(archive.file, data);
}

bool zip::visitEntries(const std::string& archivePath,
                       const std::function<bool(const std::string& name, const ReadEntry& read)>& visitor) {
    Archive archive(archivePath);
    unz_global_info64 info;
    if (!archive.file || unzGetGlobalInfo64(archive.file, &info) != UNZ_OK) return false;
    // An empty archive counts as walked through, without asking for a first entry.
    int state = info.number_entry == 0 ? UNZ_END_OF_LIST_OF_FILE : unzGoToFirstFile(archive.file);
    for (; state == UNZ_OK; state = unzGoToNextFile(archive.file)) {
        // Good only during the visitor's call: it refers to this archive and its current entry.
        auto read = [&](std::vector<unsigned char>& data) { return readCurrentEntry(archive.file, data); };
        // A visitor that stops early makes the result false too.
        if (!visitor(currentName(archive.file), read)) return false;
    }
    return state == UNZ_END_OF_LIST_OF_FILE;
}
