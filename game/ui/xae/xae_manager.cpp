/*
 * Starts effects from a settings record and takes them off the screen once they have finished. The
 * list holds weak references, so it keeps no effect alive by itself. Each way of removing, the
 * update of every frame included, is a test handed to RemoveIf.
 */
#include "game/ui/xae/xae_manager.h"

bool CAppXaeManager::init() {
    scheduleUpdate();
    return true;
}

CAppXae* CAppXaeManager::Create(const std::string& name, Node* parent, const tXaeSetting& setting) {
    CAppXae* effect = CAppXae::create(name);
    if (!parent) parent = mpInstance;
    if (parent) parent->addChild(effect, setting.zOrder);
    effect->setPosition(setting.position);
    effect->setScale(setting.scale);
    effect->EndDelegate(setting.end);
    // Comes after the other settings, so it can still change the place, the scale or the end
    // function.
    if (setting.setUp) setting.setUp(effect);
    using nPlay = tXaeSetting::nPlay;
    switch (setting.play) {
        case nPlay::Nothing:
            break;
        case nPlay::Once:
        case nPlay::Loop:
            effect->Play(0, setting.play == nPlay::Loop);
            break;
        case nPlay::In:
            effect->PlayIn();
            break;
        case nPlay::Out:
            effect->PlayOut();
            break;
        case nPlay::InOut:
        case nPlay::InOutFromLoop:
            effect->PlayInOut(setting.delay, setting.play == nPlay::InOutFromLoop);
            break;
    }
    Regist(effect);
    return effect;
}

void CAppXaeManager::Regist(CAppXae* effect) {
    if (mpInstance && effect) mpInstance->effects_.emplace_back(effect);
}

// Dying, an effect may take others with it, or make new ones.
template <class Test>
void CAppXaeManager::RemoveIf(Test test) {
    if (!mpInstance) return;
    // Matched effects leave the list first and the screen afterwards, because leaving may change
    // the list while it is being walked. These strong references keep each one valid until its
    // turn.
    std::vector<RefPtr<CAppXae>> removed;
    std::erase_if(mpInstance->effects_, [&](const WeakPtr<CAppXae>& effect) {
        // Entries whose effect has died elsewhere go whatever the test says, so a test never gets
        // null.
        if (!effect) return true;
        if (!test(effect.get())) return false;
        removed.emplace_back(effect.get());
        return true;
    });
    for (auto& effect : removed) effect->removeFromParent();
}

void CAppXaeManager::Remove(CAppXae* effect) {
    RemoveIf([&](CAppXae* other) { return other == effect; });
}

void CAppXaeManager::RemoveAllTag(int tag) {
    RemoveIf([&](CAppXae* effect) { return effect->getTag() == tag; });
}

void CAppXaeManager::RemoveAll() {
    RemoveIf([](CAppXae*) { return true; });
}

size_t CAppXaeManager::NumPlay() {
    return !mpInstance ? 0
                       : std::count_if(mpInstance->effects_.begin(), mpInstance->effects_.end(),
                                       [](auto& effect) { return bool(effect); });
}

void CAppXaeManager::update(float) {
    // Before its first Play an effect doesn't count as finished, so one made with nPlay::Nothing
    // stays until it is played or removed.
    RemoveIf([](CAppXae* effect) { return effect->IsFinished(); });
}
