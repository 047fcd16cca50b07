// Where a named resource really lies. From start-up on the game's own file access stands in the engine's
// place: it looks into the archive that came with the game, then among the downloaded files, then among the
// packaged ones, and deciphers what was enciphered. Only packaged files lie in folders; the others are found
// by the last part of their name.
#pragma once

#include <string>
#include <vector>

#include "engine/platform/files.h"
#include "game/app/base/singleton.h"

namespace CFileUtilEx {

// 0: the archive is left out; 1: it comes before the files; others: after them.
using nZipMode = int;

void Create();
bool IsFileExist(const char* name);
// Answers the mode before.
nZipMode ZipMode(nZipMode mode);
// With true, files are given as they lie there.
void DisableEncrtpt(bool disabled);

// A deciphered file of the storage, with a zero character at its end; empty when missing.
std::string GetStringJsonEData(const std::string& storageName);
// What a product costs in a country, as a text; empty when not known, and for Japan.
std::string GetCountryPrice(const std::string& country, const std::string& productId);

}  // namespace CFileUtilEx

// The archive that came with the game. It is read from the storage, where start-up copies it.
class CCFileUtilZip {
public:
    void ZipFirst();
    bool Contains(const std::string& entry) const;
    // False for a missing or empty entry.
    bool Read(const std::string& entry, std::vector<unsigned char>& data) const;

private:
    std::string path_;
    std::vector<std::string> entries_;  // sorted
};

class CCFileUtilsApp : public FileUtils, public TSingleton<CCFileUtilsApp> {
public:
    bool init() override;
    std::string getWritablePath() const override { return writablePath_; }
    // Where a packaged file would lie.
    std::string fullPathForFilename(const std::string& name) const override;
    bool isFileExist(const std::string& name) const override;
    unsigned char* getFileData(const std::string& name, const char* mode, size_t* size) const override;

    struct tPlace {
        std::string path;
        std::string baseName;
        bool isDownloaded;
        bool isInArchive;
    };
    tPlace FixName(const std::string& name) const;

    CCFileUtilZip archive;
    CFileUtilEx::nZipMode zipMode = 0;
    bool isDecipherDisabled = false;

private:
    std::string writablePath_;
};
