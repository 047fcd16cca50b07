// The three tabs of the dex: aliens, ships, and the player's place among his friends.
#pragma once

#include <memory>

#include "game/menu/list/unit_selection.h"

class CMenuDialogBaseNode;

class CDexView : public CUnitSelection {
public:
    explicit CDexView(CMenuDialogBaseNode* screen) : screen_(screen) {}

    // Puts its layout into the region, and fills it.
    void Build(Widget* region, Time now);

protected:
    // After the records have changed.
    void ShowAgain(unsigned count, unsigned focus);
    // The names of the buttons above the list, in the designer's order.
    static std::vector<std::string> SortButtons(Widget* layout, size_t count);

    CMenuDialogBaseNode* const screen_;
    Time now_ = 0;

private:
    Layout* layout_ = nullptr;
};

std::unique_ptr<CDexView> MakeDexCharaView(CMenuDialogBaseNode* screen);
std::unique_ptr<CDexView> MakeDexSpaceshipView(CMenuDialogBaseNode* screen);
std::unique_ptr<CDexView> MakeDexRankingView(CMenuDialogBaseNode* screen);
