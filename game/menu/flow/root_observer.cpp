/*
 * Opens the scenes of a root one after another from a queue that is filled once, in `init`. A step
 * that answers true stops the queue until `reinit`; the pushes here answer false, so they follow
 * each other in successive frames. The roots below differ only in their schedules.
 */
#include "game/menu/flow/root_observer.h"

#include "game/app/base/flow/step_queue.h"
#include "game/data/rules/tutorial_util.h"
#include "game/menu/scene_wrappers.h"

bool CRootObserver::init() {
    // Must happen in `init`, not in a constructor, where the call would not reach the derived
    // class.
    steps_ = CreateSchedule();
    scheduleUpdate();
    return true;
}

void CRootObserver::update(float) {
    if (waiting_ || steps_.empty()) return;
    Step step = takeFront(steps_);
    waiting_ = step();
}

namespace {

CRootObserver::Step push(const char* scene) {
    return [scene] {
        CSceneManager::SafePush(scene);
        return false;
    };
}

class CHome : public CRootObserver {
protected:
    std::deque<Step> CreateSchedule() override { return {push("glbg"), push("glmenu"), push("menu_home")}; }
};

class CHomeRecommend : public CRootObserver {
protected:
    std::deque<Step> CreateSchedule() override {
        return {push("glbg"), push("glmenu"), push("tutorial_homerecommend")};
    }
};

class CFirstTutorial : public CRootObserver {
protected:
    std::deque<Step> CreateSchedule() override {
        // Read once, when the schedule is made. This root pushes no menu bar.
        bool prologue = CTutorialUtil::CurrentProgress() == CTutorialUtil::kPrologue;
        return {push("glbg"), push(prologue ? "prologue" : "storyline")};
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"home_root", ISceneFactoryMethod<TRootObserverScene<CHome>>},
    {"recommendtutorial_root", ISceneFactoryMethod<TRootObserverScene<CHomeRecommend>>},
    {"firsttutorial_root", ISceneFactoryMethod<TRootObserverScene<CFirstTutorial>>},
};

}  // namespace
