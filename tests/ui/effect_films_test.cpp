// Sixteen moments of every sample effect. With a folder in VEXA_PICTURES each makes a film strip there to
// look at; without one nothing is painted, which takes no time.
#include <filesystem>

#include "engine/base/missing.h"
#include "engine/platform/capture.h"
#include "engine/platform/files.h"
#include "engine/platform/view.h"
#include "engine/render/renderer.h"
#include "engine/render/sprite.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "game/ui/xae/xae.h"

#include <gtest/gtest.h>

namespace {

constexpr int kMoments = 16;

// Each row goes on with the film, or shows another animation of the file.
CAppXae* showMoment(const tXAEImage& image, int moment, Vec2 corner) {
    CAppXae* effect = CAppXae::create(image);
    // Whole screens are small here; what others place lies around its origin.
    float width = image.image->items[image.image->roots[0]].width;
    effect->setPosition(width > 0 ? corner : corner + Vec2{79, 141});
    effect->setScale(width > 0 ? 160 / width : 0.5f);
    size_t animations = image.image->roots.size();
    effect->Play(moment / 4 % animations);
    effect->ExProgress();
    float part = animations > 1 ? moment % 4 / 4.0f : static_cast<float>(moment) / kMoments;
    effect->CurrentFrame(part * static_cast<float>(effect->pUnit()->NumFrames()));
    return effect;
}

TEST(EffectFilms, EveryEffectShowsItsPictures) {
    const char* folder = std::getenv("VEXA_PICTURES");
    if (folder)
        ASSERT_TRUE(View::createOffscreen("films"));
    else
        Engine::get().setRenderer(std::make_unique<Renderer>(false));
    RefPtr<Scene> scene = Scene::create();
    Engine::get().runScene(scene.get());
    missing::clear();
    int films = 0;
    for (auto& file : std::filesystem::directory_iterator(FileUtils::getPackagePath() + "effect")) {
        if (file.path().extension() != ".xae") continue;
        std::string name = file.path().stem();
        tXAEImage image = tXAEImage::Load("effect/" + name + ".xae");
        ASSERT_FALSE(image.image->roots.empty()) << name;
        scene->removeAllChildren();
        for (int i = 0; i < kMoments; ++i) {
            Vec2 corner{i % 4 * 160.0f, (3 - i / 4) * 284.0f};
            auto* back = ColorLayer::create({24, 30, 60, 255}, {158, 282});
            back->setPosition(corner);
            scene->addChild(back);
            scene->addChild(showMoment(image, i, corner));
        }
        Engine::get().advance();
        if (folder) readScreen().savePng(std::string(folder) + "/" + name + ".png");
        // Some only move numbers and balloons.
        const auto& layers = image.image->items[image.image->roots[0]].layers;
        bool isSeen = std::any_of(layers.begin(), layers.end(), [](auto& layer) { return layer.isDrawn; });
        EXPECT_EQ(Engine::get().getRenderer()->getVertexCount() > kMoments * 4, isSeen) << name;
        ++films;
    }
    EXPECT_GE(films, 12);
    EXPECT_EQ(missing::list(), std::set<std::string>());
    Engine::get().runScene(nullptr);
    if (folder) View::destroy();
}

}  // namespace
