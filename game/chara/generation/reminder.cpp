// "menu_check_charachangegeneration_dialog": the game was stopped before the player had chosen.
#include "game/app/base/text/texts.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/chara/generation_check.h"
#include "game/menu/scene_wrappers.h"

namespace {

// Passes a callback from the scene's parameter on to button 1. It is stored before the base class
// is initialized, so that SetUp finds it in onOk_.
class CCheckGenerationDialog : public TMenuDialog<> {
public:
    bool Initialize(Ref* param) override {
        auto* given = CGenerationCheckParam::Of(param);
        // Without a callback the button would lead nowhere, so the dialog is refused.
        if (!given || !given->onOk) return false;
        onOk_ = given->onOk;
        return TMenuDialog::Initialize(nullptr);
    }

private:
    void SetUp() override {
        Text("txt_main", gGeneration_Changing);
        Text("txt_1", gCommonText_Yes);
        // This is the one button that gets an action here.
        GetUnit()->OnTap(1, Se::None, onOk_);
    }

    std::function<void()> onOk_;
};

const CSceneFactoryMethod kScene("menu_check_charachangegeneration_dialog", SceneOf<CCheckGenerationDialog>);

}  // namespace
