/*
 * Builds the home screen from a list of modules and a table of links. Initialize loads the layout,
 * creates the modules, builds the view once and then refreshes it; ReInitialize refreshes it again
 * without building. A link ties a kind to a button and to functions that open and refresh it:
 * BuildView binds the buttons into byKind_, RebuildView runs the refreshers, and Initialize may
 * open one link straight from its parameter. Tutorials are tried after the refresh, and one that
 * starts keeps that parameter from opening anything.
 */
#include "game/home/home_top.h"

#include "game/app/base/text/text_format.h"
#include "game/app/platform/sdk_utils.h"
#include "game/app/scene/z_orders.h"
#include "game/app/sound/sound.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/gacha/lottery/rules.h"
#include "game/gacha/presents/presents.h"
#include "game/home/gridder.h"
#include "game/home/modules/alchemy.h"
#include "game/home/modules/banner.h"
#include "game/home/modules/breed.h"
#include "game/home/modules/rent.h"
#include "game/home/modules/share.h"
#include "game/home/modules/shop.h"
#include "game/home/modules/shortcuts.h"
#include "game/home/modules/starlight.h"
#include "game/home/modules/visitor.h"
#include "game/home/recommender.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/flow/pending_requests.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/offers.h"
#include "game/menu/routes/params/gacha/login_bonus_schedule.h"
#include "game/menu/routes/params/social/friend_top.h"
#include "game/menu/routes/params/title/menu_top.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_trait.h"
#include "game/net/net_param.h"
#include "game/ui/layout/string_trait.h"

// A feature that opens from the home, by a button or by the parameter of whoever sent the player here.
struct CHomeTop::Link {
    tKind kind;
    const char* button;  // null: there is none on the screen
    // False when nothing has opened. The text is what the player was sent home with.
    bool (*open)(CHomeTop& home, const std::string& text);
    // The button's badge and what the guide says of it.
    void (*refresh)(CHomeTop& home, Time now) = nullptr;
};

namespace {

// Its constant true lets a link's open function return the push directly, as the sign that
// something has opened.
bool push(CHomeTop& home, const char* scene, Ref* param = nullptr) {
    home.PushScene(scene, true, param);
    return true;
}

template <class Module>
bool accept(CHomeTop& home, const std::string&) {
    // The result of Find is used unchecked, so a module named in kLinks has to be in the list that
    // CreateModules fills.
    home.Find<Module>()->Accept();
    return true;
}

}  // namespace

