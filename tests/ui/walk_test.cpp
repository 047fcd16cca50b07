// A character walks with an effect on one of its bones, under a tapping finger: moment by moment.
// VEXA_PICTURES names a folder to look at it.
#include "game/app/scene/scene_manager.h"
#include "game/ui/chara/chara_spine.h"
#include "game/ui/xae/xae_manager.h"
#include "tests/support/game_test.h"

namespace {

struct Walk : GameTest {};

TEST_F(Walk, TakesTheEffectsOfItsBonesAlong) {
    auto* model = CCharaSpine::create();
    ASSERT_TRUE(model->Load("cha0001"));
    model->setPosition(150, 420);
    CSceneManager::AddToStable(model, 100);
    // The effect is looked at long after the blow that brings it, so it loops instead of running
    // out during the walk.
    model->AddSpineEffect("hit", "top", "kf001_002", {{0, 0}, {40, 40}, {0, 0}, {1, 1}},
                          {.behind = true, .follow = true, .loop = true});
    model->RequestAction(CCharaBase::eAction::Attack);
    CAppXae* glow = nullptr;
    waitUntil("the blow", [&] {
        // The children are searched anew on each try until one of them is an effect. The pointer
        // found here doesn't keep the effect alive.
        for (auto& child : model->getChildren())
            if (auto* effect = dynamic_cast<CAppXae*>(child.get())) glow = effect;
        return glow != nullptr;
    });
    waitUntil("the end of the attack", [&] { return model->GetAction() == CCharaBase::eAction::Idle; });

    model->RequestMoveTo({480, 420}, 1, 0, false);
    EXPECT_EQ(model->GetAction(), CCharaBase::eAction::Run);
    std::vector<float> heights;
    for (int moment = 1; moment <= 6; ++moment) {
        wait(0.15f);
        if (moment == 2) tapAt({400, 800});
        // Entry 13 of the matrix is the vertical shift. The model walks along a constant height of
        // 420, so a change here has to come from the bone.
        heights.push_back(glow->getTransform().m[13]);
        picture("walk" + std::to_string(moment));
    }
    EXPECT_GT(*std::ranges::max_element(heights) - *std::ranges::min_element(heights), 1)
        << "it sits on a bone that moves";
    // Six moments of 0.15 seconds have passed, which makes 1.2 seconds with this wait. By then the
    // model must stand at its target and be idle, although a tap fell at the second moment.
    wait(0.3f);
    EXPECT_EQ(model->getPosition(), (Vec2{480, 420}));
    EXPECT_EQ(model->GetAction(), CCharaBase::eAction::Idle);
}

}  // namespace
