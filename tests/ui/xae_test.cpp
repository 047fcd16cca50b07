// Effect animations: when frames come, what markers and ends tell, and that nothing in a file can hurt.
#include "engine/render/renderer.h"
#include "game/app/stage/particle.h"
#include "game/app/stage/screen.h"
#include "game/ui/xae/xae_fades.h"
#include "game/ui/xae/xae_manager.h"
#include "tests/ui/ui_test.h"

namespace {

using nsXAE::CUnit;
using nsXAE::tImage;
using nsXAE::tItem;
using nsXAE::tLayer;

// A curve with a single key at frame 0. Past its last key a curve keeps the last value, so this
// one is constant for the whole run.
template <class Value>
nsXAE::tKeyFrame<Value> always(Value value) {
    return {{{0, value}}};
}

struct Xae : UiTest {
    Xae() {
        image->textures = {{.name = "", .isPicture = false, .width = 10, .height = 10}};
        // Sized once, before addresses are taken: main and the layers' sources point into this
        // vector, and growing it later would leave them dangling. Item 0 is the box, item 1 the
        // main composition, and item 2 stays free for a test that needs an inner one.
        image->items.resize(3);
        image->items[0] = {.name = "box", .kind = tItem::kSolid, .textures = {0}};
        image->roots = {1};
        main = &image->items[1];
        *main = {.name = "main", .kind = tItem::kComposition, .numFrames = 30};
    }

    // Adds a layer that is active, opaque and unscaled, so that a test sets just what it is about.
    // The reference holds until the next layer is added to the same composition, since the vector
    // may then move its elements.
    tLayer& addLayer(tItem* composition, const tItem* source) {
        tLayer& layer = composition->layers.emplace_back();
        layer.source = source;
        layer.isUpdated = layer.isDrawn = true;
        layer.activity = always<uint8_t>(1);
        // Opacity is a percentage here: 100 is fully opaque, not 255.
        layer.opacity = always<uint8_t>(100);
        layer.scaleX = layer.scaleY = always(1.0f);
        return layer;
    }
    // Hides the inherited show, which loads a layout. The tests arrange labels, layers and frame
    // rate in the image before they call this.
    CAppXae* show() {
        CAppXae* effect = CAppXae::create({image, nsXAE::CXAETextureCache::Create(*image, "")});
        scene->addChild(effect);
        return effect;
    }
    // Counts steps of the engine, not frames of the animation; the two differ when the composition
    // has another frame rate or the speed is changed.
    static void frames(int count) {
        for (int i = 0; i < count; ++i) Engine::get().advance();
    }

