/*
 * Puts the errands that are due in front of a change of screen: a new day's log-in with its bonus,
 * an edited deck, an offer. `BuildProcesses` collects them as steps, `PushScene` adds the
 * destination as the last one, and a runner scene without content carries them out in order. What
 * is due is decided when the list is built, not when a step's turn comes. `askedAt` links the
 * log-in step with the window that sends the player home on a new day.
 */
#include "game/menu/flow/pending_requests.h"

#include "game/app/base/flow/step_queue.h"
#include "game/data/lists/deck_util.h"
#include "game/data/rules/login_day.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"
#include "game/menu/routes/offers.h"
#include "game/menu/routes/params/gacha/login_bonus_schedule.h"
#include "game/menu/routes/params/title/offer_prompt.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"

using CGameTool::MenuData::UseCharaDeck;

namespace nsCommunicationNeedsObserver {

namespace {

constexpr const char* kMenuBar = "glmenu";

// What is offered on the way to a root screen.
constexpr struct {
    const char* scene;
    CGameTool::nTapjoyPlacementID placement;
} kOffers[] = {
    {"menu_home", CGameTool::kOfferHome},        {"menu_quest_top", CGameTool::kOfferQuest},
    {"menu_breed_main", CGameTool::kOfferBreed}, {"menu_gacha", CGameTool::kOfferGacha},
    {"menu_shop", CGameTool::kOfferShop},
};

// During the tutorial no day counts as new, so neither the log-in steps nor the window come up.
bool isNewDay() {
    const tUserStatus& status = tUserStatus::Instance();
    return CTutorialUtil::IsFinished() && status.IsNeedReLogin(status.lastLoginTime);
}

// When a new day's log-in was last asked for on the way to a screen.
Time askedAt = 0;

void run(Steps steps) {
    CSceneManager::SafePopPush(kMenuBar, "menu_processproxyexector", CInitParam::create(std::move(steps)),
                               true);
}

}  // namespace

Steps BuildProcesses(const std::string& name) {
    Steps steps;
    if (isNewDay()) {
        steps.push_back([] {
            // Noted when the step runs, not when the list is built, so `CNewDayWindow` goes quiet
            // only once the log-in is really asked for.
            askedAt = CGameTool::NowTime();
            CSceneManager::SafePush("chara_login_t");
        });
        steps.push_back([] {
            CGameTool::Scene::Push<nsScreen::CLoginBonusScheduler>(
                nullptr, CLoginBonusScheduleParam::create(/*isTutorial=*/true, /*isPreview=*/false));
        });
    }
    if (tUserDeck::Instance().isDeckChanged) {
        // The log-in's answer brings the decks, and which of them fights, as the server has them.
        steps.push_back([edited = tUserDeck::Instance().decks, chosen = UseCharaDeck()] {
            tUserDeck::Instance().decks = edited;
            UseCharaDeck(chosen);
            CSceneManager::SafePush("update_deck_t", CNetParam::create(nullptr, CCharaDeckUtil::OnDecksSent));
        });
    }
    for (auto& offer : kOffers) {
        // Each scene stands in the table once, so a destination brings one offer at most.
        if (name != offer.scene || !CTutorialUtil::IsFinished()) continue;
        if (!CGameTool::IsTapjoyPlacementReady(offer.placement)) continue;
        steps.push_back([placement = offer.placement] {
            CSceneManager::SafePush("menu_promotion_tapjoy", COfferPromptParam::create(placement, true));
        });
    }
    return steps;
}

void PushScene(const std::string& name) {
    Steps steps = BuildProcesses(name);
    // On a new day, with an edited deck and an offer ready for "menu_shop", this is the fifth
    // step: log-in, bonus, deck and offer come before it.
    steps.push_back([name] { CSceneManager::SafePopPush(kMenuBar, name, nullptr, true); });
    run(std::move(steps));
}

void PushScene(std::function<void()> function) {
    Steps steps = BuildProcesses("");
    steps.push_back(std::move(function));
    run(std::move(steps));
}

CNewDayWindow* CNewDayWindow::create() {
    auto* window = makeRef<CNewDayWindow>();
    // The way home goes through `PushScene`, which puts the log-in steps in front of it.
    window->TouchReleaseCallback(WithSound(Se::Decide, [] { PushScene("menu_home"); }));
    window->scheduleUpdate();
    // Called by hand so that the touch state is right before the first frame.
    window->update(0);
    return window;
}

// Asks every frame, so the window starts to take touches when the day changes while a screen is
// open, and stops once the log-in has been asked for on the same log-in day.
void CNewDayWindow::update(float) { IsTouch(isNewDay() && !CGameTool::IsLoginSameDay(askedAt)); }

CInitParam* CInitParam::create(Steps steps) {
    auto* param = makeRef<CInitParam>();
    param->steps_ = std::move(steps);
    return param;
}

CProcessProxyExector* CProcessProxyExector::create(Ref* param) {
    auto* runner = makeRef<CProcessProxyExector>();
    runner->initWithParam(dynamic_cast<CInitParam*>(param));
    return runner;
}

bool CProcessProxyExector::initWithParam(CInitParam* param) {
    // Without a param of the right type the runner gets no layout and no update, so it runs
    // nothing.
    if (!param) return false;
    InitializeEmptyLayout();
    TouchMask(true);
    steps_ = param->Processes();
    // Calling an empty `std::function` throws, so empty steps, such as a null function given to
    // `PushScene`, are dropped here.
    std::erase_if(steps_, [](auto& step) { return !step; });
    scheduleUpdate();
    return true;
}

void CProcessProxyExector::update(float) {
    // One step for each time the update is scheduled. Left on, it would start the next step a
    // frame later, while the scene opened by this one is still in front.
    unscheduleUpdate();
    if (!steps_.empty()) takeFront(steps_)();
}

namespace {
const CSceneFactoryMethod kScene("menu_processproxyexector",
                                 ISceneFactoryMethod<TScreenScene<CProcessProxyExector>>);
}

}  // namespace nsCommunicationNeedsObserver
