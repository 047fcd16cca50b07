/*
 * Shows the season's ranking in two tabs, one with the top and one around the player, from lists
 * kept in tRankingData. Init and each change of tab first ask ConnectIfStale, which pushes a
 * request when the list is missing or out of date. With a usable list a change of tab redraws at
 * once; after a request the view waits for a later Refresh. Refresh takes the players over, writes
 * the summary, builds the rows and scrolls to the one that matters.
 */
#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/data/rules/labels.h"
#include "game/data/user/status.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/profile_openers.h"
#include "game/social/ranking_row.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/text.h"
#include "game/versus/colosseum/battle_info.h"

using namespace CAppUIUtil;

Layout* CColosseumRankingView::Init(CMenuDialogBaseNode* screen, Widget* anchor, std::string rankingId) {
    // Kept as a plain pointer for the scenes opened from a row, so the screen must outlive the
    // taps.
    screen_ = screen;
    rankingId_ = std::move(rankingId);
    page_ = CAppTool::AddLayout(anchor, "UI/event_colosseum_ranking.json");
    // The index of a button serves as the kind of ranking in the lookup and the request, so the
    // order of the names matters.
    kinds_.Bind(page_, {"button_top10", "button_myranking"}, [this](unsigned) {
        if (!ConnectIfStale()) Refresh();
    });
    // The result is not used: even with a fresh list Init draws no rows, and the first Refresh is
    // left to the caller.
    ConnectIfStale();
    return page_;
}

std::shared_ptr<tRankingListData> CColosseumRankingView::GetRankingList() const {
    return tRankingData::Instance().ListData(kinds_.Current(), tRankingData::Total, rankingId_);
}

bool CColosseumRankingView::ConnectIfStale() {
    auto list = GetRankingList();
    // The list's time is the moment until which it may be shown, not the one when it came.
    if (list && list->time >= CGameTool::NowTime()) return false;
    // Has to be set before the push, which passes only the scene's name.
    tRankingData::Instance().sendKind = kinds_.Current();
    CSceneManager::SafePush("colosseum_ranking_t");
    return true;
}

unsigned CColosseumRankingView::CollectRecords(Time) {
    auto list = GetRankingList();
    // No list gives no players, which Refresh treats like an empty ranking.
    players_ = list ? list->players : Records<tFriendData>();
    return players_.size();
}

void CColosseumRankingView::Refresh() {
    unsigned count = CollectRecords(CGameTool::NowTime());
    BuildSummary();
    CreateProductView(page_, count);
    // Needed before the lines below: count - 1 would wrap around at 0.
    if (count == 0) return;

    auto own = std::find_if(players_.begin(), players_.end(),
                            [](auto& player) { return nsProfileDetail::IsUserOwner(player->userId); });
    // When the player isn't in the list the search ends at its end, and the smaller value picks
    // the last row: of 10 players, 10 becomes 9.
    unsigned ownOrLast = std::min<unsigned>(own - players_.begin(), count - 1);
    // Only the tab around the player goes to his row; the other starts at the top.
    FocusProductPanel(kinds_.Current() == tRankingData::Around ? ownOrLast : 0);
}

void CColosseumRankingView::BuildSummary() {
    auto list = GetRankingList();
    if (!list) return;
    Show(page_, "img_no_ranking", list->players.empty());
    // An empty list has two texts, depending on whether the ranking has entries at all.
    SetText(page_, "txt_no_ranking",
            list->entryCount != 0 ? CGameTool::Caption("gEventRanking_NoUser", gEventRanking_NoUser)
                                  : CGameTool::Caption("gEventRanking_Summary", gEventRanking_Summary));
}

void CColosseumRankingView::PresetProductPanel(Layout* model) { CEmblemTrait::PresetPanels(model); }

void CColosseumRankingView::BuildProductPanel(Layout* panel, unsigned index) {
    std::shared_ptr<tFriendData> player = players_[index];
    // Place and score come ready with each player; nothing is sorted or counted here.
    FillRankingRow(panel, *player, player->rrValue, std::to_string(player->rsValue), "img_score_medal");
    SetTapEvent(panel, nullptr, WithSound(Se::Tap, [this, player] {
                    nsProfileDetail::PushSceneOwnerOrOther(screen_, nsProfileDetail::kColosseumRankingView,
                                                           *player);
                }));
    SetTapEvent(GetWidget(panel, "img_icon_1"), nullptr, WithSound(Se::Tap, [this, player] {
                    CGameTool::Scene::PushCharaDetail_Other(player, /*movesMenuBars=*/false, screen_);
                }));
}
