// After a battle or a story: results, a raid boss that has appeared, tutorials, advertisements; then back to
// where the quest was entered from.
#include "game/app/scene/fade.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/flow/quest_end_rules.h"
#include "game/menu/flow/scene_scheduler.h"
#include "game/menu/routes/menu_events.h"
#include "game/menu/routes/offers.h"
#include "game/menu/routes/params/home/home_top.h"
#include "game/menu/routes/params/title/due_tutorial.h"
#include "game/menu/routes/params/title/offer_prompt.h"
#include "game/menu/routes/raid_scene.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/cleanup.h"

namespace nsSceneScheduler {
namespace {

// Matches with friends and recommended players both come back here and differ only in the kind.
// The user id is read when the way back is taken, not when the quest ends.
void toHome(CHomeParam::tKind kind) {
    auto* param = CHomeParam::Create(kind, tFriend::Instance().sendUserId);
    CGameTool::Scene::PopPush<nsScreen::CHomeTop>(nullptr, param);
}

void toOrigin(tQuestEnd end) {
    // Story and battle quests share one type and part by route; the other types ignore the route.
    // A new type needs a case of its own, or goBack fades out and opens nothing.
    switch (end.type) {
        case tQuestEnd::kQuest:
            return end.route == tQuestEnd::kStory ? CGameTool::Quest::StoryQuestEnd()
                                                  : CGameTool::Quest::BattleQuestEnd();
        case tQuestEnd::kColosseum:
            return CGameTool::Scene::PopPush<nsScreen::CColosseumScheduler>(nullptr);
        case tQuestEnd::kFriendMatch:
            return toHome(CHomeParam::kFriendList);
        case tQuestEnd::kRecommendMatch:
            return toHome(CHomeParam::kProfile);
        case tQuestEnd::kRaid:
            return CRaidScene::PopPush<nsScreen::CRaidTop>(nullptr, true);
    }
}

void goBack(tQuestEnd end) {
    // The bar and the new scene change in the callback of the fade, so `end` is captured by value
    // and does not depend on this call. The bar may not exist, hence the test.
    gFadeOut([end] {
        if (auto* bars = CGlobalMenuManager::pInstance())
            bars->RequestVisible(/*show=*/true, /*animate=*/false);
        toOrigin(end);
    });
}

}  // namespace

// Queues its decisions once, in `initWithParam`, and leaves the pace to CSceneScheduler. A
// decision here adds at most one main step, after which the schedule waits for the player's
// return. The order of the Add calls is therefore the order of the screens, and the listener set
// last leads away.
class CQuestEnd : public CSceneScheduler {
public:
    static CQuestEnd* create(Ref* param) {
        auto* scheduler = makeRef<CQuestEnd>();
        if (auto* end = CQuestEndParam::Of(param)) scheduler->initWithParam(*end);
        return scheduler;
    }
    void initWithParam(tQuestEnd end);

    // Wherever the player goes from here, what he has been told is not told again after the next quest.
    void onExit() override {
        tQuestGameData::Instance().rewards.clear();
        tQuestGameData::Instance().failureHelpers.clear();
        tFriend::Instance().bondGains.clear();
        tColosseumData::Instance().total = 0;
    }

protected:
    // Called from `init`, which does not know how the quest ended; `initWithParam` queues the
    // decisions instead.
    void InitializeCheckState() override {}

private:
    void AddRaidBoss(const tRaidBossData& boss);
    void AddTutorials();
    void AddPrompts(tQuestEnd end);

