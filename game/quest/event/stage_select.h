// The stages of an event under its banner, the last one on top, with its campaign and the time left. When
// that has run out they vanish. Each kind of event has a screen that derives from this one; the parameter
// knows which (game/menu/routes/params/quest/event_stages.h).
#pragma once

#include <optional>

#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/home/modules/shop.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/routes/params/quest/event_stages.h"

class CEventStageSelect : public TMenuSelection<tStageParam> {
public:
    using CInitParam = CEventStagesParam;
    // For a look at it, from the id of a world.
    static Ref* MakeParam(const std::string& worldId);

    bool Initialize(Ref* param) override;
    void ReInitialize(Ref* param) override;

protected:
    using CUnitSelection::GetJsonPath;
    const char* GetJsonPath(tJson kind) const override;
    unsigned CollectRecords(Time now) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;
    void BuildOtherLayout(Layout* layout) override;
    ScrollView* CreateProductView(Layout* layout, unsigned count) override;

    virtual void SetLayoutBattle(unsigned index, const tStageParam& stage, Layout* panel);
    virtual void StageConfirmationCallback(const tStageParam& stage);
    // The cost has another look for as long as the player can't pay it.
    static void SetApMonitor(Widget* panel, int cost);
    // What all battle entries show. Without a lock the player may choose it.
    void FillBattle(Layout* panel, const tStageParam& stage, int cost, bool isLocked);
    // Hides this screen for as long as another one is open.
    void OnTapAway(const char* button, std::function<void()> open);

    const tWorldParam* world_ = nullptr;
    std::vector<const tStageParam*> stages_;
    Time listTime_ = 0;

private:
    void SetLayoutStory(const tStageParam& stage, Layout* panel);
    Time SecondsLeft(Time now) const;
    void ShowTimeLeft();

    std::optional<CHomeShop> shop_;
    std::optional<Time> shownAt_;  // the time left is written once a second
};
