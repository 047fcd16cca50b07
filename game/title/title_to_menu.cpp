// The way from the title into the menus, once the server has told how the game stands: downloads, the
// tutorial where the player is in it, the day's bonus, notices, and whatever waits for a decision; then the
// home.
#include "game/app/platform/services.h"
#include "game/app/scene/fade.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/data/device/system_data.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/tutorial_fixture.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/goods/login_bonus.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/status.h"
#include "game/menu/flow/scene_scheduler.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/offers.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/emblem_trait.h"

namespace nsSceneScheduler {

class CTitleToMenu : public CSceneScheduler {
public:
    static CTitleToMenu* create(Ref*) { return makeRef<CTitleToMenu>(); }
    bool init() override;

protected:
    void InitializeCheckState() override;

private:
    // Each looks at the player's state and queues what the player is to see, or nothing.
    void StateEmblemLoad();
    void StateTutorial();
    void StateSNSCheck();
    void StateSNSLogout();
    void StateLoginBonus();
    void StateNotice();
    void StateShopInduction();
    void StateGeneration();
    void StateColossum();
    void StateHome();

    void StartTutorial();
    void AddPush(const char* scene) {
        AddMain([scene] { CSceneManager::SafePush(scene); });
    }
    // Leaves the title's picture for good; `open` is one step.
    void OpenInMenus(bool barsHidden, Step open);
    void OpenBetweenFades(Step open);
};

bool CTitleToMenu::init() {
    if (!CSceneScheduler::init()) return false;
    Sorvel::Firebase::CrashLog("CTitleToMenu : tUserStartus[" + tUserStatus::Instance().userId +
                               "] : CSystemData[" + CGameTool::TitleUserId() + "]");
    return true;
}

void CTitleToMenu::InitializeCheckState() {
    AddCheck([] {});  // beginning and end take a frame each
    AddCheck([this] { AddPush("menu_resources_download"); });
    AddCheck([this] { AddPush("reload_resources"); });
    AddCheck([this] { StateEmblemLoad(); });
    AddCheck([this] { StateTutorial(); });
    AddCheck([this] { StateSNSCheck(); });
    AddCheck([this] { StateSNSLogout(); });
    AddCheck([] {
        nsSNSProfileData::CTwitterManager::mpInstance->TrySNSLogin(tUserStatus::Instance().TwitterIdToS64(),
                                                                   nullptr, false);
    });
    AddCheck([this] { StateLoginBonus(); });
    AddCheck([this] { StateNotice(); });
    AddCheck([this] { StateShopInduction(); });
    AddCheck([this] { StateGeneration(); });
    AddCheck([this] { StateColossum(); });
    AddCheck([this] { StateHome(); });
    AddCheck([] {});
}

void CTitleToMenu::OpenBetweenFades(Step open) {
    PushFade(true);
    AddMain(std::move(open));
    PushFade(false);
}

void CTitleToMenu::OpenInMenus(bool barsHidden, Step open) {
    PushFade(true);
    PushPushGlmenu(barsHidden);
    AddMain(std::move(open));
    PushFade(false);
}

void CTitleToMenu::StateEmblemLoad() { CEmblemTrait::LoadPList(CGameTool::NowTime()); }

// --- The first steps of a new player ---

void CTitleToMenu::StateTutorial() {
    CTutorialUtil::eTutorialNo progress = CTutorialUtil::CurrentProgress();
    if (tUserStatus::Instance().isStartTutorial) return StartTutorial();

    using namespace CTutorialUtil;
    if (progress == kPrologue) {
        OpenInMenus(true, [] { CSceneManager::SafePush("prologue"); });
    } else if (progress == kHomeRecommend) {
        OpenInMenus(true, CGameTool::Scene::PushRecommendTutorial);
    } else if (progress == kHatching && tUserBreedMachine::Instance().Find(1)) {
        OpenInMenus(true, [] { CGameTool::Scene::PushEggDetail(1); });
    }
}

void CTitleToMenu::StartTutorial() {
    // A new game must not begin over an account that this device has.
    const tSystemData& system = tSystemData::Instance();
    if (system.UserId() != 0 || !system.IsFirst()) {
        AddPush("login_fault");
        PushFade(false);
        return;
    }
    CTestData::Set("tutorial");
    OpenInMenus(true, [] { CSceneManager::SafePush("storyline"); });
    tUserStatus::Instance().isStartTutorial = false;
}

// --- What has come up since the last time ---

// An account of Twitter that can't be used here is given up, and the player is told.
bool isTwitterLost() {
    return tUserStatus::Instance().IsSNSLink_Twitter() && !CGameTool::Twitter::IsExecutable();
}

void CTitleToMenu::StateSNSCheck() {
    if (!isTwitterLost()) return;
    AddMain([this] {
        std::string text = tStringParam::ValueConvertByBR("Twitter_NoExistAccountWithLogout");
        CSceneManager::SafePush("messagebox", TMenuDialog<std::string>::CInitParam::Create(this, text));
    });
}

void CTitleToMenu::StateSNSLogout() {
    if (isTwitterLost()) AddPush("twitter_logout");
}

void CTitleToMenu::StateLoginBonus() {
    CGameTool::TapjoyPlacementSetup();
    if (!tUserLoginBonus::Instance().IsExsitData()) return;
    OpenBetweenFades([] { CSceneManager::SafePush("menu_loginbonusscheduler"); });
}

void CTitleToMenu::StateNotice() {
    if (!CTutorialUtil::IsFinished()) return;
    OpenBetweenFades([] { CSceneManager::SafePush("webview_notice_w"); });
}

void CTitleToMenu::StateShopInduction() {
    if (tShop::Instance().goodsDialogs.empty()) return;
    // The shop needs the menus around it.
    auto openMenus = [] {
        CGameTool::Scene::ReplaceWithMenus();
        gFadeIn(nullptr, true);
    };
    bool childWaits = tUserBreedMachine::Instance().FindStatusGeneration() != nullptr;
    OpenBetweenFades([childWaits, openMenus] {
        using namespace CGameTool::ShopInduction;
        childWaits ? PushInfoDialogScene(nullptr) : PushShopInductionScene(openMenus, nullptr);
    });
}

void CTitleToMenu::StateGeneration() {
    auto machine = tUserBreedMachine::Instance().FindStatusGeneration();
    if (!machine) return;
    OpenInMenus(true, [id = machine->machineId] { CGameTool::Generation::PushScene(id); });
}

void CTitleToMenu::StateColossum() {
    const tColosseumData& colosseum = tColosseumData::Instance();
    if (colosseum.state == 0) return;
    auto* record = tColosseumParam::Find(colosseum.colosseumId.c_str());
    if (!record || record->IsOpenType(CGameTool::NowTime()) != 0) return;
    PushFade(true);
    PushPushGlmenu(/*hidden=*/true);
    AddPush("colosseum_scheduler");
}

void CTitleToMenu::StateHome() {
    OpenInMenus(false, [] { CSceneManager::SafePush("menu_home"); });
}

namespace {
const CSceneFactoryMethod kScene("title_to_menu", ISceneFactoryMethod<TSceneSchedulerScene<CTitleToMenu>>);
}  // namespace

}  // namespace nsSceneScheduler
