/*
 * Builds the breeding screen from a base and a front layout, and decides how it goes on once a
 * scene that covered it has closed. Initialize loads the layouts, Initialize_Default fills them,
 * and Initialize_SceneStart sets the controls for the current mode_. While the screen is covered,
 * return_ holds what it was doing, and ReInitialize branches on it, unless its parameter reports a
 * breeding already done, which leads straight to the result. Each frame, update refreshes the
 * energy, the location permission and the banner.
 */
#include "game/breed/main/breed_main.h"

#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/app/stage/particle.h"
#include "game/app/stage/screen.h"
#include "game/breed/rules.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/chara/breed.h"
#include "game/home/modules/banner.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/force_tutorial.h"
#include "game/ui/layout/text.h"
#include "game/ui/xae/xae.h"

namespace nsMenu::nsBreed {
namespace {

// The blocker lies between the base and the front, so while visible it takes the touches meant for
// the base, and the buttons of the front layout still work.
constexpr int kBaseZ = 2, kBlockerZ = 3, kFrontZ = 4, kParticleZ = -10;

Ref* givenFriend(const std::string& userId) {
    return CBreedMainParam::create(tFriend::Instance().Find(userId).first);
}

const CSceneFactoryMethod kScene("menu_breed_main", SceneOf<CBreedMain>, givenFriend);
const CGlobalMenuForMenu::Badge kBadge(nsGlobal::kBreed, CBreedMain::HasNewItem);

}  // namespace

bool CBreedMain::HasNewItem(Time now) { return CTutorialUtil::IsFinished() && CBreedTrait::HasNewItem(now); }

// --- Opening ---

CBreedMain::CBreedMain() = default;

CBreedMain::~CBreedMain() {
    // isTutorial_ stays set once a lesson has begun, so a screen that has shown one saves nothing
    // when it closes.
    if (!isTutorial_) CBreedTrait::Save();
}

bool CBreedMain::Initialize(Ref* param) {
    const auto given = CInitParam::Of(param) ? CInitParam::Of(param)->partner : nullptr;
    // Set before Initialize_Default, whose last step reads mode_ to choose the buttons and
    // return_. Without a given partner the mode stays at Friend.
    if (given) mode_ = eMode::Recommend;

    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    nsGlobal::gChangeBackground(nsGlobal::tBackgroundType::Breeding);
    gPlayBGMInLoop("bgm_003_mate_intro", "bgm_003_mate_loop");
    AnimeMode(nAnimeMode::None);

    CMenuDialogBase::Initialize(this, "UI/breed_matching_common_3.json", kBaseZ);
    front_ = CAppTool::pWidgetLayout("UI/breed_matching_first_2.json", 1);
    // Everything below uses both layouts, so the screen gives up here if either failed to load.
    if (!front_ || !GetRoot()) return false;
    addChild(front_, kFrontZ);
    Setup_Campaign();
    Initialize_Default();
    AnimeIn();
    scheduleUpdate();

    // Comes after Initialize_Default, because showing the partner slides the window to
    // partnerWindowHome_, which is stored there. The lesson on a recommended partner is considered
    // only when one was given, the first breeding only when none was.
    if (given) {
        Initialize_Setup_Recomend(*given);
        if (CTutorialUtil::IsNeedTutorial(CTutorialUtil::kHomeRecommend)) TutorialRecomendState();
    } else if (CTutorialUtil::IsNeedTutorial(CTutorialUtil::kFirstBreeding)) {
        TutorialEasyState_1();
    }
    return true;
}

void CBreedMain::Initialize_Default() {
    tUserBreed::Instance().matchState = kNotYet;
    Setup_UserData();
    Setup_UserChara();
    SetHeading("Breed_Friend");
    Setup_Button();
    Setup_Particle();
    Setup_BreedEnergy();
    // Read before any slide has moved the window; SetOpponentWindow counts each slide from this
    // place, so repeated ones don't drift.
    if (Widget* window = GetWidget("panel_window2")) partnerWindowHome_ = window->getPosition();

    // Until the tutorial is finished banner_ stays null, which is why each later use tests it.
    if (CTutorialUtil::IsFinished()) {
        banner_ = std::make_unique<CHomeBanner>(this, CHomeBanner::kBreeding);
        banner_->Initialize();
        banner_->BuildView(GetRoot(), CGameTool::NowTime());
    }

    blocker_ = Layout::create();
    blocker_->setContentSize(CAppTool::WinSize());
    blocker_->setTouchEnabled(true);
    blocker_->setVisible(false);
    addChild(blocker_, kBlockerZ);
    Initialize_SceneStart();
}

void CBreedMain::Setup_Button() {
    auto leave = [this] {
        // The back key and the back button share this handler, so neither can leave in the middle
        // of a lesson.
        if (isTutorial_) return;
        gPlaySE(Se::Cancel);
        nsGlobal::gChangeRoot(nsGlobal::kHome);
    };
    OnBackKey(leave, Se::None);
    CAppUIUtil::OnTap(front_, "button_back", Se::None, leave);
    CAppUIUtil::OnTap(front_, "button_1", Se::None, [this] { OnTriggerDetected(); });
    CAppUIUtil::OnTap(front_, "button_2", Se::Decide, [this] { OnClicked_Button_Gender(); });
    CAppUIUtil::OnTap(front_, "button_3", Se::None, [this] { OnClicked_Button_Friend(); });
    OnTap("button_easy", Se::None, [this] { SetLocatePermissionState(); });
    OnTap("button_friend", Se::None, [this] { OnTouch_Friend(); });

    // The arrows act as flicks: "button_yazi_1" stands for a flick to the right, which on the
    // player's side goes back to the previous alien, and "button_yazi_2" for one to the left,
    // which goes on to the next.
    for (auto [name, flick] :
         {std::pair{"button_yazi_1", CAppTool::kFlickRight}, {"button_yazi_2", CAppTool::kFlickLeft}}) {
        Widget* arrow = OnTap(name, Se::None, [this, flick] { OnTouch_CharaSelectButton(flick); });
        CAppActionUtil::CursorLRMove(arrow, flick == CAppTool::kFlickLeft);
    }
    CAppUIUtil::SetReleaseDelegate(GetRoot(), "panel_chara_1",
                                   [this](Widget*, Widget::TouchEvent event) { OnTouchCharacter(event); });
    // A tap on the partner reopens the friend list, but only in Friend mode and while a partner is
    // visible.
    OnTap("panel_chara_2", Se::None, [this] {
        if (!isTutorial_ && mode_ == eMode::Friend && partners_ && partners_->IsShown())
            OnClicked_Button_Friend();
    });
}

void CBreedMain::Setup_Particle() {
    Layout* panel = GetLayout("panel_particle");
    if (!panel) return;
    for (const char* name : {"bg_heart01", "bg_star01"}) {
        CAppParticle* particles = CAppParticle::create(name);
        particles->AutoRelease(true);
        panel->addChild(particles, kParticleZ);
    }
}

void CBreedMain::Initialize_Setup_Recomend(const tFriendData& partner) {
    SetHeading("Breed_Select");
    SetOpponentData(partner, eMode::Recommend);
    Setup_EggCreateButton();
    BreedImpossibleState();
}

// Ready for the player's next move.
void CBreedMain::Initialize_SceneStart() {
    // During a lesson nothing is reset, so the steps keep the buttons and return_ they have set.
    if (isTutorial_) return;
    return_ = mode_ == eMode::Recommend ? eReturn::Recommend : eReturn::Idle;
    // Clears waiting_ in the same step as it removes the effect. No pointer to a removed node is
    // left, and OnTouchCharacter, which ignores taps while waiting_ is set, accepts them again.
    if (CAppXae* effect = std::exchange(waiting_, nullptr)) effect->removeFromParent();
    EnableTouch({"panel_chara_1", "panel_chara_2"}, true);
    EnableKeyback(true);
    if (mode_ == eMode::Easy) {
        Initialize_Diridi();
        Setup_Detector([this] { OnTriggerDetected(); });
    }
    // Runs in every mode, so that a detector set up for Easy is switched off after a change to
    // another one.
    EnableDetector(mode_ == eMode::Easy);
    SetupBreedModeButton(mode_);
    BreedImpossibleState();
    if (banner_) banner_->RebuildView(GetRoot(), CGameTool::NowTime());
}

// --- While it is open ---

void CBreedMain::update(float) {
    Setup_BreedEnergy();
    UpdateLocatePermission();
    if (banner_) banner_->UpdateView(GetRoot(), CGameTool::NowTime());
}

void CBreedMain::AnimeIn(Done done) {
    // The front layout was loaded apart from the base one, so it is shown here and hidden in
    // AnimeOut by hand.
    front_->setVisible(true);
    CAbstractTop::AnimeIn(std::move(done));
}

void CBreedMain::AnimeOut(Done done) {
    front_->setVisible(false);
    CAbstractTop::AnimeOut(std::move(done));
}

void CBreedMain::ReInitialize(Ref* param) {
    // Undoes what AllButtonDisable hid before the other scene was pushed.
    ShowWidget("panel_particle", true);
    EnableKeyback(true);
    nsGlobal::gChangeBackground(nsGlobal::tBackgroundType::Breeding);
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);

