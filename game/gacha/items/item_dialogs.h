// The two windows about one item, as the item box and the item's own scene show them.
#pragma once

#include <functional>
#include <string>

class Widget;

namespace nsItemDialog {

inline constexpr const char* kPlainLayout = "UI/item_detail_2.json";
// With "button_1" for where it is found, "button_3" to sell it and "button_2" to close.
inline constexpr const char* kMaterialLayout = "UI/item_material_dialog_01_2.json";

// Without any of the item the button is grey. `openSale` finds the item chosen in the player's state.
void BindSellButton(Widget* root, const std::string& itemId, std::function<void()> openSale);

}  // namespace nsItemDialog
