// Battles against rivals and the tutorial's, each from a prepared player and with prepared replies.
#include <gmock/gmock.h>

#include "game/app/base/time/speed.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/rules/status.h"
#include "game/battle/script/settings.h"
#include "game/data/rules/chara/battle_data.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/status.h"
#include "game/menu/tutorial/tutorial_widget.h"
#include "tests/battle/played_battle.h"

namespace {

using nsBattle::CStatus;
using nsBattle::nsScript::CSettings;
using nsBattle::nsUtility::gAbsoluteLocation;
using testing::HasSubstr;

// Plays rival battles and the tutorial in the running game, and checks what stands on the field
// and what is kept at the end. A test fills the shared quest data and the server's replies first,
// then opens the battle scene, which works from them. Parties that were added become waves in the
// order of adding, counted from 0. From there the test waits for a wave's fight, decides it by
// felling one side, and waits until the battle has gone. The tutorial's fixture adds lessons that
// stop the clock until they are tapped away.
class RivalBattle : public PlayedBattle {
protected:
    static void addParty(const std::string& name, std::initializer_list<const char*> charas) {
        tRivalData& party = quest().rivals.emplace_back();
        party.name = name;
        party.spaceshipId = "shi0002";
        party.profileImage = 2;
        for (const char* id : charas) party.charas.push_back({.charaId = id, .level = 5});
    }
    // Each is seen at its place, which lies inside the field.
    void expectRivalsInPlace(size_t count) {
        auto rivals = fighters(kEnemies);
        // A failed ASSERT leaves just this helper, and the calling test runs on. Without a battle
        // the list is empty, so a wrong count shows up here.
        ASSERT_EQ(rivals.size(), count);
        // The place moves on by one per rival, inside the call to Location, so the list has to
        // come in the order of the places. The place also depends on the rival's attack range,
        // hence the lookup for each fighter.
        for (int place = CSettings::RIVAL1; Fighter * rival : rivals) {
            EXPECT_TRUE(rival->isVisible());
            EXPECT_LT(
                gAbsoluteLocation(rival).distance(CSettings::Location(place++, rival->Param().AttackRange())),
                40);
        }
    }
};

TEST_F(RivalBattle, ChallengeHasAWaveForEachParty) {
    server.reply("challengeend/success", "{}");
    change(R"({"ufc": {"f0": "2"}})");
    quest().challengeId = "evc00002";
    addParty("Mira", {"cha0003", "cha0019", "cha0046"});
    // Two parties make two waves: three rivals in wave 0, then two in wave 1.
    addParty("Ada", {"cha0021", "cha0091"});
    CGameTool::MenuData::UseCharaDeck(2);  // of one: the rivals' tags begin at 1
    enter("battle_challenge");
    wait(1);
    picture("versus");
    wait(2.2f);
    picture("landing");
    waitForFight();
    expectRivalsInPlace(3);
    EXPECT_EQ(CStatus::CStage::Name(), "Third pebble");
    EXPECT_EQ(fighters(kEnemies).at(0)->FieldEffectList().size(), 1);
    EXPECT_TRUE(fighters(CRoster::kScheduled).empty());

    fell(kEnemies);
    waitForFight(1);
    expectRivalsInPlace(2);
    EXPECT_EQ(fighters(kEnemies).at(0)->User(), "Ada");
    fell(kEnemies);
    waitForEnd();
    EXPECT_THAT(lastRequest("challengeend/success"), HasSubstr("cha0021"));  // not in the dex yet
}

TEST_F(RivalBattle, ColosseumMatchBeginsAnewOnlyWhenTheOldOneIsGone) {
    tUserStatus::Instance().colosseumId = "col_0001";
    server.reply("coliseumretry", "{}");
    server.reply("coliseumend/failure", "{}");
    addParty("Mira", {"cha0003", "cha0019"});
    enter("battle_colosseum");
    waitForFight();
    // A weak pointer does not keep the old battle alive, so it can tell whether that one is gone.
    WeakPtr old(battle());
    fell(kParty);
    waitForScene("battle_menu_retry");
    picture("retry");
    tap("button_1");
    // The wait also ends when a new battle appears beside the old one. The check after it then
    // fails at once, instead of the wait running out of patience.
    waitUntil("the next battle", [&] { return !old || battle() != old.get(); });
    EXPECT_FALSE(old);
    EXPECT_THAT(lastRequest("coliseumretry"), HasSubstr("itu0014"));

    waitForFight();
    // Asked once the old battle has gone: its end must not leave the flag cleared for the new one.
    EXPECT_TRUE(CGameTool::BattleData::IsBattle());
    EXPECT_EQ(CStatus::CStage::Name(), "Pebble League");
    expectRivalsInPlace(2);
    ASSERT_EQ(fighters(kParty).size(), 3);
    EXPECT_TRUE(fighters(kParty).at(0)->isVisible());
    fell(kParty);
    waitForScene("battle_menu_retry");
    tap("button_2");
    waitForEnd();
    // One failure for two lost matches: the first loss was followed by a retry and is not reported
    // as a failure.
    EXPECT_EQ(server.timesAsked("coliseumend/failure"), 1);
}

TEST_F(RivalBattle, ColosseumMatchIsOverForWhoCannotPay) {
    server.reply("coliseumend/failure", "{}");
    // Gems are kept under two item ids, so both must be emptied. The loss then has to lead to the
    // end with no retry menu in between, as nothing here would answer one.
    setItem("itm0001", 0);
    setItem("itm0002", 0);
    addParty("Mira", {"cha0003"});
    enter("battle_colosseum");
    waitForFight();
    fell(kParty);
    waitForEnd();
}

TEST_F(RivalBattle, FriendsWalkUpAndTheServerHearsNothing) {
    quest().worldId = "wrd020008";
    quest().challengeId = "evc00002";  // played before
    addParty("Mira", {"cha0001", "cha0019"});
    quest().rivals[0].backgroundId = "pbg00001";
    // Counted before the battle opens, so that a request at its start would be noticed as well as
    // one at its end.
    size_t asked = server.requests().size();
    enter("battle_friendmatch");
    waitForFight();
    picture("fight");
    expectRivalsInPlace(2);
    EXPECT_EQ(CStatus::CStage::Name(), "Mira");
    // The same challenge id gives the challenge battle one field effect. Here it is a leftover and
    // must have no influence.
    EXPECT_TRUE(fighters(kEnemies).at(0)->FieldEffectList().empty());
    // Nobody is felled by hand here. The fight is really fought, and `enter` has seeded the dice
    // so that it ends the same way each time.
    hurry();
    waitForEnd();
    EXPECT_EQ(quest().battleValue, tQuestGameData::Won);
    EXPECT_EQ(server.requests().size(), asked);
}

TEST_F(RivalBattle, TowerSendsInTheNextWhenOneFalls) {
    server.reply("towerchallengeend/success", "{}");
    quest().challengeId = "evc02005";
    // Five slots are filled, but three fighters stand on the field at a time, so two wait.
    tUserDeck::Instance().deckExt[0].slotIds = {4, 5, 6, 7, 8};
    addParty("Mira", {"cha0001"});
    addParty("Ada", {"cha0005", "cha0019"});
    enter("battle_towerchallenge");
    waitForFight();
    EXPECT_EQ(CMenuTemp::Instance().GetQuestCharaData().size(), 5);
    expectRivalsInPlace(1);
    EXPECT_EQ(fighters(kParty).size(), 3);

    // Those who wait keep the floor from being lost, and those on their way in from being won.
    fell(kParty);
    waitForState(CWave::kArrive);
    // The rivals fall while the two who waited are still arriving. The floor must count as won,
    // and the next wave must begin with those two.
    fell(kEnemies);
    wait(1.2f);
    picture("entering");
    waitForFight(1);
    expectRivalsInPlace(2);
    ASSERT_EQ(fighters(kParty).size(), 2);
    EXPECT_TRUE(fighters(kParty).at(1)->isVisible());
    fell(kEnemies);
    waitForEnd();
    // Of the five who were taken along, three fell on the first floor, which leaves two.
    EXPECT_EQ(quest().liveCount, 2);
    EXPECT_EQ(quest().playCount, 5);
}

class TutorialBattle : public PlayedBattle {
protected:
    TutorialBattle() : PlayedBattle("new") { change(R"({"status": {"tui": "31"}})"); }

