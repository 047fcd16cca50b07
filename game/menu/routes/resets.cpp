/*
 * Switches options and clears local data in steps that build on each other: ModelChange empties
 * the save and user data and ends with ResetLookData, and GameReset resets the system data before
 * running ModelChange.
 */
#include "game/menu/routes/resets.h"

#include "game/app/sdk/twitter_manager.h"
#include "game/app/sound/sound.h"
#include "game/data/device/look_data.h"
#include "game/data/device/system_data.h"
#include "game/data/user/user_data.h"

namespace CGameTool {

void Option(tSaveData::nOption option, bool on) {
    tSaveData& save = tSaveData::Instance();
    // Read before the new value is stored, as only a change from on to off stops the music.
    bool wasOn = save.IsOptionFlag(option);
    save.OptionFlag(option, on);
    if (option == tSaveData::kMusic && wasOn && !on) gStopBGM();
}

void ResourceReset() { tSaveData::Instance().SetResourceVersion(0); }
void ResetLookData() { CSaveData::mpInstance->Unlink<tLookData>(); }

void ModelChange() {
    if (auto* twitter = nsSNSProfileData::CTwitterManager::mpInstance) twitter->ClearLocalSNSData(true);
    // Clear would lose this version too, and the next start would download everything again.
    uint32_t resources = tSaveData::Instance().GetResourceVersion();
    CSaveData::mpInstance->Clear(false);
    tSaveData::Instance().SetResourceVersion(resources);
    CSaveData::mpInstance->Write(true);  // the game may be closed right now
    CUserData::mpInstance->Clear();
    ResetLookData();
}

void GameReset() {
    CSystemData::mpInstance->GameReset();
    ModelChange();
}

}  // namespace CGameTool
