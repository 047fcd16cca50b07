// A list of records in a layout: makes the panels in view and has them filled when they are to show something
// else. Screens that are one list derive from TMenuSelection (game/menu/list/menu_selection.h); those that
// hold several make each of them a class of its own that derives from this one.
//
// The layout has a scroll view "scroll", which holds the panel "panel_1" as a model, and may have a scroll
// bar "slider_1" in the image "img_scrollbar". The panel may also lie in a file of its own.
#pragma once

#include <concepts>

#include "game/app/base/time/time.h"
#include "game/menu/list/list_units.h"
#include "game/ui/list/panel_list.h"

// A function that takes the tapped widget, or nothing.
struct tTapHandler {
    tTapHandler(std::nullptr_t) {}
    template <std::invocable<Widget*> Function>
    tTapHandler(Function given) : function(std::move(given)) {}
    template <std::invocable Function>
    tTapHandler(Function given) {
        if (std::function<void()> plain = std::move(given)) function = [plain](Widget*) { plain(); };
    }

    std::function<void(Widget*)> function;
};

class CUnitSelection : private CScrollPaneListMenu {
public:
    ~CUnitSelection() override { CUnitSelection::Terminate(); }

    // Puts the list's own layout into the region.
    void Initialize(Widget* region);
    void Terminate();

    // Collects what the list shows at this time, and answers how many there are.
    virtual unsigned CollectRecords(Time now) = 0;
    // Shows so many records in the list of this layout, or hides the list when there are none. Null without
    // one.
    virtual ScrollView* CreateProductView(Layout* layout, unsigned count);

    // Fills all panels again; the first form also for another number of records.
    virtual void RefreshProductPanel(unsigned count, unsigned focus);
    virtual void RefreshProductPanel();
    // Jumps to a record, and shows it first when the list is made again.
    virtual void FocusProductPanel(unsigned index);
    // Ends whatever scrolling goes on.
    void StopProductPanel();

protected:
    enum tJson { kList, kPanel };
    // The file of the list's layout; the second form also names that of the panel, if it has one.
    virtual const char* GetJsonPath() const { return nullptr; }
    virtual const char* GetJsonPath(tJson kind) const { return kind == kList ? GetJsonPath() : nullptr; }

    // Once, before the panel is copied.
    virtual void PresetProductPanel(Layout* model) {}
    // True when the panel has still to be built for this record. For lists that tag their panels in a way of
    // their own.
    virtual bool IsBuiltProductPanel(Layout* panel, unsigned index) const {
        return panel->getTag() != static_cast<int>(index);
    }
    // Fills a panel, which may have shown another record before. Its tag is the record's index by now.
    virtual void BuildProductPanel(Layout* panel, unsigned index) = 0;
    // All that isn't list, after the records were collected.
    virtual void BuildOtherLayout(Layout* layout) {}

    // Null for records out of view.
    using CScrollPaneListMenu::FindPanelByNo;

    // --- For the widgets of a panel ---
    void SetTapEvent(Widget* widget, tTapHandler onTap, tTapHandler onLongTap = nullptr);
    void BlinkWidget(Widget* widget) { blinking_.Query(widget); }
    void BuildCrownWidget(ImageView* image, unsigned rank) { CUnitCrown::Query(image, rank); }
    CUnitNumber numbers_;
    CUnitAdjuster adjusters_;
    CUnitBlink blinking_;
    CUnitScale swelling_;

private:
    bool IsNeedSetting(unsigned index, Layout* panel) const override;
    void PanelSetting_Unique(unsigned index, Layout* panel) override;
    bool Bind(Layout* layout);

    RefPtr<Layout> layout_;
    RefPtr<ScrollView> view_;
    std::vector<bool> outdated_;  // for each record, whether its panel has to be filled in any case
    unsigned focus_ = 0;
    bool built_ = false;
};
