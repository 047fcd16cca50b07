// One function for each shared part that shows a thing (content/UI/README.md). The part may lie anywhere
// below `panel`; what a layout has left out of it is passed over. Emblems: game/ui/layout/emblem_trait.h.
//
//     CThingPanel::SetReward(row, "itm0003", 500);
#pragma once

#include <string>

class Widget;
struct tCharaParam;
struct tUserCharaOne;

namespace CThingPanel {

// Only the picture of anything that can be won or bought (game/data/rules/products.h).
void SetIcon(Widget* panel, const std::string& image, const std::string& id);
// "reward" and "named_reward", or what a screen calls its picture and its count. Only items show their count.
void SetReward(Widget* panel, const std::string& id, unsigned count, const char* countText = "txt_num",
               const char* image = "img_icon");
// "item_icon", with how many the player holds.
void SetItem(Widget* panel, const std::string& itemId);
// "chara_card": of somebody's character or egg, or of a kind of character, which has no level. Null: an empty
// frame.
void SetChara(Widget* panel, const tUserCharaOne* chara);
void SetChara(Widget* panel, const tCharaParam* record);

}  // namespace CThingPanel
