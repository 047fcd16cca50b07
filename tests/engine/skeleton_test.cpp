// A creature of two bones that bobs, blinks and hits.
#include <gtest/gtest.h>

#include "engine/base/missing.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/skeleton/skeleton_node.h"
#include "tests/support/test_folder.h"

namespace {

// Keys start with their time in seconds. "rest" turns the arm by a further -90 within a second and
// changes the hand's picture at 0.5. "hit" moves the root by 100 at once and has an event at 0.2.
// "away" names a bone that does not exist.
constexpr const char* kCreature = R"({
    "bones": [
        {"name": "root"},
        {"name": "arm", "parent": "root", "at": [0, 10], "turn": 90}],
    "slots": [{"name": "hand", "bone": "arm", "shows": [
        {"region": "open", "at": [20, 0], "size": [4, 2]}, {"region": "shut", "size": [4, 2]}]}],
    "animations": {
        "rest": {"bones": {"arm": {"turn": [[0, 0, "even"], [1, -90]]}},
                 "slots": {"hand": {"show": [[0, "open"], [0.5, "shut"]]}}},
        "hit": {"bones": {"root": {"move": [[0, 100, 0]]}}, "events": [[0.2, "hit"]], "length": 0.4},
        "away": {"bones": {"nobody": {"turn": [[0, 1]]}}}}})";

struct Creature : testing::Test {
    Creature() {
        // No atlas is given: bones, slots and boxes are worked out from the file alone.
        node = SkeletonNode::createWithFile(folder.write("a.json", kCreature), nullptr);
        node->setEndListener([this](int) { log += "end "; });
        node->setCompleteListener(
            [this](int, int loops) { log += "complete" + std::to_string(loops) + " "; });
        node->setEventListener([this](int, spEvent* event) { log += event->name + " "; });
        // The bone belongs to the node's skeleton, so this pointer is good only as long as the
        // node is.
        arm = node->getSkeleton().findBone("arm");
    }
    // Each time is an update of its own: {0.1f, 0.1f} are two frames, {0.2f} would be one. The log
    // is cleared first, so what setAnimation() told before is not in the result.
    std::string after(std::initializer_list<float> times) {
        log.clear();
        for (float time : times) node->update(time);
        return log;
    }

    TestFolder folder;
    RefPtr<SkeletonNode> node;
    Bone* arm;
    std::string log;
};

TEST_F(Creature, MovesItsBonesAndWhatHangsOnThem) {
    // The hand points up at first, and hangs 20 units along the arm.
    EXPECT_NEAR(node->getPoseBox().midY(), 30, 1e-4);
    node->setAnimation("rest", true);
    node->update(0.25f);
    // A quarter of the way to -90 is -22.5, and it is added to the 90 of the setup pose: 67.5.
    EXPECT_NEAR(arm->a, std::cos(toRadians(67.5f)), 1e-5);
    EXPECT_NEAR(arm->c, std::sin(toRadians(67.5f)), 1e-5);
    EXPECT_NEAR(arm->worldY, 10, 1e-5);
    node->update(0.5f);
    // The time is 0.75 now, past the key at 0.5.
    EXPECT_EQ(node->getSkeleton().getSlots()[0].getAttachment()->name, "shut");
    // "shut" has no place of its own and sits where the arm begins, at 10; "open" was 20 further
    // along.
    EXPECT_NEAR(node->getPoseBox().midY(), 10, 1e-4);
    // This brings back the slots' pictures as well as the bones.
    node->setToSetupPose();
    EXPECT_EQ(node->getSkeleton().getSlots()[0].getAttachment()->name, "open");
    EXPECT_NEAR(arm->c, 1, 1e-5);
}

