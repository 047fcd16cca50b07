// Options, and ways to begin anew.
#pragma once

#include "game/data/device/save_data.h"

namespace CGameTool {

// Music that is switched off stops at once.
void Option(tSaveData::nOption option, bool on);

// The next start downloads every resource.
void ResourceReset();
void ResetLookData();
// Another account comes to this device, or the player starts from nothing. Downloaded resources stay; the
// second one also forgets who the player was.
void ModelChange();
void GameReset();

}  // namespace CGameTool
