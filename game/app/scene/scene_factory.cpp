#include "game/app/scene/scene_factory.h"

#include <map>
#include <optional>

#include "engine/base/missing.h"
#include "game/app/scene/placeholder_scene.h"
#include "game/app/scene/scene_names.h"

namespace {

struct Entry {
    const char* name;
    CSceneFactoryMethod::Factory factory;
    std::optional<unsigned> flags;  // none: the class sets its own
    CSceneFactoryMethod::ParamMaker paramMaker = nullptr;
};

constexpr CSceneFactoryMethod::Factory kPlaceholder = ISceneFactoryMethod<CPlaceholderScene>;

// Made by whoever asks first: registrations run while the program loads, in any order.
std::map<std::string_view, Entry>& entries() {
    static auto& all = *[] {
        auto* entries = new std::map<std::string_view, Entry>;
        auto add = [&](const char* name, unsigned flags) {
            entries->emplace(name, Entry{name, kPlaceholder, flags});
        };
        for (auto& scene : kSceneNames) add(scene.name, scene.flags);
        for (auto& request : kRequestScenes) add(request.name, CSceneBase::kOverlay);
        return entries;
    }();
    return all;
}

template <class Condition>
std::vector<const char*> namesOf(Condition condition) {
    std::vector<const char*> names;
    for (auto& [name, entry] : entries())
        if (condition(entry)) names.push_back(entry.name);
    return names;
}

}  // namespace

CSceneFactoryMethod::CSceneFactoryMethod(const char* name, Factory factory, ParamMaker paramMaker) {
    Entry& entry = entries().try_emplace(name, Entry{name}).first->second;
    entry.factory = factory;
    entry.paramMaker = paramMaker;
}

namespace CSceneFactory {

CSceneBase* Create(const std::string& name, Ref* param) {
    auto found = entries().find(name);
    if (found == entries().end()) {
        missing::report("scene", name);
        return nullptr;
    }
    CSceneBase* scene = found->second.factory(name, param);
    if (scene && found->second.flags) scene->setFlags(*found->second.flags);
    return scene;
}

const char* IsExist(std::string_view name) {
    auto found = entries().find(name);
    return found == entries().end() ? nullptr : found->second.name;
}

Ref* MakeParam(std::string_view name, const std::string& text) {
    auto found = entries().find(name);
    bool takesOne = found != entries().end() && found->second.paramMaker;
    return takesOne ? found->second.paramMaker(text) : nullptr;
}

std::vector<const char*> Names() {
    return namesOf([](const Entry&) { return true; });
}

std::vector<const char*> Placeholders() {
    return namesOf([](const Entry& entry) { return entry.factory == kPlaceholder; });
}

}  // namespace CSceneFactory
