// Beside the scene manager: hiding the global menu for a while, and a parameter that carries an owner with
// two functions.
#pragma once

#include <functional>

#include "game/app/scene/scene_manager.h"

class CPushGlobalmenu {
public:
    void Push() {
        wasVisible_ = CSceneManager::GetSceneVisible(kName);
        if (wasVisible_) CSceneManager::SetSceneVisible(kName, false);
    }
    void Pop() {
        if (std::exchange(wasVisible_, false)) CSceneManager::SetSceneVisible(kName, true);
    }
    void Show(bool show) {
        wasVisible_ = show;
        CSceneManager::SetSceneVisible(kName, show);
    }

private:
    static constexpr const char* kName = "globalmenu";
    bool wasVisible_ = false;
};

class CSceneNetworkRef : public Ref {
public:
    using Function = std::function<void()>;

    // The caller owns one reference.
    static CSceneNetworkRef* create(void* owner, Function first, Function second) {
        auto* holder = new CSceneNetworkRef;
        holder->owner = owner;
        holder->first = std::move(first);
        holder->second = std::move(second);
        return holder;
    }

    void* owner = nullptr;
    Function first, second;
};
