#include "game/ui/effect/effect_manager.h"

#include "game/ui/xae/xae_manager.h"

Node* CEffectManager::Layer(unsigned id) const {
    auto place = layers_.find(id);
    return place == layers_.end() ? nullptr : place->second.get();
}

void CEffectManager::RegistObject(unsigned id, Node* node) {
    if (Node* layer = Layer(id); layer && node) layer->addChild(node);
}

void CEffectManager::RemoveObject(unsigned id, Node* node) {
    if (Node* layer = Layer(id); layer && node) layer->removeChild(node);
}

void CEffectManager::PlayXae(unsigned id, const std::string& name, const Mat4& transform) {
    if (Node* layer = Layer(id)) CAppXaeManager::Create(name, layer)->setTransform(transform);
}

void CEffectManager::PlayXae(unsigned id, const std::string& name, Vec2 position, float rotation,
                             float scale) {
    if (Node* layer = Layer(id))
        CAppXaeManager::Create(name, layer, {.position = position, .scale = scale})->setRotation(rotation);
}

void CEffectManager::RegistXae(unsigned id, CAppXae* effect) {
    RegistObject(id, effect);
    if (IsExistLayer(id)) CAppXaeManager::Regist(effect);
}

void CLoopEffectContainer::Clear() {
    for (auto& effect : std::exchange(effects_, {})) {
        CAppXaeManager::Remove(effect.get());
        effect->removeFromParent();
    }
}
