#include "engine/render/picture_file.h"

#include "engine/platform/files.h"

PictureFile::PictureFile(const std::string& path) : bytes_(FileUtils::get().getDataFromFile(path)) {}

const Bitmap& PictureFile::decode() {
    std::call_once(begun_, [this] {
        bitmap_ = Bitmap::decode(bytes_.data(), bytes_.size());
        bytes_ = {};
    });
    return bitmap_;
}
