// Single things that happen on the field.
#include <gmock/gmock.h>

#include "game/app/stage/nodes.h"
#include "game/battle/direction/appeared_ship.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/script/settings.h"
#include "game/battle/ui/marks.h"
#include "game/battle/ui/popups.h"
#include "game/battle/ui/status_panel.h"
#include "tests/battle/played_battle.h"

namespace {

using namespace nsBattle;
using nsDirection::CAppearedShip;
using testing::ElementsAre;

// Plays single moments of a battle and checks what the field, the header and the marks then show.
// The constructor sets up the shared quest and alters the stage and wave tables, and a test may
// change both further through stage and sets. After that begin() enters the battle and waits for
// the fight, so changes to the tables belong before it. Tests then wound, fell or touch fighters
// and wait until the result can be seen. Two tests do without begin(): one builds the field
// itself, the other flies a ship alone.
class BattleScene : public PlayedBattle {
protected:
    // Two waves of `wav_pubu`, whose first entry the test may change; the stage itself drops nothing.
    BattleScene() {
        quest().worldId = "wrd010001";
        quest().stageId = "stg01000102";
        stage = const_cast<tStageParam*>(tStageParam::Find("stg01000102"));
        // Both waves come from the same record, so a change to its entries holds for the second
        // wave too.
        stage->waveId1[0] = stage->waveId1[1] = "wav_pubu";
        stage->dropGold = 0;
        sets = const_cast<tEnemyWaveParam*>(tEnemyWaveParam::Find("wav_pubu"))->sets;
    }
    void begin() {
        enter("battle");
        waitForFight();
        for (Fighter* fighter : fighters(kParty | kEnemies)) fighter->ManualMode();
    }
    template <class Kind>
    Kind* shown() const {
        // The search accepts a node only if the dynamic cast succeeds, which makes the static cast
        // right. With no such node the result is null.
        return static_cast<Kind*>(
            CAppTool::find(battle(), [](Node* node) { return dynamic_cast<Kind*>(node); }));
    }

