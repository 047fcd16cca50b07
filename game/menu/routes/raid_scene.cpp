/*
 * Opens raid screens through the shared scene functions: the raid top takes the place of the
 * screens above "glmenu" by way of an invoker, while a found boss is pushed with its data and no
 * calling screen.
 */
#include "game/menu/routes/raid_scene.h"

#include "game/data/user/quest/raid.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/scene_change.h"

namespace CRaidScene {

template <>
void PopPush<nsScreen::CRaidTop>(CMenuDialogBaseNode* from, bool animated) {
    nsGameTool::nsScene::PopPush(from, "glmenu", "menu_raid_invoker", nullptr, animated);
}

void PushBossAppearance(const tRaidBossData& boss) {
    auto* param = TMenuDialog<tRaidBossData>::CInitParam::Create(nullptr, boss);
    nsGameTool::nsScene::Push(nullptr, "menu_raid_bossappearance", param);
}

}  // namespace CRaidScene
