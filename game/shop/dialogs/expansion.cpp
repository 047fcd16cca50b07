// The questions before more room is bought: for aliens, for friends, or one more breeding machine. Who can't
// pay is told so, and finds the question again afterwards.
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/status.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/item_view.h"
#include "game/menu/scene_wrappers.h"
#include "game/shop/dialogs/record_param.h"
#include "game/shop/dialogs/shortage.h"
#include "game/shop/dialogs/use_item.h"
#include "game/ui/layout/string_trait.h"

namespace {

// Knows the price and what the player owns of the item that pays. The derived dialogs build the
// question and pass the name of their request to Decide.
class CUseConfirm : public TMenuDialog<const tUseItemParam*> {
protected:
    // Only the first item and its count are used as the price, so the record needs at least one
    // entry.
    std::string PaymentId() const { return given_->item[0]; }
    unsigned Price() const { return given_->count[0]; }
    int Owned() const { return CGameTool::MenuData::NumMergedItem(PaymentId()); }
    // Calculated with 64 bits, because unsigned minus int would wrap: a price of 5 with 8 owned
    // gives -3 here, not 4294967293. Above zero is what the player lacks; zero or less means that
    // it can be paid.
    int64_t Missing() const { return int64_t{Price()} - Owned(); }

    // Either reports the shortage or sends the request, never both. The check is made at the
    // moment of the decision, with the amount owned then.
    void Decide(const char* request) {
        if (Missing() > 0) return PushItemShortage(this, PaymentId(), Missing());
        RequestUse(*this, request, given_, PaymentId(), Price(), RecordParam(this, given_));
    }
};

// One question for two kinds of room. The pointer to member picks the limit in the player's status
// that the purchase raises, so a new kind needs only a product key, a picture, that field and a
// request.
class CShopExtensionConfirm : public CUseConfirm {
protected:
    CShopExtensionConfirm(const char* productKey, const char* picture, int tUserStatus::*capacity,
                          const char* request)
        : productKey_(productKey), picture_(picture), capacity_(capacity), request_(request) {}

private:
    const char* GetJsonPath() const override { return "UI/dialog_common_lack.json"; }
    void SetUp() override {
        const char* product = tStringParam::Value(productKey_);
        Text("txt_1", FormatText(tStringParam::Value("gShopMenu_Dialog_BuyCapacityUpper"), Price(), product,
                                 given_->value));
        int64_t capacity = tUserStatus::Instance().*capacity_;
        // Shows the limit before and after, such as 100 and 105 for a record with the value 5.
        // This is a preview; the status itself isn't changed here.
        CItemView(*this).Gems(Owned()).Change(product, capacity, capacity + given_->value);
        AskAbout(GetDialogRoot(), picture_);
        Text("txt_stone", "Meteors");
        YesNo([this] { Decide(request_); });
    }

    const char *productKey_, *picture_;
    int tUserStatus::*capacity_;
    const char* request_;
};

struct CShopAlienConfirm : CShopExtensionConfirm {
    CShopAlienConfirm()
        : CShopExtensionConfirm("gShopMenu_ProductAlien", "shop_aliens.png", &tUserStatus::charaMax,
                                "shopalien_t") {}
};

struct CShopFriendConfirm : CShopExtensionConfirm {
    CShopFriendConfirm()
        : CShopExtensionConfirm("gShopMenu_ProductFriend", "shop_friends.png", &tUserStatus::friendMax,
                                "shopfriend_t") {}
};

// Paid with gold, and unlike the other two it shows no limit before and after.
class CShopSlotConfirm : public CUseConfirm {
    const char* GetJsonPath() const override { return "UI/dialog_common_consumption.json"; }
    void SetUp() override {
        Text("txt_1", FormatText(tStringParam::Value("gShopMenu_Dialog_BuySlotUpper"),
                                 CStringTrait::ConvertWithComma(Price()),
                                 tStringParam::Value("gShopMenu_ProductSlot")));
        CItemView(*this).Gold(Owned());
        AskAbout(GetDialogRoot(), "shop_breed.png");
        auto decide = [this] { Decide("shopslot_t"); };
        // Comes before the second binding of button_1, which is made only if the price can be
        // paid. With too little gold the handling by YesNo remains.
        YesNo(decide);
        // This one doesn't wait for its closing animation.
        if (Missing() <= 0) GetUnit()->OnTap("button_1", Se::Decide, decide);
    }
};

// The record type named here must be the one that given_ has in the scene's class.
const CSceneFactoryMethod kScenes[] = {
    {"menu_shopalienconfirm", SceneOf<CShopAlienConfirm>, RecordParamById<tUseItemParam>},
    {"menu_shopfriendconfirm", SceneOf<CShopFriendConfirm>, RecordParamById<tUseItemParam>},
    {"menu_shopslotconfirm", SceneOf<CShopSlotConfirm>, RecordParamById<tUseItemParam>},
};

}  // namespace