    void readLesson(const std::string& name) {
        waitUntil(name, [] { return CTutorialWidget::sInstanceCounter > 0; });
        // Read while the lesson is shown. A stopped clock keeps exactly the same value, so the two
        // readings can be compared without a tolerance.
        float clock = battle()->Clock();
        wait(0.7f);
        picture(name);
        EXPECT_EQ(battle()->Clock(), clock);
        tapAt({320, 568});
        waitUntil("the fight to go on", [] { return !CAppSpeed::IsPause(); });
    }
};

TEST_F(TutorialBattle, ExplainsItselfAndCannotBeLeftOrLost) {
    startQuest("stg01000101", "battle_tutorial");
    readLesson("first lesson");
    EXPECT_EQ(fighters(kEnemies).size(), 2);
    EXPECT_FALSE(sees("btl_button_menu"));
    back();
    frames(3);
    EXPECT_EQ(scene(), "battle_tutorial");
    fell(kEnemies);
    // The second lesson comes after the first enemies have fallen, and others must be there by
    // then.
    readLesson("second lesson");
    EXPECT_FALSE(fighters(kEnemies).empty());
    // Felling the party would lose an ordinary quest. Here the battle still has to end as won and
    // move the tutorial on.
    fell(kParty);
    waitForEnd();
    EXPECT_EQ(quest().battleValue, tQuestGameData::Won);
    EXPECT_EQ(CTutorialUtil::CurrentProgress(), CTutorialUtil::kFirstGacha);
}

}  // namespace
