// A row of any ranking, "UI/ranking_panel_3.json": a player with place and score.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

class Widget;
struct tFriendData;

// The first three wear a crown in place of their number; the player's own row stands out. `scoreIcon` names
// the picture beside the score, if there is to be one.
void FillRankingRow(Widget* panel, const tFriendData& player, unsigned place, const std::string& score,
                    std::string_view scoreIcon = "");
// Without the numbers, for a row that shows them as pictures. Answers whether the player wears a crown.
bool FillRankedPlayer(Widget* panel, const tFriendData& player, unsigned place);

// Of scores in falling order. Equal ones share the last place of their group: 100, 90, 90, 80 are 1, 3, 3, 4.
std::vector<unsigned> PlacesOf(const std::vector<uint32_t>& scores);
