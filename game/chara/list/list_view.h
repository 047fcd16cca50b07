// The grid of the player's aliens. Only the panels in view exist, and one is drawn again only when it is to
// show something else.
#pragma once

#include "game/chara/list/list_rules.h"
#include "game/data/lists/chara_sort.h"
#include "game/menu/list/list_units.h"
#include "game/ui/list/panel_list.h"

class CCharaListOperator : public Node, private CScrollPaneListMenu {
public:
    using tEntries = std::vector<CCharaSort::tSortNode>;

    struct tSetup {
        const char* panelFile = "UI/charalist_icon_2.json";
        tListDesign design;
        const CCharaPicks* picks = nullptr;
        std::function<void(int slotId)> onTap, onLongTap;
        // Fills what else the panel has, last.
        std::function<void(Layout* panel, const tUserCharaOne&)> decorate;
    };
    // In the layout's "scroll", which it empties.
    static CCharaListOperator* create(Widget* layout, tSetup setup) {
        return makeRef<CCharaListOperator>(layout, std::move(setup));
    }
    bool init(Widget* layout, tSetup setup);
    using Node::init;

    // As many as before keep the list where it is scrolled. The key chooses the text under each icon.
    void Show(tEntries entries, int sortKey);
    void Refresh() { RefreshOnly(); }
    const tEntries& Entries() const { return entries_; }
    // Scrolls to it. Null when it isn't listed.
    Layout* FocusPanel(int slotId);

    void update(float time) override;

private:
    // All that a panel's looks depend on.
    struct tDrawn {
        const void* entry = nullptr;  // its status, which is made anew whenever the alien may have changed
        int sortKey = 0, number = 0;
        bool isGrey = false;
        bool operator==(const tDrawn&) const = default;
    };
    struct tPanel {
        tDrawn drawn;
        std::optional<CCharaSort::tSortNode> entry;  // keeps what `drawn` points to
        std::vector<Widget*> badges;                 // shown by turns
    };

    tDrawn Wanted(unsigned index) const;
    bool IsNeedSetting(unsigned index, Layout* panel) const override;
    void PanelSetting_Unique(unsigned index, Layout* panel) override;
    void BindTaps(Layout* panel);
    void ShowBadges(const tPanel& panel) const;

    tSetup setup_;
    tEntries entries_;
    int sortKey_ = 0;
    bool isBuilt_ = false;
    float blinkTime_ = 0;
    std::unordered_map<Layout*, tPanel> panels_;  // the list keeps every panel that it has made
    CUnitNumber numbers_;
};
