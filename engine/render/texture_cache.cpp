#include "engine/base/missing.h"
#include "engine/base/side_work.h"
#include "engine/base/worker.h"
#include "engine/render/picture_file.h"
#include "engine/render/texture.h"
#include "engine/scene/engine.h"

namespace {

struct Loading {
    RefPtr<Texture2D> texture;
    std::vector<std::function<void(Texture2D*)>> waiting;
};

}  // namespace

struct TextureCache::Content {
    void dropStalePixels();

    std::map<std::string, RefPtr<Texture2D>> textures;
    std::map<std::string, Loading> loading;
    std::array<Worker, 3> decoders;  // beside the main thread: phones have four cores
    size_t turn = 0;
    Worker teller;  // in the order in which they were asked for
};

// A list's last rows, say, may never be seen. What no frame has drawn for a minute is decoded again for the
// one that does.
void TextureCache::Content::dropStalePixels() {
    for (auto& [path, texture] : textures)
        if (texture->file_ && texture->loadFrame_ + 3600 < Engine::get().getFrameNumber())
            texture->closeFile();
}

TextureCache& TextureCache::get() {
    // Never destroyed: static objects may hold textures to the very end.
    static TextureCache& cache = *new TextureCache;
    return cache;
}

TextureCache::TextureCache() : content_(std::make_unique<Content>()) {}

TextureCache::~TextureCache() = default;

Texture2D* TextureCache::load(const std::string& path) {
    RefPtr<Texture2D> texture = find(path);
    if (!texture) {
        // Not from the release pool: its reference would count as a user until the end of the frame.
        texture = RefPtr<Texture2D>::adopt(new Texture2D);
        if (!texture->init(path)) {
            missing::report("picture", path);
            return nullptr;
        }
        content_->textures[path] = texture;
    } else if (texture->hasPixels()) {
        return texture.get();
    } else {
        texture->openFile();  // they have made room for others
    }
    texture->loadFrame_ = Engine::get().getFrameNumber();
    content_->dropStalePixels();
    if (texture->file_) {
        // Unless somebody has drawn it before its turn comes, or nobody wants it any more.
        Worker& decoder = content_->decoders[content_->turn++ % content_->decoders.size()];
        decoder.post([file = std::weak_ptr(texture->file_)] {
            if (auto held = file.lock()) held->decode();
        });
    }
    return texture.get();
}

void TextureCache::loadInBackground(const std::string& path, std::function<void(Texture2D*)> done) {
    Loading& loading = content_->loading[path];
    loading.waiting.push_back(std::move(done));
    if (loading.waiting.size() > 1) return;

    loading.texture = load(path);
    auto finish = [this, path] {
        Loading done = std::move(content_->loading.extract(path).mapped());
        for (auto& function : done.waiting)
            if (function) function(done.texture.get());
    };
    auto file = loading.texture ? loading.texture->file_ : nullptr;
    if (!file) return Engine::get().post(finish);
    side_work::begin();
    content_->teller.post([file, finish] {
        file->decode();
        Engine::get().post(finish);
        side_work::end();
    });
}

Texture2D* TextureCache::find(const std::string& path) const {
    auto place = content_->textures.find(path);
    return place == content_->textures.end() ? nullptr : place->second.get();
}

void TextureCache::remove(const std::string& path) { content_->textures.erase(path); }

void TextureCache::remove(Texture2D* texture) {
    std::erase_if(content_->textures, [&](auto& entry) { return entry.second == texture; });
}

void TextureCache::removeUnused() {
    std::erase_if(content_->textures, [](auto& entry) { return entry.second->getReferenceCount() == 1; });
}

void TextureCache::removeAll() { content_->textures.clear(); }
