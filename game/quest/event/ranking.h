// The rankings of an event: total or daily, the first places or those around the player. It shows those of
// the world in `tRankingData::sendWorldId`, and asks the server for each list that it lacks or that is old.
#pragma once

#include "game/data/user/quest/ranking.h"
#include "game/menu/list/menu_selection.h"
#include "game/ui/widget/tab_row.h"

class CEventRankingScene : public TMenuSelection<tFriendData> {
public:
    using TMenuSelection::TMenuSelection;
    void ReInitialize(Ref* param) override;

protected:
    using nType = tRankingData::nType;

    const char* GetJsonPath(tJson kind) const override;
    unsigned CollectRecords(Time now) override;
    void PresetProductPanel(Layout* model) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;
    void BuildOtherLayout(Layout* layout) override;

    // --- What the raid does in its own way ---
    virtual void BuildRankingNumber(Layout* panel, unsigned rank, bool shown);
    virtual const char* GetConnectSceneName() const { return "menu_eventranking_t"; }
    virtual std::string CreateScoreText(nType type, unsigned score) const;
    // What it takes to enter the ranking.
    virtual std::string CreateDailyEntryText(nType type, unsigned points) const;

private:
    nType Type() const { return static_cast<nType>(types_.Current()); }
    bool IsAroundPlayer() const { return kinds_.Current() == tRankingData::Around; }

    // Null while the server has not told it.
    std::shared_ptr<tRankingListData> GetRankingList() const;
    std::shared_ptr<tRankingListData> GetConnectList();
    void RefreshPanel();
    void SetNoRankPanel(const tRankingListData& list);

    // An answer is shown however old it is: else a list that arrives expired would be asked for without end.
    enum class eRequest { None, Sent, Answered };
    eRequest request_ = eRequest::None;

    std::string rankingId_;
    Records<tFriendData> players_;
    CTabRow types_, kinds_;
};
