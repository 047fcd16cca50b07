// What the game opens, without its screens: each scene only keeps what it was opened with.
//
//     CGameTool::Scene::PushItemDetail("itm0004");
//     EXPECT_EQ(stack(), "glmenu itemdetail");
//     EXPECT_EQ(param<CItemDetailParam>()->itemId, "itm0004");
//
// Scenes that the test names stay real.
#pragma once

#include <set>

#include "engine/scene/engine.h"
#include "game/app/base/flow/call.h"
#include "game/app/scene/root.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "tests/data/user_state.h"

class OpenedScenes : public UserState {
protected:
    explicit OpenedScenes(const std::set<std::string>& real = {}) {
        for (const char* name : CSceneFactory::Names())
            if (!real.contains(name)) CSceneFactory::Replace(name, ISceneFactoryMethod<Opened>);
        manager_.Initialize(root_.get());
        root_->start();
        CSceneManager::First("glmenu");
    }
    ~OpenedScenes() override { Engine::get().runScene(nullptr); }

    // In place of everything but the lowest scene.
    static void open(std::initializer_list<const char*> names) {
        CSceneManager::_PopRepeatStable("glmenu", nullptr, true);
        for (auto* name : names) CSceneManager::_State(name, nullptr, CSceneManager::kPush);
    }
    // The stack some frames later, from below.
    static std::string stack() {
        for (int i = 0; i < 5; ++i) Engine::get().advance();
        std::string text;
        for (auto& name : CSceneManager::CollectSceneNames()) text += (text.empty() ? "" : " ") + name;
        return text;
    }
    // Of the scene, or the one on top; null for one of another type.
    template <class Param = Ref>
    static Param* param(const std::string& scene = CSceneManager::CurrentSceneName()) {
        auto* opened = dynamic_cast<Opened*>(CSceneManager::SearchScene(scene));
        return opened ? dynamic_cast<Param*>(opened->param.get()) : nullptr;
    }

private:
    struct Opened : CSceneBase {
        bool Initialize(Ref* given) override {
            param = given;
            return true;
        }
        RefPtr<Ref> param;
    };

    CAppCall calls_;
    CSceneManager manager_;
    RefPtr<CStable> root_ = CStable::create();
};