    const tBreedChoice* choice = CInitParam2::Of(param);
    // Any kind but kPartner means there is a result to show, whatever return_ says. A chosen
    // partner falls through to the switch and is handled under ChoosingFriend.
    if (choice && choice->kind != tBreedChoice::kPartner) {
        tUserBreed::Instance().matchState = kChosen;
        return ToResult(choice->kind == tBreedChoice::kDoneInTutorial);
    }
    switch (return_) {
        case eReturn::Locating:
            return SetAfterGpsCheck();
        case eReturn::Idle:
            // The partner who belongs to the current mode is made visible again, if the chooser
            // has one.
            if (auto index = ExistingId(mode_)) {
                partners_->ChangeSpine(*index);
                if (fee_) ReCalcBreedFee();
            }
            return Initialize_SceneStart();
        case eReturn::ChoosingFriend:
            return SetAfterFriendSelectScene(choice);
        case eReturn::Matching:
            // With a parameter a request has failed, and the player has read why.
            return param ? Initialize_SceneStart() : Initialize_Matching();
        case eReturn::ChoosingAlien:
            return SetAfterCharaSelectScene();
        case eReturn::Recommend:
            return ShowFee(true);
        case eReturn::Tutorial:
            return TutorialEasyState_2();
        case eReturn::Result:
            return;
    }
}

