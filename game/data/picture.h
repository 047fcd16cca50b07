// Picture paths of master records. Many pictures are downloaded, so one that a record names may not be there
// yet.
#pragma once

#include <string>

constexpr const char* kMissingIcon = "chara/chr_htn_icon.png";

// The path, or the stand-in when there is no such file.
std::string PictureOr(const std::string& path, const char* standIn);

// With the name in the place of "%s". Without a name there is no picture.
bool HasPicture(const char* format, const char* name);
std::string PicturePath(const char* format, const char* name, const char* standIn = kMissingIcon);
