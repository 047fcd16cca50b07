// One tutorial as a screen of its own: after a quest the next screen waits until it is closed.
#include "game/menu/routes/params/title/due_tutorial.h"
#include "game/app/scene/fade.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_trait.h"

namespace nsSceneScheduler {
namespace {

class CTutorial : public CMenuDialogBaseNode {
public:
    static CTutorial* create(Ref* param) {
        auto* screen = makeRef<CTutorial>();
        auto* due = CDueTutorialParam::Of(param);
        due ? screen->Open(CTutorialUtil::eTutorialNo{due->number}) : screen->PopScene();
        return screen;
    }
    bool init() override {
        AnimeMode(nAnimeMode::None);
        InitializeEmptyLayout();
        return true;
    }
    void ReInitialize(Ref*) {}

private:
    void Open(CTutorialUtil::eTutorialNo number) {
        CTutorialUtil::CreateTutorial(number, [screen = WeakPtr(this)] {
            if (screen) screen->PopScene();
        });
        gFadeIn();
    }
};

const CSceneFactoryMethod kScene("menu_root_scheduler_questend_tutorial",
                                 ISceneFactoryMethod<TScreenScene<CTutorial>>);

}  // namespace
}  // namespace nsSceneScheduler
