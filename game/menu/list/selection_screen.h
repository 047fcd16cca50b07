// What screens with lists have in common: they collect their records each time they enter the scene and when
// the player comes back, and a button and the back key lead away.
#pragma once

#include "game/menu/dialog_node.h"

class CSelectionScreen : public CMenuDialogBaseNode {
public:
    explicit CSelectionScreen(nAnimeMode in = nAnimeMode::Scale, nAnimeMode out = nAnimeMode::None)
        : in_(in), out_(out) {}

    // Gets what the one who opens the screen hands over, before the records are collected.
    virtual bool Initialize(Ref* param) { return true; }
    virtual void ReInitialize(Ref* param);
    void onEnter() override { BuildView(GetRoot()); }

    using CMenuDialogBase::AnimeIn;
    using CMenuDialogBase::AnimeOut;
    void AnimeIn(Done done = nullptr) override;
    void AnimeOut(Done done = nullptr) override;

protected:
    // The first time.
    void Appear();

    virtual void BuildView(Layout* layout) = 0;
    // Whether the records are collected again when the player comes back with this from the next screen.
    virtual bool ShouldRebuild(Ref* param) { return !param; }

    // "button_back" and the back key.
    virtual void BuildReturnButton(Layout* layout);
    virtual std::function<void()> CreateReturnEvent();
    // For the screen below.
    virtual Ref* CreateReturnParam() { return nullptr; }

    // What comes and goes with an animation.
    virtual Widget* GetContent() const { return GetRoot(); }

private:
    const nAnimeMode in_, out_;
};
