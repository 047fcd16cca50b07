#include "game/menu/web/web_scene.h"

#include "engine/web/web_view.h"
#include "game/app/base/flow/call.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/platform/services.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_names.h"
#include "game/app/scene/z_orders.h"
#include "game/app/sound/sound.h"
#include "game/data/device/save_data.h"
#include "game/data/user/chara/breed.h"
#include "game/menu/routes/menu_events.h"
#include "game/menu/routes/params/home/home_top.h"
#include "game/menu/routes/scene_openers.h"
#include "game/net/actions.h"
#include "game/net/network_manager.h"

void CWebSceneBase::InitializeCore() {
    setLocalZOrder(nsZOrder::kWebPage);
    SetWebViewCallBack();
    view_ = CWebViewUI::create();
    addChild(view_.get());
    menuBar_.Push();
    CGameTool::MenuData::SetEnableWebViewBackKey(true);
}

void CWebSceneBase::Terminate() {
    CGameTool::MenuData::SetEnableWebViewBackKey(false);
    menuBar_.Pop();
}

// --- Links ---

void CWebSceneBase::SetWebViewCallBack() {
    web_view::setNavigationFilter(
        [scene = WeakPtr(this)](const char* address) { return scene && address && scene->Follow(address); });
}

namespace {

// "https://ours.example.org" and "https://ours@example.org" begin like ours, and are not.
bool isOn(std::string server, const std::string& address) {
    server = CAppTool::ToLower(server);
    if (server.ends_with('/')) server.pop_back();
    return address.starts_with(server) && std::strchr("/?#", address[server.size()]);
}

// The pages may have moved to another place than the requests.
bool isOnOurServer(const std::string& address) {
    return isOn(CNetworkManager::BaseURL(), address) || isOn(CNetworkManager::BaseWebURL(), address);
}

// A page may lead to a screen by way of its request, but must not spend or give up what the player has, nor
// begin a battle that the server knows nothing of.
bool mayOpen(const std::string& scene) {
    if (scene.starts_with("battle")) return false;
    const RequestScene* request = FindRequestScene(scene);
    return CSceneFactory::IsExist(scene) && (!request || TakenBy(request->action) == Takes::Nothing);
}

void openScreen(const std::string& name) {
    const auto isOpen = CSceneManager::SearchScene;
    const bool needsNoMenus = name.ends_with("_w") || name.starts_with("menu_title_menu");
    if (needsNoMenus || isOpen("glmenu")) return CSceneManager::SafePopPush(nullptr, name, nullptr, true);

    // Pages are read at the title, too, and right after it. Who hasn't been let in yet goes back there, and
    // so does who has a hatched alien, which comes first.
    const bool isLetIn = isOpen("title_to_menu") && !isOpen("login_fault");
    if (!isLetIn || tUserBreedMachine::Instance().FindStatusGeneration())
        return CSceneManager::SafePop(nullptr, true);

    // All others get the menus around the screen, and the home to go back to.
    CGameTool::Scene::ReplaceWithMenus();
    CSceneManager::SafePush("menu_home", CHomeParam::Create(CHomeParam::kScreen, name));
}

}  // namespace

bool CWebSceneBase::Follow(const std::string& address) {
    const std::string lower = CAppTool::ToLower(address);  // schemes and hosts are the same in capitals
    if (isOnOurServer(lower)) return false;
    if (address.find("web.lobi") != std::string::npos) return Leave(CGameTool::Lobi);
    for (const char* start : {"http:", "https:", "www."}) {
        if (lower.starts_with(start)) return Leave([address] { Browser::Open(address); });
    }

    constexpr std::string_view kCommand = "razuzere:";
    if (!address.starts_with(kCommand)) return false;
    std::string command = address.substr(kCommand.size());
    if (command == "close") {
        if (CFadeST::mpInstance->IsFadeOut() || CFadeNearST::mpInstance->IsFadeOut()) return true;
        gPlaySE("se_001_decide");
        return Leave(nullptr);
    }
    if (!mayOpen(command)) return false;
    if (!std::exchange(leaving_, true)) openScreen(command);
    return true;
}

// The page can still be touched while the screen closes: a second link must not close the screen below.
bool CWebSceneBase::Leave(std::function<void()> then) {
    if (std::exchange(leaving_, true)) return true;
    CSceneManager::SafePop(nullptr, true);
    if (then) CAppCall::RegistOnce(std::move(then));
    return true;
}

bool CWebviewScene::Initialize(Ref* param) {
    auto* view = CWebViewUI::create();
    addChild(view);
    auto* given = CWebviewParam::Of(param);
    view->LoadURL(given ? given->url : "", given ? given->onMessage : nullptr);
    return true;
}

// --- The pages ---

namespace {

struct Page {
    const char* scene;
    CNetworkManager::nAction address;
    const char* title;
    void (*opened)() = nullptr;
};

constexpr Page kPages[] = {
    {"webview_help_w", 129, gWebviewTitle_Help},
    {"webview_service_w", 136, gWebviewTitle_agreement},
    {"webview_ask_w", 137, gWebviewTitle_contact},
    {"webview_notice_w", 134, gWebviewTitle_notice, [] { tSaveData::Instance().SetInformationLook(); }},
    {"webview_eventnotice_w", 135, gWebviewTitle_eventnotice},
    {"invitationQR_w", 138, gWebviewTitle_QR},
    {"gacha_default_w", 130, gWebviewTitle_gachacontent},
    {"gacha_stepup_w", 131, gWebviewTitle_gachacontent},
    {"webview_gdpr_w", 144, gWebviewTitle_gdpr},
    {"webview_twitter_android_w", 126, gWebviewTitle_notice},
};

class CWebScene : public CWebSceneBase {
public:
    bool Initialize(Ref*) override {
        InitializeCore();
        for (const Page& page : kPages) {
            if (page.scene != GetSceneName()) continue;
            GetView()->LoadURL(CNetworkManager::GetURL(page.address));
            GetView()->SetTitle(page.title);
            GetView()->SetTopic(page.scene);
            if (page.opened) page.opened();
        }
        return true;
    }
};

const bool kRegistered = [] {
    for (const Page& page : kPages) CSceneFactoryMethod(page.scene, ISceneFactoryMethod<CWebScene>);
    return true;
}();

}  // namespace
