/*
 * Fills one shop list and the notice about ships still to be earned, leaving the rows and
 * scrolling to CUnitSelection.
 */
#include "game/shop/lists/view.h"

#include "game/data/master/goods/spaceship_param.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

ScrollView* CShopView::CreateProductView(Layout* layout, unsigned count) {
    // The text frame shows only for an empty list.
    Show(layout, "img_txtfrm", count == 0);
    BuildOtherLayout(layout);
    return CUnitSelection::CreateProductView(layout, count);
}

bool CShopView::SetPresentNotice(Widget* layout, const std::vector<const tSpaceshipParam*>& ships,
                                 const std::function<std::string(const tSpaceshipParam*)>& description) {
    Widget* present = Show(layout, "panel_present", !ships.empty());
    // Tied to the first widget as well: when Show gives none, completion isn't announced either.
    Show(layout, "panel_complete", present && ships.empty());
    if (!present || ships.empty()) return false;
    CImageTrait::SetData(present, "img_spaceship", ships.front()->GetImagePath());
    SetText(present, "txt_description", description(ships.front()), true);
    return true;
}
