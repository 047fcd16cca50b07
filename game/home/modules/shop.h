// The shortcut to the best offer of the shop, in the "panel_shop_node" of its owner's layout: on the home,
// and on the screens of quests and raids. Call `BuildView` once, and `RebuildView` at every showing.
#pragma once

#include "game/data/master/goods/shop_param.h"
#include "game/home/home_module.h"

class CHomeShop : public CHomeModule {
public:
    explicit CHomeShop(CMenuDialogBaseNode* owner) : CHomeModule(owner) {}
    // An offer may be meant for certain places there only, such as the world of an event.
    CHomeShop(CMenuDialogBaseNode* owner, tShopGemParam::tLocation location, std::string context = "")
        : CHomeModule(owner), location_(location), context_(std::move(context)) {}

    void BuildView(Layout* root, Time now) override;
    void RebuildView(Layout* root, Time now) override;

private:
    const tShopGemParam* BestOffer(Time now) const;
    bool ShouldShowButton(const tShopGemParam& offer) const;

    const tShopGemParam::tLocation location_ = tShopGemParam::kHome;
    const std::optional<std::string> context_;
    Layout* panel_ = nullptr;
};
