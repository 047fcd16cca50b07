/*
 * Fills the widgets of a ranking row and works out places from a list of scores. FillRankingRow
 * lets FillRankedPlayer draw the player and either the crown or the number's frame, then uses its
 * answer to leave the number empty under a crown.
 */
#include "game/social/ranking_row.h"

#include "game/menu/list/list_units.h"
#include "game/menu/routes/profile_openers.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

bool FillRankedPlayer(Widget* panel, const tFriendData& player, unsigned place) {
    FillPlayerPanel(panel, player);
    bool isOwn = nsProfileDetail::IsUserOwner(player.userId);
    Show(panel, "img_window_1", isOwn);
    Show(panel, "img_window_2", !isOwn);

    // Places count from 1, so 0 gets no crown either.
    bool isCrowned = place >= 1 && place <= 3;
    Show(CUnitCrown::Query(GetImage(panel, "img_icon_crown"), place), isCrowned);
    Show(panel, "img_frm_ranking", !isCrowned);
    return isCrowned;
}

void FillRankingRow(Widget* panel, const tFriendData& player, unsigned place, const std::string& score,
                    std::string_view scoreIcon) {
    bool isCrowned = FillRankedPlayer(panel, player, place);
    SetTextOrNULL(panel, "txt_ranking_num", isCrowned ? "" : std::to_string(place));
    SetText(panel, "txt_score_num", score);
    // Compared by content, as scoreIcon is a string_view; a name outside these four hides them
    // all.
    for (const char* icon : {"img_score_medal", "img_score_book", "img_score_play", "img_score_breed"})
        Show(FindWidget(panel, icon), icon == scoreIcon);
}

std::vector<unsigned> PlacesOf(const std::vector<uint32_t>& scores) {
    std::vector<unsigned> places;
    // In falling order, the index of the first smaller score is the number of scores at least as
    // high. For 90 in 100, 90, 90, 80 that is the 80 at index 3, so both get place 3.
    for (uint32_t score : scores)
        places.push_back(std::ranges::upper_bound(scores, score, std::greater()) - scores.begin());
    return places;
}
