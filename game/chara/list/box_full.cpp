// The player has more aliens than places for them, and may sell some or buy room.
#include "game/data/master/string_param.h"
#include "game/data/user/status.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/text.h"

namespace {

class CExcessCharaDialog : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref*) {
        CMenuDialogBase::Initialize(this, "UI/dialog_chara_over_1.json", 0, nBackMask::Dark);
        AnalyzeUI();
        AnimeIn();
        return true;
    }

protected:
    virtual void AnalyzeUI() {
        // With a parameter that is nobody's, so that the screen below stays as it is.
        auto close = [this] { PopScene(false, Node::create()); };
        OnTap(1, Se::Decide, CGameTool::Scene::ForceChangeCharaSell);
        OnTap(2, Se::Decide, [this] { PopPushScene("glmenu", "menu_shop"); });
        OnTap(3, Se::Cancel, close);
        OnBackKey(close);
        SetText("txt_num_2", std::to_string(tUserStatus::Instance().charaNum));
        SetText("txt_num_1", FormatText("/ %d", tUserStatus::Instance().charaMax));
    }
};

// No more room can be bought.
class CExcessExtendLimitDialog : public CExcessCharaDialog {
    void AnalyzeUI() override {
        CExcessCharaDialog::AnalyzeUI();
        CAppUIUtil::SetText(GetRoot(), "txt_alienwaku",
                            tStringParam::ValueConvertByBR("SlotExtendLimitTitle"), true);
        SetText("txt_num_1", FormatText("/ %d", tUserStatus::Instance().SlotExtendLimit()));
        ShowWidget("txt_2", false);
        ShowWidget("button_2", false);
        GetButton(3)->setPositionX(GetButton(1)->getPositionX());
    }
};

const CSceneFactoryMethod kFull("menu_excesschara", SceneOf<CExcessCharaDialog>);
const CSceneFactoryMethod kAtLimit("menu_excessextendlimit", SceneOf<CExcessExtendLimitDialog>);

}  // namespace
