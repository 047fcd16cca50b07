// One item, opened from another screen: what it is, and perhaps where it is found and its sale.
#include "game/menu/routes/params/gacha/item_detail.h"
#include "game/app/sound/sound.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/user/goods/item.h"
#include "game/gacha/items/item_dialogs.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"
#include "game/ui/widget/item_panel.h"

// The button's state is worked out once, from the number owned at the time of the call. After a
// sale this has to be called again, as `CItemDetail::ReInitialize` does through `ShowItem`.
void nsItemDialog::BindSellButton(Widget* root, const std::string& itemId, std::function<void()> openSale) {
    Button* button = CAppUIUtil::GetButton(root, "button_3");
    CAppUIUtil::OnTap(button, Se::None, [itemId, openSale] {
        gPlaySE("se_006_coin");
        // Has to come before `openSale`, which looks here for the item to sell.
        tItemList::Instance().sendItem = itemId;
        openSale();
    });
    bool hasAny = tItemList::Instance().NumItem(itemId) != 0;
    CAppUIUtil::SetButtonStateGray(button, hasAny);
    // The grey look is set separately from the touch, so both are needed to stop a sale of
    // nothing.
    if (button) button->setTouchEnabled(hasAny);
}

namespace {

// The type in `given_` decides on the layout and on which parts of it are visible.
class CItemDetail : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        auto* given = CItemDetailParam::Of(param);
        if (!given) return false;
        // Copied, so that the callbacks and `ReInitialize` don't depend on `param` later on.
        given_ = *given;
        bool isPlain = given_.type == tItemDetail::kDetail;
        CMenuDialogBase::Initialize(
            this, isPlain ? nsItemDialog::kPlainLayout : nsItemDialog::kMaterialLayout, 0, nBackMask::Dark);
        ShowWidget("txt_num", Has(kCount));
        ShowWidget(isPlain ? "img_textframe_4" : "img_textframe", Has(kCount));
        // The closing button has a different name in each layout; in the material one "button_1"
        // is taken by the way to where the item is found.
        OnTap(isPlain ? "button_1" : "button_2", Se::Decide, [this] { PopScene(); });
        if (!isPlain) {
            ShowWidget("button_1", Has(kObtain));
            ShowWidget("button_3", Has(kSell));
            OnTap("button_1", Se::Tap, [this] { CGameTool::Scene::PushItemObtain(given_.itemId, nullptr); });
        }
        ShowItem();
        AnimeIn();
        return true;
    }
    // Some may have been sold.
    void ReInitialize(Ref*) { ShowItem(); }

private:
    // Bits of `given_.type`: 5 shows the count and the sale button but hides "button_1".
    enum Bit { kSell = 1, kObtain = 2, kCount = 4 };
    bool Has(Bit bit) const { return (given_.type & static_cast<int>(bit)) != 0; }

    void ShowItem() {
        // An id without a master record is shown as "itm0000" instead; the sale button keeps the
        // id that was given.
        CGameTool::ItemDetail::SetItemDetail(
            GetRoot(), tItemParam::Find(given_.itemId.c_str()) ? given_.itemId : "itm0000");
        if (Has(kSell))
            nsItemDialog::BindSellButton(GetRoot(), given_.itemId, [this] { PushScene("itemsell"); });
    }

    tItemDetail given_;
};

// Opened by a bare id, the scene offers the sale, without the count or the way to where the item
// is found.
const CSceneFactoryMethod kScene("itemdetail", SceneOf<CItemDetail>, [](const std::string& id) -> Ref* {
    return CItemDetailParam::create(id, tItemDetail::kSell);
});

}  // namespace
