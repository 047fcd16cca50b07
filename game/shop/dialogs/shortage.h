// "You are short of ...": what any feature opens when the player can't pay.
#pragma once

#include "game/menu/routes/params/shop/shortage.h"

// Opens the dialog for gems, for gold or for another item. ("menu_shopticketshortage" takes the same
// parameter.)
void PushItemShortage(CMenuDialogBaseNode* from, const std::string& itemId, unsigned missing);

// The plate of "UI/dialog_common_consumption_2.json": how many of the item the player holds.
void BuildOwnedItemView(CMenuDialog& dialog, const std::string& itemId);

// Features derive from it to say something else, or to lead into the shop.
class CShopItemShortage : public TMenuDialog<tShortage> {
protected:
    virtual std::string GetUpperText() const;
    virtual void BuildButtons();

private:
    const char* GetJsonPath() const override { return "UI/dialog_common_consumption_2.json"; }
    void SetUp() override;
};
