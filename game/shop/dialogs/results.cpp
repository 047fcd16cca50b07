// What the player has got, or why there is nothing to buy.
#include "game/app/base/text/texts.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/status.h"
#include "game/menu/message_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/shop/dialogs/record_param.h"
#include "game/shop/texts.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"

using namespace CGameTool::MenuData;

namespace {

// Replacing the scene keeps the result from showing again once the ship's dialog is closed.
// Without a new ship the result just goes away. Both the ship result and the variety result end
// here.
void showNewShipsOrPop(CMenuDialog& result) {
    if (!tUserLibrary::Instance().IsNewGetSpaceShip()) return result.PopScene();
    result.ReplaceScene("menu_spaceship_get_dialog");
}

// --- Gold and spaceships ---

std::string nameOf(const tShopShipParam* goods) { return goods->name; }
// The names of gold goods hold keywords that must be filled in from the record; a ship's name is
// used as it stands. The two overloads let TShopResult call nameOf() without asking which product
// it has.
std::string nameOf(const tShopGoldParam* goods) {
    return CStringTrait::Replace(goods->name, CShopTrait::CreateKeywordDict(goods));
}

// One layout and one SetUp() serve both products. The base class depends on Product, so its
// members have to be reached through `this->`, or the compiler won't look for them there.
template <class Product>
class TShopResult : public TMenuDialog<const Product*> {
    const char* GetJsonPath() const override { return "UI/shop_buyresult_dialog_01.json"; }
    void SetUp() override {
        using namespace CAppUIUtil;
        const Product* goods = this->given_;
        Layout* root = this->GetDialogRoot();
        // The branch is compiled for ships alone, so the gold record needs no spaceshipId. The
        // layout's gold picture has to be hidden before a ship can stand in its place.
        if constexpr (std::is_same_v<Product, tShopShipParam>) {
            Show(root, "img_company", false);  // a heap of gold
            CImageTrait::SetData(root, "img_ship", tSpaceshipParam::GetImagePath(goods->spaceshipId));
        }
        std::string notes = tStringParam::Value("gShopMenu_Dialog_ResultNotes");
        this->Text("txt_upper",
                   FormatText(tStringParam::Value("gShopMenu_Dialog_ResultUpper"), nameOf(goods)));
        this->Text("txt_notes", notes);
        this->Text("txt_lower", tStringParam::Value("gShopMenu_Dialog_ResultLower"));
        // The notes show when their text isn't empty, the lower line when the goods have a bonus.
        ShowText(root, "txt_notes", !notes.empty());
        ShowText(root, "txt_lower", goods->HasBonus());

        Widget *line = GetText(root, "txt_upper"), *middle = GetWidget(root, "panel_node_single");
        // With neither notes nor a bonus the upper line would stand above an empty space, so it
        // moves to the place the layout marks for a single line. If either widget is absent, the
        // line stays where it is.
        if (notes.empty() && !goods->HasBonus() && line && middle) line->setPosition(middle->getPosition());

        this->GetUnit()->CloseOnTap("button_ok", Se::Decide, [this] {
            // Both calls return nothing, so the conditional merely picks one: ships may lead on to
            // the dialog for a new ship, gold goes straight back.
            std::is_same_v<Product, tShopShipParam> ? showNewShipsOrPop(*this) : this->PopScene();
        });
    }
};
using CShopGoldResult = TShopResult<tShopGoldParam>;
using CShopShipResult = TShopResult<tShopShipParam>;

// The third entry makes the parameter from a record's id, for opening the scene without a shop
// behind it.
const CSceneFactoryMethod kScenes[] = {
    {"menu_shopgoldresult", SceneOf<CShopGoldResult>, RecordParamById<tShopGoldParam>},
    {"menu_shopshipresult", SceneOf<CShopShipResult>, RecordParamById<tShopShipParam>},
};

// --- All others: a text with the product's name and, in some, a number as it is now ---

auto say(const char* key, const char* product, int (*number)() = nullptr) {
    // The returned function looks up the texts and calls `number` when it is run, not while
    // kMessages is being built. A result therefore tells the number after the purchase. The
    // captured pointers must stay valid as long as the table does, which string literals do.
    // Without a `number` the text is given 0.
    return [=](Ref*) {
        return FormatText(tStringParam::Value(key), tStringParam::Value(product), number ? number() : 0);
    };
}

std::string varietyNotice(Ref*) { return tStringParam::Value("Shop.Variety.Result.Notice"); }

// Wrapped in functions so that say() can read the capacity at the moment of the message; a plain
// value would be fixed when the table is built.
int boxCapacity() { return tUserStatus::Instance().charaMax; }
int friendCapacity() { return tUserStatus::Instance().friendMax; }

constexpr const char *kStamina = "gShopMenu_ProductStamina", *kBreed = "gShopMenu_ProductBreed",
                     *kAlien = "gShopMenu_ProductAlien", *kFriend = "gShopMenu_ProductFriend";

// clang-format off
const CMessageScenes kMessages{
    {"menu_shopvarietyresult",   varietyNotice, gCommonText_OK, showNewShipsOrPop},
    {"menu_shopstaminaresult",   say("gShopMenu_Dialog_ResultRecovery", kStamina, NowAp), gCommonText_Yes},
    {"menu_shopbreedresult",     say("gShopMenu_Dialog_ResultRecovery", kBreed, NowBreedCount), gCommonText_Yes},
    {"menu_shopalienresult",     say("gShopMenu_Dialog_ResultCapacity", kAlien, boxCapacity), gCommonText_Yes},
    {"menu_shopfriendresult",    say("gShopMenu_Dialog_ResultCapacity", kFriend, friendCapacity), gCommonText_Yes},
    {"menu_shopslotresult",      say("gShopMenu_Dialog_ResultSlot", "gShopMenu_ProductSlot"), gCommonText_Yes},
    {"menu_shopstaminadisallow", say("gShopMenu_RecoveryLimit", kStamina)},
    {"menu_shopbreeddisallow",   say("gShopMenu_RecoveryLimit", kBreed)},
    {"menu_shopaliendisallow",   say("gShopMenu_SlotLimit", kAlien)},
    {"menu_shopfrienddisallow",  say("gShopMenu_SlotLimit", kFriend)},
};
// clang-format on

}  // namespace
