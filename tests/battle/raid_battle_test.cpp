// A raid's battle, from a prepared player and with prepared replies.
#include <gmock/gmock.h>

#include "game/battle/script/settings.h"
#include "game/data/user/quest/raid.h"
#include "tests/battle/played_battle.h"

namespace {

using nsBattle::nsScript::CSettings;
using testing::HasSubstr;

// Fights a raid boss twice, once to the party's defeat and once to its victory, and checks what is
// reported and kept of the boss's hit points. The constructor puts a wounded boss and four helpers
// into the shared raid and quest data, from which the battle is then built. Each test prepares the
// server's reply first, enters the battle, forces its outcome and compares the last request with
// the stored raid.
class RaidBattle : public PlayedBattle {
protected:
    RaidBattle() {
        auto raid = std::make_shared<tRaidMyStageData>();
        // Both hit point values still fit a signed 32-bit integer, which ends at 2,147,483,647.
        raid->boss = {
            .bossId = "rbs_dozy", .popTime = 4, .hp = 1'500'000'000, .hpMax = 2'000'000'000, .size = 500};
        const tFriend& known = tFriend::Instance();
        raid->helpers = {known.friends.at(0), known.friends.at(1), known.realFriends.at(0),
                         known.friends.at(0)};
        tRaidData::Instance().myStages = {raid};
        quest().raidPopId = 4;
        quest().worldId = "wrd020009";
        quest().stageId = "stg02000901";
    }
    // Looked up anew at each call, and only among active fighters, so a boss has to be on the
    // field.
    Fighter* boss() const { return fighters(CRoster::kActive | CRoster::kBosses).at(0); }
};

TEST_F(RaidBattle, BossKeepsItsWoundsAfterADefeat) {
    server.reply("questend/failure", "{}");
    enter("battle_raid");
    wait(1.8f);
    picture("entrance");
    waitForFight();
    EXPECT_EQ(boss()->HitPoint(), 1'500'000'000);
    EXPECT_FALSE(boss()->getChildByName("nulltracer"));
    EXPECT_FLOAT_EQ(boss()->getScale(), CSettings::CharacterScale() * 2);
    EXPECT_FLOAT_EQ(fighters(kParty).at(0)->getScale(), CSettings::CharacterScale() * 0.75f);
    EXPECT_EQ(fighters(kParty).size(), CSettings::Capacity());
    // Seven fighters in all stand on the player's side: those beyond the capacity wait.
    EXPECT_EQ(fighters(CRoster::kWaiting | CRoster::kPlayerSide).size(), 7 - CSettings::Capacity());
    for (Fighter* member : fighters(kParty)) {
        EXPECT_TRUE(member->isVisible());
        // Comparing the two conditions checks both ways: cha0020 must have a slayer and the others
        // must not.
        EXPECT_EQ(member->Slayer() != nullptr, member->Param().Id() == std::string("cha0020"))
            << member->Name();
    }
    wait(4);
    picture("fight");

    hurry();
    // The party is felled inside the condition, so that those who come in for the fallen fall as
    // well, until the wave is lost.
    waitUntil("the defeat", [&] {
        fell(kParty);
        return battle()->Wave()->State() == CWave::kLose;
    });
    // Read at the moment of defeat, as the request and the stored raid must both carry just this
    // number.
    std::string left = std::to_string(boss()->HitPoint());
    EXPECT_LT(boss()->HitPoint(), 1'500'000'000);
    waitForEnd();
    EXPECT_THAT(lastRequest("questend/failure"), HasSubstr(R"("rd_hp":")" + left + '"'));
    EXPECT_EQ(std::to_string(tRaidData::Instance().myStages[0]->boss.hp), left);
}

TEST_F(RaidBattle, BeatenBossIsReportedWithNothingLeft) {
    server.reply("questend/success", "{}");
    const_cast<tStageParam*>(tStageParam::Find("stg02000901"))->waveId1[1] = "wav_pubulord";  // follows it
    enter("battle_raid");
    waitForFight();
    fell(kEnemies);
    // The boss fell in the first wave. His zero has to last through the second until the end is
    // reported.
    waitForFight(1);
    fell(kEnemies);
    waitForEnd();
    EXPECT_THAT(lastRequest("questend/success"), HasSubstr(R"("rd_hp":"0")"));
    EXPECT_EQ(tRaidData::Instance().myStages[0]->boss.hp, 0);
}

}  // namespace
