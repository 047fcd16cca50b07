// Small modules that show how another feature stands, and open it.
#pragma once

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"

class UIIndexView;
struct tColosseumParam;

// One that has no view of its own: the home hands it a button, and passes its taps on.
class CHomeButtonModule : public CHomeModule {
public:
    using CHomeModule::CHomeModule;
    void Attach(Button* button) { button_ = button; }
    virtual void Accept() = 0;

protected:
    Button* button_ = nullptr;
};

// There while a raid is, with what waits in it.
class CHomeRaid : public CHomeButtonModule {
public:
    using CHomeButtonModule::CHomeButtonModule;
    void Accept() override;
    void RebuildView(Layout* root, Time now) override;
    void UpdateView(Layout* root, Time now) override;
};

// There while a season is, open or closed.
class CHomeColosseum : public CHomeButtonModule {
public:
    using CHomeButtonModule::CHomeButtonModule;
    void Accept() override;
    void RebuildView(Layout* root, Time now) override;
    void UpdateView(Layout* root, Time now) override;

private:
    const tColosseumParam* season_ = nullptr;
    Time lastTime_ = 0;
};

// The present box on the stage.
class CHomePresent : public CHomeModule {
public:
    using CHomeModule::CHomeModule;
    void BuildView(Layout* root, Time now) override;
    void RebuildView(Layout* root, Time now) override;

private:
    Widget* node_ = nullptr;
};

// Two planets to choose from, which lead to the normal quests and to the events. The home has none at
// present.
class CHomeQuest : public CHomeModule {
public:
    using CHomeModule::CHomeModule;
    void BuildView(Layout* root, Time now) override;
    void UpdateView(Layout* root, Time now) override;

private:
    UIIndexView* view_ = nullptr;
};
