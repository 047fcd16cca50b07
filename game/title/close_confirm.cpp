// The question before the game quits.
#include "engine/platform/application.h"
#include "game/app/base/text/texts.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"

namespace {

class CApplicationCloseConfirm : public TMenuDialog<> {
    const char* GetJsonPath() const override { return "UI/dialog_common_double.json"; }
    void SetUp() override {
        Text("txt_main", gCommonText_ApplicationClose);
        // Yes ends the application without popping this scene first and needs no screen, so it
        // captures nothing. No only pops, which leaves the screen beneath as it was.
        YesNo([] { Application::get()->end(); }, [this] { PopScene(); });
    }
};

const CSceneFactoryMethod kScene("applicationcloseconfirm", SceneOf<CApplicationCloseConfirm>);

}  // namespace
