/*
 * Shows what can be won, in two scenes that share one layout. CEventRewardList gathers its tabs in
 * CollectRecords, each with the rewards, the player's standing and, for a ranking, the points
 * needed to enter. ShowTab and the panel methods then work on whichever tab is current.
 * CChallengeRewardList has a single tab and measures the player by wins instead. The table at the
 * end registers both scenes, along with the functions that make their parameters from an id.
 */
#include "game/quest/event/reward_list.h"

#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_factory.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/menu/routes/params/quest/challenge_reward.h"
#include "game/menu/routes/params/quest/event_reward.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/event_trait.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

namespace UI = CAppUIUtil;

namespace {

constexpr const char* kLayout = "UI/event_reward_3.json";
// In the order of tTabType, since the number of the current button is the index into tabs_.
const std::vector<std::string> kTabButtons = {"button_sort_1", "button_sort_2", "button_sort_3"};

}  // namespace

// --- Of a ranking event ---

bool CEventRewardList::Initialize(Ref* param) {
    if (auto* given = CEventRewardParam::Of(param)) rewardId_ = given->rewardId;
    buttons_.Bind(GetRoot(), kTabButtons, [this](unsigned) { ShowTab(); });
    buttons_.Select(kAchievement);
    return true;
}

const char* CEventRewardList::GetJsonPath(tJson kind) const { return kind == kList ? kLayout : nullptr; }

unsigned CEventRewardList::CollectRecords(Time) {
    auto* record = tRankingRewardParam::Find(rewardId_.c_str());
    // For an unknown id the tabs are left alone. One that was never filled has null rewards and
    // counts as no rows.
    if (!record) return 0;
    auto own = [this](tRankingData::nType type) {
        auto place = tRankingData::Instance().UserData(type, rewardId_);
        // Copied out, so a tab keeps the standing it was built with. No record gives an empty
        // value, not a score of zero.
        return place ? std::optional(*place) : std::nullopt;
    };
    tabs_[kTotal] = {record->TotalRankParam(), own(tRankingData::Total), record->totalThreshold};
    tabs_[kDaily] = {record->DailyRankParam(), own(tRankingData::Daily), record->dailyThreshold};
    // Points are those of the total ranking. No threshold is given, so it stays 0: there is
    // nothing to enter here.
    tabs_[kAchievement] = {record->AchievementParam(), own(tRankingData::Total)};
    return Tab().Rows();
}

void CEventRewardList::ShowTab() {
    const tTab& tab = Tab();
    // A player with no record gets no notice. With a threshold of 1000, 400 points show it and
    // 1000 do not.
    bool isBelow = tab.own && std::cmp_less(tab.own->scoreTime, tab.threshold);
    ShowWidget("img_no_quest", isBelow);
    if (isBelow) {
        bool isDaily = buttons_.Current() == kDaily;
        UI::SetText(GetRoot(), "txt_no_quest",
                    isDaily ? CreateDailyEntryText(tab.threshold) : CreateTotalEntryText(tab.threshold),
                    /*withTags=*/true);
    }
    CreateProductView(GetRoot(), tab.Rows());
}

void CEventRewardList::PresetProductPanel(Layout* model) { CEmblemTrait::PresetPanels(model); }

void CEventRewardList::BuildProductPanel(Layout* panel, unsigned index) {
    constexpr unsigned kCrowns = 3;
    constexpr int kFirstRowZ = 999;
    const tRankOne* entry = Tab().rewards->Find(index);
    panel->setVisible(entry);
    if (!entry) return;
    // Earlier rows lie over later ones: 999 for the first, 998 for the second.
    panel->setLocalZOrder(kFirstRowZ - static_cast<int>(index));

    // The first three rows of the two ranking tabs get crowns 1 to 3, by row and not by the places
    // that the row covers.
    bool hasCrown = index < kCrowns && buttons_.Current() != kAchievement;
    UI::Show(panel, "img_icon_crown", hasCrown);
    if (hasCrown) BuildCrownWidget(UI::GetImage(panel, "img_icon_crown"), index + 1);
    UI::SetText(panel, "txt_achieve", CreateConditionText(*entry));

    bool isReached = SetPanelComparisonData(panel, *entry);
    CEventTrait::SetRewardIcons(*entry, panel, isReached);
    CEmblemTrait::BuildPanels(panel, isReached ? nullptr : tEmblemParam::Find(entry->emblem.c_str()));
}

