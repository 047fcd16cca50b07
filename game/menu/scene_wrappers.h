// Scenes that host a screen. A screen registers itself under its name, in its own source:
//
//     const CSceneFactoryMethod kScene("menu_shop", SceneOf<CShopTop>);
//
// That is a TScreenScene, the usual way: it makes the screen with `create(param)`, or else constructs it and
// calls `Initialize(param)`, and shows it again with `ReInitialize(param)` and `AnimeIn`. The others differ
// in what they hand on.
#pragma once

#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/menu/dialog_node.h"

template <class T>
class THostScene : public CSceneBase {
public:
    T* GetHosted() const { return hosted_; }

protected:
    bool Host(T* node) {
        hosted_ = node;
        if (node) addChild(node);
        return node != nullptr;
    }
    void Dismiss() {
        if (T* node = std::exchange(hosted_, nullptr)) node->removeFromParent();
    }

private:
    T* hosted_ = nullptr;  // a child of the scene, which holds it
};

// For menu screens: leaving waits for the closing animation.
template <class T>
class TDialogHostScene : public THostScene<T> {
public:
    void Terminate() override { this->Dismiss(); }
    bool EndDelegate(const std::function<void()>& goOn) override {
        if (!IsOpen()) return false;
        this->GetHosted()->AnimeOut(goOn);
        return true;
    }
    bool IsEnableKeyback() const override {
        return this->GetHosted() && this->GetHosted()->IsEnableKeyback();
    }

protected:
    bool IsOpen() const { return this->GetHosted() && this->GetHosted()->IsShow(); }
};

template <class T>
class TScreenScene : public TDialogHostScene<T> {
public:
    bool Initialize(Ref* param) override {
        if constexpr (requires { T::create(param); }) {
            return this->Host(T::create(param));
        } else {
            T* screen = makeRef<T>();
            return screen->Initialize(param) && this->Host(screen);
        }
    }
    void ReInitialize(Ref* param) override {
        if (!this->GetHosted()) return;
        if constexpr (requires(T & screen) { screen.ReInitialize(param); })
            this->GetHosted()->ReInitialize(param);
        this->GetHosted()->AnimeIn(CMenuDialogBase::Done());
    }
    void KeyBackClicked() override {
        if (this->GetHosted()) this->GetHosted()->KeybackClicked();
    }
    std::string EndScene() override { return this->GetHosted() ? this->GetHosted()->EndScene() : ""; }
    void AutoPlayExec() override {
        if (this->GetHosted()) this->GetHosted()->AutoPlayExec();
    }
};

template <class Screen>
inline constexpr CSceneFactoryMethod::Factory SceneOf = ISceneFactoryMethod<TScreenScene<Screen>>;

// The screen gets no parameter and is only shown again.
template <class T>
class TMenuDialogBaseScene : public TDialogHostScene<T> {
public:
    bool Initialize(Ref*) override { return this->Host(makeRef<T>()); }
    void ReInitialize(Ref*) override {
        if (this->GetHosted() && !this->IsOpen()) this->GetHosted()->AnimeIn(CMenuDialogBase::Done());
    }
    void KeyBackClicked() override {
        if (this->IsOpen()) this->GetHosted()->KeybackClicked();
    }
    std::string EndScene() override { return this->GetHosted() ? this->GetHosted()->EndScene() : ""; }
};

// Hosts a node that looks after itself.
template <class T>
class TMenuDialogBaseEasyScene : public THostScene<T> {
public:
    bool Initialize(Ref*) override { return this->Host(T::create()); }
    void Terminate() override { this->Dismiss(); }
};

template <class T>
class TRootObserverScene : public THostScene<T> {
public:
    bool Initialize(Ref*) override { return this->Host(makeRef<T>()); }
    void ReInitialize(Ref*) override {
        if (this->GetHosted()) this->GetHosted()->reinit();
    }
};

template <class T>
class TSceneSchedulerScene : public THostScene<T> {
public:
    bool Initialize(Ref* param) override { return this->Host(T::create(param)); }
    void ReInitialize(Ref*) override {
        if (this->GetHosted()) this->GetHosted()->ReInitialize();
    }
};
