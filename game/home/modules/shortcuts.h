// Small modules that show how another feature stands, and open it.
#pragma once

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"

class UIIndexView;

// The raid's button, which the home hands to it: there while a raid is, with what waits in it.
class CHomeRaid : public CHomeModule {
public:
    using CHomeModule::CHomeModule;
    void Attach(Button* button) { button_ = button; }
    void Accept();
    void RebuildView(Layout* root, Time now) override;

private:
    Button* button_ = nullptr;
};

// The same for the colosseum, open or closed.
class CHomeColosseum : public CHomeModule {
public:
    using CHomeModule::CHomeModule;
    void Attach(Button* button) { button_ = button; }
    void Accept();
    void RebuildView(Layout* root, Time now) override;

private:
    Button* button_ = nullptr;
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
