// What a ranking event pays: for a place in the total ranking, for one in a day's, and for points reached.
// Rows that the player holds or has reached are marked. Opened by `CGameTool::Scene::PushEventReward`.
#pragma once

#include <array>
#include <optional>

#include "game/data/master/event/reward_param.h"
#include "game/data/user/quest/ranking.h"
#include "game/menu/list/menu_selection.h"
#include "game/ui/widget/tab_row.h"

class CEventRewardList : public TMenuSelection<CRewardParam::tRankOne> {
public:
    using TMenuSelection::TMenuSelection;
    bool Initialize(Ref* param) override;

protected:
    enum tTabType { kTotal, kDaily, kAchievement, kTabs };
    using tRankOne = CRewardParam::tRankOne;

    const char* GetJsonPath(tJson kind) const override;
    unsigned CollectRecords(Time now) override;
    void PresetProductPanel(Layout* model) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;

    // --- What a row asks for, and what it takes to enter a ranking ---
    virtual std::string CreateTotalConditionText(const tRankOne& entry) const;
    virtual std::string CreateDailyConditionText(const tRankOne& entry) const {
        return CreateTotalConditionText(entry);
    }
    virtual std::string CreateAchieveConditionText(const tRankOne& entry) const;
    virtual std::string CreateTotalEntryText(unsigned points) const;
    virtual std::string CreateDailyEntryText(unsigned points) const { return CreateTotalEntryText(points); }

private:
    struct tTab {
        RefPtr<CRewardParam> rewards;
        std::optional<tUserRankingData> own;  // points count in the total ranking
        int threshold = 0;

        unsigned Rows() const { return rewards ? rewards->Size() : 0; }
    };
    const tTab& Tab() const { return tabs_[buttons_.Current()]; }

    void ShowTab();
    std::string CreateConditionText(const tRankOne& entry) const;
    // Answers whether the player has got the row's rewards.
    bool SetPanelComparisonData(Layout* panel, const tRankOne& entry);

    std::string rewardId_;
    std::array<tTab, kTabs> tabs_;
    CTabRow buttons_;
};
