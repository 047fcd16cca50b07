// The plates below the question of a dialog that costs something: what the player holds, and what will
// change.
//
//     CItemView(*this).Gems().Change("Stamina", 3, 43);
//
// The layouts are "UI/dialog_common_consumption.json" (one plate: gold, gems or tickets) and
// "UI/dialog_common_lack.json" (gems or another item above, gold or a change below).
#pragma once

#include <cstdint>
#include <string>

class CMenuDialog;
class Widget;

class CItemView {
public:
    // Hides all plates; each call below shows one.
    explicit CItemView(const CMenuDialog& dialog);
    explicit CItemView(Widget* root);

    // The player's own, or a given number.
    CItemView& Gold();
    CItemView& Gold(int count);
    CItemView& Gems();
    CItemView& Gems(int count);
    CItemView& Tickets(const std::string& picture, int count);
    // On the plate of the gems or on that of other items.
    CItemView& Item(bool isGem, const std::string& name, const std::string& picture, int count);
    CItemView& Change(const std::string& name, int64_t before, int64_t after);

private:
    Widget* ShowPlate(int number);

    Widget* root_;
};
