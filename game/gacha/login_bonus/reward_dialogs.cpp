/*
 * Announces a reward, either from the login boards or from a login event, in one shared layout.
 * Both scenes fill in the title, the picture, the count and the sentence, and the OK button closes
 * them. The caller's onClosed then runs, which is how the caller's queue of steps goes on. The
 * scene for the boards calls it only when the closing animation of its dialog has ended.
 */
#include "game/gacha/login_bonus/reward_dialogs.h"

#include "engine/base/callback.h"
#include "game/app/base/text/texts.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/products.h"
#include "game/gacha/login_bonus/board_card.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

namespace {

constexpr const char* kLayout = "UI/title_bonusget_2.json";

void sayReceived(Widget* root, const std::string& id, int count) {
    // The count picks the form of the name, so 1 and 3 may give different words.
    std::string name = tIrregularNounsParam::GetMultiplyName(CShopTrait::ProductName(id), count);
    SetText(root, "txt_get", FormatText(gLoginBonus_Info, name));
}

// The dialog lies above the boards, outside its scene; it closes when that has gone.
class CLoginRewardDialog : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        auto* given = CLoginRewardParam::Of(param);
        // Without its parameter the scene does not open. dialog_ is still null then, which onExit
        // allows for.
        if (!given) return false;
        InitializeEmptyLayout();
        onClosed_ = given->onClosed;
        dialog_ = CreateCommonDialog(kLayout, CCommonDialog::kOnce | CCommonDialog::kAttach);
        bool daily = given->kind == nsLoginBonus::kDaily;
        dialog_->Visible("img_title_1", daily);
        dialog_->Visible("img_title_2", !daily);
        dialog_->Visible("img_title_3", false);
        // Slots count from 0, so the seventh day is slot 6, which is kWeek - 1. On the total board
        // the text stays hidden whatever the slot.
        dialog_->Visible("txt_reset", daily && given->slot >= nsLoginBonus::kWeek - 1);
        nsLoginBonus::InitDateIconCommon(CAppUIUtil::GetImage(dialog_->GetRoot(), "img_icon_1"),
                                         "txt_item_num_2", given->rewardId, given->count);
        sayReceived(dialog_->GetRoot(), given->rewardId, given->count);
        Cheer(dialog_->GetRoot());
        dialog_->OnTap("button_ok", Se::Decide, [this] {
            // Switched off before the scene is popped, so that a second tap cannot pop another
            // one.
            dialog_->Enable("button_ok", false);
            PopScene();
        });
        return true;
    }

    void onExit() override {
        // Emptying dialog_ lets this happen once at most. The callback is moved into the animation
        // because this node may be gone when it ends.
        if (RefPtr<CCommonDialog> dialog = std::exchange(dialog_, nullptr))
            dialog->AnimeOut(std::move(onClosed_));
    }

private:
    RefPtr<CCommonDialog> dialog_;
    std::function<void()> onClosed_;
};

class CLoginBonusSpecialConfirm : public TMenuDialog<tLoginEventReward> {
    const char* GetJsonPath() const override { return kLayout; }

    void SetUp() override {
        const tLoginEventRewardData& reward = given_.reward;
        Layout* root = GetDialogRoot();
        GetUnit()->Visible("txt_reset", false);
        // The first title gets another picture here, so that the layout serves events too.
        CAppUIUtil::Show(SetImageAuto(root, "img_title_1", "UI/txt_lgn05.png"), true);
        SetImageAuto(root, "img_icon_1", CShopTrait::CreateProductTextDict(reward.itemId, reward.count).icon);
        SetTextNumber(root, "txt_item_num_2", "x%d", reward.count);
        sayReceived(root, reward.itemId, reward.count);
        Cheer(root);
        GetUnit()->CloseOnTap("button_ok", Se::Decide, [this] {
            PopScene();
            callIfSet(given_.onClosed);
        });
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_loginbonusdialog", SceneOf<CLoginRewardDialog>,
     [](const std::string& id) -> Ref* {
         // Opened by an id alone, it shows one piece as a daily reward. The slot stays 0, so the
         // reset text is hidden, and there is no caller to inform.
         return CLoginRewardParam::create(nullptr, nsLoginBonus::kDaily, id, 1);
     }},
    {"menu_loginbonusspecialconfirm", SceneOf<CLoginBonusSpecialConfirm>},
};

}  // namespace
