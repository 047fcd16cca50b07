// Selling the item that is chosen in the player's state: how many, whether he is sure, and that it is done.
#include "game/app/base/text/texts.h"
#include "game/app/sound/sound.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/user/goods/item.h"
#include "game/gacha/items/sale_count.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/widget/item_panel.h"

namespace {

// Lets the player sell some of one item: he picks a count, confirms it and is told that it is
// done. Initialize builds the dialogs for all three steps, the last two hidden; taps and the
// answer to the request lead from one to the next. The buttons, the slider, the texts and the
// request share the number in count_, so a change to it must be followed by TextUpdate. The item
// must be set in tItemList before this node is created, because the members read it from there.
class CItemSell : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref*);

private:
    void SelectDialogSet();
    void DecideDialogSet();
    void ResultDialogSet();
    void TextUpdate();
    void DecideDialogStart();
    void Sell();
    void OnBackKey();
    // Multiplies in 64 bits and keeps the result between 0 and INT32_MAX: 300 items at 10000000
    // make 3000000000, which is cut to 2147483647.
    int Total() const {
        return static_cast<int>(std::clamp<int64_t>(int64_t{count_.Count()} * price_, 0, INT32_MAX));
    }

    // Must stay above owned_, because members are initialized in the order of their declaration
    // and owned_ is looked up with this id. As a copy it keeps its value when sendItem is set
    // anew.
    const std::string itemId_ = tItemList::Instance().sendItem;
    const int owned_ = tItemList::Instance().NumItem(itemId_);
    int price_ = 0;
    CSaleCount count_;
    CCommonDialog *confirmation_ = nullptr, *result_ = nullptr;  // children
};

bool CItemSell::Initialize(Ref*) {
    CMenuDialogBase::Initialize(this, "UI/item_material_dialog_03_2.json", 0, nBackMask::Dark);
    // Has to come before SelectDialogSet, which reads the count. An item without master data keeps
    // price 0 and a count of 0, which neither buttons nor slider can raise, since count_ then
    // knows of none owned.
    if (const tItemParam* item = tItemParam::Find(itemId_.c_str())) {
        price_ = item->sellPrice;
        count_ = CSaleCount(owned_);
    }
    SelectDialogSet();
    DecideDialogSet();
    ResultDialogSet();
    CMenuDialogBaseNode::OnBackKey([this] { OnBackKey(); }, Se::None);
    AnimeIn();
    return true;
}

void CItemSell::SelectDialogSet() {
    CGameTool::ItemDetail::SetItemDetail(GetRoot(), itemId_);
    SetText("txt_buy_num_w", std::to_string(owned_));
    SetText("txt_nun1", "1");
    SetText("txt_nun99", std::to_string(owned_));
    for (auto [button, more] : {std::pair{"button_ma", -1}, {"button_pu", 1}}) {
        OnTap(button, Se::Tap, [this, more = more] {
            count_.Add(more);
            TextUpdate();
        });
    }
    if (Slider* slider = GetSlider("slider_1")) {
        // With one owned the count is 1 already, and 1 < 1 turns the slider off, as there is
        // nothing to choose.
        slider->setEnabled(count_.Count() < owned_);
        slider->setSlideFunction([this](Slider* sender, Slider::Event event) {
            if (event == Slider::Event::BallReleased) return;
            count_.SetPercent(sender->getPercent());
            TextUpdate();
        });
    }
    OnTap("button_1", Se::Cancel, [this] { PopScene(); });
    OnTap("button_2", Se::Decide, [this] { DecideDialogStart(); });
    CAppUIUtil::SetButtonStateGray(GetButton(2), count_.Count() > 0);
    TextUpdate();
}

void CItemSell::TextUpdate() {
    // Puts the slider on the percent of the whole count. With 5 owned, 60 percent gives 4 * 0.6 +
    // 1.5 = 3.9, so 3 items, and their percent is 2 * 100 / 4 = 50.
    if (Slider* slider = GetSlider("slider_1")) slider->setPercent(count_.Percent());
    SetText("txt_buy_num_o", std::to_string(count_.Count()));
    SetText("txt_buy_num", CStringTrait::ConvertWithComma(Total()));
}

void CItemSell::DecideDialogSet() {
    confirmation_ = CCommonDialog::create("UI/item_material_dialog_04_2.json", CCommonDialog::kHidden);
    CGameTool::ItemDetail::SetItemDetail(confirmation_->GetRoot(), itemId_);
    confirmation_->Name("txt_buy_num_w", std::to_string(owned_));
    confirmation_->CloseOnTap("button_1", Se::Cancel);
    confirmation_->OnTap("button_2", Se::None, [this] { Sell(); });
    addChild(confirmation_);
}

// Count and total are filled in at each opening, since they were not chosen yet when
// DecideDialogSet built the dialog.
void CItemSell::DecideDialogStart() {
    confirmation_->Name("txt_buy_num_o", std::to_string(count_.Count()));
    confirmation_->Name("txt_buy_num", std::to_string(Total()));
    confirmation_->AnimeIn();
}

void CItemSell::Sell() {
    gPlaySE("se_006_coin");
    tItemList& items = tItemList::Instance();
    items.sendItem = itemId_;
    items.sendItemNum = count_.Count();
    items.sendSellGold = Total();
    // Asks for the number again, as owned_ still holds the one from before the sale. The result
    // appears only after the confirmation has gone.
    auto sold = [this] {
        SetText("txt_buy_num_w", std::to_string(tItemList::Instance().NumItem(itemId_)));
        confirmation_->AnimeOut([this] { result_->AnimeIn(); });
    };
    // Only the confirmation goes, so the chosen count stays and the player can try again.
    auto failed = [this] { confirmation_->AnimeOut(); };
    PushScene("itemsell_t", true, CNetParam::create(nullptr, sold, failed, failed));
}

void CItemSell::ResultDialogSet() {
    result_ = CCommonDialog::Message(gEtcMenu_Item_Sell, gCommonText_OK, CCommonDialog::kHidden);
    result_->CloseOnTap("button_1", Se::Decide, [this] { PopScene(); });
    addChild(result_);
}

void CItemSell::OnBackKey() {
    // After the sale the back key does nothing; the result's own button leaves the scene.
    if (result_->isVisible()) return;
    Widget* cancel = CAppUIUtil::FindWidget(confirmation_->GetRoot(), "button_1");
    if (confirmation_->isVisible() && !(cancel && cancel->isEnabled())) return;  // it opens or closes
    // Played here because Initialize registered the back key with Se::None, so a press that is
    // ignored above stays silent.
    gPlaySE(Se::Cancel);
    confirmation_->isVisible() ? confirmation_->AnimeOut() : PopScene();
}

const CSceneFactoryMethod kScene("itemsell", SceneOf<CItemSell>, [](const std::string& id) -> Ref* {
    tItemList::Instance().sendItem = id;
    return nullptr;
});

}  // namespace
