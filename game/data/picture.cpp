#include "game/data/picture.h"

#include "engine/platform/files.h"
#include "game/app/base/text/text_format.h"

std::string PictureOr(const std::string& path, const char* standIn) {
    return FileUtils::get().isFileExist(path) ? path : standIn;
}

bool HasPicture(const char* format, const char* name) {
    return name && FileUtils::get().isFileExist(FormatText(format, name));
}

std::string PicturePath(const char* format, const char* name, const char* standIn) {
    return name ? PictureOr(FormatText(format, name), standIn) : standIn;
}
