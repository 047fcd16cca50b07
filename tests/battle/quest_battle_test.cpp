// A quest's battle, from the start request to the results.
#include <gmock/gmock.h>

#include "engine/scene/engine.h"
#include "game/app/base/flow/background.h"
#include "game/app/base/time/speed.h"
#include "game/app/scene/fade.h"
#include "game/app/script/lua.h"
#include "game/battle/rules/geometry.h"
#include "game/data/rules/chara/battle_data.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/user/status.h"
#include "tests/battle/played_battle.h"

namespace {

using nsBattle::nsUtility::gAbsoluteCenter;
using testing::HasSubstr;

// Fights quests from the start request to the results, and checks rewards, menus, continuing, lost
// connections and scripts that fail. Most tests start a stage through the server, wait for a wave
// to reach its fight and then fell one side or let the fight run at high speed. The outcome is
// read from the shared quest data and from the requests that the server has kept. What belongs to
// the battle itself must be read before its end, because `battle()` is null afterwards.
constexpr const char *kTwoWaves = "stg01000103", *kWithBoss = "stg01000106", *kNotCleared = "stg01000203";
constexpr const char* kGold = "itm0003";

class QuestBattle : public PlayedBattle {
protected:
    // Stops at the question whether to continue, with the wave lost and the menu open. The caller
    // has to answer it.
    void lose() {
        startQuest(kTwoWaves);
        waitForFight();
        fell(kParty);
        waitForScene("battle_menu_continue");
    }
    // It has a special attack when half of its hit points are gone.
    Fighter* woundBoss() {
        startQuest("stg02000201");
        waitForFight();
        Fighter* boss = fighters(CRoster::kActive | CRoster::kBosses).at(0);
        // Taken off automatic fighting, so that the party does not finish the boss before its
        // special attack.
        for (Fighter* member : fighters(kParty)) member->ManualMode();
        // The extra point brings the boss below half for odd and even values alike: of 1000 it
        // keeps 499, of 1001 it keeps 500.
        wound(boss, boss->HitPoint() / 2 + 1);
        hurry();
        return boss;
    }
    // The frames before it are long ones.
    void provokeCutIn() {
        woundBoss();
        auto hasBegun = [] { return CAppSpeed::IsPause(CAppSpeed::kBattleWindow); };
        // Steps the engine directly and stops at the first frame of the cut-in, so the caller
        // still has nearly the whole of it ahead. It gives up after 200 steps of 0.05, ten seconds
        // of game time.
        for (int i = 0; i < 200 && !hasBegun(); ++i) Engine::get().advance(0.05f);
        ASSERT_TRUE(hasBegun());
    }
    void retire() {
        tap("btl_button_menu");
        confirmRetiring();
    }
    // Expects the battle menu to be open already. Both menus call their button `button_1`, so the
    // second tap must wait for the second menu, or it would hit the first again.
    void confirmRetiring() {
        tap("button_1");
        waitForScene("battle_menu_retire");
        tap("button_1");
        waitForEnd();
    }
};

TEST_F(QuestBattle, VictoryPaysWhatWasPickedUpAndOpensTheNextStage) {
    // Read before the start, which already takes stamina.
    int gold = owned(kGold), stamina = onServer()["status"]["st"].Int();
    uint32_t exp = tUserStatus::Instance().exp;
    startQuest(kNotCleared);
    // The stage costs 4. From 10 on the server, say, it would be 10 + 2 - 4 = 8.
    EXPECT_EQ(tUserStatus::Instance().stamina, stamina + 2 - 4);  // two have come back since
    waitForFight();
    hurry();
    waitForState(CWave::kSucceed);
    // The header goes away with the battle, so its counters are read here, when the wave is
    // decided but the battle still stands.
    int pickedUp = battle()->Header()->Gold(), pieces = battle()->Header()->Item();
    waitForEnd();

    EXPECT_EQ(quest().battleValue, tQuestGameData::Won);
    EXPECT_EQ(quest().gold, pickedUp + tStageParam::Find(kNotCleared)->gold);
    EXPECT_EQ(owned(kGold), gold + quest().gold);
    int dropped = 0;
    // Counts just the rewards that were dropped in the fight; the two for the first victory carry
    // another value and are checked on their own.
    for (const tRewardData& reward : quest().rewards)
        dropped += reward.rtValue == 0 && reward.type == 0 ? reward.num : 0;
    EXPECT_EQ(dropped, pieces);
    EXPECT_EQ(std::ranges::count(quest().rewards, 2, &tRewardData::rtValue), 2);  // for the first time
    EXPECT_EQ(tUserStatus::Instance().exp, exp + tStageParam::Find(kNotCleared)->exp);
    // Guards the index in the next line: a value of 0, as after the battle without enemies, would
    // reach before the first entry.
    ASSERT_THAT(quest().moveValue, testing::AnyOf(1, 2, 3));
    // Half as much again, in whole numbers: 100 would give 150, and 25 would give 37.
    EXPECT_EQ(quest().extraExp.at(quest().moveValue - 1), tStageParam::Find(kNotCleared)->charaExp * 3 / 2);
    EXPECT_THAT((std::array{quest().score1, quest().score2, quest().score3}), testing::Each(1));
    EXPECT_TRUE(CGameTool::Quest::IsClear(kNotCleared));
    EXPECT_TRUE(CGameTool::Quest::IsOpenedStage(kBegin, "stg01000204"));
    EXPECT_FALSE(CGameTool::BattleData::IsBattle());
}

TEST_F(QuestBattle, DefeatIsGivenUpOnlyAfterASecondQuestion) {
    int gold = owned(kGold);
    lose();
    picture("continue");
    tap("button_2");
    waitForScene("battle_menu_giveup");
    picture("giveup");
    // Going back from the second question returns to the first, and going back from the first asks
    // the second again. Neither ends the battle; that takes `button_1`.
    back();
    waitForScene("battle_menu_continue");
    back();
    waitForScene("battle_menu_giveup");
    tap("button_1");
    waitForEnd();
    EXPECT_EQ(server.timesAsked("questend/failure"), 1);
    EXPECT_EQ(quest().battleValue, tQuestGameData::Lost);
    EXPECT_EQ(owned(kGold), gold);
}

TEST_F(QuestBattle, ContinuingCostsAGemAndTheStarForNoLoss) {
    // Taken before the battle, to compare with the menu's number and with what is left after
    // continuing.
    int gems = CGameTool::MenuData::NumGem();
    change(R"({"quest": {"ql": {"wrd010001": {"c1": "0"}}}})");
    lose();
    EXPECT_EQ(text("txt_stone_num"), std::to_string(gems));
    tap("button_1");
    waitForState(CWave::kRevive);
    wait(0.7f);
    picture("revival");
    // Still wave 0: continuing revives the party where it fell and does not begin the quest again.
    waitForFight();
    EXPECT_EQ(CGameTool::MenuData::NumGem(), gems - 1);
    ASSERT_EQ(fighters(kParty).size(), 3);
    for (Fighter* member : fighters(kParty)) EXPECT_EQ(member->HitPoint(), member->HitPointMax());

    hurry();
    waitForEnd();
    EXPECT_EQ(quest().battleValue, tQuestGameData::Won);
    // A victory without losses has 1 here, as the first test shows. Continuing forfeits it even
    // though the quest is won.
    EXPECT_EQ(quest().score2, 0);
}

TEST_F(QuestBattle, ContinueThatIsRefusedLeavesThePartyDown) {
    lose();
    server.refuse("questcontinue");
    tap("button_1");
    giveUp();
    waitForScene("battle_menu_continue");
    // Gives a late revival time to show itself, before the menu and the lost state are checked.
    wait(0.2f);
    EXPECT_EQ(scene(), "battle_menu_continue");
    EXPECT_EQ(battle()->Wave()->State(), CWave::kLose);
}

TEST_F(QuestBattle, WithoutGemsContinuingLeadsToTheShop) {
    setItem("itm0001", 0);
    setItem("itm0002", 0);
    lose();
    tap("button_1");
    waitForScene("menu_shopgemshortage");
    // The shortage is noticed in the game, before a request to continue is sent.
    EXPECT_EQ(server.timesAsked("questcontinue"), 0);
}

TEST_F(QuestBattle, MenuHoldsTheFightStillUntilThePlayerRetires) {
    startQuest(kTwoWaves);
    wait(1);
    back();  // not while the wave begins
    waitForFight();
    EXPECT_EQ(scene(), "battle");
    back();
    waitForScene("battle_menu_top");
    picture("menu");
    // The first of two waves; the menu counts from 1, while `Current()` counts from 0.
    EXPECT_EQ(text("txt_num_1") + "/" + text("txt_num_2"), "1/2");
    float clock = battle()->Clock();
    tap("button_3");
    tap("button_8");
    picture("settings");
    back();
    waitForScene("battle_menu_top");
    // Neither the menu nor the settings opened from it may let time pass, so the values must be
    // exactly equal.
    EXPECT_EQ(battle()->Clock(), clock);
    back();
    wait(0.2f);
    EXPECT_GT(battle()->Clock(), clock);
    EXPECT_FALSE(sees("btl_img_zok"));

    retire();
    EXPECT_EQ(server.timesAsked("questend/failure"), 1);
    // Asked without a particular kind of pause: nothing may be left paused after the battle, or
    // the next scenes would stand still.
    EXPECT_FALSE(CAppSpeed::IsPause());
}

TEST_F(QuestBattle, MenuThatOpensIntoTheFadeBetweenTwoWavesGivesWay) {
    startQuest(kTwoWaves);
    waitForFight();
    fell(kEnemies);
    // The menu has to open inside the fade, so the test waits for exactly this moment.
    waitUntil("the fade", [] { return CFadeST::mpInstance->IsFadeOut(); });
    open("battle_menu_top");  // by a finger that came down before
    // If the menu stayed open it would hold the fight, and this wait would run out.
    waitForFight(1);
    EXPECT_EQ(scene(), "battle");
}

TEST_F(QuestBattle, ResultThatGetsLostIsSentAgain) {
    startQuest("stg02000201");
    waitForFight();
    // Broken only after the start request has gone through, so that the result is what gets lost.
    server.breakDown("questend/success");
    fell(kEnemies);
    waitFor("button_1");
    ASSERT_EQ(scene(), "battle_normal_success_t");
    std::string first = lastRequest("questend/success");
    // Mended before the tap, because the tap sends the result again.
    server.mend("questend/success");
    tap("button_1");
    waitForEnd();
    EXPECT_EQ(server.timesAsked("questend/success"), 2);
    // The second report must say the same as the first, or the player could be paid differently.
    // `lastRequest` leaves out the fields that all requests share.
    EXPECT_EQ(lastRequest("questend/success"), first);
    EXPECT_GT(quest().gold, 0);
}

TEST_F(QuestBattle, HelperLandsInItsTimeAndIsNamedInTheReport) {
    startQuest(kTwoWaves);
    waitForFight();
    // With both sides off automatic fighting, the wave is not decided before the helper comes.
    for (Fighter* fighter : fighters(kParty | kEnemies)) fighter->ManualMode();
    hurry();
    waitForState(CWave::kArrive);
    wait(0.3f);
    picture("helper");
    waitForFight();
    ASSERT_EQ(fighters(kParty).size(), 4);
    Fighter* helper = fighters(kParty).back();
    // The helper was not there when the others were set to manual, so it still fights by itself.
    EXPECT_TRUE(helper->isVisible() && helper->IsAutoMode());
    EXPECT_EQ(helper->HitPoint(), helper->HitPointMax());
    EXPECT_EQ(count("btl_mark_ally"), 1);
    helper->ManualMode();
    tapAt(gAbsoluteCenter(helper));
    wait(0.2f);
    EXPECT_EQ(text("btl_helper_name"), helper->User());
    picture("status");

    // Taken while the battle lasts, to be looked for in the report that retiring sends.
    std::string id = quest().failureHelpers.at(0)->userId;
    retire();
    EXPECT_THAT(lastRequest("questend/failure"), HasSubstr(R"("hp":")" + id));
}

TEST_F(QuestBattle, GuideBreaksOffItsChatterForTheVictory) {
    startQuest("stg02000201");
    waitForFight();
    fell(kEnemies);
    waitForState(CWave::kSucceed);
    wait(0.5f);
    EXPECT_EQ(text("txt_zmr_msg"), "We have won!");
}

TEST_F(QuestBattle, SameSeedsSameBattle) {
    auto course = [&] {
        // Sets the quest directly instead of asking the server, as the course is played twice.
        // `enter` seeds both random generators anew each time.
        quest().stageId = kNotCleared;
        quest().worldId = "wrd010002";
        enter("battle");
        waitForFight();
        hurry();
        wait(2);
        std::vector<std::tuple<int, float, float>> seen;
        for (Fighter* fighter : fighters(CRoster::kPresent | CRoster::kEverybody))
            seen.emplace_back(fighter->HitPoint(), fighter->getPositionX(), fighter->getPositionY());
        // Closes the battle, so that the second course starts with a new one instead of the first
        // one's remains.
        CSceneManager::_PopStable(nullptr, true);
        frames(2);
        return seen;
    };
    auto first = course();
    // Two empty lists would be equal too; this makes sure that there was something to compare.
    EXPECT_GE(first.size(), 6);
    EXPECT_EQ(course(), first);
}

TEST_F(QuestBattle, EmptyDeckSlotsAndAWaveWithoutEnemiesAreNoLoss) {
    auto* stage = const_cast<tStageParam*>(tStageParam::Find(kTwoWaves));
    // Both waves of the stage get an id that leads to no enemies. The entry is changed in the
    // stage table itself, so this must come before the start.
    stage->waveId1[0] = stage->waveId1[1] = "wav_unknown";
    startQuest(kTwoWaves, "battle", /*deck=*/2);
    waitForEnd();
    EXPECT_EQ(quest().battleValue, tQuestGameData::Won);
    // The deck has one fighter, and its empty slots are not counted as having played.
    EXPECT_EQ(quest().playCount, 1);
    EXPECT_TRUE(quest().autoFlag);
    EXPECT_EQ(quest().moveValue, 0);
}

TEST_F(QuestBattle, CutInHoldsTheOthersStillAndOutlastsTheBackground) {
    provokeCutIn();
    // One of the small enemies serves as witness: it must stand at exactly the same place ten
    // frames later.
    Fighter* other = fighters(CRoster::kActive | CRoster::kSmallEnemies).at(0);
    Vec2 place = other->getPosition();
    frames(3);
    picture("cut-in");
    frames(7);
    EXPECT_TRUE(CAppSpeed::IsPause(CAppSpeed::kBattleWindow)) << "it takes its time";
    EXPECT_EQ(other->getPosition(), place);
    // The app leaves and returns in the middle of the cut-in. The pause must still be lifted
    // afterwards, and the menu must still work, which retiring shows.
    CAppDelegateST::mpInstance->applicationDidEnterBackground();
    frames(3);
    CAppDelegateST::mpInstance->applicationWillEnterForeground();
    waitUntil("the fight to go on", [] { return !CAppSpeed::IsPause(); });
    retire();
}

// Retiring is not always a way out: the tutorial has no menu, and neither has a wave that is decided.
TEST_F(QuestBattle, FightGoesOnWithoutASpecialAttackWhoseScriptHasFailed) {
    mayMiss("script: *");
    // The wave's `begin` calls what no special attack has.
    CAppLua::SetFixNameFunc([](const std::string& name) {
        return name.starts_with("lua/chara_sp/") ? "lua/battle_wave_single.lua" : name;
    });
    Fighter* boss = woundBoss();
    bool hasTried = false;
    boss->SetSpecialAttackListener([&](auto&) { hasTried = true; });
    // The listener tells when the attack was tried. Waiting for a pause instead could miss it, as
    // the failed script may never hold one.
    waitUntil("the special attack", [&] { return hasTried; });
    frames(3);
    EXPECT_FALSE(CAppSpeed::IsPause());
    EXPECT_FALSE(boss->IsTriggeringSpecialAttack());  // nothing could harm it
    // The boss falls with the others, which proves that the failed attack has not left it beyond
    // harm.
    fell(kEnemies);
    waitForEnd();
    EXPECT_EQ(quest().battleValue, tQuestGameData::Won);
}

TEST_F(QuestBattle, PlayerCanRetireDuringACutIn) {
    provokeCutIn();
    back();
    waitForScene("battle_menu_top");
    // Opening the menu must not end the pause that belongs to the cut-in.
    EXPECT_TRUE(CAppSpeed::IsPause(CAppSpeed::kBattleWindow));
    // `back` has opened the menu already, so only the confirming half of `retire` is needed.
    confirmRetiring();
}

TEST_F(QuestBattle, MissingScriptsLeaveTheWaveAtItsBeginning) {
    mayMiss("*");
    // Every script name leads to a file that is not there, so nothing can move the wave on to its
    // fight, and the clock stays at 0.
    CAppLua::SetFixNameFunc([](const std::string&) { return "lua/none.lua"; });
    startQuest(kTwoWaves);
    wait(1);
    EXPECT_EQ(battle()->Wave()->State(), CWave::kBegin);
    EXPECT_EQ(battle()->Clock(), 0);
}

// Saves a picture of each moment, when there is a folder for them.
TEST_F(QuestBattle, BossStageFromTheLandingToTheVictory) {
    change(R"({"dck": {"dl": [{"s1": 7, "s2": 9, "s3": 8}]}})");
    startQuest(kWithBoss);
    int shot = 0;
    auto film = [&](int pictures, float every) {
        for (int i = 0; i < pictures; ++i) {
            wait(every);
            // Numbers start at 100 so that the names sort in the order of time. The 18 pictures
            // become 100 to 117.
            picture(std::to_string(100 + shot++));
        }
    };
    film(4, 0.9f);
    waitForFight();
    film(5, 1.2f);
    hurry();
    waitUntil("the boss", [&] { return battle()->Wave()->Current() == 2; });
    film(1, 0.3f);
    waitUntil("a cut-in", [] { return CAppSpeed::IsPause(CAppSpeed::kBattleWindow); });
    film(5, 0.2f);
    // The states are waited for in the order they come: a wait that began after its state had
    // passed would never end.
    waitForState(CWave::kWin);
    film(1, 0.3f);
    waitForState(CWave::kSucceed);
    film(2, 0.25f);
    waitForEnd();
    EXPECT_EQ(quest().battleValue, tQuestGameData::Won);
}

// --- The balance of the sample stages ---

TEST_F(QuestBattle, LastStageIsTooMuchForTheFirstDeck) {
    quest().stageId = "stg01000304";
    quest().worldId = "wrd010003";
    enter("battle");
    waitForFight();
    hurry();
    // A whole quest is fought here without help, which can take longer than the usual patience of
    // 30.
    patience = 90;
    waitForScene("battle_menu_continue");
    EXPECT_EQ(battle()->Wave()->Current(), 2);
}

class NewPlayersBattle : public PlayedBattle {
protected:
    NewPlayersBattle() : PlayedBattle("new") {}
};

TEST_F(NewPlayersBattle, FirstStagesAreWonWithinAMinute) {
    // The order matters: the second stage is refused to a new player until the first is won.
    for (const char* stage : {"stg01000101", "stg01000102"}) {
        startQuest(stage);
        waitForFight();
        hurry();
        waitForEnd();
        EXPECT_EQ(quest().battleValue, tQuestGameData::Won) << stage;
        EXPECT_LT(quest().spCount, 45'000) << stage;
        // Goes back to the background scene, where the next `startQuest` begins, and clears the
        // results away.
        CSceneManager::_PopRepeatStable("glbg", nullptr, true);
        frames(2);
    }
}

TEST_F(NewPlayersBattle, StageThatIsNotOpenIsRefused) {
    quest().stageId = "stg01000102";
    EXPECT_NE(request(7), 0);
    EXPECT_NE(request(8), 0);  // and so is a victory without a battle
    // Stamina is unchanged, so a refused request costs the player nothing.
    EXPECT_EQ(onServer()["status"]["st"].Int(), 20);
}

}  // namespace
