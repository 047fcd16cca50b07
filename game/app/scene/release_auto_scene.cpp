// Shows, one after the other, the scenes that others wanted shown before they go, and then lets the change go
// on that was waiting for them.
#include <deque>

#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"

namespace {

class CReleaseAutoScene : public CSceneBase {
public:
    bool Initialize(Ref*) override {
        names_ = CSceneManager::GetReleaseAuto();
        stepDue_ = true;
        return true;
    }
    // The one that was shown has gone.
    void ReInitialize(Ref*) override { stepDue_ = true; }

    void update(float) override {
        if (!std::exchange(stepDue_, false)) return;
        if (names_.empty()) return CSceneManager::SafePopReleaseAuto();
        CSceneManager::SafePush(names_.front());
        names_.pop_front();
    }

private:
    std::deque<std::string> names_;
    bool stepDue_ = false;
};

const CSceneFactoryMethod kScene("release_auto", ISceneFactoryMethod<CReleaseAutoScene>);

}  // namespace
