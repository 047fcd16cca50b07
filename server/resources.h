// Serves the versions of the game's resources from plain files.
//
// Every folder <version>/<pack>/ holds the files of one pack; they are enciphered and zipped when the game
// asks for them. The list of files that the game wants beside them names those of all versions so far. A file
// <version>/<name> takes the place of what would be made under that name: "00021.txt" (the list of packs),
// "filelist21.xtb", "<pack>.zip".
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

class Resources {
public:
    explicit Resources(std::filesystem::path folder) : folder_(std::move(folder)) {}

    // `digest` is the MD5 of the file's name: the game asks for nothing else. No value when there is no such
    // file.
    std::optional<std::string> file(int version, const std::string& digest) const;

private:
    std::string fileList(int version) const;
    std::string packList(int version) const;
    std::string pack(const std::filesystem::path& folder) const;

    std::filesystem::path folder_;
};
