/*
 * Finds and reads files through one shared object that can be replaced, and offers plain file
 * calls that it uses itself. Relative names are looked up in the package folder. The vector and
 * string readers both go through the virtual buffer reader, so replacing that one changes all
 * three. The plain calls report failure in their return value.
 */
#include "engine/platform/files.h"

#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/base/missing.h"

namespace fs = std::filesystem;

namespace {

// Starts with the plain class, so `get` works before anything is installed.
std::unique_ptr<FileUtils>& shared() {
    static std::unique_ptr<FileUtils> files = std::make_unique<FileUtils>();
    return files;
}

std::string withSlash(std::string folder) {
    if (!folder.ends_with('/')) folder += '/';
    return folder;
}

std::string fromEnvironment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

std::string defaultHome() {
    std::string data = fromEnvironment("XDG_DATA_HOME");
    if (data.empty()) data = withSlash(fromEnvironment("HOME")) + ".local/share";
    return withSlash(data) + "vexa";
}

}  // namespace

FileUtils& FileUtils::get() { return *shared(); }

bool FileUtils::install(std::unique_ptr<FileUtils> next) {
    if (!next || !next->init()) return false;
    // After the swap `next` holds the old object, which is destroyed on return. References from an
    // earlier `get` are dead from then on.
    shared().swap(next);
    return true;
}

std::string FileUtils::getWritablePath() const {
    std::string home = fromEnvironment("VEXA_HOME");
    home = withSlash(home.empty() ? defaultHome() : home);
    files::createFolder(home);
    return home;
}

std::string FileUtils::getPackagePath() {
    std::string content = fromEnvironment("VEXA_CONTENT");
    if (!content.empty()) return withSlash(content);
    std::error_code error;
    // On Linux this link leads to the running program: /opt/game/app gives /opt/game/content/. If
    // it can't be read, the result is content/ in the current folder.
    return fs::read_symlink("/proc/self/exe", error).parent_path() / "content/";
}

std::string FileUtils::fullPathForFilename(const std::string& name) const {
    if (name.empty()) return "";
    std::string path = name.front() == '/' ? name : getPackagePath() + name;
    std::error_code error;
    return fs::exists(path, error) ? path : "";
}

bool FileUtils::isFileExist(const std::string& name) const {
    // Asks the virtual lookup, so places that a derived class adds count too. An empty answer is
    // no file.
    return files::isFile(fullPathForFilename(name));
}

unsigned char* FileUtils::getFileData(const std::string& name, const char*, size_t* size) const {
    std::vector<unsigned char> data;
    bool found = files::read(name.starts_with('/') ? name : getPackagePath() + name, data);
    // Set before the check below: a failed read leaves the data empty, so the caller gets 0.
    if (size) *size = data.size();
    if (!found) {
        missing::report("file", name);
        return nullptr;
    }
    // Even for an empty file this is not null, so null means that the read failed.
    auto* buffer = new unsigned char[data.size()];
    std::copy(data.begin(), data.end(), buffer);
    return buffer;
}

std::vector<unsigned char> FileUtils::getDataFromFile(const std::string& name) const {
    size_t size = 0;
    std::unique_ptr<unsigned char[]> data(getFileData(name, "rb", &size));
    return {data.get(), data.get() + size};
}

// A file of 3 bytes gives a string of size 4.
std::string FileUtils::getStringFromFile(const std::string& name) const {
    size_t size = 0;
    std::unique_ptr<unsigned char[]> data(getFileData(name, "rb", &size));
    std::string text;
    text.reserve(size + 1);
    text.append(reinterpret_cast<char*>(data.get()), size);
    text += '\0';
    return text;
}

bool files::isFile(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

bool files::isFolder(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

bool files::createFolder(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    // Asked afterwards because `create_directories` answers false for a folder that was already
    // there.
    return isFolder(path);
}

bool files::removeFile(const std::string& path) {
    std::error_code error;
    // Without the first check `fs::remove` would also delete an empty folder.
    return isFile(path) && fs::remove(path, error);
}

bool files::removeFolder(const std::string& path) {
    std::error_code error;
    // On failure `remove_all` answers the largest number, which is above 0, so the error has to be
    // checked as well.
    return isFolder(path) && fs::remove_all(path, error) > 0 && !error;
}

bool files::writeAtomically(const std::string& path, const void* data, size_t size, bool flushed) {
    std::string next = path + ".new";
    FILE* file = std::fopen(next.c_str(), "wb");
    if (!file) return false;
    bool written = std::fwrite(data, 1, size, file) == size;
    // The bytes must be on the disk before the rename, or a power cut could leave the new name on
    // unfinished content.
    if (flushed) written = std::fflush(file) == 0 && fsync(fileno(file)) == 0 && written;
    // `fclose` stands first so that the file is closed after a failed write too. It can fail
    // itself, when it writes out the last buffered bytes.
    written = std::fclose(file) == 0 && written;
    std::error_code error;
    if (written) fs::rename(next, path, error);
    if (written && !error) return true;
    fs::remove(next, error);
    return false;
}

bool files::read(const std::string& path, std::vector<unsigned char>& data) {
    data.clear();
    // On Linux `fopen` can open a folder for reading, so folders are sorted out first.
    FILE* file = isFile(path) ? std::fopen(path.c_str(), "rb") : nullptr;
    if (!file) return false;
    std::error_code error;
    auto size = fs::file_size(path, error);
    data.resize(error ? 0 : size);
    size_t got = std::fread(data.data(), 1, data.size(), file);
    // A file that shrank since it was measured counts as failed. An empty file is a success with
    // no data.
    bool complete = got == data.size() && !std::ferror(file);
    std::fclose(file);
    if (!complete) data.clear();
    return complete;
}
