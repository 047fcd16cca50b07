// Which screens open each other, and with what.
#include <gtest/gtest.h>

#include "engine/platform/android.h"
#include "engine/scene/engine.h"
#include "game/app/call.h"
#include "game/app/root.h"
#include "game/app/scene_factory.h"
#include "game/app/scene_manager.h"
#include "game/app/scene_openers.h"
#include "tests/data/user_state.h"

namespace {

// Stands in for every screen of the game, and keeps what it was opened with.
struct Opened : CSceneBase {
    bool Initialize(Ref* given) override {
        param = given;
        return true;
    }
    RefPtr<Ref> param;
};

struct SceneOpeners : UserState {
    SceneOpeners() {
        for (const char* name : CSceneFactory::Names())
            CSceneFactoryMethod(name, ISceneFactoryMethod<Opened>);
        manager.Initialize(root.get());
        root->start();
        CSceneManager::First("menu_title");
    }
    ~SceneOpeners() override { Engine::get().runScene(nullptr); }

    static void open(std::initializer_list<const char*> names) {
        for (auto* name : names) CSceneManager::_State(name, nullptr, CSceneManager::kPush);
    }
    // The stack some frames later, from below.
    static std::string stack() {
        for (int i = 0; i < 5; ++i) Engine::get().advance();
        std::string text;
        for (auto& name : CSceneManager::CollectSceneNames()) text += (text.empty() ? "" : " ") + name;
        return text;
    }

    CAppCall calls;
    CSceneManager manager;
    RefPtr<CStable> root = CStable::create();
};

TEST_F(SceneOpeners, AWebPageClosesItselfOnce) {
    open({"menu_home", "webview_help_w"});
    auto close = [] { android::callNative("vexa/bridge/vexa", "webviewScenePop", {}); };
    close();
    close();
    EXPECT_EQ(stack(), "menu_title menu_home");
}

}  // namespace
