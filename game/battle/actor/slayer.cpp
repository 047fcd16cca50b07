/*
 * Surrounds a model with two looping-on-demand particle effects, which `Attach` registers under
 * the keys that `Start` and `Stop` use later. The model is held weakly, so both do nothing once it
 * is gone.
 */
#include "game/battle/actor/slayer.h"

#include "game/ui/chara/chara_spine.h"

namespace nsBattle::nsAttachment {
namespace {

constexpr struct {
    const char *key, *file;
} kParticles[] = {{"particle_slayer_1", "rd001_001p_1"}, {"particle_slayer_2", "rd001_001p_2"}};

}  // namespace

void CSlayer::Attach(CCharaSpine* model) {
    model_ = model;
    if (!model) return;
    // The effect grows half as fast as the body: height 100 gives 1, 200 gives 1.5 and 50 gives
    // 0.75.
    float height = model->BodySize().height, scale = (height / 100 - 1) * 0.5f + 1;
    for (auto [key, file] : kParticles)
        model->AddSpineParticle(key, "root", file, {.y = {height / 2, height / 2}, .scale = {scale, scale}},
                                {.behind = true, .follow = true});
}

void CSlayer::Start() {
    // Without this, effects that still play would not be stopped before they are played again.
    Stop();
    if (model_)
        for (auto& particle : kParticles) model_->PlaySpineParticle(particle.key, false);
}

void CSlayer::Stop() {
    if (model_)
        for (auto& particle : kParticles) model_->StopSpineParticle(particle.key);
}

}  // namespace nsBattle::nsAttachment
