// Layers for effects that belong to nothing else on the screen: who shows one puts it here under a number,
// who has an effect hands it to that number. Without such a layer nothing happens.
#pragma once

#include <map>
#include <vector>

#include "game/app/base/singleton.h"
#include "game/ui/xae/xae.h"

class CEffectManager : public TSingleton<CEffectManager> {
public:
    void AttachLayer(unsigned id, Node* layer) { layers_[id] = layer; }
    void DetachLayer(unsigned id) { layers_.erase(id); }
    bool IsExistLayer(unsigned id) const { return Layer(id); }

    void RegistObject(unsigned id, Node* node);
    void RemoveObject(unsigned id, Node* node);

    // Plays once and leaves.
    void PlayXae(unsigned id, const std::string& name, const Mat4& transform);
    void PlayXae(unsigned id, const std::string& name, Vec2 position, float rotation, float scale);
    // One that plays already; it leaves at its end, too.
    void RegistXae(unsigned id, CAppXae* effect);

private:
    Node* Layer(unsigned id) const;

    std::map<unsigned, WeakPtr<Node>> layers_;
};

// Effects without an end, to be ended together.
class CLoopEffectContainer {
public:
    ~CLoopEffectContainer() { Clear(); }
    void Regist(CAppXae* effect) { effects_.push_back(effect); }
    void Clear();

private:
    std::vector<RefPtr<CAppXae>> effects_;
};