TEST_F(Creature, TellsWhatHappensOnTheWay) {
    node->setAnimation(1, true);
    EXPECT_EQ(after({0.1f, 0.1f, 0.1f, 0.1f}), "hit complete1 ");
    // 1.3 seconds in all hold three whole loops of 0.4. The step passes two loop ends and two
    // events, yet it tells each kind once, with the latest count.
    EXPECT_EQ(after({0.9f}), "hit complete3 ");
    // Replacing a running animation ends it at once. That "end" joins the log left by the call
    // before.
    node->setAnimation(1, false);
    EXPECT_EQ(log, "hit complete3 end ");
    // Played once, it tells its event, its completion and its end a single time, however many
    // frames follow.
    EXPECT_EQ(after({0.5f, 0.1f, 0.1f}), "hit complete1 end ");
    EXPECT_EQ(arm->worldX, 100) << "the last pose stays";
    // There are three animations, so 3 is one past the last index.
    EXPECT_FALSE(node->setAnimation(3, false));
    EXPECT_FALSE(node->setAnimation("dance", false));
    EXPECT_TRUE(missing::list().contains("animation: dance"));
}

TEST_F(Creature, FadesFromOneAnimationIntoTheNext) {
    node->setMix(1, 0, 0.2f);
    node->setAnimation(1, false);
    // The listener's choice is seen in the same frame, not one frame late.
    node->setCompleteListener([this](int, int) { node->setAnimation(size_t(0), true); });
    // This step reaches the end of "hit", and the listener starts "rest" within it. The fade has
    // used no time yet, so the old pose still counts in full.
    node->update(0.4f);
    EXPECT_EQ(arm->worldX, 100);
    node->update(0.05f);
    // 0.05 of the 0.2 seconds have passed: three quarters of the 100 remain. After 0.15 it is one
    // quarter, and past 0.2 nothing.
    EXPECT_NEAR(arm->worldX, 75, 1e-3);
    node->update(0.1f);
    EXPECT_NEAR(arm->worldX, 25, 1e-3);
    node->update(0.1f);
    EXPECT_EQ(arm->worldX, 0);
}

TEST_F(Creature, KeepsTheOrderOfItsAnimationsAndLeavesOutWhatIsWrong) {
    auto& animations = node->getData()->getAnimations();
    ASSERT_EQ(animations.size(), 3u);
    // The order is that of the file, not of the alphabet, so an index means the same animation as
    // there.
    EXPECT_EQ(animations[0].name, "rest");
    EXPECT_EQ(animations[2].name, "away");
    // The unknown bone is reported and left out, while its animation stays and keeps its index.
    EXPECT_TRUE(missing::list().contains("bone: nobody"));
    node->setAnimation(2, true);
    EXPECT_EQ(after({0.1f, 0.1f}), "complete1 complete2 ") << "one without length ends every frame";

    // An atlas that is named but cannot be read makes the whole creation fail, unlike none at all.
    EXPECT_EQ(SkeletonNode::createWithFile(folder.path() + "a.json", folder.path() + "none.atlas"), nullptr);
    // Texts cut short, values of the wrong kind, a parent that is not there and a bone that is its
    // own parent: none of these yields data.
    for (const char* broken :
         {"", "{", "[]", R"({"bones": 3})", R"({"bones": [{"name": "a", "parent": "b"}]})",
          R"({"bones": [{"name": "a", "parent": "a"}]})"})
        EXPECT_EQ(SkeletonData::create(folder.write("b.json", broken), nullptr), nullptr) << broken;
    // Smaller oddities, such as triangles that point at corners beyond the list or keys out of
    // order, still give data, and that data must get through a second of play. Two of the three
    // have no animation, so starting the first one must cope with that as well.
    for (
        const char* odd :
        {R"({"bones": [{"name": "a"}], "slots": [{"bone": "a", "shows": [{"corners": [[0, 0]], "triangles": [0, 1, 2]}]}]})",
         R"({"bones": [{"name": "a"}], "slots": [{"bone": "a", "shows": [7, {"corners": [[0, 0]], "bend": [[["z", 1]]]}]}]})",
         R"({"bones": [{"name": "a"}], "animations": {"x": {"events": [[1], 3, [1e9, "e"]], "bones": {"a": {"turn": [[5, 1], [3, 2], []]}}}}})"}) {
        auto* data = SkeletonData::create(folder.write("c.json", odd), nullptr);
        ASSERT_TRUE(data) << odd;
        SkeletonNode* survivor = SkeletonNode::createWithData(data);
        survivor->setAnimation(size_t(0), true);
        survivor->update(1);
    }
}

}  // namespace
