// The stages of a ranking event, with the player's places and points. These are asked for when they are old.
#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/ranking.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/quest/event/stage_select.h"

namespace {

std::string placeText(const tUserRankingData* own) {
    if (!own || !own->isIn) return gQuestRanking_NoData;
    return own->IsCounted() ? std::to_string(own->rank) : gEventRanking_Summary;
}

class CRankingEventStageSelect : public CEventStageSelect {
public:
    bool Initialize(Ref* param) override {
        if (!CEventStageSelect::Initialize(param)) return false;
        RankingConnect();
        return true;
    }

private:
    const char* GetJsonPath() const override { return "UI/event_stage_select_ranking_4.json"; }

    std::shared_ptr<tUserRankingData> Own(tRankingData::nType type) const {
        return tRankingData::Instance().UserData(type, world_->rankingId);
    }

    // Once for each visit. The screen is built again when the request has gone.
    void RankingConnect() {
        auto isGood = [](const auto& own) { return own && own->time >= CGameTool::NowTime(); };
        if (!world_->rankingId || (isGood(Own(tRankingData::Total)) && isGood(Own(tRankingData::Daily))))
            return;
        tQuestGameData::Instance().worldId = tRankingData::Instance().sendWorldId = world_->id;
        CSceneManager::SafePush("menu_bossevent_top_t", CNetParam::create());
    }

    void BuildOtherLayout(Layout* layout) override {
        CEventStageSelect::BuildOtherLayout(layout);
        OnTapAway("button_1", [this] { CGameTool::Scene::PushEventReward(world_->rankingId); });
        OnTapAway("button_2", [this] {
            // A battle's result may have spared the request, which names the world too.
            tRankingData::Instance().sendWorldId = world_->id;
            CSceneManager::SafePush("menu_eventranking");
        });
        auto total = Own(tRankingData::Total);
        SetText("txt_rank_all_num", placeText(total.get()));
        SetText("txt_rank_today_num", placeText(Own(tRankingData::Daily).get()));
        SetText("txt_get_num", total ? std::to_string(total->scoreTime) : gQuestRanking_NoData);
    }
};

const CSceneFactoryMethod kScene("menu_rankingevent_stageselect", SceneOf<CRankingEventStageSelect>,
                                 CEventStageSelect::MakeParam);

}  // namespace
