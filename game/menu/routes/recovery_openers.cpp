/*
 * Walks the item's payments in list order and opens at most one dialog; if none fits, nothing
 * opens.
 */
#include "game/menu/routes/recovery_openers.h"

#include "game/data/master/goods/item_param.h"
#include "game/data/rules/menu_data.h"
#include "game/menu/routes/params/shop/shortage.h"
#include "game/menu/routes/scene_change.h"

void BranchForRecovery(CMenuDialogBaseNode* from, const char* scene, const tUseItemParam* item, int missing) {
    using nsGameTool::nsScene::Push;

    for (auto& [id, price] : item->GetPaymentList()) {
        if (!id) continue;
        unsigned owned = CGameTool::MenuData::NumMergedItem(id);
        if (owned >= price) {
            tRecoveryOffer offer{item, id, price, owned, missing};
            return Push(from, scene, TMenuDialog<tRecoveryOffer>::CInitParam::Create(from, offer), false);
        }
        // A gem payment that falls short ends the search, so later payments are not tried. With a
        // price of 5 and 3 owned, 2 are reported missing.
        if (tItemParam::IsGem(id))
            return Push(from, "menu_shopgemshortage", CShortageParam::Create(from, {id, price - owned}),
                        false);
    }
}
