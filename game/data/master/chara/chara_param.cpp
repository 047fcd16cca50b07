/*
 * Answers questions about a character from its master record and the records that it names. The
 * Find methods follow the ids stored in a record to its creature, rarity, growth, special attack
 * and next stage, and the values and picture paths are built on what they find. Static variants
 * take an id or a number, look up the record first and fall back to a default when there is none.
 * Numbers pass through NoToId on their way to a record.
 */
#include "game/data/master/chara/chara_param.h"

#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/data/ids.h"
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/picture.h"

namespace {

// Null for an element outside the four, kElementNone included.
const char* awakeItemFor(unsigned element, const tGrowthParam& growth) {
    switch (element) {
        case kElementBeast:
            return growth.beastAwakeItem;
        case kElementInsect:
            return growth.insectAwakeItem;
        case kElementMachine:
            return growth.machineAwakeItem;
        case kElementMystery:
            return growth.mysteryAwakeItem;
        default:
            return nullptr;
    }
}

}  // namespace

const tCharaParam* tCharaParam::Find(unsigned number) { return Find(NoToId(number).c_str()); }
bool tCharaParam::IsValid(const char* id) { return HasPrefix(id, "cha"); }
unsigned tCharaParam::IdToNo(const char* id) { return LastDigits(id, 4); }
// Four digits are the least, not the most: 7 gives "cha0007" and 12345 gives "cha12345".
std::string tCharaParam::NoToId(unsigned number) { return FormatText("cha%04u", number); }

const char* tCharaParam::GetUnit() const { return gCommonText_Unit_Character; }

unsigned tCharaParam::Production(const char* id) {
    auto* chara = Find(id);
    return chara ? chara->production : 0;
}

float tCharaParam::CalcGoldRate(const char* id) { return Production(id) / 100.0f; }

std::string tCharaParam::CalcGoldRateString() const { return FormatText("%.2fG", CalcGoldRate()); }

// An unknown id gives "0G", while a known character that produces nothing gives "0.00G". A
// production of 150 gives "1.50G".
std::string tCharaParam::CalcGoldRateString(const char* id) {
    auto* chara = Find(id);
    return chara ? chara->CalcGoldRateString() : "0G";
}

Rect tCharaParam::AttackRangeAdjustment() const {
    // Index 0 is left out because it holds the range itself, which AttackRange answers.
    return Rect(attackRange[1], attackRange[2], attackRange[3], attackRange[4]);
}

int tCharaParam::HaveDNANum() const { return CountIds(dna); }

const tCharaBaseParam* tCharaParam::FindBaseParam() const { return tCharaBaseParam::Find(sourceChara); }
const tRareParam* tCharaParam::FindRareParam() const { return tRareParam::Find(rare); }
const tGrowthParam* tCharaParam::FindGrowthParam() const { return tGrowthParam::Find(growth); }
const tSpAttackParam* tCharaParam::FindSpAttackParam() const { return tSpAttackParam::Find(spAtkId); }
const tCharaParam* tCharaParam::FindEvolution() const { return Find(evoId); }

const tDNAParam* tCharaParam::FindDnaParam(unsigned index) const {
    // The bound is the length of the dna array and has to change with it.
    return index < 5 ? tDNAParam::Find(dna[index]) : nullptr;
}

const tCharaParam* tCharaParam::FindLastEvolveCharaParam() const { return FindLastEvolveCharaParam(id); }

// Follows evoId from record to record until one has no successor. A character that doesn't evolve
// is its own last stage, and an unknown id gives null without touching the resource data.
const tCharaParam* tCharaParam::FindLastEvolveCharaParam(const char* id) {
    const tCharaParam* last = Find(id);
    // A ring of evolutions ends after as many steps as there are characters.
    for (unsigned steps = last ? CResourceData::mpInstance->Size<tCharaParam>() : 0; steps > 0; --steps) {
        auto* next = last->FindEvolution();
        if (!next) break;
        // Moves on only to a record that exists, so an evoId that leads nowhere ends the chain at
        // the current stage.
        last = next;
    }
    return last;
}

// The creature decides the element and the growth record holds one item for each element: an
// insect gets insectAwakeItem. tRareParam has fields of the same names, which aren't read here.
// Without either record there is no item.
const tItemParam* tCharaParam::FindAwakeItemParam() const {
    auto* base = FindBaseParam();
    auto* growing = FindGrowthParam();
    return base && growing ? tItemParam::Find(awakeItemFor(base->element, *growing)) : nullptr;
}

unsigned tCharaParam::GetNextExp(unsigned level) const { return tCurveParam::Find(expTableId, level); }

int tCharaParam::GetHp(unsigned level) const {
    double curve = tCurveParam::Find(nsCharaParam::gStatusGrowthCurveId(this), level);
    // The curve value is in ten-thousandths: 333 hit points at 10500 make 3496500, and the integer
    // division leaves 349. The product is cast to 64 bits because it outgrows an int soon, as
    // 300000 at 10000 does.
    return static_cast<int64_t>(hp * curve) / 10000;
}

