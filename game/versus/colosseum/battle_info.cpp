/*
 * Puts the ranking and the battle log behind two tabs of one screen. Initialize makes both views,
 * and BuildView refreshes both, whichever tab is open. The ranking sees to its own fetching, while
 * the log's first page is asked for here when its tab is first opened.
 */
#include "game/versus/colosseum/battle_info.h"

#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/scene_wrappers.h"
#include "game/versus/colosseum/helper.h"

namespace {

class CColosseumBattleInfo : public CSceneSelection {
public:
    bool Initialize(Ref* param) override {
        CSceneSelection::Initialize(param);
        season_ = nsColosseum::Helper::SeasonOf(param);
        tabs_.Bind(GetRoot(), {"button_sort_1", "button_sort_2"}, [this](unsigned tab) { OnClickTab(tab); });
        Widget* anchor = GetWidget("panel_anchor");
        tabs_.SetPage(kRanking, ranking_.Init(this, anchor, season_ ? season_->rankingId.str() : ""));
        tabs_.SetPage(kLog, log_.Init(anchor));
        return true;
    }

    void ReInitialize(Ref* param) override {
        CSceneSelection::ReInitialize(param);
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    }

private:
    // Page numbers, and also what OnClickTab gets, so they follow the order of the buttons given
    // to Bind.
    enum { kRanking, kLog };

    const char* GetJsonPath() const override { return "UI/event_colosseum_record.json"; }

    void BuildView(Layout* layout) override {
        CSceneSelection::BuildView(layout);
        nsColosseum::Helper::InitListHeading(layout, season_);
        ranking_.Refresh();
        log_.Refresh();
    }

    void OnClickTab(unsigned tab) {
        // The exchange answers the old value: false on the first visit, which sends the request,
        // and true from then on. The other tab leaves the flag alone.
        if (tab == kLog && !std::exchange(hasAskedForLog_, true)) CColosseumLogView::RequestPage(0);
    }

    const tColosseumParam* season_ = nullptr;
    CTabRow tabs_;
    CColosseumRankingView ranking_;
    CColosseumLogView log_;
    bool hasAskedForLog_ = false;
};

const CSceneFactoryMethod kScene("menu_colosseumbattleinfo", SceneOf<CColosseumBattleInfo>);

}  // namespace
