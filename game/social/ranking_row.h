// A row of any ranking, "UI/ranking_panel_3.json": a player with place and score.
#pragma once

#include <string>

class Widget;
struct tFriendData;

// The first three wear a crown in place of their number; the player's own row stands out. `scoreIcon` names
// the picture beside the score, if there is to be one.
void FillRankingRow(Widget* panel, const tFriendData& player, unsigned place, const std::string& score,
                    std::string_view scoreIcon = "");
