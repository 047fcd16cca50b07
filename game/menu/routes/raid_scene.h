// Ways into the screens of the raid.
#pragma once

#include "game/menu/routes/typed_scenes.h"

struct tRaidBossData;

namespace CRaidScene {

// In place of all menu screens. The raid's top asks the server first.
template <class Screen>
void PopPush(CMenuDialogBaseNode* from, bool animated);
template <>
void PopPush<nsScreen::CRaidTop>(CMenuDialogBaseNode* from, bool animated);

// A boss has been found.
void PushBossAppearance(const tRaidBossData& boss);

}  // namespace CRaidScene
