#include "game/data/picture.h"

#include "game/app/base/text/text_format.h"
#include "game/net/file_util.h"

std::string PictureOr(const std::string& path, const char* standIn) {
    return CFileUtilEx::IsFileExist(path.c_str()) ? path : standIn;
}

bool HasPicture(const char* format, const char* name) {
    return name && CFileUtilEx::IsFileExist(FormatText(format, name).c_str());
}

std::string PicturePath(const char* format, const char* name, const char* standIn) {
    return name ? PictureOr(FormatText(format, name), standIn) : standIn;
}
