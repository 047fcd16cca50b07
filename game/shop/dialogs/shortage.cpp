/*
 * Tells a player who can't pay what is missing and how much of it they hold. PushItemShortage()
 * picks the scene by the kind of item and packs the id and the missing number into a
 * CShortageParam, which the dialog's SetUp() reads back from given_. The number held isn't handed
 * over but looked up when the dialog is set up. Only the gold dialog offers a way on, to the gold
 * shop; the others here end with OK. CShopItemShortage leaves its text and its buttons to virtual
 * methods, so a derived dialog can change either and keep the rest.
 */
#include "game/shop/dialogs/shortage.h"

#include "game/app/base/text/texts.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/item_view.h"
#include "game/menu/routes/scene_change.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/shop/texts.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

using CGameTool::MenuData::NumMergedItem;

namespace {

// Hides buttons 1 and 2 and makes button 3 the single answer, which dismisses the dialog.
void showOnlyOk(CMenuDialog& dialog) {
    for (int button : {1, 2}) CAppUIUtil::Show(CAppUIUtil::GetButton(dialog.GetDialogRoot(), button), false);
    dialog.Choice(3, gCommonText_OK, Se::Decide, [&dialog] { dialog.Dismiss(); });
}

// Gems can't be bought, so there is nothing to answer.
class CShopGemShortage : public TMenuDialog<tShortage> {
    const char* GetJsonPath() const override { return "UI/dialog_common_consumption.json"; }
    void SetUp() override {
        unsigned missing = given_.missing;
        Text("txt_1", FormatText(tStringParam::ValueMulti("gShopMenu_Dialog_GemShortage", missing), missing));
        CItemView(*this).Gems();
        AskAbout(GetDialogRoot(), "icn_gem.png");
        // There is no action for a yes. After this call button 2 is relabelled OK, button 1 is
        // hidden, and button 2 takes the x of button 3, if the layout has one, so that it doesn't
        // stand off to one side.
        YesNo(nullptr);
        CAppUIUtil::SetButtonText(CAppUIUtil::GetButton(GetDialogRoot(), 2), gCommonText_OK);
        CAppUIUtil::Show(CAppUIUtil::GetButton(GetDialogRoot(), 1), false);
        Button* middle = CAppUIUtil::GetButton(GetDialogRoot(), 3);
        if (middle) CAppUIUtil::PosX(CAppUIUtil::GetButton(GetDialogRoot(), 2), middle->getPosition().x);
    }
};

class CShopGoldShortage : public TMenuDialog<tShortage> {
    const char* GetJsonPath() const override { return "UI/dialog_common_lack.json"; }
    void SetUp() override {
        Text("txt_1", FormatText(tStringParam::ValueMulti("gShopMenu_Dialog_GoldShortage", given_.missing),
                                 CStringTrait::ConvertWithComma(given_.missing)));
        // Gold is bought with gems, so the player sees both before deciding to go to the gold
        // shop.
        CItemView(*this).Gems().Gold(NumMergedItem(given_.itemId));
        AskAbout(GetDialogRoot(), "shop_gold.png");
        // The shop takes the dialog's place, so leaving the shop doesn't bring the player back to
        // this question.
        YesNo([this] { CGameTool::Scene::Replace<nsScreen::CShopGold>(this); });
    }
};

class CShopTicketShortage : public TMenuDialog<tShortage> {
    const char* GetJsonPath() const override { return "UI/dialog_common_consumption.json"; }
    void SetUp() override {
        constexpr const char* kKey = "gShopMenu_Dialog_TicketShortage";
        tProductTexts ticket = CShopTrait::CreateProductTextDict(given_.itemId, 0);
        // A server's texts may have only the form for one.
        const unsigned missing = *tStringParam::ValueMulti(kKey, given_.missing) ? given_.missing : 1;
        Text("txt_1", FormatText(tStringParam::ValueMulti(kKey, missing),
                                 tIrregularNounsParam::GetNumberName(ticket.name, missing), missing));
        // The ticket's picture comes from its product texts and serves twice, beside the number
        // held and as the dialog's main picture.
        CItemView(*this).Tickets(ticket.image, NumMergedItem(given_.itemId));
        AskAbout(GetDialogRoot(), ticket.image);
        showOnlyOk(*this);
    }
};

// Makes a parameter from an item's id alone, with 3 as the number missing, so that the texts
// appear in their form for several.
Ref* threeOf(const std::string& item) { return CShortageParam::Create(nullptr, {item, 3}); }

const CSceneFactoryMethod kScenes[] = {
    {"menu_shopgemshortage", SceneOf<CShopGemShortage>, threeOf},
    {"menu_shopgoldshortage", SceneOf<CShopGoldShortage>, threeOf},
    {"menu_shopitemshortage", SceneOf<CShopItemShortage>, threeOf},
    {"menu_shopticketshortage", SceneOf<CShopTicketShortage>, threeOf},
};

}  // namespace

// Gems are tested first, then gold; any other id goes to the item dialog, tickets too, since their
// scene isn't chosen here. `missing` is unsigned, so callers must have made sure that something is
// in fact missing.
void PushItemShortage(CMenuDialogBaseNode* from, const std::string& itemId, unsigned missing) {
    const char* scene = tItemParam::IsGem(itemId.c_str())    ? "menu_shopgemshortage"
                        : tItemParam::IsGold(itemId.c_str()) ? "menu_shopgoldshortage"
                                                             : "menu_shopitemshortage";
    nsGameTool::nsScene::Push(from, scene, CShortageParam::Create(from, {itemId, missing}), false);
}

void BuildOwnedItemView(CMenuDialog& dialog, const std::string& itemId) {
    const tItemParam* item = tItemParam::Find(itemId.c_str());
    // For an id without a record the plate is hidden and the rest is left alone. The visibility is
    // set in both cases, before the early return.
    CAppUIUtil::Show(dialog.GetDialogRoot(), "img_txtbg", item != nullptr);
    if (!item) return;
    dialog.Text("txt_caption", tStringParam::Value("Shop.Item.Shortage.Caption"));
    dialog.Text("txt_num", CShopTrait::MakeNumericText(item, NumMergedItem(itemId)));
    CImageTrait::LoadData(dialog.GetDialogRoot(), "img_item", item->GetImagePath(1));
}

std::string CShopItemShortage::GetUpperText() const {
    return tStringParam::Value("Shop.Item.Shortage.Notice");
}

void CShopItemShortage::BuildButtons() { showOnlyOk(*this); }

// The keywords are replaced after GetUpperText() returns, so an override can give a raw text with
// the same keywords in it. BuildButtons() comes last, when the texts, plate and picture are in
// place.
void CShopItemShortage::SetUp() {
    const std::string& item = given_.itemId;
    auto keywords = CShopTrait::CreateKeywordDict(tItemParam::Find(item.c_str()), given_.missing);
    Text("txt_main", CStringTrait::Replace(GetUpperText(), keywords));
    BuildOwnedItemView(*this, item);
    AskAbout(GetDialogRoot(), CShopTrait::ProductPicture(item));
    BuildButtons();
}
