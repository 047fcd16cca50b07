/*
 * Lends out skeleton holders by their file names and takes them back for later use. Get looks for
 * an idle holder under the key and loads a new one only if there is none. Idleness is read from
 * the reference count alone, so borrowers have to keep a reference for as long as they use a
 * holder.
 */
#include "game/ui/chara/spine_cache.h"

#include "game/app/base/flow/call.h"

namespace {

constexpr size_t kSkeletons = 7, kHolders = 11;

// One reference means that only the list here still has it.
bool isIdle(const RefPtr<CVexaSpine>& holder) { return holder->getReferenceCount() == 1; }

}  // namespace

// A plain holder and one with an outline are never taken for each other.
template <class Holder, class... Paths>
Holder* CVexaSpineCacheManager::Get(const std::string& key, const Paths&... paths) {
    auto& holders = nodes_[key];
    for (auto& holder : holders) {
        if (!isIdle(holder)) continue;
        holder->Restart();
        // The cast holds because outlined holders have keys of their own.
        return static_cast<Holder*>(holder.get());
    }
    auto* made = Holder::create();
    made->createWithFile(paths...);
    holders.push_back(made);
    return made;
}

CVexaOutlineSpine* CVexaSpineCacheManager::createWithFile(const std::string& path,
                                                          const std::string& atlasPath,
                                                          const std::string& outlinePath) {
    return Get<CVexaOutlineSpine>(path + atlasPath + " outline", path, atlasPath, outlinePath);
}

CVexaSpine* CVexaSpineCacheManager::createWithFile(const std::string& path, const std::string& atlasPath) {
    return Get<CVexaSpine>(path + atlasPath, path, atlasPath);
}

size_t CVexaSpineCacheManager::GetHolderCount() const {
    size_t count = 0;
    for (auto& [key, holders] : nodes_) count += holders.size();
    return count;
}

void CVexaSpineCacheManager::ReleaseSpine(CVexaSpine* spine) {
    if (!spine) return;
    spine->Stop(true);
    // Seven different keys or eleven holders in total, busy ones included, are enough to ask for a
    // collection.
    if (nodes_.size() >= kSkeletons || GetHolderCount() >= kHolders) GCSafe();
}

void CVexaSpineCacheManager::GCSafe() {
    // Put off because the caller still has its reference now, so the holder would not yet count as
    // idle. The cache itself may be gone by then.
    CAppCall::RegistOnce([] {
        if (mpInstance) mpInstance->GC();
    });
}

void CVexaSpineCacheManager::GC() {
    for (auto& [key, holders] : nodes_) std::erase_if(holders, isIdle);
    std::erase_if(nodes_, [](auto& node) { return node.second.empty(); });
}

void CVexaSpineCacheManager::ResumeAllShader() {
    // The shared programs go first, so that the next request for one links it anew instead of
    // finding the old.
    CVexaSpine::ReleaseShader();
    for (auto& [key, holders] : nodes_) {
        for (auto& holder : holders) holder->ResetShader();
    }
}
