/*
 * Decides what follows a quest from the way it ended, the player's progress and the constants of
 * the master data. CQuestEnd asks these rules while it fills its queue, and asks about the shop
 * again at that step's turn. The prompts share two gates: a switch that also demands a finished
 * tutorial, and a count of cleared quests in rounds. Nothing is remembered here, so an answer
 * changes only with the data it reads.
 */
#include "game/menu/flow/quest_end_rules.h"

#include "game/app/base/text/text.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"
#include "game/menu/routes/twitter_login.h"

namespace nsSceneScheduler {
namespace {

// Matches with friends and recommended players lead back without ado.
bool isOwnGame(tQuestEnd end) {
    return end.type == tQuestEnd::kQuest || end.type == tQuestEnd::kColosseum || end.type == tQuestEnd::kRaid;
}

// Zero means off. `usually` is the fallback for the constant: the review prompt is off by it,
// Twitter and the offers are on.
bool isSwitchedOn(const char* constant, unsigned usually) {
    return tConstParam::Value(constant, usually) != 0 && CTutorialUtil::IsFinished();
}

// Quests cleared so far, in rounds of so many.
struct tRounds {
    // At least 1, since the length is a divisor.
    explicit tRounds(const char* constant)
        : cleared(tUserStatus::Instance().questClearCount),
          length(std::max(tConstParam::Value(constant, 1), 1u)) {}
    // With a length of 5, 10 cleared quests complete a round and 11 do not. Zero cleared quests
    // count as complete too.
    bool AreComplete() const { return cleared % length == 0; }

    unsigned cleared, length;
};

bool isReviewStage() {
    const tQuestGameData& quest = tQuestGameData::Instance();
    // The constant lists stage ids separated by semicolons; a stage counts only when its
    // first-clear reward is there.
    auto stages = CAppTool::split(tStringParam::Value("PromotionReviewStage"), ";");
    return quest.IsExistFirstClearReward() &&
           std::find(stages.begin(), stages.end(), quest.stageId) != stages.end();
}

// The mission for those who have rated the game. Who has done it is asked at another pace.
bool isReviewMissionDone() {
    auto mission = tUserMission::Instance().GetMissionData(0, 23);
    // A mission that does not exist counts as done, which also keeps the null pointer from being
    // used.
    return !mission || mission->IsCleared() || mission->IsRecived(mission->FindMissionParam(0));
}

}  // namespace

bool IsResult(tQuestEnd end) {
    if (!isOwnGame(end)) return false;
    if (end.route == tQuestEnd::kStory) return tQuestGameData::Instance().IsExistFirstClearReward();
    // A battle quest shows results only when won, the colosseum and raids also when lost.
    return end.route == tQuestEnd::kWon || end.type != tQuestEnd::kQuest;
}

bool IsTutorial(tQuestEnd end) { return isOwnGame(end) && end.route != tQuestEnd::kLost; }

bool IsShopInduction() { return CTutorialUtil::IsFinished() && !tShop::Instance().goodsDialogs.empty(); }

bool IsReview(tQuestEnd end) {
    if (!isSwitchedOn("isEnabledPromotion_Review", 0) || !IsTutorial(end)) return false;
    // These stages ask at once, even after a story; elsewhere it takes a win and a complete round.
    if (isReviewStage()) return true;
    bool isDone = isReviewMissionDone();
    return end.route == tQuestEnd::kWon && tRounds(isDone ? "ReviewPromotionInterval_MissionCompleted"
                                                          : "ReviewPromotionInterval_MissionIncomplete")
                                               .AreComplete();
}

bool IsTwitter(tQuestEnd end) {
    return isSwitchedOn("isEnabledPromotion_Twitter", 1) && CGameTool::Twitter::IsExecutable() &&
           isOwnGame(end) && end.route == tQuestEnd::kWon &&
           tRounds("TwitterPromotionInterval").AreComplete();
}

const char* TwitterPrompt() {
    tRounds rounds("TwitterPromotionInterval");
    // With an interval of 5, the 5th quest gives 1, odd, a tweet; the 10th gives 2, even, an
    // invitation.
    bool isOdd = rounds.cleared / rounds.length % 2;
    return isOdd ? "menu_promotion_twitter_tweet" : "menu_promotion_twitter_invite";
}

bool IsTapjoy(tQuestEnd end) {
    return isSwitchedOn("isEnabledPromotion_Tapjoy", 1) && isOwnGame(end) && end.route != tQuestEnd::kStory;
}

std::vector<CGameTool::nTapjoyPlacementID> OffersAfter(tQuestEnd end) {
    // Stories are kept out by `IsTapjoy`, so what remains below is a lost game.
    if (end.route == tQuestEnd::kWon) return {CGameTool::kOfferQuestWin};
    return {CGameTool::kOfferVideoQuestLose, CGameTool::kOfferQuestLose};
}

const tRaidBossData* SearchNewRaidBoss(const Records<tRaidMyStageData>& stages, unsigned known, Time now) {
    // Only the first stage is looked at. The answer points into `stages` and is valid only as long
    // as that record.
    if (stages.empty()) return nullptr;
    const tRaidBossData& boss = stages[0]->boss;
    return boss.popTime != known && CRaidTrait::IsRaidBoss(boss, now) ? &boss : nullptr;
}

}  // namespace nsSceneScheduler
