// "common_to_menutop": over the player's planet first the menu top, and the home once that is closed.
#include "game/menu/bars/background.h"
#include "game/menu/flow/scene_scheduler.h"
#include "game/menu/scene_wrappers.h"

namespace nsSceneScheduler {
namespace {

class CCommonToMenuTop : public CSceneScheduler {
public:
    static CCommonToMenuTop* create(Ref*) { return makeRef<CCommonToMenuTop>(); }

    bool init() override {
        nsMenu::nsGlobal::gShowHomePlanet();
        return CSceneScheduler::init();
    }

protected:
    void InitializeCheckState() override {
        AddCheck([] {});  // beginning and end take a frame each
        for (const char* scene : {"menutop", "menu_home"}) {
            AddCheck([this, scene] { AddMain([scene] { CSceneManager::SafePush(scene); }); });
        }
        AddCheck([] {});
    }
};

const CSceneFactoryMethod kScene("common_to_menutop",
                                 ISceneFactoryMethod<TSceneSchedulerScene<CCommonToMenuTop>>);

}  // namespace
}  // namespace nsSceneScheduler
