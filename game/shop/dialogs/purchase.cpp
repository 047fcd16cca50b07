// Buying gold, a spaceship or variety goods. Each scene replaces the one before, so the list is always just
// below:
//
//     question -> observer -> request -> end observer -> result (results.cpp)
//
// The list has made sure that the player can pay.
#include "game/app/scene/z_orders.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/goods/shop.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/item_view.h"
#include "game/menu/relay.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/shop/dialogs/record_param.h"
#include "game/shop/dialogs/shortage.h"
#include "game/shop/texts.h"
#include "game/ui/layout/string_trait.h"

using CStringTrait::ConvertWithComma;

namespace {

// --- The chain ---

struct tChain {
    // The names of the scenes that follow the question, in the order in which they are opened.
    const char *observer, *request, *result;
};
// The overload is chosen by the pointer's type, and its value is never read. The names must match
// the registered scenes, since nothing checks them at compile time.
constexpr tChain chainOf(const tShopGoldParam*) {
    return {"menu_shopgoldobserver", "shopgold_t", "menu_shopgoldresult"};
}
constexpr tChain chainOf(const tShopShipParam*) {
    return {"menu_shopshipobserver", "shopship_t", "menu_shopshipresult"};
}
constexpr tChain chainOf(const tShopVarietyParam*) {
    return {"menu_shopvarietyobserver", "shopvariety_t", "menu_shopvarietyresult"};
}

// The order for gold and ships: the item that pays is fixed for the whole product type, and the
// cost is its amount.
template <class Product>
void writeOrder(tShop& shop, const Product* goods) {
    shop.sendShopId = goods->id;
    shop.sendItemId = Product::LossItemId();
    shop.sendItemCount = goods->cost;
}

// For variety goods this overload is preferred to the template. Each of them names its own item
// for payment, and the id goes into a different field of the order.
void writeOrder(tShop& shop, const tShopVarietyParam* goods) {
    shop.sendGoodsId = goods->id;
    shop.sendItemId = goods->expendableId.str();
    shop.sendItemCount = goods->expendableCount;
}

// A step without a dialog: it takes the record out of the parameter and leads on at once. Without
// a record it dismisses itself, so the derived classes never get a null pointer.
template <class Product>
class TShopObserver : public CRelay {
    virtual void Observe(const Product* goods) = 0;
    void Step(Ref* param) override {
        const Product* goods = RecordOf<Product>(param);
        goods ? Observe(goods) : Dismiss();
    }
};

// Orders the goods.
template <class Product>
class TExchangeObserver : public TShopObserver<Product> {
    void Observe(const Product* goods) override {
        // The order is written into the shared shop data before the request's scene takes over.
        // The record travels along inside the request's parameter.
        writeOrder(tShop::Instance(), goods);
        // The base class depends on the template's parameter, so without "this->" the compiler
        // wouldn't find the inherited method.
        this->ReplaceScene(chainOf(goods).request, false, CNetParam::create(RecordParam(this, goods)));
    }
};

// Leads from the bought goods to the result.
template <class Product>
class TEndObserver : public TShopObserver<Product> {
    // Sends nothing and changes no data; it only passes the record on to the scene that shows the
    // result.
    void Observe(const Product* goods) override {
        this->ReplaceScene(chainOf(goods).result, false, RecordParam(this, goods));
    }
};

// The common way from a confirmed question into the chain. Expired goods of any type end at the
// same notice, and no order is written for them.
template <class Product>
void startExchange(CMenuDialog& question, const Product* goods) {
    // The sale may have ended while the player was being asked.
    if (CShopTrait::IsExpired(goods, CGameTool::NowTime()))
        return question.ReplaceScene("menu_shopvarietyexpired", false);
    auto* param = TRecordParam<Product>::Create(&question, goods);
    // Set on the parameter before it is handed over, since the question is replaced right after.
    param->setLocalZOrder(nsZOrder::kAboveTheBars);
    question.ReplaceScene(chainOf(goods).observer, false, param);
}

// Takes the place of the question, so the chain doesn't begin and the player is back at the list
// after the message.
void tellMaxPossession(CMenuDialog& question) {
    auto* text =
        TMenuDialog<std::string>::CInitParam::Create(&question, tStringParam::Value("ShopMaxPossession"));
    question.ReplaceScene("messagebox", false, text);
}

// --- The questions ---

class CShopGoldConfirm : public TMenuDialog<const tShopGoldParam*> {
    const char* GetJsonPath() const override { return "UI/dialog_common_consumption.json"; }
    void SetUp() override {
        const char* question = tStringParam::ValueMulti("gShopMenu_Dialog_BuyGoldUpper", given_->cost);
        Text("txt_1", FormatText(question, given_->cost, ConvertWithComma(given_->gainCount)));
        CItemView(*this).Gems();
        AskAbout(GetDialogRoot(), "shop_gold.png");
        YesNo([this] {
            CShopTrait::IsMaxPossession(given_) ? tellMaxPossession(*this) : startExchange(*this, given_);
        });
    }
};

// The price is in gold, so it gets separators for thousands, and the picture is looked up by the
// spaceship's id.
class CShopShipConfirm : public TMenuDialog<const tShopShipParam*> {
    const char* GetJsonPath() const override { return "UI/dialog_common_consumption.json"; }
    void SetUp() override {
        const char* question = tStringParam::ValueMulti("gShopMenu_Dialog_BuyShipUpper", given_->cost);
        Text("txt_1", FormatText(question, ConvertWithComma(given_->cost), given_->name));
        CItemView(*this).Gold();
        AskAbout(GetDialogRoot(), CShopTrait::ProductPicture(given_->spaceshipId));
        YesNo([this] { startExchange(*this, given_); });
    }
};

class CShopVarietyConfirm : public TMenuDialog<const tShopVarietyParam*> {
    const char* GetJsonPath() const override { return "UI/dialog_common_consumption_2.json"; }
    void SetUp() override {
        // There is one text for goods that cost gold and one for any other item. The placeholders
        // in it are then replaced with values of this product.
        const char* key = tItemParam::IsGold(given_->expendableId) ? "Shop.Variety.Confirm.Notice.Gold"
                                                                   : "Shop.Variety.Confirm.Notice.Other";
        Text("txt_main",
             CStringTrait::Replace(tStringParam::Value(key), CShopTrait::CreateKeywordDict(given_)));
        // The item that pays differs between goods, so the view of what is owned is built from its
        // id.
        BuildOwnedItemView(*this, given_->expendableId);
        AskAbout(GetDialogRoot(), CShopTrait::ProductPicture(given_->productId));
        YesNo([this] { Decide(); });
    }
    // Starts the exchange if there is room for the product. If not, a character leads to a scene
    // of its own about the limit, and other goods get the general message.
    void Decide() {
        if (!CShopTrait::IsMaxPossession(given_)) return startExchange(*this, given_);
        tCharaParam::IsValid(given_->productId) ? ReplaceScene("menu_excessextendlimit")
                                                : tellMaxPossession(*this);
    }
};

// Only the questions are opened with an id that is turned into a record. The observers receive the
// record from the scene before them. The end observers aren't named in chainOf, because they come
// after the request.
const CSceneFactoryMethod kScenes[] = {
    {"menu_shopgoldconfirm", SceneOf<CShopGoldConfirm>, RecordParamById<tShopGoldParam>},
    {"menu_shopgoldobserver", SceneOf<TExchangeObserver<tShopGoldParam>>},
    {"menu_shopgoldendobserver", SceneOf<TEndObserver<tShopGoldParam>>},
    {"menu_shopshipconfirm", SceneOf<CShopShipConfirm>, RecordParamById<tShopShipParam>},
    {"menu_shopshipobserver", SceneOf<TExchangeObserver<tShopShipParam>>},
    {"menu_shopshipendobserver", SceneOf<TEndObserver<tShopShipParam>>},
    {"menu_shopvarietyconfirm", SceneOf<CShopVarietyConfirm>, RecordParamById<tShopVarietyParam>},
    {"menu_shopvarietyobserver", SceneOf<TExchangeObserver<tShopVarietyParam>>},
    {"menu_shopvarietyendobserver", SceneOf<TEndObserver<tShopVarietyParam>>},
};

}  // namespace
