// The sample world's creatures, particles and sounds: all there, and nothing in them that isn't.
#include "engine/audio/audio.h"
#include "engine/base/missing.h"
#include "engine/render/particles.h"
#include "engine/skeleton/skeleton_node.h"
#include "tests/support/screen.h"

namespace {

class Samples : public ScreenTest {
protected:
    // The list of missing things is shared by the whole program. Emptied here, it holds at the end
    // of a test what that test itself has missed.
    Samples() { missing::clear(); }
};

// The names keep the order of the data. The test compares that order too, because it starts
// animations by index.
std::vector<std::string> namesOf(SkeletonNode& node) {
    std::vector<std::string> names;
    for (const Animation& animation : node.getData()->getAnimations()) names.push_back(animation.name);
    return names;
}

TEST_F(Samples, CreaturesShowAllTheirAnimations) {
    const std::vector<std::string> alien{"idle",    "win",     "damage", "dead",  "attack",
                                         "attack2", "special", "run",    "appear"},
        boss{"idle", "damage", "dead", "attack", "special", "run", "appear", "beaten"};
    const std::vector<std::string> story = {"normal", "smile", "surprise", "yell", "amazed"};
    struct Creature {
        const char* name;
        // A reference to one of the lists above, which therefore must outlive the table of
        // creatures.
        const std::vector<std::string>& animations;
        std::vector<const char*> bones;
    };
    const Creature creatures[] = {
        {"pubu01", alien, {"root", "PTCL"}},
        {"chr01_sp", story, {"root", "PTCL"}},
        {"chr02_sp", story, {"root", "PTCL"}},
        {"boss01",
         boss,
         {"PTCL", "Weak00", "Weak01", "Weak02", "Weak03", "Head", "Effect", "Effect2", "Effect3"}},
    };
    float bottom = 1000;
    for (const Creature& creature : creatures) {
        std::string path = std::string("motion/") + creature.name;
        for (size_t i = 0; i < creature.animations.size(); ++i) {
            // A node of its own for each animation lets all poses stand side by side in one frame,
            // and none inherits anything from the animation before.
            auto* node = SkeletonNode::createWithFile(path + ".json", path + ".atlas");
            ASSERT_TRUE(node) << path;
            EXPECT_EQ(namesOf(*node), creature.animations);
            for (const char* bone : creature.bones) EXPECT_TRUE(node->getSkeleton().findBone(bone)) << bone;
            // Five in a row, 125 apart, the next row 170 lower: the eighth, with i = 7, stands at
            // 70 + 2 * 125 = 320 and one row down.
            node->setPosition(70 + (i % 5) * 125, bottom - (i / 5) * 170);
            // This compares the names in the lists, not their addresses. It works because no other
            // creature has the boss's list.
            node->setScale(creature.animations == boss ? 0.35f : 0.8f);
            scene->addChild(node);
            node->setAnimation(i, true);
            // A little way into the animation, the creature must still have some height. One that
            // collapsed or lost its parts would fail here.
            node->update(0.3f);
            EXPECT_GT(node->getPoseBox().height, 40);
        }
        // Two rows of 170 for each creature, enough for up to ten animations.
        bottom -= 340;
    }
    // The list is read after drawing, so it covers loading, playing and drawing alike.
    showFrame();
    EXPECT_EQ(missing::list(), std::set<std::string>());
}

TEST_F(Samples, ParticlesFly) {
    float x = 60, y = 1080;
    for (const char* name : {"pe9000", "tr001_001", "tr002_001", "tr002_002", "rd001_001p_1", "rd001_001p_2",
                             "rd201_001p_1", "rd204_001p_2", "bg_heart01", "bg_star01", "heart02"}) {
        auto* particles = ParticleSystem::create(std::string("particl/") + name + ".plist");
        ASSERT_TRUE(particles) << name;
        particles->setPosition(x, y);
        scene->addChild(particles);
        // One second in steps of a thirtieth, after which some particles must be in the air.
        for (int i = 0; i < 30; ++i) particles->update(1 / 30.0f);
        EXPECT_GT(particles->getParticleCount(), 0u) << name;
        x += 130;
        // x takes the values 60, 190, 320, 450 and 580; 710 is past the limit and starts a new row
        // 250 lower.
        if (x > 640) x = 60, y -= 250;
    }
    showFrame();
    EXPECT_EQ(missing::list(), std::set<std::string>());
}

// No screen is needed: the sounds move on by audio::update() alone.
TEST(SampleSounds, Play) {
    auto* bank = SoundBank::create("sound/cricket/onmemory/onmemory.ckb");
    ASSERT_TRUE(bank);
    EXPECT_EQ(bank->getSoundName(0), "se_001_decide");
    for (const char* name : {"bgm_001_tittle_intro", "bgm_001_tittle_loop", "bgm_002_home",
                             "bgm_003_mate_loop", "bgm_030_result_intro", "bgm_035_story_loop"}) {
        // The reference is let go at the end of the round, before the next stream is opened.
        RefPtr<Sound> music = Sound::createStream(std::string("sound/cricket/stream/") + name + ".ogg");
        ASSERT_TRUE(music) << name;
        music->play();
        audio::update(0.5f);
        EXPECT_TRUE(music->isPlaying()) << name;
        // 60.5 seconds in all must be past the end of every piece listed. A stream plays once
        // unless told otherwise, also one with "loop" in its name.
        audio::update(60);
        EXPECT_FALSE(music->isPlaying()) << name;
    }
}

}  // namespace
