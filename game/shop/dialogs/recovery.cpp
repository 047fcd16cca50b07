// The questions before stamina, breed energy or a raid's SP are restored. The opener has chosen the payment
// (game/menu/routes/recovery_openers.h).
#include "game/app/base/text/texts.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/products.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/quest/raid.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/item_view.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/recovery_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/shop/dialogs/use_item.h"

using namespace CGameTool::MenuData;

namespace {

// Base of the three questions below. A derived class hands its product key, picture and request
// name to the constructor and answers GetStatus(); SetUp() builds the rest from the offer in
// given_. The virtuals are called from SetUp(), not from the constructor, so the overrides are in
// force by then.
class CShopRecoveryConfirm : public TMenuDialog<tRecoveryOffer> {
protected:
    // `added` is the gain and not the new total: SetUp() shows the change from now to now + added.
    struct tStatus {
        int64_t now, added;
    };

    CShopRecoveryConfirm(const char* productKey, const char* picture, const char* request)
        : productKey_(productKey), picture_(picture), request_(request) {}

    virtual tStatus GetStatus() const = 0;
    // What stands before the question when the player was sent here for lack of points.
    virtual std::string ShortageLine() const {
        // The number is used just to pick the form of the sentence; the text itself is given the
        // product's name alone.
        return FormatText(Counted("gShopMenu_Dialog_RecoveryStamina", given_.missing), GetProductName());
    }
    // False asks for each text in its form for 1, whatever the count, and leaves the payment's
    // name as it stands.
    virtual bool CountsWords() const { return true; }

    const char* GetProductName() const { return tStringParam::Value(productKey_); }
    const char* Counted(const char* key, unsigned count) const {
        return tStringParam::ValueMulti(key, CountsWords() ? count : 1);
    }

private:
    const char* GetJsonPath() const override { return "UI/dialog_common_lack.json"; }
    Unit CreateDialogUnit(Ref* param) override {
        // A parameter of another type holds no offer, so there is nothing to ask and the dialog
        // closes instead of building its layout.
        if (CInitParam::Is(param)) return TMenuDialog::CreateDialogUnit(param);
        return DismissAtOnce();
    }
    void SetUp() override {
        tProductTexts payment = CShopTrait::CreateProductTextDict(given_.paymentId, 0);
        std::string paid =
            CountsWords() ? tIrregularNounsParam::GetMultiplyName(payment.name, given_.price) : payment.name;
        std::string question = FormatText(Counted("gShopMenu_Dialog_RecoveryUpper", given_.price), paid,
                                          given_.price, GetProductName());
        // With nothing missing the player came of their own accord, and the question stands alone.
        Text("txt_1", (given_.missing > 0 ? ShortageLine() : "") + question);

        // The label takes the name in its form for 2, however many are owned.
        std::string held =
            FormatText(gCommonText_Possession, tIrregularNounsParam::GetNumberName(payment.name, 2));
        auto [now, added] = GetStatus();
        CItemView(*this)
            .Item(tItemParam::IsGem(given_.paymentId.c_str()), held, payment.image, given_.owned)
            .Change(GetProductName(), now, now + added);
        AskAbout(GetDialogRoot(), picture_);

        // The same offer is packed again as the result parameter, so the scene after the request
        // knows what was restored even though this question has been replaced.
        YesNo([this] {
            RequestUse(*this, request_, given_.item, given_.paymentId, given_.price,
                       CInitParam::Create(this, given_));
        });
    }

    const char *productKey_, *picture_, *request_;
};

struct CShopStaminaConfirm : CShopRecoveryConfirm {
    CShopStaminaConfirm()
        : CShopRecoveryConfirm("gShopMenu_ProductStamina", "shop_stamina.png", "shopstamina_t") {}
    // A recovery adds a whole maximum on top of what is left: with 30 of 100 points the dialog
    // shows 30 becoming 130.
    tStatus GetStatus() const override { return {NowAp(), MaxAp()}; }
};

struct CShopBreedConfirm : CShopRecoveryConfirm {
    CShopBreedConfirm() : CShopRecoveryConfirm("gShopMenu_ProductBreed", "shop_breed.png", "shopbreed_t") {}
    tStatus GetStatus() const override { return {NowBreedCount(), MaxBreedCount()}; }
    // Breeding has its own sentence, made from the missing number, in place of the common line
    // about a shortage.
    std::string ShortageLine() const override { return WhenBreedingComesBack(given_.missing); }
};

// The current SP is worked out by CRaidTrait::Now() from the raid's stored points, and the gain
// depends on which item pays.
struct CShopSPConfirm : CShopRecoveryConfirm {
    CShopSPConfirm() : CShopRecoveryConfirm("gShopMenu_ProductSP", "guide_sp.png", "shopsp_t") {}
    tStatus GetStatus() const override {
        const tRaidBattlePoint& points = tRaidData::Instance().battlePoint;
        int64_t now = CRaidTrait::Now(points);
        bool isOne = given_.paymentId == CRaidTrait::SPRecoveryItemId(CRaidTrait::kOneSP);
        // The item for one SP adds 1; any other payment fills up to the maximum. With 2 of 5 left
        // that is 2 to 3, or 2 to 5.
        return {now, isOne ? 1 : points.raidPointMax - now};
    }
    bool CountsWords() const override { return false; }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_shopstaminaconfirm", SceneOf<CShopStaminaConfirm>},
    {"menu_shopbreedconfirm", SceneOf<CShopBreedConfirm>},
    {"menu_shopspconfirm", SceneOf<CShopSPConfirm>},
};

}  // namespace
