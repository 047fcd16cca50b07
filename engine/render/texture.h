// Pictures on the graphics card, and the cache that loads each file once. Pixels are stored with
// premultiplied alpha.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/render/bitmap.h"
#include "engine/render/gl.h"

class PictureFile;
struct CollagePiece;

class Texture2D : public Ref {
public:
    // Keeps the pixels in main memory, for the next graphics context.
    static Texture2D* create(Bitmap bitmap);
    bool init(Bitmap bitmap);
    // The file is decoded beside the main thread, or at the latest when it is first drawn. Then its pixels
    // are only on the graphics card; a lost context reads the file again.
    bool init(const std::string& path);
    ~Texture2D() override;

    Size getContentSize() const { return {static_cast<float>(width_), static_cast<float>(height_)}; }
    int getPixelsWide() const { return width_; }

    // OpenGL values (GL_LINEAR 9729, GL_REPEAT 10497); 0 leaves what is set.
    void setParameters(int minFilter, int magFilter, int wrapS, int wrapT);

    // The OpenGL name, made at the first use and anew after a lost context; 0 without one.
    virtual unsigned getName();

private:
    friend class TextureCache;
    friend class Collage;
    // On the graphics card or on their way there. True without one.
    bool hasPixels() const;
    const Bitmap& getPixels();
    // Has the picture's file read (again) when its pixels are next asked for.
    void openFile();
    // The pixels leave main memory.
    void closeFile() { file_ = nullptr; }
    void upload();
    // Shown as it is, without repetitions or coarse pixels.
    bool isPlain() const;

    Bitmap bitmap_;  // of a texture without a file
    std::string path_;
    std::shared_ptr<PictureFile> file_;  // on its way to the graphics card
    uint64_t loadFrame_ = 0;
    int width_ = 0, height_ = 0;
    gl::Name name_;
    int minFilter_ = 9729, magFilter_ = 9729, wrapS_ = 33071, wrapT_ = 33071;
    bool parametersChanged_ = false;
    CollagePiece* piece_ = nullptr;  // where it stands in the collage, if it does
    unsigned nextTry_ = 0;           // the frame in which that may have room again
};

// Holds one reference on each texture. What is in use stays good when the cache forgets it.
class TextureCache {
public:
    static TextureCache& get();

    // Null when there is no such picture. Who knows what the next screen will show loads it now, so that its
    // pixels are there in time.
    Texture2D* load(const std::string& path);
    // `done` runs in phase a of a later frame, with the texture, whose pixels are there, or null.
    void loadInBackground(const std::string& path, std::function<void(Texture2D*)> done);
    // The cached one or null; asking is silent.
    Texture2D* find(const std::string& path) const;
    void remove(const std::string& path);
    void remove(Texture2D* texture);
    void removeUnused();
    void removeAll();

private:
    TextureCache();
    ~TextureCache();

    struct Content;
    std::unique_ptr<Content> content_;
};