// Buttons call open with an empty text; a longer one comes from the parameter given to Initialize.
// A refresher may use its button in byKind_ without a check, because RebuildView calls it only
// when BuildView has found that button. The kScreen row has no button, so it is reached by the
// parameter alone, and its text is the name of the scene to push.
const CHomeTop::Link CHomeTop::kLinks[] = {
    {CHomeParam::kNotice, "button_notice",
     [](CHomeTop& home, auto&) { return push(home, "webview_notice_w"); },
     [](CHomeTop& home, Time) {
         home.SetBadge(CHomeParam::kNotice, "txt_notice",
                       tUserStatus::Instance().IsNewInformation() ? "!" : "");
     }},
    {CHomeParam::kFriend, "button_friend", [](CHomeTop& home, auto&) { return push(home, "menu_friendtop"); },
     [](CHomeTop& home, Time) {
         const tFriend& friends = tFriend::Instance();
         bool isNew = friends.CheckNewComer() || friends.CheckNewRequest();
         home.SetBadge(CHomeParam::kFriend, "txt_friend", isNew ? "!" : "");
     }},
    {CHomeParam::kMission, "button_mission", [](CHomeTop& home, auto&) { return push(home, "menu_mission"); },
     [](CHomeTop& home, Time now) {
         int cleared = CGameTool::MenuData::GetMissionClearNum(now);
         home.SetBadge(CHomeParam::kMission, "txt_mission", cleared ? std::to_string(cleared) : "");
         // Two cleared missions show just the badge "2"; from three on the guide speaks of them
         // too.
         if (cleared > 2) home.Recommend(CHomeParam::kMission, "mission");
     }},
    {CHomeParam::kPresent, "button_present",
     [](CHomeTop& home, auto&) { return push(home, "menu_presenttop"); },
     [](CHomeTop& home, Time now) {
         size_t presents = nsPresent::SelectRecords(now).size();
         home.SetBadge(CHomeParam::kPresent, "txt_present", presents ? std::to_string(presents) : "");
     }},
    {CHomeParam::kDex, "button_dex", [](CHomeTop& home, auto&) { return push(home, "menu_dex_invoker"); }},
    {CHomeParam::kMenu, "button_menu", [](CHomeTop& home, auto&) { return push(home, "menutop"); },
     [](CHomeTop& home, Time) { home.Recommend(CHomeParam::kMenu, "spaceshipTransfer"); }},
    {CHomeParam::kReplace, "button_replace",
     [](CHomeTop& home, auto&) {
         home.Find<CHomeVisitor>()->ShowDialog();
         return true;
     },
     [](CHomeTop& home, Time) {
         Widget* freeMark = CAppUIUtil::FindWidget(home.byKind_[CHomeParam::kReplace], "img_replace");
         CAppUIUtil::Show(freeMark, CHomeVisitor::IsFree());
         if (CHomeVisitor::IsFirst()) home.Recommend(CHomeParam::kReplace, "alienInvitation");
     }},
    {CHomeParam::kProfile, "button_profile",
     [](CHomeTop& home, const std::string& visitorId) {
         // A tap brings an empty text and leads to the profile. With a visitor's id the answer of
         // ShowDialog decides whether the link counts as opened.
         if (!visitorId.empty()) return home.Find<CHomeRent>()->ShowDialog(visitorId);
         return push(home, "menutop", CMenuTopParam::create(tMenuTop::kProfile));
     }},
    {CHomeParam::kColosseum, "button_colosseum", accept<CHomeColosseum>,
     [](CHomeTop& home, Time) { home.Find<CHomeColosseum>()->Attach(home.byKind_[CHomeParam::kColosseum]); }},
    {CHomeParam::kRaid, "button_raid", accept<CHomeRaid>,
     [](CHomeTop& home, Time) { home.Find<CHomeRaid>()->Attach(home.byKind_[CHomeParam::kRaid]); }},
    {CHomeParam::kFriendList, "button_friendlist",
     [](CHomeTop& home, const std::string& userId) {
         return push(home, "menu_friendtop", CFriendTopParam::create(tFriendTop::kFriendList, userId));
     }},
    {CHomeParam::kScreen, nullptr,
     [](CHomeTop& home, const std::string& scene) { return push(home, scene.c_str()); }},
};

CHomeTop::CHomeTop() = default;

// Terminate may already have run by now. It only clears containers, so a second call finds them
// empty and does nothing.
CHomeTop::~CHomeTop() { CHomeTop::Terminate(); }

CHomeTop* CHomeTop::create(Ref* param) {
    auto* home = makeRef<CHomeTop>();
    CGameTool::TapjoyPlacementSetup();  // the player may have grown since
    home->scheduleUpdate();
    // A null parameter, or one of another class, becomes null in the cast, and Initialize then
    // opens no link.
    home->Initialize(dynamic_cast<CInitParam*>(param));
    return home;
}

void CHomeTop::Initialize(CInitParam* param) {
    Time now = CGameTool::NowTime();
    nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Home);
    CMenuDialogBase::Initialize(this, "UI/home_top_7.json");
    addChild(nsCommunicationNeedsObserver::CNewDayWindow::create(), 1);
    Show(true);

    // The layout has to be loaded before this, since the modules look for their widgets in it.
    // BuildView must come before RebuildView, which refreshes only the links that are already in
    // byKind_.
    CreateModules();
    for (auto& module : modules_) module->Initialize();
    BuildView(now);
    RebuildView(now);
    bool tutorial = TryTutorial();
    gPlayBGM("bgm_002_home");

    // A started tutorial or a running visitor goes before the wish of whoever sent the player
    // here; the home then simply appears.
    if (param && !tutorial && !Find<CHomeVisitor>()->IsRunning()) {
        for (auto& link : kLinks) {
            // A link that reports false lets the search go on. When none opens, the parameter is
            // invalidated and the home animates in; when one does, both steps are skipped.
            if (link.kind == param->Entity().first && link.open(*this, param->Entity().second))
                return;  // another screen covers the home now
        }
        param->Invalidate();
    }
    AnimeIn();
}