    std::shared_ptr<tImage> image = std::make_shared<tImage>();
    tItem* main;
};

TEST_F(Xae, ValuesBetweenKeys) {
    nsXAE::tKeyFrame<uint8_t> fade{{{0, 100}, {10, 0}}};
    nsXAE::tKeyFrame<float> late{{{10, 1}, {20, 3}}}, twice{{{5, 1}, {5, 2}, {9, 4}}};
    EXPECT_EQ(nsXAE::tKeyFrame<float>().Linear(5), 0);
    EXPECT_EQ(fade.Linear(-1), 100);
    // At 5.55 of 10 frames the line from 100 to 0 stands at 44.5, and the byte keeps 44.
    EXPECT_EQ(fade.Linear(5.55f), 44) << "cut off, not rounded";
    EXPECT_EQ(fade.Linear(70), 0);
    EXPECT_EQ(fade.Constant(9.99f), 100);
    EXPECT_EQ(fade.Constant(10), 0);
    // The line rises by 0.2 a frame from 1 at frame 10, so five frames earlier it is at 0. The
    // fade above stays at 100 before its first key because that key lies at frame 0.
    EXPECT_EQ(late.Linear(5), 0) << "the first line goes on before its start";
    // Two keys share frame 5, so the first stretch has no length and its slope can't be computed;
    // the value of the first key holds before it. From the second key on it goes from 2 to 4 in
    // four frames, which gives 3 at frame 7.
    EXPECT_EQ(twice.Linear(2), 1);
    EXPECT_EQ(twice.Linear(7), 3);
}

TEST_F(Xae, RunsAtItsOwnPaceAndEndsOnce) {
    main->frameRate = 30;
    CAppXae* effect = show();
    int ends = 0;
    effect->Play();
    effect->EndDelegate([&] { ++ends; });
    // The first step after Play shows frame 0 and adds no time. At 30 frames a second each later
    // step is worth half a frame, and at double speed a whole one, hence 0, 0.5 and 1.5.
    frames(1);
    EXPECT_EQ(effect->CurrentFrame(), 0);
    frames(1);
    EXPECT_EQ(effect->CurrentFrame(), 0.5f);
    effect->Speed(2);
    frames(1);
    EXPECT_EQ(effect->CurrentFrame(), 1.5f);
    frames(100);
    // Thirty frames are numbered 0 to 29. The remaining steps rest on the last one and must not
    // report the end a second time.
    EXPECT_EQ(effect->CurrentFrame(), 29);
    EXPECT_TRUE(effect->IsFinished());
    EXPECT_EQ(ends, 1);
}

TEST_F(Xae, LabelsLoopAndStop) {
    main->labels = {{"loop", 10}, {"out", 20}};
    CAppXae* effect = show();
    effect->PlayIn();
    // One step shows frame 0 and twenty more reach "out" at 20, where the loop jumps back to 10.
    // Fifteen further steps go once round: 10 + 15 - 10 is 15.
    frames(1 + 20);
    EXPECT_EQ(effect->CurrentFrame(), 10);
    frames(15);
    EXPECT_EQ(effect->CurrentFrame(), 15);
    // The jump to "out" is immediate and doesn't wait for the loop to come round. Nine steps then
    // lead from 20 to the last frame, 29.
    effect->PlayOut();
    EXPECT_EQ(effect->CurrentFrame(), 20);
    frames(9);
    EXPECT_TRUE(effect->IsFinished());

    bool stopped = false;
    effect->StopDelegate([&] { stopped = true; });
    // Playing up to a label is a stop and not an end: the stop delegate is called, the frame rests
    // on 20, and the effect doesn't count as finished.
    effect->PlayLabel("loop", "out");
    frames(30);
    EXPECT_TRUE(stopped);
    EXPECT_EQ(effect->CurrentFrame(), 20);
    EXPECT_FALSE(effect->IsFinished());

    // A loop has to run forwards, and both of its labels have to exist. Otherwise it is refused.
    EXPECT_FALSE(effect->SetLabelLoop("out", "loop"));
    EXPECT_FALSE(effect->SetLabelLoop("loop", "nowhere"));
    effect->PlayInOut(0.5f, true);
    // One step to begin, 10 to the loop, 30 for half a second at 60 steps a second, and 9 from
    // frame 20 to 29.
    frames(1 + 40 + 9);
    EXPECT_TRUE(effect->IsFinished()) << "10 frames of intro, half a second of loop, the outro";
}

TEST_F(Xae, MarkersTellWhereTheirLayerIs) {
    tLayer& layer = addLayer(main, &image->items[0]);
    // Ten units a frame, so the position told with a marker gives away its frame: 50 is frame 5.
    layer.positionX = {{{0, 0}, {20, 200}}};
    layer.markers = {{"here", 5}, {"ae:no_such_effect", 7}, {"skipped", 12}};
    CAppXae* effect = show();
    std::string heard;
    effect->SetLayerMarkerReceived([&](Node* node, const std::string& marker, const Mat4& transform) {
        heard += marker + "@" + std::to_string(std::lround(transform.m[12])) + " ";
        // Moves the effect on from within its own callback, which the player has to bear while it
        // is going through the markers. Being past frame 5 also spares this marker its second
        // telling.
        if (marker == "here") effect->CurrentFrame(6);
        // True means that the marker has been dealt with. False leaves it to the effect, which
        // then adds a child named after the marker.
        return marker == "here";
    });
    effect->Play();
    frames(10);
    // Ten steps have led to frame 10. The jump to 15 passes over the marker at 12, which must stay
    // untold because its frame wasn't played.
    effect->CurrentFrame(15);
    frames(10);
    // One that is met exactly is told again at the start of the next step.
    EXPECT_EQ(heard, "here@50 ae:no_such_effect@70 ae:no_such_effect@80 ");
    EXPECT_TRUE(effect->getChildByName("ae:no_such_effect")) << "not handled, so the effect does it";
}

TEST_F(Xae, WhatTheFirstFrameBringsComesEachTime) {
    addLayer(main, &image->items[0]).markers = {{"ae:no_such_effect", 0}};
    CAppXae* effect = show();
    for (int time = 0; time < 3; ++time) {
        // The marker sits on the very frame where a run begins, so playing doesn't cross it from
        // an earlier one. It must be met all the same, on repeats too; 40 steps outlast the 30
        // frames.
        effect->PlayLabel("", "");
        frames(40);
        Node* brought = effect->getChildByName("ae:no_such_effect");
        ASSERT_TRUE(brought) << time;
        // Without this the child of an earlier round would still be found and the next round would
        // prove nothing.
        brought->removeFromParent();
    }
}

TEST_F(Xae, ALoopDoesNotPileUpWhatItsMarkersBring) {
    addLayer(main, &image->items[0]).markers = {
        {"ae:effect/kf001_001.xae", 5}, {"ae:loop:effect/kf001_002.xae", 5}, {"ui:dialog_common_single", 5}};
    // Tells the ui: marker where its layout lies: dialog_common_single becomes
    // UI/dialog_common_single.json.
    CAppTool::SetFixNameFuncUI([](const std::string& name) { return "UI/" + name + ".json"; });
    CAppXae* effect = show();
    effect->Play(0, true);
    // Over six rounds of 30 frames, enough for the number of children to settle. The 600 steps
    // after that are twenty more rounds, which may add one child at most and not one for each
    // round.
    frames(200);
    size_t before = effect->getChildrenCount();
    EXPECT_GT(before, 3u);
    frames(600);
    EXPECT_LE(effect->getChildrenCount(), before + 1);
}

TEST_F(Xae, InnerAnimationsBeginWithTheirLayer) {
    tItem* inner = &image->items[2];
    *inner = {.name = "inner", .kind = tItem::kComposition, .numFrames = 10};
    // The inner box moves ten units to the right with each inner frame, so its x tells which inner
    // frame is shown.
    addLayer(inner, &image->items[0]).positionX = {{{0, 0}, {9, 90}}};
    tLayer& layer = addLayer(main, inner);
    layer.startFrame = 10;
    layer.activity = {{{0, 0}, {10, 1}, {29, 1}}};
    layer.positionY = always(7.0f);
    layer.markers = {{"here", 14}};
    CAppXae* effect = show();
    bool innerEnded = false;
    // With false, the ends of inner animations are reported as well, so the call arrives while the
    // effect itself is still running.
    effect->EndDelegate([&] { innerEnded = true; }, false);
    effect->Play();
    Engine::get().setRenderer(std::make_unique<Renderer>(false));
    // Reads where the first vertex was drawn; (-1, -1) stands for a step in which nothing was
    // drawn.
    auto drawnAt = [&] {
        auto commands = Engine::get().getRenderer()->getCommands();
        return commands.empty() ? Vec2{-1, -1} : commands[0].vertices[0].position;
    };
    frames(10);
    EXPECT_EQ(drawnAt(), (Vec2{-1, -1}));
    // The effect is at frame 12, two after the layer's start at 10, so the inner animation is at
    // frame 2 and x is 20. The 7 comes from the outer layer, whose place is added to the inner
    // one.
    frames(3);
    EXPECT_EQ(drawnAt(), (Vec2{20, 7}));
    frames(10);
    EXPECT_EQ(drawnAt(), (Vec2{90, 7})) << "stays on its last frame";
    EXPECT_TRUE(innerEnded);
    EXPECT_FALSE(effect->IsFinished());
}

TEST_F(Xae, WithoutItsFileItEndsAtOnce) {
    int ends = 0;
    // The first name has no file, and the second is a real file of another kind. Both must still
    // report an end, or whoever waits for it would wait forever.
    for (const char* name : {"no_such_effect", "UI/pack.plist"}) {
        CAppXae* effect = CAppXae::create(name);
        scene->addChild(effect);
        effect->EndDelegate([&] { ++ends; });
        effect->PlayIn();
        frames(1);
    }
    EXPECT_EQ(ends, 2);
}

TEST_F(Xae, BeginsAnewAtItsEndAndGoesAwayMeanwhile) {
    CAppXae* effect = show();
    int rounds = 0;
    std::function<void()> again = [&] {
        // The third end removes the effect from inside its own callback. It may be gone after
        // that, so the function returns at once and doesn't touch it again.
        if (++rounds == 3) return effect->removeFromParent();
        effect->EndDelegate(again);
        effect->Play();
        // Makes a step by hand within the end callback, so the new run advances while the step
        // that reported the end is still under way.
        effect->ExProgress();
    };
    effect->EndDelegate(again);
    effect->Play();
    frames(100);
    EXPECT_EQ(rounds, 3);
}

TEST_F(Xae, ManagedEffectsLeaveWhenTheyHaveEnded) {
    RefPtr manager = makeRef<CAppXaeManager>();
    scene->addChild(manager.get());
    int ends = 0;
    // At its end one effect starts the next and throws its whole parent away.
    RefPtr parent = Node::create();
    scene->addChild(parent.get());
    CAppXaeManager::Create("no_such_effect", parent.get(), {.end = [&] {
                               ++ends;
                               // The second effect gets no parent of its own, so it isn't swept
                               // away when the first one's parent leaves the scene a line later.
                               CAppXaeManager::Create("no_such_effect", nullptr, {.end = [&] { ++ends; }});
                               parent->removeFromParent();
                           }});
    EXPECT_EQ(CAppXaeManager::NumPlay(), 1u);
    // Neither effect has a file, so each one ends at once and a few steps are enough for both.
    // Afterwards neither may be counted as playing or be left under the manager.
    frames(4);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(CAppXaeManager::NumPlay(), 0u);
    EXPECT_EQ(manager->getChildrenCount(), 0u);
}

TEST_F(Xae, FadesAndTintsWithItsLayers) {
    addLayer(main, &image->items[0]).color = {255, 255, 0};
    CAppXae* effect = show();
    effect->Play(0, true);
    effect->setColor({255, 51, 255});
    effect->runAction(CAppXaeFadeTo::create(0.1f, 1, 0.5f));
    frames(10);
    // Layer colour and tint are multiplied: 255 by 255 gives 1, 255 by 51 gives 0.2, and 0 stays
    // 0. The fade takes six steps, so after ten the opacity rests at 0.5.
    EXPECT_EQ(effect->pUnit()->LayerColor(0), (Color4F{1, 0.2f, 0, 0.5f}));
}

// A file that was damaged on its way is refused, or plays as well as it can.
TEST_F(Xae, AnyByteMayBeWrong) {
    auto good = FileUtils::get().getDataFromFile("effect/lf001_001.xae");
    ASSERT_TRUE(tImage::Read(good));
    // An empty set of textures, so the players below need no pictures, whatever a changed byte
    // makes the file ask for.
    auto noPictures = nsXAE::CXAETextureCache::Create(*tImage::Empty(), "");
    int refused = 0;
    for (size_t i = 0; i < good.size(); ++i) {
        // The first change flips the lowest bit for a value close by; the second flips all eight
        // for one that is usually far off.
        for (unsigned char change : {0x01, 0xff}) {
            auto bad = good;
            bad[i] ^= change;
            auto damaged = tImage::Read(bad);
            refused += !damaged;
            // Being refused is a good outcome and just counted. A file that is still accepted has
            // to get through creation and three steps of 0.3 seconds without a crash.
            if (!damaged) continue;
            auto* player = nsXAE::CXAEPlayer::CreatePlayer(damaged, noPictures);
            player->CreateUnit(0)->Play();
            for (int frame = 0; frame < 3; ++frame) player->update(0.3f);
        }
        if (i % 100 == 0) Engine::get().advance();  // frees the players
    }
    EXPECT_GT(refused, 0);
    // A file cut short is refused at each length tried, beginning with no bytes at all.
    for (size_t size = 0; size < good.size(); size += 7) EXPECT_FALSE(tImage::Read({good.data(), size}));
}

TEST_F(Xae, ParticlesSayWhenTheyAreOver) {
    // The reference keeps the particle alive after it has left the scene by itself, so its state
    // can be asked at the end.
    RefPtr particle = CAppParticle::create("particl/heart02.plist");
    scene->addChild(particle.get());
    bool ended = false;
    particle->EndDelegate([&] { ended = particle->getParent() != nullptr; });
    particle->AutoRelease(true);
    pass(1);
    EXPECT_FALSE(particle->IsFinished());
    pass(1);
    EXPECT_TRUE(ended) << "while it was still there";
    EXPECT_TRUE(particle->IsFinished());
    EXPECT_FALSE(particle->getParent());
    // A missing file still gives an object, one that is already over, so a caller who waits for
    // the end isn't kept waiting.
    EXPECT_TRUE(CAppParticle::create("no_such_particles")->IsFinished());
}

}  // namespace
