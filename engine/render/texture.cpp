/*
 * Holds a picture's size at once but makes its OpenGL texture only when getName first needs it.
 * Pixels come from a kept bitmap or from a file object, which upload drops once OpenGL has its
 * copy. Filter and wrap values wait behind a flag until getName binds the texture.
 */
#include "engine/render/texture.h"

#include <GLES2/gl2.h>

#include "engine/render/collage.h"
#include "engine/render/picture_file.h"

Texture2D* Texture2D::create(Bitmap bitmap) { return makeRef<Texture2D>(std::move(bitmap)); }

bool Texture2D::init(Bitmap bitmap) {
    // The size is read before the move empties the bitmap.
    width_ = bitmap.width;
    height_ = bitmap.height;
    bitmap_ = std::move(bitmap);
    return !bitmap_.empty();
}

bool Texture2D::init(const std::string& path) {
    if (path.empty()) return false;
    path_ = path;
    openFile();
    const Bitmap size = file_->measure();
    width_ = size.width;
    height_ = size.height;
    if (!gl::getContext()) closeFile();  // nobody may ever look at it
    return width_ > 0 && height_ > 0;
}

Texture2D::~Texture2D() {
    if (piece_) Collage::get().remove(*this);
    if (GLuint name = name_.get()) glDeleteTextures(1, &name);
}

void Texture2D::setParameters(int minFilter, int magFilter, int wrapS, int wrapT) {
    if (minFilter) minFilter_ = minFilter;
    if (magFilter) magFilter_ = magFilter;
    if (wrapS) wrapS_ = wrapS;
    if (wrapT) wrapT_ = wrapT;
    parametersChanged_ = true;
    // Filter and wrap belong to a whole OpenGL texture, so a picture with its own values cannot
    // stay among others in the collage.
    if (piece_ && !isPlain()) Collage::get().remove(*this);
}

bool Texture2D::isPlain() const {
    return minFilter_ == GL_LINEAR && magFilter_ == GL_LINEAR && wrapS_ == GL_CLAMP_TO_EDGE &&
           wrapT_ == GL_CLAMP_TO_EDGE;
}

unsigned Texture2D::getName() {
    if (!gl::getContext()) return 0;
    if (!name_.get()) upload();
    if (parametersChanged_) {
        glBindTexture(GL_TEXTURE_2D, name_.get());
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, minFilter_);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, magFilter_);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrapS_);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrapT_);
        parametersChanged_ = false;
    }
    return name_.get();
}

bool Texture2D::hasPixels() const { return !gl::getContext() || file_ || piece_ || name_.get(); }

void Texture2D::openFile() {
    // An open file object is kept, since a decoder may already be working on that one.
    if (!file_ && !path_.empty()) file_ = std::make_shared<PictureFile>(path_);
}

const Bitmap& Texture2D::getPixels() {
    openFile();
    return file_ ? file_->decode() : bitmap_;
}

void Texture2D::upload() {
    static const Bitmap kNothing = Bitmap::create(1, 1);
    const Bitmap& pixels = getPixels();
    // An undecodable file uploads one pixel instead, while width_ and height_ keep the measured
    // size.
    const Bitmap& shown = pixels.empty() ? kNothing : pixels;
    GLuint name = 0;
    glGenTextures(1, &name);
    name_.set(name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, shown.width, shown.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 shown.pixels.data());
    // Only now, as the pixels just read may belong to the file object.
    closeFile();
    // A new OpenGL texture starts with a mipmap filter and would be incomplete with this single
    // level, so getName must set the parameters again.
    parametersChanged_ = true;
}