// In the order in which they are called: places first, and last who speaks of what the others have found.
void CHomeTop::CreateModules() {
    // One gridder serves both the rent and the starlight modules, so a place reserved by one is
    // not handed to the other.
    auto gridder = std::make_shared<CHomeGridder>(this);
    recommender_ = std::make_shared<CHomeRecommender>(this);
    modules_ = {
        gridder,
        std::make_shared<CHomeShare>(this, recommender_),
        std::make_shared<CHomeRent>(this, recommender_, gridder),
        std::make_shared<CHomeAlchemy>(this),
        std::make_shared<CHomePresent>(this),
        std::make_shared<CHomeBreed>(this, recommender_),
        std::make_shared<CHomeStarlight>(this, recommender_, gridder),
        std::make_shared<CHomeVisitor>(this, recommender_),
        std::make_shared<CHomeBanner>(this, recommender_),
        std::make_shared<CHomeColosseum>(this),
        std::make_shared<CHomeRaid>(this),
        std::make_shared<CHomeShop>(this),
        recommender_,
    };
    // The flag is set after the call, because ReInitialize itself clears it. Set earlier, it would
    // make this very refresh return at once and would not be there for the next showing.
    Find<CHomeVisitor>()->SetEventListener([this] {
        ReInitialize(nullptr);
        skips_ = true;
    });
    // The whole view is rebuilt, so the badges and the other modules read their data anew as well
    // as the banners.
    Find<CHomeBanner>()->setCallback([this] { RebuildView(CGameTool::NowTime()); });
}

void CHomeTop::ReInitialize(Ref* param) {
    nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Home);
    // Reads the flag and clears it in one step, so a single showing is skipped. The background has
    // been changed by then in either case.
    if (std::exchange(skips_, false)) return;
    Time now = CGameTool::NowTime();
    param ? recommender_->Stop() : recommender_->Discard();
    // Runs what FinishTutorials has left behind. It comes before the rebuild so that the view is
    // drawn from the state it leaves.
    callOnce(pending_);
    RebuildView(now);
    TryTutorial();
    gPlayBGM("bgm_002_home");
    skips_ = false;  // a visitor who has just been let in has set it, and nothing is left to skip
}

void CHomeTop::Terminate() {
    // The recommender outlasts this list, because recommender_ holds a share of it too.
    modules_.clear();
    byKind_.clear();
}

void CHomeTop::update(float) {
    if (!IsShow()) return;
    // The clock is read once, so all modules work with the same time within a frame.
    Time now = CGameTool::NowTime();
    for (auto& module : modules_) module->UpdateView(GetRoot(), now);
}

void CHomeTop::AnimeIn(Done done) {
    AnimeMode(nAnimeMode::None);
    CAbstractTop::AnimeIn(CGlobalMenuManager::ThenShowAll(std::move(done)));
}

void CHomeTop::AnimeOut(Done done) {
    AnimeMode(nAnimeMode::None);
    CAbstractTop::AnimeOut(std::move(done));
}

// --- What is on the screen ---

void CHomeTop::BuildView(Time now) {
    // Without this panel byKind_ stays empty: no link is refreshed and PlaceLinks has nothing to
    // move, but the modules are still built.
    if (Layout* row = GetLayout("panel_link")) {
        for (Node* node : row->search("button_.*")) {
            auto* button = dynamic_cast<Button*>(node);
            if (!button) continue;
            // The tag is the button's index in buttons_, taken before it is appended: the first
            // gets 0, the second 1.
            button->setTag(buttons_.size());
            buttons_.push_back(button);
        }
        // The letters and digits after "panel_link_" keep the row itself, "panel_link", out of the
        // slots.
        for (Node* node : row->search("panel_link_[[:alnum:]]+")) {
            if (auto* slot = dynamic_cast<Layout*>(node)) slots_.push_back(slot);
        }
        for (auto& link : kLinks) {
            auto* button = link.button ? CAppUIUtil::GetOrNull<Button>(row, link.button) : nullptr;
            if (!button) continue;
            byKind_[link.kind] = button;
            button->setVisible(true);
            // The handler may keep a reference to the link, since kLinks is static and is never
            // moved.
            CAppUIUtil::OnTap(button, Se::Decide, [this, &link] { link.open(*this, ""); });
        }
    }
    for (auto& module : modules_) module->BuildView(GetRoot(), now);
}

