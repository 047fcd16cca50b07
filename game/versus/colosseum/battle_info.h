// The two tabs of "menu_colosseumbattleinfo": the season's ranking and the player's last battles.
#pragma once

#include "game/data/user/quest/ranking.h"
#include "game/menu/list/unit_selection.h"
#include "game/ui/widget/tab_row.h"

class CMenuDialogBaseNode;
struct tColosseumLogData;

// The first places, or those around the player. A list is fetched when it is missing or too old.
class CColosseumRankingView : private CUnitSelection {
public:
    // Answers its layout, which lies in the anchor from now on.
    Layout* Init(CMenuDialogBaseNode* screen, Widget* anchor, std::string rankingId);
    void Refresh();

private:
    const char* GetJsonPath(tJson kind) const override {
        return kind == kPanel ? "UI/ranking_panel_3.json" : nullptr;
    }
    unsigned CollectRecords(Time now) override;
    void PresetProductPanel(Layout* model) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;

    std::shared_ptr<tRankingListData> GetRankingList() const;
    // True when it has asked the server.
    bool ConnectIfStale();
    void BuildSummary();

    CMenuDialogBaseNode* screen_ = nullptr;  // which owns this view
    Layout* page_ = nullptr;
    CTabRow kinds_;  // in the order of tRankingData::nKind
    std::string rankingId_;
    Records<tFriendData> players_;
};

// A page of battles, under their days. Its lines differ in height, so they are all made at once.
class CColosseumLogView {
public:
    Layout* Init(Widget* anchor);
    void Refresh();
    static void RequestPage(int page);

private:
    Widget* AddLine(const char* model);
    void SetBattleResult(const tColosseumLogData& battle);

    Layout* page_ = nullptr;
    ScrollView* list_ = nullptr;
};
