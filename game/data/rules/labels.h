// Short texts and small pictures for what the game counts and tells apart.
#pragma once

#include <string>

struct tCharaParam;

namespace CGameTool {

// --- Elements: 0 none, 1 to 6 ---
const char* ElementStr(int element);
std::string ElementIconStr(int element);
std::string ElementBattleIconStr(int element);

// --- Rarities: "☆3", "☆☆☆", the picture ---
std::string RareStarNum(unsigned rarity);
std::string RareStar(unsigned rarity);
std::string RareImagePath(unsigned rarity);

std::string YenText(int amount);
// Icons by number; the first one for a number that has none.
const char* IconImage(int icon);
const char* GetSexStr(int sex);
const char* GetSexIconPath(int sex);
// How an alien fights: from how far away, and whom it reaches.
std::string AttackRangeToString(const tCharaParam* chara);
std::string AttackDistanceToString(const tCharaParam* chara);

// A text of the table, or where that lacks it the one built in (game/app/base/text/texts.h).
const char* Caption(const char* key, const char* builtIn);

// --- The player and the game, as the title shows them ---
std::string UserId();
std::string TitleUserId();  // 1,234,567
std::string TitleVersion();

// The number behind the last of the marks in an id, or -1: ("_", "ssc_0003") is 3.
int Id2Int(const std::string& mark, const std::string& id);

}  // namespace CGameTool
