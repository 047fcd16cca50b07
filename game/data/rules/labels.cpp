/*
 * Turns numbers, ids and records into the texts and picture names that screens show. Elements and
 * icons come from fixed tables, where entry answers a bad index with the first item. Stars,
 * captions and attack texts come from master data, where a missing record leads to zero stars, an
 * empty text or the caller's own text.
 */
#include "game/data/rules/labels.h"

#include "game/app/base/numbers.h"
#include "game/app/base/text/texts.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/string_param.h"

namespace CGameTool {
namespace {

constexpr const char* kElements[] = {"None", "Fire", "Wood", "Water", "Light", "Dark", "Rainbow"};

// Numbers of "icNNN.png".
constexpr const char* kIcons[] = {
    "ic000.png", "ic001.png", "ic002.png", "ic006.png", "ic007.png", "ic008.png", "ic009.png",
    "ic010.png", "ic011.png", "ic020.png", "ic021.png", "ic022.png", "ic023.png", "ic030.png",
    "ic031.png", "ic032.png", "ic033.png", "ic034.png", "ic035.png", "ic040.png", "ic041.png",
    "ic042.png", "ic043.png", "ic050.png", "ic051.png", "ic052.png", "ic053.png", "ic060.png",
    "ic070.png", "ic071.png", "ic072.png", "ic073.png", "ic074.png", "ic075.png",
};

// The size is taken from the array's type, so a table can grow without a second number to update.
template <size_t size>
const char* entry(const char* const (&table)[size], int index) {
    return table[index >= 0 && index < int(size) ? index : 0];
}

unsigned starsOf(unsigned rarity) {
    auto* record = tRareParam::Find(rarity);
    return record ? record->star : 0;
}

std::string numbered(const char* base, unsigned number) {
    auto* text = tStringParam::Find(base, number);
    return text ? text->Value() : "";
}

}  // namespace

const char* ElementStr(int element) { return entry(kElements, element); }
// Unlike ElementStr this doesn't check the range: 3 gives "icn_zok03.png" and 12 would give
// "icn_zok12.png".
std::string ElementIconStr(int element) { return FormatText("icn_zok%02d.png", element); }
std::string ElementBattleIconStr(int element) { return FormatText("btl_zok%02d.png", element); }

std::string RareStarNum(unsigned rarity) { return gCommonText_Star + std::to_string(starsOf(rarity)); }

// An unknown rarity gives an empty text here, but a star followed by 0 from RareStarNum.
std::string RareStar(unsigned rarity) {
    std::string stars;
    for (unsigned i = 0; i < starsOf(rarity); ++i) stars += gCommonText_Star;
    return stars;
}

std::string RareImagePath(unsigned rarity) { return tRareParam::GetImagePath(rarity); }

std::string YenText(int amount) { return CAppTool::StringConvertByComma(amount) + gCommonText_Yen; }
// The result may be builtIn itself, so that text must outlive its use.
const char* Caption(const char* key, const char* builtIn) {
    const tStringParam* text = tStringParam::Find(key);
    return text ? text->Value() : builtIn;
}
// The number is a place in the table, not the one in the file name: 3 gives "ic006.png". An icon
// put in the middle would shift those behind it.
const char* IconImage(int icon) { return entry(kIcons, icon); }

const char* GetSexStr(int sex) {
    switch (sex) {
        case 0:
            return gCommonText_Sex_Man;
        case 1:
            return gCommonText_Sex_Woman;
        case 3:
            return gCommonText_Sex_Both;
        default:
            return gCommonText_Sex_Unknown;
    }
}

const char* GetSexIconPath(int sex) {
    return sex == 1 ? "icn_sex02.png" : sex == 2 ? "icn_sex03.png" : "icn_sex01.png";
}

std::string AttackRangeToString(const tCharaParam* chara) {
    return chara ? numbered("CharaDetail_AttackDistance", chara->AttackRange() + 1) : "";
}

// Attack type 1 asks for text 2, every other type for text 1.
std::string AttackDistanceToString(const tCharaParam* chara) {
    return chara ? numbered("CharaDetail_AttackRange", chara->AttackType() == 1 ? 2 : 1) : "";
}

std::string UserId() { return tSystemData::Instance().UserIdString(); }
std::string TitleUserId() { return tSystemData::Instance().UserIdString(true); }
std::string TitleVersion() { return FormatText("1.1.1.%u", tSaveData::Instance().GetResourceVersion()); }

// Only one character is skipped from the place found, so the mark must be a single one. The search
// runs from the end: "a_12_0007" with "_" gives 7.
int Id2Int(const std::string& mark, const std::string& id) {
    size_t place = id.rfind(mark);
    return place == std::string::npos ? -1 : CAppTool::StringConvertToInt(id.substr(place + 1));
}

}  // namespace CGameTool
