/*
 * Reads a file whole on construction, then trades its bytes for the bitmap at the first decode.
 */
#include "engine/render/picture_file.h"

#include "engine/platform/files.h"

PictureFile::PictureFile(const std::string& path)
    : bytes_(FileUtils::get().getFileData(path, "rb", &size_)) {}

const Bitmap& PictureFile::decode() {
    std::call_once(begun_, [this] {
        bitmap_ = Bitmap::decode(bytes_.get(), size_);
        bytes_ = nullptr;
    });
    return bitmap_;
}
