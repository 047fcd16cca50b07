/*
 * Checks the shows that play when an alien hatches, from the choice of show to the end of its
 * animation. The choice is tested on plain data: a breeding machine with parent and child decides
 * between hatched, evolved and mutated, and two numbers decide the effect files. The shows
 * themselves run on the stage, where callbacks report when they accept taps or have finished.
 */
#include "game/chara/hatch/hatch_directions.h"

#include "game/app/scene/root.h"
#include "game/chara/hatch/birth.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/ui/chara/chara_menu.h"
#include "tests/support/game_test.h"

namespace {

struct Hatching : GameTest {
    // Overwrites the species of the user's first two aliens, so each call replaces the pair of the
    // call before. The parent's smValue is written every time, which keeps an awakening from
    // leaking into the next case.
    static tUserBreedMachineData machineOf(const char* parent, const char* child, unsigned awakened = 0) {
        auto& charas = tUserChara::Instance().charas;
        charas[0]->charaId = parent;
        charas[0]->smValue = awakened;
        charas[1]->charaId = child;
        return {.parentSlotId = charas[0]->slotId, .childSlotId = charas[1]->slotId, .childEggId = "egg13"};
    }
};

TEST(HatchEffects, FollowRarityAndKindOfBirth) {
    using Names = std::pair<std::string, std::string>;
    EXPECT_EQ(CDirectionHatchedChara::EffectNames(2, 2), Names("me001_103b", "me001_103a"));
    EXPECT_EQ(CDirectionHatchedChara::EffectNames(6, 6), Names("me001_107b", "me001_105a"));
    // The b name follows the second argument: 2, 4 and 6 give 101 plus that number, while 8 gives
    // 101 itself.
    EXPECT_EQ(CDirectionHatchedChara::EffectNames(9, 4), Names("me001_105b", "me001_108a"));
    EXPECT_EQ(CDirectionHatchedChara::EffectNames(7, 8), Names("me001_101b", "me001_106a"));
}

TEST_F(Hatching, TheShowTellsEvolutionFromMutation) {
    using nsDirectHatchedChara::DirectType;
    EXPECT_EQ(DirectType(machineOf("cha0001", "cha0002")), CDirectionHatchedChara::kEvolved);
    EXPECT_EQ(DirectType(machineOf("cha0001", "cha0005")), CDirectionHatchedChara::kHatched);
    EXPECT_EQ(DirectType(machineOf("cha0001", "cha0019")), CDirectionHatchedChara::kMutated);
    EXPECT_EQ(DirectType(machineOf("cha0003", "cha0154")), CDirectionHatchedChara::kHatched);
    // The same pair as above; only the parent's awakening turns a plain hatching into a mutation.
    EXPECT_EQ(DirectType(machineOf("cha0003", "cha0154", 99)), CDirectionHatchedChara::kMutated);
    EXPECT_EQ(DirectType({}), CDirectionHatchedChara::kHatched);
}

TEST_F(Hatching, ATapSkipsTheEggButNotTheCharacter) {
    std::string log;
    CStable::Instance()->addChild(CDirectionHatchRightNow::create(
        machineOf("cha0001", "cha0002"), [&] { log += "ready "; }, [&] { log += "tap"; },
        /*skipOnTap=*/true));
    wait(0.5f);
    picture("egg");
    tapAt({320, 568});
    wait(0.3f);
    EXPECT_EQ(text("img_txt_alienname"), "Pubulon");
    // This tap comes too early and must be ignored. Had it counted, the log would not start with
    // "ready".
    tapAt({320, 568});
    waitUntil("the show takes taps", [&] { return !log.empty(); });
    tapAt({320, 568});
    EXPECT_EQ(log, "ready tap");
}

TEST_F(Hatching, TheBirthDialogShowsItsModelAndFinishes) {
    auto* model = CCharaMenu::create();
    model->Load("cha0046");
    auto* birth = nsMenu::nsDirection::CBirth::create(model);
    bool finished = false;
    // Set before Play, so the end cannot be missed. The name stays hidden until then.
    birth->SetFinishedCallback([&] { finished = true; });
    CStable::Instance()->addChild(birth);
    birth->Play();
    EXPECT_FALSE(sees("txt_arienname"));
    waitUntil("the end of the show", [&] { return finished; });
    EXPECT_EQ(text("txt_arienname"), "Boltina");
    EXPECT_TRUE(model->isVisible());
}

}  // namespace
