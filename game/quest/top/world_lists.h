// The two lists of the quests' top: the planets that the player has reached, and the events.
#pragma once

#include <map>
#include <optional>

#include "game/app/base/time/time.h"
#include "game/data/user/quest/world.h"
#include "game/quest/raid_icon.h"
#include "game/ui/list/panel_list.h"

class CPlanetParam;

class CWorldPanelList : public CScrollPaneListMenu {
public:
    Callback<void(const tWorldParam&)> onTap;

protected:
    // Loads the list's layout into the parent, and answers it.
    Layout* Load(Widget* parent, const char* file);
    // Fills all panels anew. A list that keeps its length also keeps its place.
    void Show(size_t count);
    virtual void ParamSet(unsigned index, Layout* panel) = 0;

private:
    void PanelSetting_Unique(unsigned index, Layout* panel) final;
    bool IsNeedSetting(unsigned index, Layout* panel) const final;

    std::map<const Layout*, unsigned> filled_;  // which item each panel shows
    std::optional<size_t> count_;
};

// The newest planet first.
class CQuestNormalPanelList : public CWorldPanelList {
public:
    CQuestNormalPanelList();
    ~CQuestNormalPanelList() override;
    Layout* Initialize(Widget* parent);
    void InitList();
    Widget* GetTutorialWidget() const { return FindPanelByNo(0); }

private:
    void ParamSet(unsigned index, Layout* panel) override;

    Records<tWorldData> worlds_;
    RefPtr<CPlanetParam> rotations_;
    const CQuestRaidIcon raidIcon_{CGameTool::NowTime()};
};

// The most urgent event first.
class CQuestEventPanelList : public CWorldPanelList {
public:
    Layout* Initialize(Widget* parent);
    void InitList(Time now);

    static bool IsNewItem(const tWorldParam* world, Time now);
    static bool HasNewItem(Time now);

private:
    void ParamSet(unsigned index, Layout* panel) override;
    void ParamSetTicketEvent(Layout* panel, const tWorldParam& world);
    void ShowTime(Layout* panel, const tWorldParam& world, Time now) const;
    void Update(float badgeScale);

    Layout* root_ = nullptr;
    std::vector<const tWorldParam*> worlds_;
    Time listTime_ = 0, shownTime_ = 0;
};
