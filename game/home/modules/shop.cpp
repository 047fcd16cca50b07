/*
 * Keeps one shortcut button to a gem offer inside the owner's layout. BuildView loads the panel
 * and attaches it; RebuildView picks the offer with the highest priority for the location, hides
 * the panel if that offer does not belong in this context, and otherwise refills picture, tap,
 * remaining time and effect. The context is checked after the choice, so an offer that does not
 * fit is not replaced by the next best.
 */
#include "game/home/modules/shop.h"

#include "game/app/scene/z_orders.h"
#include "game/app/stage/action_util.h"
#include "game/app/stage/screen.h"
#include "game/shop/dialogs/record_param.h"
#include "game/shop/rules.h"
#include "game/shop/texts.h"
#include "game/ui/layout/look.h"

using CAppUIUtil::FindWidget;

void CHomeShop::BuildView(Layout* root, Time) {
    Widget* node = FindWidget(root, "panel_shop_node");
    if (!node) return;
    // What counts is whether a context was given, not what it says: the constructor with a
    // location sets one even when it is empty.
    const char* path = context_ ? "UI/icon_shop_direct.json" : "UI/icon_shop_direct_s.json";
    RefPtr<Layout> layout = CAppTool::pWidgetLayout(path, 1);
    panel_ = CAppUIUtil::GetLayout(layout.get(), "panel_shop");
    if (panel_) node->addChild(panel_);
}

const tShopGemParam* CHomeShop::BestOffer(Time now) const {
    const tShopGemParam* best = nullptr;
    for (const tShopGemParam* offer : CShopTrait::SelectRecords<tShopGemParam>(now)) {
        if (!offer->IsEnabled(location_) || !offer->HasShortcutIconPath()) continue;
        // The strict comparison keeps the first of equals: priorities 5, 7, 7 pick the second
        // record.
        if (!best || offer->GetSalePriority(location_) > best->GetSalePriority(location_)) best = offer;
    }
    return best;
}

bool CHomeShop::ShouldShowButton(const tShopGemParam& offer) const {
    // Without a context any offer will do, and an empty one accepts offers that name no contexts.
    // Otherwise the context must be listed: "a" accepts an offer for "a" and "b", but not one
    // without contexts.
    if (!context_ || (context_->empty() && !offer.HasShortcutContexts())) return true;
    return std::ranges::count(offer.GetShortcutContexts(), *context_) > 0;
}

void CHomeShop::RebuildView(Layout*, Time now) {
    if (!panel_) return;
    const tShopGemParam* offer = BestOffer(now);
    Button* button = CAppUIUtil::GetButton(panel_, "button_shop");
    panel_->setVisible(button && offer && ShouldShowButton(*offer));
    // Past this line button and offer are both set, since the panel is visible only with the two
    // of them.
    if (!panel_->isVisible()) return;

    CAppUIUtil::SetButtonImageAuto(button, offer->GetShortcutIconPath());
    CAppActionUtil::BalloonScaling(button, 1.2f, 1.2f);
    // Set anew at each rebuild that shows the panel, so that the tap opens the offer whose picture
    // is on the button.
    CAppUIUtil::OnTap(button, Se::Decide, [owner = GetParent(), offer] {
        auto* param = TRecordParam<tShopGemParam>::Create(owner, offer);
        param->setLocalZOrder(nsZOrder::kAboveTheBars);
        owner->PushScene("menu_shopgemconfirm", false, param);
    });
    if (Widget* duration = FindWidget(panel_, "panel_duration"))
        duration->setVisible(
            CShopTrait::SetItemDuration(CAppUIUtil::GetText(duration, "txt_duration"), offer, now));
    if (Widget* holder = FindWidget(panel_, "panel_effect"))
        PlayEffect(holder, "effect/hf003_002.xae", "effect", 0, true);
}
