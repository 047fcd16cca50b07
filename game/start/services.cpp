// Every service of the game, in the order in which start-up makes them. Each may use those above it, and
// lives until the process ends.
#include "engine/platform/application.h"
#include "game/app/base/flow/background.h"
#include "game/app/base/flow/call.h"
#include "game/app/base/flow/observer.h"
#include "game/app/platform/time_utils.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/root.h"
#include "game/app/scene/z_orders.h"
#include "game/app/script/lua.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/app/sdk/url_scheme.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/input.h"
#include "game/app/stage/particle.h"
#include "game/app/stage/screen.h"
#include "game/app/stage/texture_cache.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/data/master/resource_data.h"
#include "game/data/rules/game_watch.h"
#include "game/data/rules/tutorial_fixture.h"
#include "game/data/user/user_data.h"
#include "game/menu/loading_ui.h"
#include "game/menu/routes/notifications.h"
#include "game/net/network_manager.h"
#include "game/net/resource_manager.h"
#include "game/net/time_request.h"
#include "game/social/twitter/screenshot.h"
#include "game/start/startup.h"
#include "game/ui/chara/spine_cache.h"
#include "game/ui/effect/effect_manager.h"
#include "game/ui/effect/script_event_manager.h"
#include "game/ui/effect/shader.h"
#include "game/ui/touch/mouse_tap.h"
#include "game/ui/xae/xae_manager.h"

namespace {

// One step of start-up. A plain function pointer takes no lambda with captures, so a step reaches
// earlier services only through their global instances.
struct Service {
    const char* name;
    void (*start)();
};

// Later steps reach the object through its global instance, and it is not deleted here. When
// nothing can be read, Clear(true) takes the place of the stored data.
void ReadSaveData() {
    auto* data = new CSaveData;
    if (!data->Read()) data->Clear(true);
    CFriendinvitation::SetupTwitterCallback();
}

// Without the list the resources are downloaded anew.
void ReadFileList() {
    // Needs the save data, made by an earlier row, and the resource manager, which
    // CStartup::create makes before the start-up scene.
    if (!CResourceManager::mpInstance->InitializeFileList()) tSaveData::Instance().SetResourceVersion(0);
}

void LoadSounds() {
    // The game also starts without sound; then neither banks nor volumes are touched. The volumes
    // come from the save data, so that must have been read.
    if (!CCricketSound::mpInstance) return;
    CCricketSound::mpInstance->LoadAllBankFile();
    gMasterVolumeBGM(tSaveData::Instance().GetMasterBGMVolume());
    gMasterVolumeSE(tSaveData::Instance().GetMasterSEVolume());
}

void MakeFades() {
    CStable::Instance()->addChild(makeRef<CFadeST>(), nsZOrder::kFade);
    CStable::Instance()->addChild(makeRef<CFadeNearST>(), nsZOrder::kNearFade);
}

void HideStatistics() {
    if (Application::get()) Application::get()->setStatisticsShown(false);
}

// Sets how short asset names become paths: "title" gives "UI/title.json" for a layout and
// "effect/title.xae" for an animation. These rules add their ends without a test, so they must get
// bare names; "UI/title.json" would become "UI/UI/title.json.json".
void SetAssetNames() {
    CAppTool::SetFixNameFuncUI([](const std::string& name) { return "UI/" + name + ".json"; });
    // Scripts may come under either form: "battle" becomes "lua/battle.lua", while a name that
    // already contains ".lua" is left as it is.
    CAppLua::SetFixNameFunc([](const std::string& name) {
        return name.find(".lua") == std::string::npos ? "lua/" + name + ".lua" : name;
    });
    CAppXae::SetFixNameFunc([](const std::string& name) { return "effect/" + name + ".xae"; });
    CAppParticle::SetFixNameFunc([](const std::string& name) { return "particl/" + name + ".plist"; });
}

// The order is part of the code: a row that makes an object must stand above those that use its
// instance. The save data comes first because the seen items, the file list and the volumes need
// it. The master data takes two rows, an empty object before the API client and its Initialize
// after the texture cache. Until the row "background" has run, CStartup skips CAppDelegateST when
// the game goes away or returns. The Twitter row hands over the function that makes the camera
// button, not a button.
const Service kServices[] = {
    {"save data", ReadSaveData},
    {"what was seen", [] { CSaveData::mpInstance->Read<tLookData>(); }},
    {"who the player is", [] { (new CSystemData)->Read(); }},
    {"statistics", HideStatistics},
    {"list of downloaded files", ReadFileList},
    {"names of assets", SetAssetNames},
    {"compiled scripts", [] { CAppLua::ReadMode(CAppLua::kCompiled); }},
    {"touches", [] { CAppTool::MultiTouch(false); }},
    {"time zone", [] { orul10n::TimeUtils::create()->setTimeZoneUTC(); }},
    {"sound", LoadSounds},
    {"shaders", CGameShader::Initialize},
    {"player's state", [] { new CUserData; }},
    {"master data, still empty", [] { new CResourceData; }},
    {"API client", [] { CNetworkManager::create(); }},
    {"texture cache", [] { CAppTextureCacheManagerST::create(CStable::Instance(), 75, 50); }},
    {"master data", [] { CResourceData::mpInstance->Initialize(); }},
    {"tutorial data", [] { CTestData::Set("tutorial"); }},
    {"frame loop", [] { CStable::Instance()->start(); }},
    {"calls", [] { new CAppCall; }},
    {"observers", [] { new CAppObserver; }},
    {"tap effect", [] { makeRef<CMouseTapST>()->Initialize(CStable::Instance()); }},
    {"fades", MakeFades},
    {"background", [] { new CAppDelegateST; }},
    {"layers of effects", [] { new CEffectManager; }},
    {"skeletons", [] { new CVexaSpineCacheManager; }},
    {"script events", [] { (new CScriptEventManager)->Initialize(); }},
    {"Twitter",
     [] { nsSNSProfileData::CTwitterManager::create(CStable::Instance(), CTweetScreenshotButton::create); }},
    {"server time", [] { new CGameWatchST; }},
    {"effect animations", [] { CStable::Instance()->addChild(makeRef<CAppXaeManager>()); }},
    {"notifications", CGameTool::LocalNotification::Startup},
    {"lost graphics context", CGameTool::StartUpResetShader},
    {"links into the game", CGameTool::RegistURLScheneAnalyze},
    {"loading indicator", [] { CLoadingUI::Instance(); }},
    {"device time", orul10n::updateTime},
};

}  // namespace

// Runs the whole table in one call, within a single step of the start-up scene. The steps return
// nothing, so one that could not do its work does not stop those after it. Nothing here guards
// against a second run, which would make the services again; the start-up scene prevents that by
// refusing to open beside another scene.
void CStartup::createCore() {
    for (auto& service : kServices) service.start();
}
