// Files: what comes with the game or was downloaded (read by name), and the storage folder, where the game
// keeps its own. Storage names are relative and may hold folders. A name without a dot is a folder's.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace CAppTool {

// Null for a missing file; the size is 0 then.
using Data = std::unique_ptr<unsigned char[]>;

// --- Resources ---
Data pData(const std::string& name, uint32_t* size = nullptr);
bool IsFileExist(const std::string& name);
Data getFileDataFromZip(const std::string& zipPath, const std::string& entry, uint32_t* size = nullptr);

// --- Storage ---
std::string StragePath();
Data pReadStrage(const std::string& name, uint32_t* size = nullptr);
// Makes the folders of the name. The old content stays until the new one stands there whole. Nothing at all
// can't be written. `flushed` is for what no player must lose, not even when the battery dies.
bool WriteStrage(const std::string& name, const void* data, uint32_t size, bool flushed = false);
// The same at an absolute path, whose folder exists.
bool WriteFullPath(const std::string& path, const void* data, uint32_t size, bool flushed = false);
// Copies a resource into the storage, by default under its own name.
bool MoveStrage(const std::string& resource, const std::string& name = "");
bool IsFileExistStrage(const std::string& name);
// A folder goes with everything in it; the storage folder itself stays.
bool UnlinkStrage(const std::string& name);
bool CreateDirectry(const std::string& name);

// System files lie in the same folder.
inline Data pReadSystemStrageAuto(const std::string& name, uint32_t* size = nullptr) {
    return pReadStrage(name, size);
}
inline bool WriteSystemStrage(const std::string& name, const void* data, uint32_t size) {
    return WriteStrage(name, data, size, true);
}

}  // namespace CAppTool

namespace CGameTool {

// Copies a picture to where other apps may read it. Answers its name in the storage.
std::string imageReady(const std::string& resource);

}  // namespace CGameTool
