// The raid's rankings and their rewards: those of an event, on the whole screen. The daily one goes by the
// largest boss.
#include "game/quest/event/ranking.h"

#include "game/app/base/text/text.h"
#include "game/data/master/string_param.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/event/reward_list.h"

namespace {

// Adapts the event ranking and the event reward list to raids. The template gives both the same
// fade and hides the global bars, while the two subclasses replace layouts and texts. What is not
// special to a raid, such as the score text of any type but Daily, falls through to the event
// classes.
template <class List>
class TWithoutBars : public List {
public:
    TWithoutBars() : List(List::nAnimeMode::Fade, List::nAnimeMode::Fade) {}
    void AnimeIn(CMenuDialogBase::Done done = nullptr) override {
        // Runs with each AnimeIn, so the bars go again if another scene has brought them back.
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
        List::AnimeIn(std::move(done));
    }
};

std::string dailyCondition() { return tStringParam::Value("Raid.Ranking.Condition.Daily"); }

class CRaidRanking : public TWithoutBars<CEventRankingScene> {
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/raid_ranking.json" : "UI/ranking_panel_4.json";
    }
    const char* GetConnectSceneName() const override { return "menu_raidranking_t"; }

    std::string CreateScoreText(nType type, unsigned score) const override {
        if (type != tRankingData::Daily) return CEventRankingScene::CreateScoreText(type, score);
        return tStringParam::ValueWithFormat("Raid.Ranking.Score.Daily", score);
    }
    std::string CreateDailyEntryText(nType type, unsigned points) const override {
        // For Daily the points are ignored: the entry states the fixed condition, the same text
        // that the reward list shows.
        return type == tRankingData::Daily ? dailyCondition()
                                           : CEventRankingScene::CreateDailyEntryText(type, points);
    }
    void BuildRankingNumber(Layout* panel, unsigned rank, bool shown) override {
        Widget* digits = CAppUIUtil::Show(panel, "panel_ranking_num", shown);
        // The pattern takes names that end in one digit, such as img_ranking_digit_3. Query can
        // yield null, and then no rank is set.
        if (UINumber* number = numbers_.Query(digits, "img_ranking_digit_[[:digit:]]", UINumber::kCenter))
            number->SetValue(rank);
    }
};

class CRaidRewardList : public TWithoutBars<CEventRewardList> {
    const char* GetJsonPath(tJson kind) const override {
        // Only the list has a layout of its own here; for another kind the path is null.
        return kind == kList ? "UI/raid_reward.json" : nullptr;
    }
    std::string CreateDailyEntryText(unsigned) const override { return dailyCondition(); }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_raidranking", SceneOf<CRaidRanking>},
    {"raid_reward_list", SceneOf<CRaidRewardList>},
};

}  // namespace