    // A decision that opens one screen.
    void Add(Step open) {
        // The screen is queued only when the decision's turn comes. Put straight into the main
        // steps, several screens would open in successive frames without waiting for the player.
        AddCheck([this, open = std::move(open)] { AddMain(open); });
    }
    // Keeps only the pointer until the step runs, so the name must be a literal or live as long.
    void AddPush(const char* scene) {
        Add([scene] { CSceneManager::SafePush(scene); });
    }
    void Darken();
};

void CQuestEnd::initWithParam(tQuestEnd end) {
    CleanupUnUsedTextureResource();
    if (IsResult(end)) AddPush("menu_resulttop");

    unsigned knownBoss = CMenuTemp::Instance().RaidBossPopNumber();
    const tRaidData& raid = tRaidData::Instance();
    auto* boss = SearchNewRaidBoss(raid.myStages, knownBoss, CGameTool::NowTime());
    // One that the player has seen and left waiting does not appear again after every other battle.
    if (boss && static_cast<int>(boss->popTime) != raid.newBossPop) return AddRaidBoss(*boss);

    if (IsTutorial(end)) AddTutorials();
    AddPrompts(end);
    SetFinishedListener([end] { goBack(end); });
}

void CQuestEnd::AddRaidBoss(const tRaidBossData& boss) {
    // Captures a copy, because `boss` refers into the raid data and the step runs only after the
    // results.
    Add([boss] { CRaidScene::PushBossAppearance(boss); });
    SetFinishedListener([] { CRaidScene::PopPush<nsScreen::CRaidTop>(nullptr, true); });
    tRaidData::Instance().newBossPop = boss.popTime;
}

void CQuestEnd::AddTutorials() {
    // Need is judged now, not when the turn comes. If both are due, both are queued, food first.
    for (auto number : {CTutorialUtil::kAlienFood, CTutorialUtil::kAlienTraining}) {
        if (!CTutorialUtil::IsNeedTutorial(number)) continue;
        Add([number] {
            CSceneManager::SafePush("menu_root_scheduler_questend_tutorial",
                                    CDueTutorialParam::create(number));
        });
    }
}

void CQuestEnd::AddPrompts(tQuestEnd end) {
    // Decided before the results open, while the shop goods and the readiness of offers are asked
    // at their turn. After a lost battle with offers switched on, the queue is: darken, shop,
    // video offer, other offer.
    bool review = IsReview(end), twitter = IsTwitter(end), offers = IsTapjoy(end);
    if (review || twitter || offers) Add([this] { Darken(); });
    // If this adds no main step, the scheduler stays with its decisions and takes the next one in
    // a later frame.
    AddCheck([this, end] {
        if (!IsShopInduction()) return;  // the goods may be over by the end of the results
        auto onToShop = [end] {
            // Only battle quests need this call; for stories and the other types the callback does
            // nothing.
            if (end.type == tQuestEnd::kQuest && end.route != tQuestEnd::kStory)
                CGameTool::MenuData::BattleEnd();
        };
        AddMain([onToShop] { CGameTool::ShopInduction::PushShopInductionScene(onToShop, nullptr); });
    });
    if (review) AddPush("menu_promotion_review");
    if (twitter) AddPush(TwitterPrompt());
    if (!offers) return;
    // Each offer has a decision of its own, so one that is not ready does not hold back the next.
    for (auto offer : OffersAfter(end)) {
        AddCheck([this, offer] {
            if (!CGameTool::IsTapjoyPlacementReady(offer)) return;  // it may arrive during the results
            AddMain([offer] {
                CSceneManager::SafePush("menu_promotion_tapjoy", COfferPromptParam::create(offer, true));
            });
        });
    }
}

// The prompts stand before a dark background, not before the end of the battle.
void CQuestEnd::Darken() {
    CSceneManager::SetSceneVisible("scenescheduler_questend", true);
    // Added beside this node at depth -1, so it lies beneath the scheduler's own node.
    if (getParent()) getParent()->addChild(CColorModalWindow::create(), -1);
    CSceneManager::SafePush("dummyscene");
}

namespace {
// The name must match the one that `Darken` makes visible.
const CSceneFactoryMethod kScene("scenescheduler_questend",
                                 ISceneFactoryMethod<TSceneSchedulerScene<CQuestEnd>>);
}

}  // namespace nsSceneScheduler
