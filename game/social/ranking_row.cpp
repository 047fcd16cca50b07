#include "game/social/ranking_row.h"

#include "game/menu/list/list_units.h"
#include "game/menu/routes/profile_openers.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

void FillRankingRow(Widget* panel, const tFriendData& player, unsigned place, const std::string& score,
                    std::string_view scoreIcon) {
    FillPlayerPanel(panel, player);
    bool isOwn = nsProfileDetail::IsUserOwner(player.userId);
    Show(panel, "img_window_1", isOwn);
    Show(panel, "img_window_2", !isOwn);

    SetText(panel, "txt_score_num", score);
    for (const char* icon : {"img_score_medal", "img_score_book", "img_score_play", "img_score_breed"})
        Show(FindWidget(panel, icon), icon == scoreIcon);

    bool isCrowned = place >= 1 && place <= 3;
    Show(CUnitCrown::Query(GetImage(panel, "img_icon_crown"), place), isCrowned);
    Show(panel, "img_frm_ranking", !isCrowned);
    SetTextOrNULL(panel, "txt_ranking_num", isCrowned ? "" : std::to_string(place));
}