bool CEventRewardList::SetPanelComparisonData(Layout* panel, const tRankOne& entry) {
    const auto& own = Tab().own;
    bool byPoints = buttons_.Current() == kAchievement;
    // An entry's numbers are points in one kind of tab and places in the other. For points, last
    // is the sum needed: 500 is reached with exactly 500. For places, a row from 4 to 10 is held
    // with place 7 and not with 11. Place 0 stands for none and holds nothing.
    bool isReached = own && byPoints && own->scoreTime >= entry.last;
    const unsigned place = own && !byPoints ? own->Place() : 0;
    bool isHeld = place > 0 && entry.first <= place && place <= entry.last;

    if (Widget* frame = UI::Show(panel, "img_frm_clear", isReached || isHeld)) {
        frame->setColor(byPoints ? Color3{6, 30, 50} : Color3{32, 255, 252});
        frame->setOpacity(byPoints ? 255 : 178);
    }
    UI::Show(panel, "img_bord_get", isReached);
    UI::Show(panel, "img_rankingnow", isHeld);
    // A held place is marked but not reported, so the caller does not treat its rewards as
    // received.
    return isReached;
}

std::string CEventRewardList::CreateConditionText(const tRankOne& entry) const {
    switch (buttons_.Current()) {
        case kTotal:
            return CreateTotalConditionText(entry);
        case kDaily:
            return CreateDailyConditionText(entry);
        default:
            return CreateAchieveConditionText(entry);
    }
}

std::string CEventRewardList::CreateTotalConditionText(const tRankOne& entry) const {
    // A row for a single place, such as 1 to 1, has its own wording; 4 to 10 takes the other.
    const char* key = entry.first == entry.last ? "EventRewardRankSolo" : "EventRewardRankMulti";
    return tStringParam::ValueWithFormatAndConvTilde(key, entry.first, entry.last);
}

std::string CEventRewardList::CreateAchieveConditionText(const tRankOne& entry) const {
    return tStringParam::ValueWithFormat("EventRewardAchieve", entry.last);
}

std::string CEventRewardList::CreateTotalEntryText(unsigned points) const {
    return tStringParam::ValueWithFormat("EventRewardEntry", points);
}

// --- Of a challenge: a row for each step above the first, the highest on top ---

namespace {

class CChallengeRewardList : public TMenuSelection<tChallengeEventParam> {
public:
    bool Initialize(Ref* param) override {
        if (auto* given = CChallengeRewardParam::Of(param)) worldId_ = given->worldId;
        return true;
    }

private:
    const char* GetJsonPath() const override { return kLayout; }

    unsigned CollectRecords(Time) override {
        steps_ = tChallengeEventParam::Select(worldId_.c_str());
        std::ranges::reverse(steps_);
        // After the reversal the first step is at the end: 1, 2, 3 becomes 3, 2, 1 and then 3, 2.
        // The check is needed because pop_back on an empty vector is undefined.
        if (!steps_.empty()) steps_.pop_back();
        return steps_.size();
    }

    void BuildOtherLayout(Layout* layout) override {
        UI::Show(layout, "button_sort_1", false);
        UI::Show(layout, "button_sort_2", false);
        onlyTab_.Bind(layout, {"button_sort_3"});
    }

    void PresetProductPanel(Layout* model) override {
        for (auto* name : {"img_icon_crown", "img_rankingnow", "txt_achieve"}) UI::Show(model, name, false);
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tChallengeEventParam& step = *steps_[index];
        // Having exactly the wins of the step is enough.
        bool isReached = std::cmp_greater_equal(CGameTool::Quest::ChallengeWins(worldId_), step.win);
        CEventTrait::SetRewardIcons(step.CollectRewards(), panel, isReached);
        UI::Show(panel, "img_bord_get", isReached);
        UI::Show(panel, "img_frm_clear", isReached);
        UI::SetText(panel, "txt_pvp_rank", step.name);
        UI::SetText(panel, "txt_pvp_win", FormatText(gChallengeRewardList_Win, step.win));
    }

    std::string worldId_;
    std::vector<const tChallengeEventParam*> steps_;
    CTabRow onlyTab_;
};

// Gives both create functions the same signature, so that they fit the scene table.
template <class Param>
Ref* paramOf(const std::string& id) {
    return Param::create(id);
}

const CSceneFactoryMethod kScenes[] = {
    {"event_reward_list", SceneOf<CEventRewardList>, paramOf<CEventRewardParam>},
    {"challenge_reward_list", SceneOf<CChallengeRewardList>, paramOf<CChallengeRewardParam>},
};

}  // namespace
