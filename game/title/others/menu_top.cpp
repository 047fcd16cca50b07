// The menu: ways to the player's things, the settings, and the world outside. Its parameter may name one of
// them, which then opens at once.
#include "game/menu/routes/params/title/menu_top.h"

#include "game/app/sdk/twitter_manager.h"
#include "game/data/master/string_param.h"
#include "game/menu/abstract_top.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/params/gacha/login_bonus_schedule.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/title/browser_open.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"

namespace {

// Builds a menu from one table of buttons, so that the same row serves a tap and a scene parameter
// that asks for its kind. Initialize wires the buttons, then either opens the row asked for,
// without the menu's own entrance, or scales the menu in. Login and logout happen in other scenes,
// so ReInitialize asks for the Twitter state again on return.
constexpr int kTwitterPageMission = 20;

const struct tEntry {
    const char* button;
    const char* scene;  // null: the player's own profile
    // A row left at kTop can't be opened by the parameter, only by its button; "button_others" is
    // one.
    tMenuTop::tKind kind = tMenuTop::kTop;
} kEntries[] = {
    {"button_ship", "menu_spaceship_list", tMenuTop::kShips},
    {"button_item", "menu_item_top", tMenuTop::kItems},
    {"button_profile", nullptr, tMenuTop::kProfile},
    {"button_config", "menu_others_config", tMenuTop::kSettings},
    {"button_howtoplay", "menu_others_how_to", tMenuTop::kHowToPlay},
    {"button_officialsite", "menu_others_officialsite", tMenuTop::kOfficialSite},
    {"button_officialcommunity", "menu_others_officialcommunity", tMenuTop::kOfficialCommunity},
    {"button_others", "menu_others_top"},
};

bool isLoggedIn() {
    // No manager counts as logged out.
    auto* twitter = nsSNSProfileData::CTwitterManager::Instance();
    return twitter && twitter->IsSNSLogined();
}

class CMenuTop : public CAbstractTop {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref* param);

    using CAbstractTop::AnimeIn;
    using CAbstractTop::AnimeOut;
    // Without the using lines above, these overrides would hide other overloads of the same names
    // in the base.
    void AnimeIn(Done done = nullptr) override;
    void AnimeOut(Done done = nullptr) override;

private:
    void InitButtons();
    void Open(const tEntry& entry);
    void RefreshTwitterState();
    void OnTouch_Twitter();
    void OpenTwitterPage();
};

bool CMenuTop::Initialize(Ref* param) {
    CMenuDialogBase::Initialize(this, "UI/others_menu_top_3.json");
    Show(true);
    InitButtons();
    auto* given = CMenuTopParam::Of(param);
    // Without a parameter the search is for kTop, and it does find a row, "button_others". Hence
    // the second test below: it keeps that row from opening by itself. A kind that no row has also
    // ends in the plain menu.
    auto asked = std::ranges::find(kEntries, given ? given->kind : tMenuTop::kTop, &tEntry::kind);
    if (asked != std::end(kEntries) && asked->kind != tMenuTop::kTop) {
        Open(*asked);
    } else {
        AnimeMode(nAnimeMode::Scale);
        AnimeIn();
    }
    return true;
}

void CMenuTop::ReInitialize(Ref*) {
    RefreshTwitterState();
    // A menu that is still showing needs no animation on return; a hidden one scales in.
    AnimeMode(IsShow() ? nAnimeMode::None : nAnimeMode::Scale);
}

// The caller's callback isn't lost: it goes into the one that ThenShowAll makes, and the base gets
// that.
void CMenuTop::AnimeIn(Done done) { CAbstractTop::AnimeIn(CGlobalMenuManager::ThenShowAll(std::move(done))); }

void CMenuTop::AnimeOut(Done done) {
    AnimeMode(nAnimeMode::None);
    CAbstractTop::AnimeOut(std::move(done));
}

void CMenuTop::InitButtons() {
    OnBack([this] { PopScene(); });
    // The handler keeps a reference to the row. That works because kEntries lasts as long as the
    // program; a table local to this method would be gone by the first tap.
    for (const tEntry& entry : kEntries) OnTap(entry.button, Se::Decide, [this, &entry] { Open(entry); });
    OnTap("button_twitter", Se::Decide, [this] { OnTouch_Twitter(); });
    OnTap("button_officialtwitter", Se::Decide, [this] { OpenTwitterPage(); });
    OnTap("button_loginbonus", Se::Decide, [this] {
        CGameTool::Scene::Push<nsScreen::CLoginBonusScheduler>(
            this, CLoginBonusScheduleParam::create(/*isTutorial=*/false, /*isPreview=*/true));
    });
    RefreshTwitterState();
}

void CMenuTop::Open(const tEntry& entry) {
    entry.scene ? PushScene(entry.scene) : nsProfileDetail::PushSceneOwner(this);
}

void CMenuTop::RefreshTwitterState() {
    Button* button = CAppUIUtil::GetButton(GetRoot(), "button_twitter");
    if (!button) return;
    const bool linked = isLoggedIn();
    const char* key = linked ? "MenuTopTwitterEnableButtonTokens" : "MenuTopTwitterDisableButtonTokens";
    // The text is a list parted by semicolons, and its first piece becomes the label: "A;B" gives
    // "A". An empty list shows the word "empty".
    const std::vector<std::string> tokens =
        CStringTrait::Split(tStringParam::Value(key), CStringTrait::Pattern{";"});
    CAppUIUtil::SetButtonText(button, tokens.empty() ? "empty" : tokens[0]);
    button->loadTextureNormal(linked ? "frm_bse03.png" : "frm_bse01.png", PictureSource::Frame);
    button->loadTexturePressed(linked ? "frm_bse04.png" : "frm_bse02.png", PictureSource::Frame);
}

void CMenuTop::OnTouch_Twitter() {
    // Neither way touches the button here; its look follows in ReInitialize.
    if (isLoggedIn()) return PushScene("twitter_logout", false);
    CGameTool::Twitter::PushLoginScene(this, nullptr);
}

void CMenuTop::OpenTwitterPage() {
    auto* page =
        CBrowserOpenScene::CInitParam::create(tStringParam::ValueWithFormatAndConvUrl("TwitterVexaWebURL"));
    // The mission travels inside the parameter, so it is set before the push.
    page->SetMission(0, kTwitterPageMission);
    PushScene("menu_browser_open", true, page);
}

const CSceneFactoryMethod kScene("menutop", SceneOf<CMenuTop>);

}  // namespace
