#include "engine/render/texture.h"

#include <GLES2/gl2.h>

Texture2D* Texture2D::create(Bitmap bitmap) { return makeRef<Texture2D>(std::move(bitmap)); }

bool Texture2D::init(Bitmap bitmap) {
    width_ = bitmap.width;
    height_ = bitmap.height;
    bitmap_ = std::move(bitmap);
    return !bitmap_.empty();
}

Texture2D::~Texture2D() {
    if (GLuint name = name_.get()) glDeleteTextures(1, &name);
}

void Texture2D::setParameters(int minFilter, int magFilter, int wrapS, int wrapT) {
    if (minFilter) minFilter_ = minFilter;
    if (magFilter) magFilter_ = magFilter;
    if (wrapS) wrapS_ = wrapS;
    if (wrapT) wrapT_ = wrapT;
    parametersChanged_ = true;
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

void Texture2D::upload() {
    GLuint name = 0;
    glGenTextures(1, &name);
    name_.set(name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 bitmap_.pixels.data());
    parametersChanged_ = true;
}
