// Scenes that go as soon as they come: whoever pushes one is told at once that the player is back.
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"

namespace {

class DummyScene : public CSceneBase {
public:
    void update(float) override {
        if (!std::exchange(asked_, true)) CSceneManager::SafePop(nullptr, true);
    }

private:
    bool asked_ = false;
};

const CSceneFactoryMethod kScenes[] = {
    {"dummyscene", ISceneFactoryMethod<DummyScene>},
    {"menu_mission_observer_dummy", ISceneFactoryMethod<DummyScene>},
    {"menu_resultsetup", ISceneFactoryMethod<DummyScene>},
    {"menu_colosseum_forcebattledialog_dummy", ISceneFactoryMethod<DummyScene>},
};

}  // namespace
