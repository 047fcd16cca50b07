// After a download: forgets every picture and reads the master data anew, while the screen is covered.
#include "game/app/base/flow/state_stack.h"
#include "game/app/scene/fade.h"
#include "game/data/master/resource_data.h"
#include "game/menu/routes/menu_events.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/file_util.h"
#include "game/ui/cleanup.h"
#include "game/ui/layout/image_trait.h"

namespace {

// Works through three states on a stack: release, load, leave. Each state pops itself when done
// and so uncovers the next. No state runs while a fade is busy, which keeps pictures from
// vanishing while they can still be seen.
class CReloadResources : public Node {
public:
    static CReloadResources* create() { return makeRef<CReloadResources>(); }
    bool init() override;
    void update(float) override {
        if (!CFadeST::mpInstance->IsBusy()) states_.Update(*this);
    }

private:
    void State_ReleaseAll();
    void State_LoadResources();
    void State_Finish();

    TStateMachine<CReloadResources, 8> states_;
};

bool CReloadResources::init() {
    // The last one runs first.
    states_.Push(&CReloadResources::State_Finish);
    states_.Push(&CReloadResources::State_LoadResources);
    states_.Push(&CReloadResources::State_ReleaseAll);
    scheduleUpdate();
    return true;
}

void CReloadResources::State_ReleaseAll() {
    CleanupAllResource();
    states_.Pop();
}

void CReloadResources::State_LoadResources() {
    // The mode is set ahead of the reads below, so that it already holds for them.
    CFileUtilEx::ZipMode(2);
    CResourceData::mpInstance->Refresh();
    CGameTool::MenuData::Begin();
    // State_ReleaseAll has dropped the pictures, so the shared pack has to be read in again before
    // menus use it.
    CImageTrait::LoadPList("UI/pack.plist");
    states_.Pop();
}

void CReloadResources::State_Finish() {
    // The state goes before the scene does. If another update came before the scene is gone, it
    // would not ask for a second pop.
    states_.Pop();
    CSceneManager::SafePop(nullptr, true);
}

const CSceneFactoryMethod kScene("reload_resources",
                                 ISceneFactoryMethod<TMenuDialogBaseEasyScene<CReloadResources>>);

}  // namespace
