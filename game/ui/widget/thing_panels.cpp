/*
 * Fills panels by the names of their widgets. Items and rewards get their icons through product
 * texts and setIcon, characters through their record. Missing data goes into ShowIf as a false
 * condition, and the code behind it reads the data only if a widget came back. The panels can
 * therefore be filled again with other things, as what doesn't apply is hidden.
 */
#include "game/ui/widget/thing_panels.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/products.h"
#include "game/data/user/chara/chara.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/item_panel.h"

namespace CThingPanel {

namespace {

void setIcon(Widget* panel, const std::string& name, const tProductTexts& thing) {
    // Without a plist the icon goes to SetData by its path; otherwise it names a frame of that
    // plist.
    if (thing.plist.empty()) return void(CImageTrait::SetData(panel, name, thing.icon));
    ImageView* image = CAppUIUtil::GetImage(panel, name);
    if (!image) return;
    // A file that was asked for before must not arrive over the frame.
    for (auto& child : image->getChildren()) {
        if (auto* loader = dynamic_cast<CAsyncLoadTextureWidget*>(child.get())) loader->Cancel();
    }
    // The plist has to be loaded before its frame can be used.
    CImageTrait::LoadPList(thing.plist);
    CImageTrait::LoadData(image, thing.icon);
}

}  // namespace

void SetIcon(Widget* panel, const std::string& image, const std::string& id) {
    // The count of 1 doesn't matter much here, as only the icon is taken from the texts.
    setIcon(panel, image, CShopTrait::CreateProductTextDict(id, 1));
}

void SetReward(Widget* panel, const std::string& id, unsigned count, const char* countText,
               const char* image) {
    const bool isCounted = CShopTrait::HasQuantity(id);
    tProductTexts thing = CShopTrait::CreateProductTextDict(id, static_cast<int>(count));
    setIcon(panel, image, thing);
    if (auto* text = CAppUIUtil::ShowIf<TextBMFont>(panel, countText, isCounted))
        text->setString(thing.count);
    // The frame goes with the number, or an uncounted thing would show an empty one.
    CAppUIUtil::Show(CAppUIUtil::FindWidget(panel, "img_textframe"), isCounted);
    if (auto* text = CAppUIUtil::ShowIf<TextBMFont>(panel, "txt_reward_name", true))
        text->setString(thing.name);
}

void SetItem(Widget* panel, const std::string& itemId) {
    SetIcon(panel, "img_icon", itemId);
    CGameTool::InitItemPanel_NumText(CGameTool::MenuData::NumMergedItem(itemId),
                                     CAppUIUtil::ShowIf<TextBMFont>(panel, "txt_num", true));
}

void SetChara(Widget* panel, const tCharaParam* record) {
    // A record may lack its base data; then only the element is hidden, while icon and rarity
    // still show.
    const tCharaBaseParam* base = record ? record->FindBaseParam() : nullptr;
    if (CAppUIUtil::ShowIf<ImageView>(panel, "img_icon", record))
        CImageTrait::SetData(panel, "img_icon", record->GetIconPath());
    if (auto* image = CAppUIUtil::ShowIf<ImageView>(panel, "img_element", base))
        CImageTrait::LoadData(image, CGameTool::ElementIconStr(static_cast<int>(base->element)));
    if (auto* image = CAppUIUtil::ShowIf<ImageView>(panel, "img_rare", record))
        CImageTrait::LoadData(image, record->GetRareImagePath());
    // A record has no level of its own. The version for a player's character shows the text again
    // afterwards.
    CAppUIUtil::ShowIf<TextBMFont>(panel, "txt_lv", false);
}

void SetChara(Widget* panel, const tUserCharaOne* chara) {
    // An egg is passed on as a null record, which hides icon, element, rarity and level.
    const tCharaParam* record = chara && !chara->IsEgg() ? chara->FindParam() : nullptr;
    SetChara(panel, record);
    // Has to follow the call above, which has just hidden the icon.
    if (chara && chara->IsEgg() && CAppUIUtil::ShowIf<ImageView>(panel, "img_icon", true))
        CImageTrait::SetData(panel, "img_icon", tEggParam::GetIconPath(chara->ceValue.c_str()));
    // A text comes back only with a record, so the lines below can use both record and chara.
    auto* text = CAppUIUtil::ShowIf<TextBMFont>(panel, "txt_lv", record);
    if (!text) return;
    const tRareParam* rarity = record->FindRareParam();
    // Reaching the limit is enough: level 50 with a limit of 50 turns the number yellow. Without
    // rarity data it keeps its plain colour.
    bool grown = rarity && chara->level >= rarity->levelLimit;
    CAppUIUtil::SetTextTag(text, (grown ? "Lv.$c{YELLOW}" : "Lv.") + std::to_string(chara->NowLevel()));
}

}  // namespace CThingPanel
