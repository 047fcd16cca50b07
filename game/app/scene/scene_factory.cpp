/*
 * Keeps one table that leads from a scene's name to its factory, flags and parameter maker. The
 * first access fills in the names and flags, registrations add the factories, and Create, IsExist
 * and MakeParam read the result. An entry without a factory counts as missing, although Names
 * still lists it.
 */
#include "game/app/scene/scene_factory.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <optional>
#include <unordered_map>

#include "engine/base/missing.h"
#include "game/app/scene/scene_names.h"

namespace {

struct Entry {
    // The map's key views the same characters, so the pointer must stay valid as long as the
    // table, as a string literal does.
    const char* name;
    CSceneFactoryMethod::Factory factory;
    std::optional<unsigned> flags;  // none: the class sets its own
    CSceneFactoryMethod::ParamMaker paramMaker = nullptr;
    bool isRegistered = false;
};

// Made by whoever asks first: registrations run while the program loads, in any order.
std::unordered_map<std::string_view, Entry>& entries() {
    static auto& all = *[] {
        auto* entries = new std::unordered_map<std::string_view, Entry>;
        auto add = [&](const char* name, unsigned flags) {
            entries->emplace(name, Entry{name, nullptr, flags});
        };
        for (auto& scene : kSceneNames) add(scene.name, scene.flags);
        // emplace keeps an entry that is already there, so a name in both tables has the flags of
        // the first.
        for (auto& request : kRequestScenes) add(request.name, CSceneBase::kOverlay);
        return entries;
    }();
    return all;
}

[[noreturn]] void refuse(const char* name, const char* reason) {
    std::fprintf(stderr, "The scene \"%s\" %s.\n", name, reason);
    std::abort();
}

Entry& anyEntry(const char* name) { return entries().try_emplace(name, Entry{name}).first->second; }

Entry& knownEntry(const char* name) {
    // Names of tests skip the table check and get an entry without flags when first used.
    bool isOfTest =
        std::string_view(name).starts_with("test_") || std::string_view(name).starts_with("bench_");
    if (!isOfTest && !entries().contains(name))
        refuse(name, "is not in scene_names.cpp, and not a test's own (\"test_...\")");
    return anyEntry(name);
}

}  // namespace

CSceneFactoryMethod::CSceneFactoryMethod(const char* name, Factory factory, ParamMaker paramMaker) {
    Entry& entry = knownEntry(name);
    if (std::exchange(entry.isRegistered, true)) refuse(name, "is registered twice");
    entry.factory = factory;
    entry.paramMaker = paramMaker;
}

namespace CSceneFactory {

void SetDefault(const char* name, CSceneFactoryMethod::Factory factory) {
    Entry& entry = knownEntry(name);
    // Works in either order: a registration that came first is kept, and one that comes later
    // overwrites this factory, as isRegistered stays false here.
    if (!entry.isRegistered) entry.factory = factory;
}

void Replace(const char* name, CSceneFactoryMethod::Factory factory) {
    Entry& entry = anyEntry(name);
    entry.factory = factory;
    // Keeps a later SetDefault from undoing the replacement. Flags and parameter maker of the
    // entry stay as they were.
    entry.isRegistered = true;
}

CSceneBase* Create(const std::string& name, Ref* param) {
    auto found = entries().find(name);
    if (found == entries().end() || !found->second.factory) {
        missing::report("scene", name);
        return nullptr;
    }
    CSceneBase* scene = found->second.factory(name, param);
    // Set after the factory has run, so the table's flags win over those that the class set while
    // it was built, even when they are 0.
    if (scene && found->second.flags) scene->setFlags(*found->second.flags);
    return scene;
}

const char* IsExist(std::string_view name) {
    auto found = entries().find(name);
    bool hasClass = found != entries().end() && found->second.factory;
    return hasClass ? found->second.name : nullptr;
}

Ref* MakeParam(std::string_view name, const std::string& text) {
    auto found = entries().find(name);
    bool takesOne = found != entries().end() && found->second.paramMaker;
    return takesOne ? found->second.paramMaker(text) : nullptr;
}

std::vector<const char*> Names() {
    std::vector<const char*> names;
    for (auto& [name, entry] : entries()) names.push_back(entry.name);
    std::ranges::sort(names, std::less<std::string_view>());
    return names;
}

}  // namespace CSceneFactory
