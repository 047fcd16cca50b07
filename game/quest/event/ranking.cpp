/*
 * Shows a ranking list chosen by two tab rows and fetches it when needed. CollectRecords takes the
 * ranking id from the world, and whatever list is already stored. RefreshPanel then goes through
 * GetConnectList, which may push the connecting scene, and rebuilds the rows from players_. On the
 * return, ReInitialize marks the request as answered, which keeps the same list from being asked
 * for again. Choosing a tab clears that mark.
 */
#include "game/quest/event/ranking.h"

#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/status.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/event_trait.h"
#include "game/social/ranking_row.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/text.h"

namespace UI = CAppUIUtil;

namespace {

const tWorldParam* rankedWorld() { return tWorldParam::Find(tRankingData::Instance().sendWorldId.c_str()); }

bool isPlayer(const std::shared_ptr<tFriendData>& entry) {
    return nsProfileDetail::IsUserOwner(entry->userId);
}

// The player is shown as he is now, not as he was when the list was made.
std::shared_ptr<tFriendData> shownAs(const std::shared_ptr<tFriendData>& entry) {
    if (!isPlayer(entry)) return entry;
    auto player = std::make_shared<tFriendData>();
    player->MyDataConv();
    // Score and place come from the list, so that the row agrees with its neighbours. Filling a
    // new object leaves the stored entry as it was.
    player->rsValue = entry->rsValue;
    player->rrValue = entry->rrValue;
    return player;
}

const CSceneFactoryMethod kScene("menu_eventranking", SceneOf<CEventRankingScene>);

}  // namespace

const char* CEventRankingScene::GetJsonPath(tJson kind) const {
    return kind == kList ? "UI/event_ranking_2.json" : "UI/ranking_panel_3.json";
}

void CEventRankingScene::ReInitialize(Ref* param) {
    // Sent turns into Answered once. A further return, say from a profile, goes back to None and
    // so lets an old list be fetched again.
    request_ = request_ == eRequest::Sent ? eRequest::Answered : eRequest::None;
    CMenuSelection::ReInitialize(param);
}

// --- The list ---

std::shared_ptr<tRankingListData> CEventRankingScene::GetRankingList() const {
    return tRankingData::Instance().ListData(kinds_.Current(), Type(), rankingId_);
}

std::shared_ptr<tRankingListData> CEventRankingScene::GetConnectList() {
    auto list = GetRankingList();
    // A list's time is the moment it runs out. The old list, or null, is returned even when a
    // request has just been sent, so the caller must be ready for both.
    if ((list && list->time >= CGameTool::NowTime()) || request_ != eRequest::None) return list;
    request_ = eRequest::Sent;
    tRankingData::Instance().sendType = Type();
    tRankingData::Instance().sendKind = kinds_.Current();
    CSceneManager::SafePush(GetConnectSceneName());
    return list;
}

// Without players there is one hidden panel, so that the list is ready for those of another tab.
unsigned CEventRankingScene::CollectRecords(Time) {
    if (auto* world = rankedWorld(); world && world->rankingId) rankingId_ = world->rankingId.str();
    auto list = GetRankingList();
    players_ = list ? list->players : Records<tFriendData>();
    return std::max<size_t>(players_.size(), 1);
}

void CEventRankingScene::RefreshPanel() {
    auto list = GetConnectList();
    if (!list) return;
    // BuildProductPanel reads players_ by index, so it has to be replaced before the panels are
    // refreshed.
    players_ = list->players;
    SetNoRankPanel(*list);
    auto own = std::ranges::find_if(players_, isPlayer);
    // Around the player, the position handed over is that of his own row: 2 if he is third in the
    // list. If he is not in it, it is 0.
    RefreshProductPanel(players_.size(),
                        IsAroundPlayer() && own != players_.end() ? own - players_.begin() : 0);
}

void CEventRankingScene::SetNoRankPanel(const tRankingListData& list) {
    ShowWidget("img_no_ranking", list.players.empty());
    if (!list.players.empty()) return;

    bool isCounted = list.entryCount != 0;
    std::string text = isCounted ? gEventRanking_NoUser : gEventRanking_Summary;
    auto* rewards = tRankingRewardParam::Find(rankingId_.c_str());
    auto own = tRankingData::Instance().UserData(Type(), rankingId_);
    // The points needed are added just for a player who has a record, is not in the ranking and
    // has too few: with a threshold of 500, 300 points add the line and 500 do not.
    if (isCounted && IsAroundPlayer() && rewards && own && !own->isIn) {
        int threshold = Type() == tRankingData::Total ? rewards->totalThreshold : rewards->dailyThreshold;
        if (std::cmp_less(own->scoreTime, threshold)) text += "\n" + CreateDailyEntryText(Type(), threshold);
    }
    UI::SetText(GetRoot(), "txt_no_quest", text, /*withTags=*/true);
}

void CEventRankingScene::BuildOtherLayout(Layout* layout) {
    if (auto* world = rankedWorld()) {
        CEventTrait::SetRemainTimeTxt(CGameTool::NowTime(), UI::GetText(layout, "txt_ato"), world->eventId);
        UI::SetText(layout, "txt_guestname", world->name);
    }
    auto onTab = [this](unsigned) {
        // Without this, the mark left by the last tab's answer would keep the new tab's list from
        // being fetched.
        request_ = eRequest::None;
        RefreshPanel();
    };
    types_.Bind(layout, {"button_sort_1", "button_sort_2"}, onTab);
    kinds_.Bind(layout, {"button_top10", "button_myranking"}, onTab);
    RefreshPanel();
}

// --- A row ---

void CEventRankingScene::PresetProductPanel(Layout* model) { CEmblemTrait::PresetPanels(model); }

void CEventRankingScene::BuildProductPanel(Layout* panel, unsigned index) {
    // With no players, the one panel that CollectRecords asks for has index 0, which is not below
    // a size of 0, and so it is hidden.
    panel->setVisible(index < players_.size());
    if (!panel->isVisible()) return;

    auto player = shownAs(players_[index]);
    bool isCrowned = FillRankedPlayer(panel, *player, player->rrValue);
    BuildRankingNumber(panel, player->rrValue, !isCrowned);
    UI::SetText(panel, "txt_score_num", CreateScoreText(Type(), player->rsValue));

    // The handlers hold the entry themselves, so it outlives a change of players_.
    UI::OnTap(panel, Se::Tap, [this, player] {
        nsProfileDetail::PushSceneOwnerOrOther(this, nsProfileDetail::kEventRanking, *player);
    });
    UI::OnTap(panel, "img_icon_1", Se::Tap, [this, player] {
        CGameTool::Scene::PushCharaDetail_Other(player, /*movesMenuBars=*/true, this);
    });
}

void CEventRankingScene::BuildRankingNumber(Layout* panel, unsigned rank, bool shown) {
    UI::Show(UI::SetText(panel, "txt_ranking_num", std::to_string(rank)), shown);
}

std::string CEventRankingScene::CreateScoreText(nType, unsigned score) const {
    return FormatText(tStringParam::Value("Event.Ranking.Score.Default"), score);
}

std::string CEventRankingScene::CreateDailyEntryText(nType, unsigned points) const {
    return FormatText(gEventRewardList_Entry, points);
}