int tCharaParam::GetAtk(unsigned level) const {
    double curve = tCurveParam::Find(nsCharaParam::gStatusGrowthCurveId(this), level);
    // The same arithmetic and the same curve as in GetHp, so both values grow in step.
    return static_cast<int64_t>(attackPoint * curve) / 10000;
}

std::string tCharaParam::GetIconPath() const {
    auto* base = FindBaseParam();
    return base ? base->GetIconPath(rare, costume) : kMissingIcon;
}

std::string tCharaParam::GetDexIconPath() const {
    auto* base = FindBaseParam();
    return base ? base->GetDexIconPath(rare, costume) : kMissingIcon;
}

std::string tCharaParam::GetIconPath(const char* id) {
    auto* chara = Find(id);
    return chara ? chara->GetIconPath() : kMissingIcon;
}

std::string tCharaParam::GetIconPath(unsigned number) { return GetIconPath(NoToId(number).c_str()); }

std::string tCharaParam::GetDexIconPath(const char* id) {
    auto* chara = Find(id);
    return chara ? chara->GetDexIconPath() : kMissingIcon;
}

std::string tCharaParam::GetRareImagePath() const { return tRareParam::GetImagePath(std::min(rare, 8u)); }

const char* tCharaParam::GetErrorIconPath() { return kMissingIcon; }

std::string tCharaParam::GetAwakeItemPath(bool icon) const {
    auto* item = FindAwakeItemParam();
    if (!item) return "";
    return icon ? item->GetIconPath() : item->GetImagePath(1);
}

std::string tCharaParam::GetAwakeItemPath(const char* id) {
    auto* chara = Find(id);
    return chara ? chara->GetAwakeItemPath(true) : tItemParam::tIconErrorPath;
}

std::string tCharaParam::GetAwakeItemPath(unsigned number) {
    return GetAwakeItemPath(NoToId(number).c_str());
}

std::string tCharaParam::Resource() const {
    auto* base = FindBaseParam();
    return base ? FormatText("%s%02d", base->resource, costume) : "";
}

// Creatures are numbered with the same "cha" ids as characters, so 7 looks for the creature
// "cha0007".
const tCharaBaseParam* tCharaBaseParam::Find(unsigned number) {
    return Find(tCharaParam::NoToId(number).c_str());
}

std::string tCharaBaseParam::GetIconPath(unsigned rare, int costume) const {
    // Without a resource there is no name to build. Otherwise the costume takes two digits and the
    // rarity counts from 1: resource "abc", costume 2 and rarity 0 give chara/abc02_1_icon.png.
    if (!resource) return kMissingIcon;
    return PictureOr(FormatText("chara/%s%02d_%1d_icon.png", resource, costume, rare + 1), kMissingIcon);
}

std::string tCharaBaseParam::GetDexIconPath(unsigned rare, int costume) const {
    constexpr const char* kMissingDex = "chara/chr_htn_dex.png";
    if (!resource) return kMissingDex;
    return PictureOr(FormatText("chara/%s%02d_%1d_dex.png", resource, costume, rare + 1), kMissingDex);
}

std::string tCharaBaseParam::GetCutInPath() const { return PicturePath("chara/%s_ctn.png", resource); }

std::string tCharaBaseParam::GetIconPath(unsigned number, unsigned rare, int costume) {
    return GetIconPath(tCharaParam::NoToId(number).c_str(), rare, costume);
}

std::string tCharaBaseParam::GetIconPath(const char* id, unsigned rare, int costume) {
    auto* base = Find(id);
    return base ? base->GetIconPath(rare, costume) : kMissingIcon;
}

std::string tCharaBaseParam::GetDexIconPath(const char* id, unsigned rare, int costume) {
    auto* base = Find(id);
    return base ? base->GetDexIconPath(rare, costume) : kMissingIcon;
}

std::string tCharaBaseParam::GetCutInPath(const char* id) {
    auto* base = Find(id);
    return base ? base->GetCutInPath() : kMissingIcon;
}

// Searches by the numeric field, since callers have a rarity and not the id of its record. Null
// while there is no resource data.
const tRareParam* tRareParam::Find(unsigned rare) {
    auto* store = CResourceData::mpInstance;
    auto isIt = [rare](const tRareParam* record, Time) { return record->numeric == rare; };
    return store ? store->Find<tRareParam>(Time(0), isIt) : nullptr;
}

std::string tRareParam::GetImagePath(unsigned rare) { return FormatText("UI/icn_str%02d.png", rare + 1); }

const char* nsCharaParam::gStatusGrowthCurveId(const tCharaParam* chara) {
    // One buffer serves every call, so a caller has to use or copy the text before asking for
    // another character.
    static char id[] = "cv_chara_status_0110";
    // The two digits before the last are replaced: rarity 2 and growth type 3 give
    // cv_chara_status_0330. Each has room for one digit, so the rarity must be 0 to 8 and the
    // growth type 0 to 9.
    id[17] = '0' + chara->rare + 1;
    id[18] = '0' + chara->growthType;
    return id;
}

const tCharaParam* nsCharaParam::ReCursiveFindLastEvolveChara(const char* id) {
    return tCharaParam::FindLastEvolveCharaParam(id);
}