    tStageParam* stage;
    tEnemyWaveParam::tSet* sets;
};

// The field is put into a running scene by hand, so that its building can be watched from the very
// first frame.
TEST_F(BattleScene, IsBuiltPassByPassAndTakesItsFirstStepInTheSeventhFrame) {
    RefPtr<nsScene::CMain> field = makeRef<nsScene::CMain>();
    field->Initialize(nullptr);
    CSceneManager::SearchScene("glbg")->addChild(field.get());
    std::string course;
    for (int frame = 0; frame < 8; ++frame) {
        frames(1);
        // The latest thing is asked for first, because the party is still listed when the enemies
        // have come. Asked the other way round, P would hide W and E.
        course += !field->ListingCharacters(kEnemies).empty() ? 'E'
                  : field->Wave()->State() == CWave::kBegin   ? 'W'
                  : !field->ListingCharacters(kParty).empty() ? 'P'
                                                              : '.';
    }
    EXPECT_EQ(course, "..PPWWEE");  // the party, the wave is started, its enemies
    field->removeFromParent();
}

TEST_F(BattleScene, LastOfAnEntryCarriesTheRestAndWhatTheServerHasRolled) {
    sets[0].count = 3;
    sets[0].dropGold = 10;
    sets[0].dropCount = 2;
    sets[1].dropId = "cha0003";
    // Only the first wave has rolls. The enemies of the second therefore carry neither items nor
    // eggs, although their entries are the same.
    quest().waveDrops = {{{true, true}}};
    begin();
    std::vector<std::pair<int, size_t>> carried;
    for (Fighter* alien : fighters(CRoster::kActive | CRoster::kAliens))
        carried.emplace_back(alien->DropGold(), alien->DropItems().size());
    // Ten gold among three is 3 each, and the last takes the remaining one as well: 3, 3, 4. Both
    // items are with the last, too.
    EXPECT_THAT(carried, ElementsAre(std::pair(3, 0), std::pair(3, 0), std::pair(4, 2)));
    EXPECT_THAT(fighters(CRoster::kActive | CRoster::kSmallEnemies).at(0)->DropEggs(),
                ElementsAre("btl_egg03"));

    fell(kEnemies);
    // Long enough for the drops to lie on the field, too short for the gold to reach the header.
    wait(0.8f);
    picture("drops");
    const nsUI::CHeader* header = battle()->Header();
    EXPECT_EQ(header->Gold(), 0);  // still on its way
    waitForFight(1);
    EXPECT_THAT((std::array{header->Gold(), header->Item(), header->Egg()}), ElementsAre(20, 2, 1));
    for (Fighter* enemy : fighters(kEnemies))
        EXPECT_TRUE(enemy->DropItems().empty() && enemy->DropEggs().empty());
}

// Even with a roll that grants the drop, a count of -1 must give an empty list and not be taken
// for a huge number.
TEST_F(BattleScene, EntryWithFewerThanNoPiecesDropsNothing) {
    sets[0].dropId = "itm0201";
    sets[0].dropCount = -1;
    quest().waveDrops = {{{true}}};
    begin();
    for (Fighter* enemy : fighters(kEnemies)) EXPECT_TRUE(enemy->DropItems().empty());
}

TEST_F(BattleScene, StageHelpsThePartyFromTheSecondWaveOnAndTheFallenStayDown) {
    stage->stageAbility = "abi_attack_5";
    begin();
    auto party = fighters(kParty);
    // Read in the first wave, where the stage's ability does not work yet. It is the base for the
    // tenth more in the second.
    int attack = party[0]->AttackPoint();
    // A wound as large as the hit points left fells the fighter.
    wound(party[1], party[1]->HitPoint());
    fell(kEnemies);
    waitForFight(1);
    EXPECT_NEAR(party[0]->AttackPoint(), attack * 1.1, 1);
    // The list taken before the fall still names all three, so it can tell who is missing now.
    EXPECT_THAT(fighters(kParty), ElementsAre(party[0], party[2]));
    // For the second wave the first member is back near its starting place.
    EXPECT_LT(nsUtility::gAbsoluteLocation(party[0]).distance(nsScript::CSettings::Location(0, 0)), 20);
}

TEST_F(BattleScene, TouchShowsAFighterUntilItFallsOrTheGroundIsTouched) {
    begin();
    auto isMarked = [&](const char* mark) {
        // Marks need a moment to come and go, so the look is taken a little after the touch.
        wait(0.3f);
        return sees(mark);
    };
    tapAt(nsUtility::gAbsoluteCenter(fighters(kParty).at(0)));
    EXPECT_TRUE(isMarked("btl_mark_ally"));
    tapAt({320, 760});
    EXPECT_FALSE(isMarked("btl_mark_ally"));

    for (unsigned group : {CRoster::kSmallEnemies, CRoster::kAliens}) {
        Fighter* enemy = fighters(CRoster::kActive | group).at(0);
        tapAt(nsUtility::gAbsoluteCenter(enemy));
        EXPECT_TRUE(isMarked("btl_mark_enemy"));
        EXPECT_EQ(shown<nsUI::CStatus>()->GetOwner(), enemy);
        fell(CRoster::kActive | group);
        // The same spot is touched again, but the fallen enemy can no longer be chosen.
        tapAt(nsUtility::gAbsoluteCenter(enemy));
        EXPECT_FALSE(isMarked("btl_mark_enemy"));
    }
}

TEST_F(BattleScene, HeavierBlowsAreWrittenLarger) {
    begin();
    Fighter* member = fighters(kParty).at(0);
    // In sum 24 - 24 + 26 + 51 = 77 percent is lost, so the member survives all four. The negative
    // amount heals: its number is written without the sign, in green.
    for (auto [percent, scale] : {std::pair(24, 1.0f), {-24, 1.0f}, {26, 1.25f}, {51, 1.5f}}) {
        int amount = member->HitPointMax() * percent / 100;
        wound(member, amount);
        auto* number = shown<nsUI::CNumber>();
        ASSERT_TRUE(number);
        EXPECT_EQ(number->Value(), std::abs(amount));
        EXPECT_EQ(number->getScale(), scale);
        EXPECT_EQ(number->getColor(), amount < 0 ? Color3::kGreen : Color3::kRed);
        // Otherwise the next round would find this number again instead of the new one.
        number->removeFromParent();
    }
}

TEST_F(BattleScene, ShipStaysForItsTimeAndSetsDownEvenWithoutItsEffect) {
    auto fly = [&](CAppearedShip* made) {
        // Held weakly, so that the test does not keep the ship alive. The pointer turns empty when
        // the ship has left, and the frames until then, divided by 60, give its seconds.
        WeakPtr ship(made);
        int setDown = 0, frames = 0;
        ship->SetMarkerListener("chr", [&] { ++setDown; });
        CSceneManager::AddToStable(made);
        waitUntil("the ship to leave", [&] { return ++frames, !ship; });
        return std::pair(frames / 60.0, setDown);
    };
    EXPECT_NEAR(fly(CAppearedShip::create("shi0001", 3, true)).first, 3, 0.15);
    // A stay of zero still lasts half a second.
    EXPECT_NEAR(fly(CAppearedShip::create("shi0001", 0, true)).first, 0.5, 0.15);
    // Even a ship that doesn't exist gives the signal to set down, so nobody waits for it in vain.
    EXPECT_GE(fly(CAppearedShip::create("no ship")).second, 1);

    mayMiss("file: *");
    // Each effect is sent to a file that isn't there, and the signal must still come exactly once.
    CAppXae::SetFixNameFunc([](const std::string&) { return "effect/none.xae"; });
    EXPECT_EQ(fly(CAppearedShip::create("shi0001")).second, 1);
}

}  // namespace
