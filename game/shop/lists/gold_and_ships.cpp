// Gold for gems, and spaceships for gold.
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/goods/buy_count.h"
#include "game/menu/scene_wrappers.h"
#include "game/shop/dialogs/record_param.h"
#include "game/shop/dialogs/shortage.h"
#include "game/shop/lists/selection.h"
#include "game/shop/lists/view.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;
using CStringTrait::ConvertWithComma;

namespace {

// Holds what the two lists share. A Product needs a cost, a badge and a static LossItemId(), the
// item it is paid with; the derived view names the scene that asks the question.
template <class Product>
class TPricedView : public TShopView<Product> {
protected:
    using TShopView<Product>::TShopView;

    // What both kinds of panel have. Answers the button.
    Widget* BuildCommon(Layout* panel, const Product* goods, const char* question) {
        CShopTrait::Memorize(goods);
        ImageView* badge = GetImage(panel, "img_badge_1");
        // SetItemBadge() tells whether the badge is to blink.
        if (CShopTrait::SetItemBadge(badge, goods->badge)) this->BlinkWidget(badge);
        CShopTrait::SetItemDuration(GetText(panel, "txt_price_upper"), goods, CGameTool::NowTime());
        // The lambda keeps the owner and the record but not the panel, and `owner_` is copied
        // because the base class's member can't be captured by name. The record must outlive the
        // button. Time and money are checked at the tap, as both may have changed since the panel
        // was built.
        return OnTap(panel, "button_1", Se::Decide, [owner = this->owner_, goods, question] {
            // Expiry is checked before money, so that nobody is told to get more gold for goods
            // that can't be bought any longer.
            if (CShopTrait::IsExpired(goods, CGameTool::NowTime()))
                return owner->PushScene("menu_shopvarietyexpired", false);
            // Counted in signed 64 bits because the player may hold more than the cost: 500 - 800
            // gives -300 and leads to the question, while 500 - 200 gives 300 and leads to the
            // shortage. An unsigned difference would wrap to a huge shortage.
            int64_t missing =
                int64_t{goods->cost} - CGameTool::MenuData::NumMergedItem(Product::LossItemId());
            if (missing > 0) return PushItemShortage(owner, Product::LossItemId(), missing);
            owner->PushScene(question, false, RecordParam(owner, goods));
        });
    }
};

class CShopGoldView : public TPricedView<tShopGoldParam> {
public:
    explicit CShopGoldView(CMenuDialogBaseNode* owner) : TPricedView(owner) {}

private:
    const char* GetJsonPath() const override { return "UI/shop_gold_normal.json"; }
    // `index` counts in records_ directly, as each row here is one product.
    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tShopGoldParam* goods = records_[index];
        BuildCommon(panel, goods, "menu_shopgoldconfirm");
        CImageTrait::SetData(panel, "img_icon_1", goods->GetIconPath());
        Show(panel, "img_icon_2", goods->HasBonus());

        // All three name texts may hold keywords of the same record, so one dictionary serves
        // them.
        auto keywords = CShopTrait::CreateKeywordDict(goods);
        SetText(panel, "txt_name_upper", CStringTrait::Replace(goods->nameUpper, keywords));
        SetText(panel, "txt_name", CStringTrait::Replace(goods->name, keywords));
        SetText(panel, "txt_name_lower", CStringTrait::Replace(goods->nameLower, keywords));
        SetText(panel, "txt_price", ConvertWithComma(goods->cost));

        // No value means that there is no limit to tell of. The text is then set to empty rather
        // than skipped, so that whatever stood in the label before doesn't remain.
        std::optional<int> rest = CShopTrait::RestCount(goods->id, goods->limitCount);
        int bought = tBuyCount::Instance().Count(goods->id);
        SetText(panel, "txt_price_lower",
                rest ? tStringParam::ValueWithFormat("gShopMenu_RestPurchaseCount", *rest, bought) : "",
                true);
    }
};

class CShopShipView : public TPricedView<tShopShipParam> {
public:
    explicit CShopShipView(CMenuDialogBaseNode* owner) : TPricedView(owner) {}

private:
    const char* GetJsonPath() const override { return "UI/shop_spaceship_normal.json"; }
    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tShopShipParam* goods = records_[index];
        bool isOwned = tUserLibrary::Instance().HasShip(goods->spaceshipId);
        // BuildCommon() returns the button, or null if there is none to set. Touch is set for
        // owned and unowned ships alike, so a refresh after the purchase turns the button off and
        // shows the panel_settled mark.
        if (Widget* button = BuildCommon(panel, goods, "menu_shopshipconfirm"))
            button->setTouchEnabled(!isOwned);
        Show(panel, "panel_settled", isOwned);
        // A record without an icon of its own borrows the ship's picture.
        CImageTrait::SetData(
            panel, "img_icon_1",
            goods->HasIconPath() ? goods->GetIconPath() : tSpaceshipParam::GetImagePath(goods->spaceshipId));
        SetText(panel, "txt_name_upper", goods->nameUpper);
        SetText(panel, "txt_name", goods->name);
        SetText(panel, "txt_price", ConvertWithComma(goods->cost) + " G");
    }
};

// nsScreen::CShopGold is also where a yes in the gold shortage dialog leads.
class CShopGold : public TShopSelection<nsScreen::CShopGold, CShopGoldView> {
    const char* GetJsonPath() const override { return "UI/shop_gold_selection_4.json"; }
};

class CShopShip : public TShopSelection<nsScreen::CShopShip, CShopShipView> {
    const char* GetJsonPath() const override { return "UI/shop_spaceship_selection_4.json"; }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_shopgold", SceneOf<CShopGold>},
    {"menu_shopship", SceneOf<CShopShip>},
};

}  // namespace
