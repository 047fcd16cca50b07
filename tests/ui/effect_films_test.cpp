// Sixteen moments of every sample effect on one picture. VEXA_PICTURES names a folder to look at them.
#include <filesystem>

#include "engine/platform/files.h"
#include "engine/render/sprite.h"
#include "game/app/xae.h"
#include "tests/support/screen.h"

namespace {

struct EffectFilms : ScreenTest {};

TEST_F(EffectFilms, EveryEffectShowsSomething) {
    for (auto& file : std::filesystem::directory_iterator(FileUtils::getPackagePath() + "effect")) {
        if (file.path().extension() != ".xae") continue;
        std::string name = file.path().stem();
        tXAEImage image = tXAEImage::Load("effect/" + name + ".xae");
        scene->removeAllChildren();
        for (int i = 0; i < 16; ++i) {
            Vec2 corner{static_cast<float>(i % 4) * 160, static_cast<float>(3 - i / 4) * 284};
            auto* back = ColorLayer::create({24, 30, 60, 255}, {158, 282});
            back->setPosition(corner);
            scene->addChild(back);
            CAppXae* effect = CAppXae::create(image);
            // Whole screens are small here; what others place lies around its origin.
            bool isScreen = image.image->items[image.image->roots[0]].width > 0;
            effect->setPosition(isScreen ? corner : corner + Vec2{79, 141});
            effect->setScale(isScreen ? 0.25f : 0.5f);
            scene->addChild(effect);
            // Each row goes on with the film, or shows another animation of the file.
            size_t animations = image.image->roots.size();
            effect->Play(i / 4 % animations);
            effect->ExProgress();
            float part = animations > 1 ? i % 4 / 4.0f : i / 16.0f;
            effect->CurrentFrame(part * effect->pUnit()->NumFrames());
        }
        showFrame();
        if (const char* folder = std::getenv("VEXA_PICTURES"))
            picture.savePng(std::string(folder) + "/" + name + ".png");
        std::set<uint32_t> colors;
        for (size_t i = 0; i < picture.pixels.size(); i += 4)
            colors.insert(picture.pixels[i] << 16 | picture.pixels[i + 1] << 8 | picture.pixels[i + 2]);
        EXPECT_GT(colors.size(), 10u) << name;
    }
}

}  // namespace
