// Named pieces of sheets (property lists that name one picture and its pieces).
#pragma once

#include <memory>
#include <string>

#include "engine/render/texture.h"

class SpriteFrame : public Ref {
public:
    static SpriteFrame* create(Texture2D* texture, const Rect& rect, bool rotated = false);
    bool init(Texture2D* texture, const Rect& rect, bool rotated);
    // A piece of a picture file, which is opened for the first piece that is shown.
    static SpriteFrame* create(const std::string& picture, const Rect& rect, bool rotated);
    bool init(const std::string& picture, const Rect& rect, bool rotated);

    Texture2D* getTexture() const;
    // In pixels of the texture, y from the top; as it stands there, so width and height are those of the
    // sheet's piece before it was turned.
    const Rect& getRect() const { return rect_; }
    // Turned by 90 degrees clockwise in the sheet.
    bool isRotated() const { return rotated_; }

private:
    mutable RefPtr<Texture2D> texture_;
    std::string picture_;
    Rect rect_;
    bool rotated_ = false;
};

class SpriteFrameCache {
public:
    // Made at the first use, and anew after `destroy`.
    static SpriteFrameCache& get();
    static bool exists();
    static void destroy();

    // False when the sheet cannot be read. Adding it again is harmless.
    bool addSheet(const std::string& path);
    void add(const std::string& name, SpriteFrame* frame);
    // Null when missing, and noted as such.
    SpriteFrame* find(const std::string& name) const;
    // Asking is silent.
    bool contains(const std::string& name) const;
    void removeAll();

private:
    SpriteFrameCache();
    ~SpriteFrameCache();
    struct Content;
    std::unique_ptr<Content> content_;
};
