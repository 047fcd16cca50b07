/*
 * Sets up the two kinds of list screen: one with a single list inside the common canvas, and one
 * that loads its own layout and leaves its lists to derived classes.
 */
#include "game/menu/list/menu_selection.h"

// --- One list ---

bool CMenuSelection::init() {
    CMenuDialogBase::Initialize(this, "UI/canvas.json");
    Show(true);
    if (Layout* region = GetLayout("region")) CUnitSelection::Initialize(region);
    Appear();
    return true;
}

Widget* CMenuSelection::GetContent() const {
    // Only the list's own layout moves in and out if it is there, otherwise the whole dialog.
    auto* content = CAppUIUtil::GetOrNull<Layout>(GetLayout("region"), "root");
    return content ? content : GetRoot();
}

void CMenuSelection::BuildView(Layout* layout) {
    // Comes first: the view needs the count, and the panels read the collected records by index.
    unsigned count = CollectRecords(CGameTool::NowTime());
    BuildReturnButton(layout);
    BuildOtherLayout(layout);
    CreateProductView(layout, count);
}

// --- Several lists ---

bool CSceneSelection::Initialize(Ref* param) {
    CMenuDialogBase::Initialize(this, GetJsonPath(), 0, param ? nBackMask::Dark : nBackMask::Clear);
    Show(true);
    Appear();
    return true;
}

void CSceneSelection::BuildView(Layout* layout) {
    BuildReturnButton(layout);
    BuildOtherLayout(layout);
}
