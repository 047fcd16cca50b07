// The two ways to look at the list of partners: as players, or by their aliens' traits. Each row shows the
// fee and what may come of the breeding; a tap chooses it, and the screen pops with a CBreedChoiceParam.
#pragma once

#include <unordered_map>

#include "game/breed/partners/partner_order.h"
#include "game/chara/growth/dna_board.h"
#include "game/menu/list/unit_selection.h"

class CMenuDialogBaseNode;

namespace nsMenu::nsBreed {

void ChoosePartner(CMenuDialogBaseNode* screen, const CFriendSort::tSortData& candidate);

class CBreedOpponentView : public CUnitSelection {
public:
    explicit CBreedOpponentView(CMenuDialogBaseNode* parent) : parent_(parent) {}

    // Answers how many they are.
    unsigned CollectRecords(tCandidates records);

protected:
    unsigned CollectRecords(Time) override { return 0; }
    void PresetProductPanel(Layout* model) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;
    // What is the view's own.
    virtual void BuildRow(Layout* panel, const CFriendSort::tSortData& candidate) = 0;

    // Looked up once for each panel. Null for what the row lacks.
    template <class Kind>
    Kind* Part(Layout* panel, std::string_view name) {
        return dynamic_cast<Kind*>(FindPart(panel, name));
    }
    void Write(Layout* panel, std::string_view name, const std::string& text);
    // A tap chooses, a long one shows the alien in full.
    void BindAlien(Widget* picture, const CFriendSort::tSortData& candidate);

private:
    Widget* FindPart(Layout* panel, std::string_view name);
    void PlaceBadges(Layout* panel, unsigned progress);

    CMenuDialogBaseNode* const parent_;
    tCandidates records_;
    std::vector<Vec2> badgePlaces_;
    std::unordered_map<Layout*, std::unordered_map<std::string_view, Widget*>>
        parts_;  // the names are literals
};

class CBreedOpponentUserView : public CBreedOpponentView {
public:
    using CBreedOpponentView::CBreedOpponentView;

private:
    const char* GetJsonPath() const override { return "UI/breed_select_panel_a.json"; }
    void BuildRow(Layout* panel, const CFriendSort::tSortData& candidate) override;
};

class CBreedOpponentDnaView : public CBreedOpponentView {
public:
    using CBreedOpponentView::CBreedOpponentView;

private:
    const char* GetJsonPath() const override { return "UI/breed_select_panel_b.json"; }
    void PresetProductPanel(Layout* model) override;
    void BuildRow(Layout* panel, const CFriendSort::tSortData& candidate) override;

    std::unordered_map<Layout*, CCharaDNABoard_Custom> boards_;
};

}  // namespace nsMenu::nsBreed