void CHomeTop::RebuildView(Time now) {
    Keyback([this] {
        gPlaySE("se_003_tap");
        auto* param = TMenuDialog<std::string>::CInitParam::Create(this, "");
        param->setLocalZOrder(nsZOrder::kAboveTheBars);
        PushScene("applicationcloseconfirm", false, param);
    });
    // Refreshers run before the modules, so the recommender, last in the list, is rebuilt after
    // the links have handed it their hints.
    for (auto& link : kLinks) {
        if (link.refresh && byKind_.contains(link.kind)) link.refresh(*this, now);
    }
    // PlaceLinks reads which buttons are visible, so it has to follow everything here that could
    // show or hide one.
    for (auto& module : modules_) module->RebuildView(GetRoot(), now);
    PlaceLinks();
}

// The last buttons close up where one of them is hidden.
void CHomeTop::PlaceLinks() {
    // With fewer buttons than slots the unsigned subtraction below would wrap round to a huge
    // index.
    if (buttons_.size() <= slots_.size()) return;
    size_t slot = 0;
    // Only as many buttons as there are slots are considered, counted from the end. With 10
    // buttons and 4 slots these are 6 to 9; if 7 is hidden, then 6, 8 and 9 take slots 0, 1 and 2,
    // and slot 3 stays empty.
    for (size_t i = buttons_.size() - slots_.size(); i < buttons_.size() && slot < slots_.size(); ++i) {
        if (buttons_[i]->isVisible()) buttons_[i]->setPosition(slots_[slot++]->getPosition());
    }
}

// --- Tutorials ---

namespace {

using namespace nsMenu::nsGlobal;

bool canDraw() {
    const tGachaDetailParam* draw = CGachaTrait::TaughtDraw(CGameTool::NowTime());
    // Without a draw to teach the lesson can't be held. Owning exactly the needed count of the
    // item is enough.
    return draw && CGameTool::MenuData::NumMergedItem(draw->useItem.str()) >= draw->useCount;
}

bool canFight() {
    const tStageParam* stage = tStageParam::Find("wrd010001", 2);
    // A stage that isn't found doesn't hold the lesson back. For a cost of 5, 4 points are too few
    // and 5 will do.
    return !stage || CGameTool::MenuData::NowAp() >= static_cast<int>(stage->cost);
}

bool canBreed() {
    // The lesson needs a free machine, at least one breeding left, and the taught alien not yet at
    // work as a parent.
    const tUserBreedMachine& machines = tUserBreedMachine::Instance();
    return !machines.IsFull() && CGameTool::MenuData::NowBreedCount() > 0 &&
           !machines.IsParent(CTutorialUtil::TaughtAlien());
}

// The guide says some texts, "NAME_00" and on, and then shows the way to a root screen. A lesson for which
// the player lacks something waits, and leaves him free to get it, until he comes home again.
struct Lesson {
    CTutorialUtil::eTutorialNo number;
    const char* text;
    int first, last;
    tRootType root;  // kRoots: none
    // Lessons that name no condition are always possible.
    bool (*isPossible)() = [] { return true; };
};

// Both text numbers are inclusive: 0 to 2 gives "Tutorial_Gacha_Start_00", "_01" and "_02", while
// 1 to 1 gives the single "Tutorial_Organization_01". A row with kRoots as its root points to no
// screen.
constexpr Lesson kLessons[] = {
    {CTutorialUtil::kFirstBattle, "Tutorial_OpeningBattle_Start", 0, 1, kQuest},
    {CTutorialUtil::kFirstGacha, "Tutorial_Gacha_Start", 0, 2, kGacha, canDraw},
    {CTutorialUtil::kOrganisation, "Tutorial_Organization", 1, 1, kChara},
    {CTutorialUtil::kSecondBattle, "Tutorial_SecondBattle_Start", 0, 0, kQuest, canFight},
    {CTutorialUtil::kFirstBreeding, "Tutorial_SecondBattle_End", 3, 3, kBreed, canBreed},
    {CTutorialUtil::kComplete, "Tutorial_HomeComplete", 0, 6, kRoots},
};

std::vector<std::string> textsOf(const Lesson& lesson) {
    std::vector<std::string> texts;
    for (int i = lesson.first; i <= lesson.last; ++i) {
        std::string key = FormatText("%s_%02d", lesson.text, i);
        texts.push_back(CStringTrait::Escape(tStringParam::Value(key.c_str())));
    }
    return texts;
}

}  // namespace

