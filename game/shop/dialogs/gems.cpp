// The player's gems, free and paid. There is no store to buy them from: an offer is only shown, and the other
// scenes of a purchase return at once.
#include "game/app/base/text/texts.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/goods/item.h"
#include "game/menu/relay.h"
#include "game/menu/scene_wrappers.h"
#include "game/shop/dialogs/record_param.h"
#include "game/ui/layout/string_trait.h"

namespace {

// Shows bought and free gems as two separate items, since the inventory counts them under
// different ids. The numbers are read once, when the dialog is set up.
class CShopGemDetail : public TMenuDialog<> {
    const char* GetJsonPath() const override { return "UI/shop_stoneinformation_dialog.json"; }
    void SetUp() override {
        Text("txt_upper", tStringParam::Value("gShopMenu_Dialog_DetailGemUpper"));
        Text("txt_paid_num", std::to_string(tItemList::Instance().NumItem(nsItemId::kBoughtGem)));
        Text("txt_free_num", std::to_string(tItemList::Instance().NumItem(nsItemId::kFreeGem)));
        Text("txt_lower", tStringParam::Value("gShopMenu_Dialog_DetailGemLower"));
        GetUnit()->CloseOnTap("button_ok", Se::Decide, [this] { PopScene(); });
    }
};

// Shows the name and the price of an offer and nothing more. Its single choice is to return, and
// no request is sent from here. The second scene name in the table leads to the same class through
// an alias.
class CShopGemConfirm : public TMenuDialog<const tShopGemParam*> {
    void SetUp() override {
        Text("txt_main", FormatText(tStringParam::Value("Shop.Gem.Offer"), given_->name,
                                    CStringTrait::ConvertWithComma(given_->cost)));
        Choice(1, gCommonText_Return, Se::Cancel, [this] { PopScene(); });
        // The back key does the same as the button, so both ways leave just this scene.
        BackKeyCloses([this] { PopScene(); });
    }
};
using CShopGemConfirmExtra = CShopGemConfirm;

// Stands in for a step of a purchase: it ignores its parameter and pops itself, so whatever pushed
// it becomes current again. It has no layout and no animation.
struct CReturnAtOnce : CRelay {
    CReturnAtOnce() : CRelay(nAnimeMode::None) {}
    void Step(Ref*) override { PopScene(false); }
};

// The scene names have to stay registered even where they do nothing, because scenes are opened by
// name. Only the two offers take a record; the relays don't read one.
const CSceneFactoryMethod kScenes[] = {
    {"menu_shopgemdetail", SceneOf<CShopGemDetail>},
    {"menu_shopgemconfirm", SceneOf<CShopGemConfirm>, RecordParamById<tShopGemParam>},
    {"menu_shopgemconfirmextra", SceneOf<CShopGemConfirmExtra>, RecordParamById<tShopGemParam>},
    {"menu_shopgem", SceneOf<CReturnAtOnce>},
    {"menu_shopgemage", SceneOf<CReturnAtOnce>},
    {"menu_shopgemagemore", SceneOf<CReturnAtOnce>},
    {"menu_shopgemcaution", SceneOf<CReturnAtOnce>},
    {"menu_shopgemdisallow", SceneOf<CReturnAtOnce>},
    {"menu_shopgemobserver", SceneOf<CReturnAtOnce>},
    {"menu_shopgemendobserver", SceneOf<CReturnAtOnce>},
    {"menu_shopgemprogress", SceneOf<CReturnAtOnce>},
    {"menu_shopgemresult", SceneOf<CReturnAtOnce>},
    {"menu_shopgemshare", SceneOf<CReturnAtOnce>},
    {"restore", SceneOf<CReturnAtOnce>},
};

}  // namespace
