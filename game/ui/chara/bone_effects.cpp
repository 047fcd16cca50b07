/*
 * Keeps descriptions of effects and particles under string keys and turns them into nodes near the
 * bones of a character. The Add methods fill two multimaps; OnEvent and PlayParticle create a node
 * for each description under a key and note it in a live list. AfterPose then prunes those lists
 * and moves the followers. The lists hold the nodes weakly but point straight at descriptions
 * inside the maps, so a description must outlive its live entries.
 */
#include "game/ui/chara/bone_effects.h"

#include <cstdlib>

#include "game/app/stage/particle.h"
#include "game/ui/chara/spine.h"
#include "game/ui/effect/effect_manager.h"
#include "game/ui/xae/xae_manager.h"

namespace {

constexpr unsigned kLayer = 0;

bool hasLayer() { return CEffectManager::mpInstance && CEffectManager::mpInstance->IsExistLayer(kLayer); }

float draw(CScriptedChara::tRange range) {
    // lrand48 yields 0 up to 2^31 - 1, so the quotient runs from 0 to about 1. For a range of 10
    // to 20, a draw of 1073741824 gives 15; equal ends give that value itself.
    return range.from + (range.to - range.from) * static_cast<float>(lrand48()) / 2147483648.0f;
}

void endLoop(CAppXae* effect) {
    if (!effect) return;
    effect->ResetLabelLoop();
    effect->Loop(false);
}

}  // namespace

void CBoneEffects::AddEffect(const std::string& event, const Bone* bone, const std::string& file,
                             const tPlace& place, tFlags flags) {
    effects_.emplace(event, Description{bone, file, place, flags});
}

void CBoneEffects::AddParticle(const std::string& key, const Bone* bone, const std::string& file,
                               const tPlace& place, tFlags flags) {
    particles_.emplace(key, Description{bone, file, place, flags});
}

// Drawn anew each time: who follows a bone trembles within its ranges.
Mat4 CBoneEffects::Draw(const Description& description) const {
    Mat4 matrix = description.bone ? Spine::convertToNodeTransform(*description.bone) : Mat4();
    const tPlace& place = description.place;
    // The offset is drawn in the bone's own space and turns with it. Only the translation is
    // replaced, so the rotation and scale multiplied on afterwards act around the shifted point
    // and do not move it.
    Vec2 origin = matrix.apply(Vec2{draw(place.x), draw(place.y)});
    matrix.m[12] = origin.x;
    matrix.m[13] = origin.y;
    float scale = draw(place.scale);
    return matrix * Mat4::rotationZ(-draw(place.rotation)) * Mat4::scaling(scale, scale);
}

void CBoneEffects::OnEvent(const std::string& event) {
    for (auto& live : liveEffects_) {
        if (live.key != event) continue;
        endLoop(live.node.get());
        // Without its key the old effect no longer matches this event, but it stays in the list
        // and can follow its bone until it has finished.
        live.key.clear();
    }

    auto [first, last] = effects_.equal_range(event);
    for (auto entry = first; entry != last; ++entry) {
        const Description& description = entry->second;
        bool onLayer = description.flags.layer && hasLayer();
        RefPtr<CAppXae> effect = CAppXae::create(description.file);
        if (onLayer) {
            CEffectManager::mpInstance->RegistXae(kLayer, effect.get());
        } else {
            // The skeleton is added to the model at order 10, so 0 lies behind it and 20 in front.
            model_.addChild(effect.get(), description.flags.behind ? 0 : 20);
            CAppXaeManager::Regist(effect.get());
        }
        effect->pPlayer()->SetStretchingTexel(true);
        effect->Play();
        if (description.flags.loop) effect->SetLabelLoop("loop", "loop_end");
        liveEffects_.push_back({event, &description, effect.get(), onLayer});
        PlaceEffect(liveEffects_.back());
    }
}

void CBoneEffects::OnAnimationEnd() {
    for (auto& live : liveEffects_) endLoop(live.node.get());
}

void CBoneEffects::AfterPose() {
    // Dead entries must go first, because the placing below uses the node without testing it.
    std::erase_if(liveEffects_, [](auto& live) { return !live.node || live.node->IsFinished(); });
    std::erase_if(liveParticles_, [](auto& live) { return !live.node; });
    for (auto& live : liveEffects_) {
        if (live.description->flags.follow) PlaceEffect(live);
    }
    for (auto& live : liveParticles_) {
        if (live.description->flags.follow) PlaceParticle(live.node.get(), *live.description);
    }
}

void CBoneEffects::PlaceEffect(const Live<CAppXae>& live) const {
    Mat4 place = Draw(*live.description);
    // An effect on the layer is no child of the model, so the model's world transform has to be
    // multiplied in here.
    live.node->setTransform(live.onLayer ? model_.getWorldTransform() * place : place);
}

void CBoneEffects::PlaceParticle(CAppParticle* particle, const Description& description) const {
    Mat4 matrix = Draw(description);
    particle->Position({matrix.m[12], matrix.m[13]});
    // The length of the first column is the scale whatever the rotation: a quarter turn at scale 2
    // gives (0, 2), length 2. The rotation itself is not passed on.
    particle->Scale(Vec2{matrix.m[0], matrix.m[1]}.length());
}

void CBoneEffects::PlayParticle(const std::string& key, bool autoRelease) {
    auto [first, last] = particles_.equal_range(key);
    for (auto entry = first; entry != last; ++entry) {
        const Description& description = entry->second;
        CAppParticle* particle = CAppParticle::create(description.file);
        particle->AutoRelease(autoRelease);
        particle->setName(key);
        model_.addChild(particle, description.flags.behind ? 0 : 20);
        PlaceParticle(particle, description);
        liveParticles_.push_back({key, &description, particle});
    }
}

void CBoneEffects::StopParticle(const char* key) {
    std::erase_if(liveParticles_, [&](auto& live) {
        if (key && live.key != key) return false;
        if (live.node) live.node->removeFromParent();
        return true;
    });
}

void CBoneEffects::Clear() {
    // The live entries go before the descriptions they point to.
    liveEffects_.clear();
    liveParticles_.clear();
    effects_.clear();
    particles_.clear();
}
