#include "engine/base/missing.h"
#include "engine/base/side_work.h"
#include "engine/base/worker.h"
#include "engine/platform/files.h"
#include "engine/render/texture.h"
#include "engine/scene/engine.h"

struct TextureCache::Content {
    std::map<std::string, RefPtr<Texture2D>> textures;
    std::map<std::string, std::vector<std::function<void(Texture2D*)>>> loading;
    Worker decoder;
};

TextureCache& TextureCache::get() {
    // Never destroyed: static objects may hold textures to the very end.
    static TextureCache& cache = *new TextureCache;
    return cache;
}

TextureCache::TextureCache() : content_(std::make_unique<Content>()) {}

TextureCache::~TextureCache() = default;

Texture2D* TextureCache::store(const std::string& path, Bitmap bitmap) {
    // Not from the release pool: its reference would count as a user until the end of the frame.
    auto texture = RefPtr<Texture2D>::adopt(new Texture2D);
    if (!texture->init(std::move(bitmap))) {
        missing::report("picture", path);
        return nullptr;
    }
    return (content_->textures[path] = texture).get();
}

Texture2D* TextureCache::load(const std::string& path) {
    if (Texture2D* texture = find(path)) return texture;
    auto data = FileUtils::get().getDataFromFile(path);
    return store(path, Bitmap::decode(data.data(), data.size()));
}

void TextureCache::loadInBackground(const std::string& path, std::function<void(Texture2D*)> done) {
    auto& waiting = content_->loading[path];
    waiting.push_back(std::move(done));
    if (waiting.size() > 1) return;

    auto finish = [this, path](Bitmap bitmap) {
        // Somebody may have needed it at once and loaded it meanwhile.
        RefPtr<Texture2D> texture = find(path);
        if (!texture) texture = store(path, std::move(bitmap));
        auto functions = std::move(content_->loading[path]);
        content_->loading.erase(path);
        for (auto& function : functions) {
            if (function) function(texture.get());
        }
    };
    if (find(path)) return Engine::get().post([finish] { finish({}); });
    // Files are read here: the game's file layer is not made for threads.
    auto data = FileUtils::get().getDataFromFile(path);
    side_work::begin();
    content_->decoder.post([finish, data = std::move(data)] {
        auto bitmap = std::make_shared<Bitmap>(Bitmap::decode(data.data(), data.size()));
        Engine::get().post([finish, bitmap] { finish(std::move(*bitmap)); });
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
