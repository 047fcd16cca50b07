#include "game/start/startup.h"

#include <deque>

#include "engine/ui/widgets.h"
#include "game/app/base/dice.h"
#include "game/app/base/flow/background.h"
#include "game/app/base/flow/step_queue.h"
#include "game/app/scene/root.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/net/file_util.h"
#include "game/net/resource_manager.h"

namespace CStartup {

CSceneBase* create() {
    (new CSceneManager)->Initialize(CStable::create());
    CResourceManager::create();
    CFileUtilEx::Create();
    CAppTool::SetupRand(1);
    CSceneManager::First("startup");
    return CSceneManager::SearchScene("startup");
}

void applicationDidEnterBackground() {
    if (CAppDelegateST::mpInstance) CAppDelegateST::mpInstance->applicationDidEnterBackground();
    // The game may not come back, and what was set and seen on the open screen is not in the files yet, nor
    // is an account that the last reply has brought.
    if (CSaveData::mpInstance) {
        CSaveData::mpInstance->Write(false);
        CSaveData::mpInstance->Write<tLookData>();
    }
    if (CSystemData::mpInstance) CSystemData::mpInstance->Write(false);
}

void applicationWillEnterForeground() {
    if (CAppDelegateST::mpInstance) CAppDelegateST::mpInstance->applicationWillEnterForeground();
}

}  // namespace CStartup

namespace {

// Shows the publisher's logo and runs one step a frame.
class CStartupScene : public CSceneBase {
public:
    bool Initialize(Ref*) override {
        if (CSceneManager::CollectSceneNames().size() > 1) return false;  // the services are made only once
        addChild(CAppTool::pWidgetLayout("UI/UI_harloxrogo.json", 1));
        steps_.push_back(nullptr);  // the logo is drawn
        steps_.push_back([] {
            CStartup::createCore();
            return true;
        });
        steps_.push_back([] {
            CSceneManager::_State("menu_title", nullptr, CSceneManager::kReplace);
            return true;
        });
        return true;
    }

    void ReInitialize(Ref*) override {
        scheduleUpdate();
        steps_.push_front(nullptr);
    }

    void Terminate() override { steps_.clear(); }

    void update(float) override {
        if (steps_.empty()) return;
        Step step = takeFront(steps_);
        if (step && !step()) unscheduleUpdate();
    }

private:
    using Step = std::function<bool()>;
    std::deque<Step> steps_;
};

const CSceneFactoryMethod kScene("startup", ISceneFactoryMethod<CStartupScene>);

}  // namespace
