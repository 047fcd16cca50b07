/*
 * Finds or makes the resource file that a digest asks for. A digest can't be turned back into a
 * name, so the names that a version could offer are hashed and compared one after another. Plain
 * files come first, then folders zipped as packs, then the two lists made from the folders.
 * Nothing is cached: packs and lists are made anew from the disk on each request.
 */
#include "server/resources.h"

#include <minizip/zip.h>

#include <fstream>
#include <iterator>
#include <set>

#include "server/cipher.h"

namespace fs = std::filesystem;

namespace {

std::string format(const char* format, int number) {
    char text[32];
    snprintf(text, sizeof text, format, number);
    return text;
}

std::string read(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::vector<fs::path> sorted(const fs::path& folder) {
    std::error_code missing;
    std::vector<fs::path> paths;
    // With the error code a folder that can't be opened gives an empty list instead of an
    // exception.
    for (const auto& entry : fs::directory_iterator(folder, missing)) paths.push_back(entry.path());
    std::sort(paths.begin(), paths.end());
    return paths;
}

std::vector<fs::path> filesBelow(const fs::path& folder) {
    std::vector<fs::path> paths;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) paths.push_back(entry.path());
    return paths;
}

}  // namespace

std::optional<std::string> Resources::file(int version, const std::string& digest) const {
    fs::path folder = folder_ / std::to_string(version);
    if (!fs::is_directory(folder)) return {};
    auto isAsked = [&](const std::string& name) { return cipher::md5(name) == digest; };
    std::vector<fs::path> paths = sorted(folder);
    // Goes before the packs and lists, so that a plain file wins over what would be made under its
    // name.
    for (const fs::path& path : paths)
        if (!fs::is_directory(path) && isAsked(path.filename())) return read(path);
    for (const fs::path& path : paths)
        if (fs::is_directory(path) && isAsked(path.filename().string() + ".zip")) return pack(path);
    if (isAsked(format("filelist%d.xtb", version))) return fileList(version);
    // Five digits with zeros in front: version 21 gives "00021.txt".
    if (isAsked(format("%05d.txt", version))) return packList(version);
    return {};
}

std::string Resources::packList(int version) const {
    std::string list;
    for (const fs::path& path : sorted(folder_ / std::to_string(version)))
        if (fs::is_directory(path)) list += path.filename().string() + ".zip\r\n";
    return list;
}

// The names lie flat in the game's storage, enciphered, under their own name and ".e".
std::string Resources::pack(const fs::path& folder) const {
    fs::path path = fs::temp_directory_path() / ("pack" + std::to_string(getpid()) + ".zip");
    zipFile zip = zipOpen64(path.c_str(), APPEND_STATUS_CREATE);
    for (const fs::path& file : filesBelow(folder)) {
        std::string name = file.filename().string() + ".e", data = cipher::sealFile(read(file));
        zipOpenNewFileInZip64(zip, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED,
                              Z_DEFAULT_COMPRESSION, 0);
        zipWriteInFileInZip(zip, data.data(), unsigned(data.size()));
        zipCloseFileInZip(zip);
    }
    // Closing writes the directory at the end of the zip, so the file can't be read back before
    // this.
    zipClose(zip, nullptr);
    std::string data = read(path);
    fs::remove(path);
    return data;
}

// A chunk with an entry "tFL" for each name: the header, the entries, the places of the texts, a record of 8
// bytes with a text for each entry, the texts, and what the records are made of.
std::string Resources::fileList(int version) const {
    // A set, because a file may come again in a later version but is listed once, and because the
    // header calls the entries sorted.
    std::set<std::string> names;
    // Each name directly in the folder must begin with a number, or stoi throws.
    for (const fs::path& folder : sorted(folder_))
        if (std::stoi(folder.filename()) <= version)
            for (const fs::path& pack : sorted(folder))
                if (fs::is_directory(pack))
                    for (const fs::path& file : filesBelow(pack)) names.insert(file.filename());

    std::string chunk;
    auto number = [&](uint32_t value, int width) {
        // The lowest byte goes first, and what doesn't fit the width is cut off.
        for (int i = 0; i < width; ++i) chunk += char(value >> 8 * i);
    };
    // The header has 16 bytes; each name takes 16 for its entry, 4 for the place of its text and 8
    // for its record. Two names put the records at 56 and the texts at 72.
    const uint32_t count = names.size(), records = 16 + 20 * count, texts = records + 8 * count;
    uint32_t size = texts;
    // One more byte for the zero that ends each text.
    for (const std::string& name : names) size += name.size() + 1;
    const uint32_t kind = size, pattern = kind + 4;
    // The last part is the 3 bytes written at the very end. All places are worked out beforehand
    // because the entries point forward, so a change in what is written must be made here too.
    size = pattern + 3;

    chunk += "#bin";
    number(0x020101, 3);  // a version, the order of the bytes, sorted
    // The count is split: 70000 gives 1 here and 4464 in the two bytes after it.
    number(count >> 16, 1);
    number(count, 2);
    number(count, 2);
    number(size, 4);
    for (uint32_t i = 0; i < count; ++i)
        for (uint32_t value : {kind, records + 8 * i, 8u, pattern}) number(value, 4);
    for (uint32_t i = 0; i < count; ++i) number(records + 8 * i, 4);
    uint32_t text = texts;
    for (const std::string& name : names) {
        number(text, 4);
        number(0, 4);
        text += name.size() + 1;
    }
    for (const std::string& name : names) chunk += name + '\0';
    // The length is given because a plain literal would end before its zero byte, and everything
    // after it would lie one byte off.
    chunk += std::string("tFL\0", 4);
    number(2, 2);       // two fields
    number(0b1111, 1);  // of 4 bytes
    return chunk;
}
