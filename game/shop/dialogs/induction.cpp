// The server's advertisements for limited goods, one after the other. CGameTool::ShopInduction opens them.
#include "game/menu/routes/params/shop/induction.h"

#include <deque>

#include "game/app/scene/fade.h"
#include "game/data/master/string_param.h"
#include "game/data/user/goods/shop.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/string_trait.h"

namespace {

// Shows a queue of advertisements in one dialog that is reused. The derived classes only bind the
// buttons; a button that calls ShowNext as the dialog closes moves the queue on.
class CShopInductionDialogBase : public CMenuDialogBaseNode {
public:
    ~CShopInductionDialogBase() override {
        // Releasing the reference alone wouldn't take the dialog off the screen, because its
        // parent holds one too.
        if (dialog_) dialog_->removeFromParent();
    }

    bool Initialize(Ref* param) {
        if (auto* given = CShopInductionParam::Of(param)) onToShop_ = given->onToShop;
        // Works on a copy, so taking entries out leaves the shop's own list as it was.
        pending_.assign(tShop::Instance().goodsDialogs.begin(), tShop::Instance().goodsDialogs.end());
        InitializeEmptyLayout();
        AnimeMode(nAnimeMode::None);
        dialog_ = CreateCommonDialog("UI/dialog_common_review.json", CCommonDialog::kAttach);
        // Needs the dialog to exist already. It is called from here and not from a constructor,
        // where the derived version couldn't be reached yet.
        InitDefaultUI();
        // Put off until Initialize has returned, because an empty queue makes ShowNext pop this
        // very scene.
        scheduleOnce("First", [this](float) { ShowNext(); });
        gFadeIn();
        return true;
    }

protected:
    virtual void InitDefaultUI() = 0;

    // With two entries the first call shows one, the next call the other, and the third leaves the
    // scene. An entry is removed only after its texts have been read.
    void ShowNext() {
        if (pending_.empty()) return PopScene();
        dialog_->Name("txt_mtittle", pending_.front().title);
        dialog_->Name("txt_1", CStringTrait::Escape(pending_.front().body));
        pending_.pop_front();
        dialog_->AnimeIn();
    }

    RefPtr<CCommonDialog> dialog_;
    std::function<void()> onToShop_;

private:
    std::deque<tGoodsDialog> pending_;
};

// Offers the way to the shop or the next advertisement. Going to the shop ends the series, and
// entries still waiting are dropped with the scene.
class CShopInductionDialogToShop : public CShopInductionDialogBase {
    void InitDefaultUI() override {
        dialog_->Name("txt_button_1", tStringParam::Value("gCommonTitle_Shop"));
        dialog_->Name("txt_button_2", tStringParam::Value("Return"));
        dialog_->CloseOnTap("button_2", Se::Cancel, [this] { ShowNext(); });
        dialog_->CloseOnTap("button_1", Se::Decide, [this] {
            // Runs before the scene is replaced, while this object and its callback still exist.
            callIfSet(onToShop_);
            PopPushScene("glmenu", "menu_shop");
        });
    }
};

// Swaps the pair of buttons for a single one, so the player can only go on to the next entry.
class CShopInductionDialogViewOnly : public CShopInductionDialogBase {
    void InitDefaultUI() override {
        for (auto* name : {"button_1", "txt_button_1", "button_2", "txt_button_2"})
            dialog_->Visible(name, false);
        dialog_->Visible("button_3", true);
        dialog_->CloseOnTap("button_3", Se::Decide, [this] { ShowNext(); });
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_shop_inductiondialogtoshop", SceneOf<CShopInductionDialogToShop>},
    {"menu_shop_inductiondialogviewonly", SceneOf<CShopInductionDialogViewOnly>},
};

}  // namespace
