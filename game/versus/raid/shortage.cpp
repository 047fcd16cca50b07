// Too little SP: as the server says it at the start of a battle, and as the top says it to one who has
// nothing to restore it with.
#include "game/shop/dialogs/shortage.h"

#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/menu/message_scenes.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/menu/scene_wrappers.h"

namespace {

const CMessageScenes kMessages{
    {.scene = "menu_raid_shortage_sp_dialog",
     .text = GivenMessage,
     .then = [](CMenuDialog& dialog) { dialog.PopPushScene("glmenu", "raid_top_t", false); },
     .captionKey = "gCommonText_OK"},
};

class CCallVarietyDialog : public CShopItemShortage {
    std::string GetUpperText() const override { return tStringParam::Value("Raid.Item.Shortage.Notice"); }
    void BuildButtons() override {
        CAppUIUtil::Show(GetDialogRoot(), "button_3", false);
        Choice(1, tStringParam::Value("Raid_Variety"), Se::Decide, [this] {
            CSceneManager::SetSceneVisible("menu_raid_top", false);  // until the shop has closed
            CGameTool::Scene::Replace<nsScreen::CShopVariety>(this);
        });
        Choice(2, CGameTool::Caption("gCommonText_Return", gCommonText_Return), Se::Cancel,
               [this] { PopScene(); });
    }
};

const CSceneFactoryMethod kScene("menu_callvariety_dialog", SceneOf<CCallVarietyDialog>);

}  // namespace
