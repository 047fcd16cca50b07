/*
 * Fills the record that a profile screen shows. The player's own comes from their current data and
 * deck, anyone else's from the lists that belong to the view's data type. `ListsOf` puts those
 * lists in order and `BuildFriendData` stops at the first match, so that order decides which copy
 * is shown.
 */
#include "game/social/profile/shown_player.h"

#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/quest/ranking.h"

namespace {

using Lists = std::vector<Records<tFriendData>>;

void BuildMyselfData(tFriendData& player) {
    // Emptied first, or a reload would add the deck's characters to those already there.
    player = {};
    player.MyDataConv();
    tFriendCharaData::eDataType type = 4;
    for (int slot : tUserDeck::Instance().DeckData(CGameTool::MenuData::UseCharaDeck()).slotIds) {
        if (auto chara = tUserChara::Instance().GetUserCharaBySlotId(slot)) player.AddCharaOne(type, *chara);
        // Counts on for an empty slot too, so each character keeps the type of its place: with the
        // second slot empty, the first gets 4 and the third 6.
        ++type;
    }
}

Lists ListsOf(tProfileView::tDataType type) {
    const tFriend& known = tFriend::Instance();
    Lists lists = {known.friends, known.realFriends};
    switch (type) {
        case tProfileView::kFriends:
            return lists;
        case tProfileView::kVisitors:
            return {known.friends, known.realFriends, known.visitors};
        case tProfileView::kRanking:
            for (auto& kind : tRankingData::Instance().lists)
                for (auto& rankings : kind)
                    for (auto& ranking : rankings) lists.push_back(ranking->players);
            return lists;
        case tProfileView::kRaid:
            // Each finder becomes a list of one, so the same search works for them.
            for (auto& stage : tRaidData::Instance().otherStages) lists.push_back({stage->finder});
            return lists;
        case tProfileView::kTicker:
            return {known.friends, known.realFriends, known.telopPlayers, known.searchResults};
        default:
            return {known.friends,
                    known.requestsReceived,
                    known.requestsSent,
                    known.realFriends,
                    known.realRequestsReceived,
                    known.realRequestsSent,
                    known.searchResults,
                    known.followers};
    }
}

}  // namespace

void BuildFriendData(const tProfileView& view, tFriendData& player) {
    if (view.dataType == tProfileView::kStatus) return BuildMyselfData(player);
    for (auto& list : ListsOf(view.dataType))
        if (auto found = tFriend::Find(list, view.userId)) return void(player = *found);
}
