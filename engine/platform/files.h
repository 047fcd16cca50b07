// Files by name. One shared object serves everybody; the game puts its own in place, which also finds
// downloaded files. Every asset that the engine reads comes through it. Assets are read on the main thread;
// the plain file calls at the end work from any thread.
#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <vector>

class FileUtils {
public:
    static FileUtils& get();
    // Initialises the new one, then destroys the old one. False, and nothing changed, when it does not come
    // up.
    static bool install(std::unique_ptr<FileUtils> files);

    virtual ~FileUtils() = default;
    virtual bool init() { return true; }

    // Where the game may write; ends with a slash. VEXA_HOME names another place.
    virtual std::string getWritablePath() const;
    // An absolute name stays as it is; any other lies in the package. Empty when neither file nor folder is
    // there.
    virtual std::string fullPathForFilename(const std::string& name) const;
    // A new buffer to be freed with delete[]; null and size 0 when missing. The two readers below use it, so
    // a class that finds files elsewhere replaces this one.
    virtual unsigned char* getFileData(const std::string& name, const char* mode, size_t* size) const;
    virtual std::vector<unsigned char> getDataFromFile(const std::string& name) const;
    // Ends in one extra zero character, also when nothing is there; parsers bear it.
    virtual std::string getStringFromFile(const std::string& name) const;

    // Silent about a missing one.
    virtual bool isFileExist(const std::string& name) const;

    // The folder of the files that come with the program; ends with a slash. VEXA_CONTENT names another one.
    static std::string getPackagePath();
};

// Plain file calls.
namespace files {

bool isFile(const std::string& path);
bool isFolder(const std::string& path);
bool createFolder(const std::string& path);  // with its parents
bool removeFile(const std::string& path);
bool removeFolder(const std::string& path);  // with everything in it
// Writes a neighbour file and renames it, so that the old or the new content stands there, never half of
// each. With `flushed` that holds even when the device loses its power; it takes a while.
bool writeAtomically(const std::string& path, const void* data, size_t size, bool flushed = false);
bool read(const std::string& path, std::vector<unsigned char>& data);

}  // namespace files
