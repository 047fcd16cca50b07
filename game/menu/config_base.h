// The settings that menus and battles share: two volumes, the graphics level, and whether battles show which
// element beats which. Every change takes effect at once and goes into the save data, so closing asks
// nothing.
#pragma once

#include "game/menu/dialog_node.h"

class CConfigBase : public CMenuDialogBaseNode {
public:
    enum tGraphicsLevel : int { kHigh, kMiddle, kLow };

    bool init() override;

    // Stores the level, or the nearest one that exists, and marks its button.
    void OnTouch_Graphic(tGraphicsLevel level);

protected:
    void Setup_Button();

private:
    void Close();
    void ShowElementRelation();
};
