// Scenes by name. The unit that holds a scene's class registers it while the program loads:
//
//     const CSceneFactoryMethod kScenes[] = {
//         {"menu_shop", ISceneFactoryMethod<CShopTopScene>},
//         {"itemdetail", ISceneFactoryMethod<CItemDetailScene>, [](const std::string& id) -> Ref* {...}},
//     };
//
// The function at the end makes the screen's parameter from a text, so that ./run --show can open it.
//
// All names stand with their flags in game/app/scene/scene_names.cpp. A name that is registered twice, or
// that the table lacks, ends the program as it loads; tests and benchmarks may have scenes of their own under
// names that begin with "test_" and "bench_".
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/app/scene/scene_base.h"

class CSceneFactoryMethod {
public:
    using Factory = CSceneBase* (*)(const std::string& name, Ref* param);
    using ParamMaker = Ref* (*)(const std::string& text);

    CSceneFactoryMethod(const char* name, Factory factory, ParamMaker paramMaker = nullptr);
};

// The scene belongs to the release pool; null when it does not come up.
template <class Scene>
CSceneBase* ISceneFactoryMethod(const std::string& name, Ref*) {
    auto* scene = new Scene;
    if (!scene->initEx(name)) {
        scene->release();
        return nullptr;
    }
    scene->releaseLater();
    return scene;
}

namespace CSceneFactory {

// The scene that opens unless a unit registers one of its own under the name.
void SetDefault(const char* name, CSceneFactoryMethod::Factory factory);
// For tests: in place of whatever is registered, under any name.
void Replace(const char* name, CSceneFactoryMethod::Factory factory);

// Null for an unknown name. That is noted as missing.
CSceneBase* Create(const std::string& name, Ref* param = nullptr);
// The name as it is registered, or null without a class.
const char* IsExist(std::string_view name);
// The screen's parameter for a text; null when it takes none.
Ref* MakeParam(std::string_view name, const std::string& text);
// All names, in alphabetical order.
std::vector<const char*> Names();

}  // namespace CSceneFactory
