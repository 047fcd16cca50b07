// Shows one offer of the advertisers after a quest (scene "menu_promotion_tapjoy"), and asks first where the
// player has to give time for it.
#pragma once

#include "game/menu/dialog_node.h"
#include "game/menu/routes/offers.h"
#include "game/menu/routes/params/title/offer_prompt.h"

class CCommonDialog;

namespace nsPromotion {

class CTapjoy : public CMenuDialogBaseNode {
public:
    static CTapjoy* create(Ref* param);
    bool init() override;
    void ReInitialize(Ref*) {}
    // Ends the prompt.
    void update(float) override;

private:
    void Open(const tOfferPrompt& prompt);
    void Ask();
    void Watch();
    void ShowResult();
    CCommonDialog* MakeDialog(const char* layout);
    // Closes the dialog and goes on with the function.
    void Answer(std::function<void()> then);
    void End() { scheduleUpdate(); }

    CGameTool::nTapjoyPlacementID placement_ = CGameTool::kOfferHome;
    bool tellsScreen_ = true, completed_ = false;
    RefPtr<CCommonDialog> dialog_;
};

}  // namespace nsPromotion