void CBreedMain::ToResult(bool isTutorial) {
    // Touch and back key go off before the push, and return_ becomes Result, for which
    // ReInitialize takes no further step of its own.
    EnableTouch({"panel_chara_1", "panel_chara_2"}, false);
    ClearDiridiComment();
    EnableKeyback(false);
    return_ = eReturn::Result;
    PushScene("menu_breed_result", true, CBreedResultParam::create(isTutorial));
}

// --- Its widgets ---

void CBreedMain::ButtonConfig(const char* name, eButton state) {
    Button* button = CAppUIUtil::GetButton(front_, name);
    if (!button) return;
    button->setTouchEnabled(state == eButton::On);
    button->setBright(state == eButton::On);
    button->setVisible(state != eButton::Off);
}

void CBreedMain::ShowFront(const char* name, bool visible) { CAppUIUtil::SetVisible(front_, name, visible); }

void CBreedMain::ShowEggTexts(bool visible) {
    for (const char* name : {"txt_egg_1", "txt_egg_2"}) ShowFront(name, visible);
}

void CBreedMain::SetHeading(const char* key) {
    CAppUIUtil::SetText(front_, "txt_top_1", tStringParam::Value(key));
}

void CBreedMain::EnableTouch(std::initializer_list<const char*> names, bool enabled) {
    for (const char* name : names)
        if (Widget* widget = GetWidget(name)) widget->setTouchEnabled(enabled);
}

void CBreedMain::ActionButtonsOff() {
    for (const char* name : {"button_1", "button_2", "button_3"}) ButtonConfig(name, eButton::Off);
    ShowEggTexts(false);
}

// Clears the screen before another scene covers it. The particles come back in ReInitialize, so
// whoever calls this without pushing a scene has to show them again.
void CBreedMain::AllButtonDisable() {
    ActionButtonsOff();
    ShowWidget("panel_particle", false);
    for (const char* name : {"img_txtfrm_1", "img_txtfrm_2", "img_bonus"}) ShowFront(name, false);
    ClearDiridiComment();
}

}  // namespace nsMenu::nsBreed
