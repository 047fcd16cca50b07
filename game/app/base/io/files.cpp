/*
 * Reads resources through the engine's search by name, and reads, writes and deletes in the
 * storage folder by putting its path before a relative name. Storage writes all end in
 * WriteFullPath, which replaces a file atomically. Whether a name means a file or a folder is
 * decided by IsFolderName, not by what lies on the disk.
 */
#include "game/app/base/io/files.h"

#include "engine/platform/files.h"
#include "engine/platform/zip.h"

namespace CAppTool {
namespace {

Data Read(const std::string& path, uint32_t* size) {
    size_t length = 0;
    Data data(FileUtils::get().getFileData(path, "rb", &length));
    if (size) *size = data ? static_cast<uint32_t>(length) : 0;
    return data;
}

// A dot anywhere counts, also in a folder part: "save" is a folder, "save/a.bin" and "v1.2/a" are
// files. Looking for or deleting a file without a dot would therefore treat it as a folder.
bool IsFolderName(const std::string& name) { return name.find('.') == std::string::npos; }

bool Exists(const std::string& path, const std::string& name) {
    return IsFolderName(name) ? files::isFolder(path) : files::isFile(path);
}

}  // namespace

Data pData(const std::string& name, uint32_t* size) {
    return Read(FileUtils::get().fullPathForFilename(name), size);
}

bool IsFileExist(const std::string& name) {
    std::string path = FileUtils::get().fullPathForFilename(name);
    return !path.empty() && Exists(path, name);
}

Data getFileDataFromZip(const std::string& zipPath, const std::string& entry, uint32_t* size) {
    // Zero first, so that every failure leaves it so. An empty entry also has size 0, but its
    // pointer isn't null.
    if (size) *size = 0;
    std::vector<unsigned char> content;
    if (!zip::readEntry(zipPath, entry, content)) return nullptr;
    Data data(new unsigned char[content.size()]);
    std::copy(content.begin(), content.end(), data.get());
    if (size) *size = static_cast<uint32_t>(content.size());
    return data;
}

std::string StragePath() { return FileUtils::get().getWritablePath(); }

// On the first start hardly any of the game's own files is there, so a missing one is no mistake.
Data pReadStrage(const std::string& name, uint32_t* size) {
    if (size) *size = 0;
    return files::isFile(StragePath() + name) ? Read(StragePath() + name, size) : nullptr;
}

bool WriteStrage(const std::string& name, const void* data, uint32_t size, bool flushed) {
    // For "a/b/c.bin" this makes "a/b". Its result isn't looked at; the write decides what is
    // answered.
    if (size_t slash = name.rfind('/'); slash != std::string::npos) CreateDirectry(name.substr(0, slash));
    return WriteFullPath(StragePath() + name, data, size, flushed);
}

bool WriteFullPath(const std::string& path, const void* data, uint32_t size, bool flushed) {
    // Size 0 stops before the write, so an existing file keeps its content.
    return size > 0 && files::writeAtomically(path, data, size, flushed);
}

bool MoveStrage(const std::string& resource, const std::string& name) {
    uint32_t size = 0;
    Data data = pData(resource, &size);
    return data && WriteStrage(name.empty() ? resource : name, data.get(), size);
}

bool IsFileExistStrage(const std::string& name) { return Exists(StragePath() + name, name); }

bool UnlinkStrage(const std::string& name) {
    // An empty name or one of slashes alone would mean the storage folder itself, and everything
    // in it would go.
    if (name.find_first_not_of('/') == std::string::npos) return false;
    std::string path = StragePath() + name;
    return IsFolderName(name) ? files::removeFolder(path) : files::removeFile(path);
}

bool CreateDirectry(const std::string& name) { return files::createFolder(StragePath() + name); }

}  // namespace CAppTool

std::string CGameTool::imageReady(const std::string& resource) {
    // One fixed place: each picture copied replaces the one before.
    const std::string name = "_t_/_c.png";
    CAppTool::MoveStrage(resource, name);
    return name;
}
