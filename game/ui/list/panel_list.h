// Lists of any length. Only the panels in view exist; as the list scrolls, those that leave it are filled
// anew for the items that come in.
//
//     class CItemList : public CScrollPaneListMenu {
//         void PanelSetting_Unique(unsigned index, Layout* panel) override { ... fills the panel ... }
//     };
//     list.Initialize(scroll, panel, slider);
//     list.RefreshList(items.size());
//
// The items lie in as many columns as fit, from the top. Lists that scroll sideways show nothing: for those
// see game/ui/list/scroll_list.h.
#pragma once

#include <map>
#include <memory>

#include "game/app/base/class_name.h"
#include "game/ui/list/scroll_list.h"

// Who fills the panels.
class CScrollListPanelDelegate {
public:
    virtual ~CScrollListPanelDelegate() = default;
    // Comes for every panel that is to be shown, and again for those in view when others come or go.
    virtual void PanelSetting(unsigned index, Layout* panel) = 0;
    // True keeps the event from the list.
    virtual bool CallbackScrollViewEvent(ScrollView* sender, ScrollView::Event event) { return false; }
};

class CScrollListPanelManager {
public:
    explicit CScrollListPanelManager(CScrollListPanelDelegate* owner) : owner_(owner) {}
    CScrollListPanelManager(const CScrollListPanelManager&) = delete;

    void SetScrollView(ScrollView* view, Slider* slider);
    void SetBasePanel(Layout* panel) { model_ = panel; }

    // Makes room for so many items. Nothing is shown until the next `Culling`.
    void ResizeView(unsigned count);
    // Shows the panels that belong in view. Unless forced, only if those are others than before.
    void Culling(bool force);
    void ResetPanelPos();

    // Brings the item to the middle of the view, as far as the list reaches.
    void ScrollToPanel(unsigned index, float seconds);
    // The panel's lower left corner, or its middle.
    Vec2 CalcPanelPosition(unsigned index, bool centred) const;

    // Null for items out of view. By tag: the first one.
    Layout* FindPanel(unsigned index) const;
    Layout* FindPanelByTag(int tag) const;

    // Widgets inside the panels that are updated every frame: copies of a panel have to be told.
    void AddReScheduleUpdateByTag(int tag) { updatedTags_.push_back(tag); }
    void AddReScheduleUpdateByName(const std::string& name) { updatedNames_.push_back(name); }

private:
    bool IsReady() const;
    unsigned GetColumns() const;
    void ShowPanel(unsigned index);
    void TakeAway(std::map<unsigned, RefPtr<Layout>>::iterator panel);

    CScrollListPanelDelegate* owner_;
    RefPtr<ScrollView> view_;
    RefPtr<Slider> slider_;
    RefPtr<Layout> model_;
    unsigned count_ = 0, first_ = 0;
    std::map<unsigned, RefPtr<Layout>> shown_;  // by their items
    std::vector<RefPtr<Layout>> pool_;
    std::vector<int> updatedTags_;
    std::vector<std::string> updatedNames_;
    std::shared_ptr<char> alive_ = std::make_shared<char>();
};

// A list that fills its own panels.
class CScrollPaneListMenu : public CScrollListPanelDelegate {
public:
    virtual const char* GetClassName() const { return ClassNameOf(typeid(*this)); }

    void Initialize(ScrollView* view, Layout* panel, Slider* slider = nullptr);
    // Shows so many items from the top on.
    void RefreshList(unsigned count);
    // Fills the panels in view again.
    void RefreshOnly();
    // For what takes its time: keep the number, and ask later whether the list is still the same.
    unsigned GetListNumber() const { return refreshes_; }
    virtual bool IsEnabelList(unsigned number) const { return number == refreshes_; }

    virtual void ScrollToPanel(unsigned index, float seconds) { panels_.ScrollToPanel(index, seconds); }
    Layout* FindPanelByNo(unsigned index) const { return panels_.FindPanel(index); }
    Layout* FindPanelByTag(int tag) const { return panels_.FindPanelByTag(tag); }
    void AddReScheduleUpdateByTag(int tag) { panels_.AddReScheduleUpdateByTag(tag); }
    void AddReScheduleUpdateByName(const std::string& name) { panels_.AddReScheduleUpdateByName(name); }

protected:
    void PanelSetting(unsigned index, Layout* panel) override;
    // Whether the panel shows something else than it should.
    virtual bool IsNeedSetting(unsigned index, Layout* panel) const { return true; }
    virtual void PanelSetting_Unique(unsigned index, Layout* panel) {}

private:
    CScrollListPanelManager panels_{this};
    unsigned refreshes_ = 0;
};