// Tries the lesson that matches the player's progress, then asks the modules for theirs. Progress
// is read anew for each row, so if it moves on during the loop, a later row can still match. The
// result tells Initialize whether to ignore its parameter.
bool CHomeTop::TryTutorial() {
    bool started = false;
    for (const Lesson& lesson : kLessons) {
        if (lesson.number != CTutorialUtil::CurrentProgress()) continue;
        // Holds the number of a lesson for which something is lacking, or 0. It is written before
        // CTutorialTrait::Try is called for that lesson.
        CMenuTemp::Instance().waitingLesson = lesson.isPossible() ? 0 : lesson.number;
        // The texts are passed as a function, so nothing is looked up or formatted unless it is
        // called. The lambdas can refer to the lesson because kLessons is static.
        auto texts = [&lesson] { return textsOf(lesson); };
        // The closing lesson has no screen to point at, so it passes no pointing function and ends
        // in FinishTutorials instead of a change of scene.
        if (lesson.root == kRoots) {
            if (!CTutorialTrait::Try(lesson.number, texts, nullptr, [this] { FinishTutorials(); })) continue;
            Orul10n::SDKUtils::trackEventTutorialComplete(tUserStatus::Instance().userId);
        } else {
            auto point = [&lesson](CForceOperationTutorial* tutorial, unsigned step) {
                tutorial->SetMessage(step, lesson.root);
            };
            auto go = [this, &lesson] {
                gPlaySE("se_001_decide");
                ReplaceScene(gGetRootSceneName(lesson.root));
            };
            if (!CTutorialTrait::Try(lesson.number, texts, point, go)) continue;
        }
        started = true;
    }
    // Unlike a logical or, this operator doesn't stop early: every module is asked even after
    // something has started.
    for (auto& module : modules_) started |= module->TryTutorial();
    if (started) recommender_->Reserve(0u);
    return started;
}

void CHomeTop::FinishTutorials() {
    // Each step is the callback of the one before, which fixes their order: first shake, second
    // shake, then the completion screen with the bonus schedule as its parameter.
    CTutorialTrait::Try(CTutorialUtil::kBreedShake1, [this] {
        CTutorialTrait::Try(CTutorialUtil::kBreedShake2, [this] {
            Ref* bonus =
                CNetParam::create(CLoginBonusScheduleParam::create(/*isTutorial=*/true, /*isPreview=*/false));
            // The visitor isn't accepted at once. The call is kept in pending_, and ReInitialize
            // runs it when the home is shown again.
            auto inviteVisitors = [this] { pending_ = [this] { Find<CHomeVisitor>()->Accept(); }; };
            PushScene("tutorialcomplete_t", true, CNetParam::create(bonus, inviteVisitors));
        });
    });
}

// --- The links ---

void CHomeTop::SetBadge(tKind kind, const char* name, const std::string& value) {
    TextBMFont* text = CAppUIUtil::GetText(byKind_[kind], name);
    if (!text) return;
    text->setString(value);
    // The parent is hidden, not just the text, so that the empty frame of the badge goes with it.
    // A count of 0 arrives here as an empty text.
    text->getParent()->setVisible(!value.empty());
}

// The button is used unchecked, so this is for kinds in byKind_, as the refreshers are. The
// locator is named after it, for example "button_mission@cursor".
void CHomeTop::Recommend(tKind kind, const char* key) {
    Button* button = byKind_[kind];
    Layout* locator = CHomeCommentary::QueryLocator(button, button->getName() + "@cursor");
    // The bar lies above the links: the arrow comes from below.
    locator->setPosition({button->getContentSize().width / 2, 0});
    locator->setRotation(180);
    recommender_->Accept(key, locator);
}

namespace {
// Constructed at static initialisation: it ties the name "menu_home" to this class for pushes by
// name.
const CSceneFactoryMethod kScene("menu_home", SceneOf<CHomeTop>);
}
