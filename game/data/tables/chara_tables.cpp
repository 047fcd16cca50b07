/*
 * Describes the tables behind characters: their bases, rarities, growth, curves, DNA and feeding.
 * During static initialization each constant turns its list of keys and member pointers into
 * offsets, sizes and types, and hands the result to a shared vector, in the slot for its record
 * type. That vector is made on first use, so these constants may be built before or after those of
 * other sources. Code that looks a table up has to run after this, or it finds a blank entry.
 */
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/chara/feeding_param.h"
#include "game/data/master/curve_param.h"
#include "game/data/tables/table_description.h"

namespace {

// The order of the lines is free, since an offset comes from the member pointer and not from the
// position in the list. A member without a line still compiles; it is just absent from the
// description.
const JsonTable<tCharaParam> charas{
    "chara_list2",
    {
        {"Id", &tCharaParam::id},
        {"Enable", &tCharaParam::enable},
        {"SourceChara", &tCharaParam::sourceChara},
        {"LibNo", &tCharaParam::libNo},
        {"Name", &tCharaParam::name},
        {"Costume", &tCharaParam::costume},
        {"Rare", &tCharaParam::rare},
        {"Production", &tCharaParam::production},
        {"Size", &tCharaParam::size},
        {"Scale", &tCharaParam::scale},
        {"Growth", &tCharaParam::growth},
        {"Assign", &tCharaParam::assign},
        {"EvoId", &tCharaParam::evoId},
        {"Weight", &tCharaParam::weight},
        {"SpType", &tCharaParam::spType},
        {"ExpTableId", &tCharaParam::expTableId},
        {"GrowthType", &tCharaParam::growthType},
        {"Hp", &tCharaParam::hp},
        {"AttackPoint", &tCharaParam::attackPoint},
        {"AttackCount", &tCharaParam::attackCount},
        {"AtkWait", &tCharaParam::atkWait},
        {"Critical", &tCharaParam::critical},
        {"AttackType", &tCharaParam::attackType},
        {"AttackRange", &tCharaParam::attackRange},
        {"MoveSpeed", &tCharaParam::moveSpeed},
        {"BodyWeight", &tCharaParam::bodyWeight},
        {"SpAtkId", &tCharaParam::spAtkId},
        {"SpAtkPoint", &tCharaParam::spAtkPoint},
        {"SpChargePoint", &tCharaParam::spChargePoint},
        {"DNA", &tCharaParam::dna},
        {"Personality", &tCharaParam::personality},
        {"Flavor", &tCharaParam::flavor},
        {"Cliche", &tCharaParam::cliche},
        {"MaxAwakeEvoId", &tCharaParam::maxAwakeEvoId},
    },
};

// Enable cannot be a bool: that type has no FieldType, falls through to Group and trips the static
// assertion in Field. The same goes for a double or an enum.
const JsonTable<tCharaBaseParam> charaBases{
    "charabase_list",
    {
        {"Id", &tCharaBaseParam::id},
        {"Version", &tCharaBaseParam::version},
        {"Enable", &tCharaBaseParam::enable},
        {"Resource", &tCharaBaseParam::resource},
        {"Element", &tCharaBaseParam::element},
        {"Lineage", &tCharaBaseParam::lineage},
    },
};

const JsonTable<tRareParam> rarities{
    "rare_list2",
    {
        {"Id", &tRareParam::id},
        {"Numeric", &tRareParam::numeric},
        {"Ver", &tRareParam::ver},
        {"Enable", &tRareParam::enable},
        {"Star", &tRareParam::star},
        {"LevelLimit", &tRareParam::levelLimit},
        {"DnaFrameCnt", &tRareParam::dnaFrameCnt},
        {"FeeCorrect", &tRareParam::feeCorrect},
        {"SellPrice", &tRareParam::sellPrice},
        {"SellAlienPrice", &tRareParam::sellAlienPrice},
        {"BeastAwakeItem", &tRareParam::beastAwakeItem},
        {"InsectAwakeItem", &tRareParam::insectAwakeItem},
        {"MachineAwakeItem", &tRareParam::machineAwakeItem},
        {"MysteryAwakeItem", &tRareParam::mysteryAwakeItem},
        {"LuckMax", &tRareParam::luckMax},
        {"AwakeCorrectionRateId", &tRareParam::awakeCorrectionRateId},
    },
};

// The awake item keys also occur in the rarity table. They do not clash, because each description
// has a field list of its own.
const JsonTable<tGrowthParam> growths{
    "growth_list2",
    {
        {"Id", &tGrowthParam::id},
        {"Ver", &tGrowthParam::ver},
        {"Enable", &tGrowthParam::enable},
        {"RareLower", &tGrowthParam::rareLower},
        {"RareUpper", &tGrowthParam::rareUpper},
        {"Fee", &tGrowthParam::fee},
        {"FeedingId", &tGrowthParam::feedingId},
        {"ItemCntBySell", &tGrowthParam::itemCntBySell},
        {"BeastAwakeItem", &tGrowthParam::beastAwakeItem},
        {"InsectAwakeItem", &tGrowthParam::insectAwakeItem},
        {"MachineAwakeItem", &tGrowthParam::machineAwakeItem},
        {"MysteryAwakeItem", &tGrowthParam::mysteryAwakeItem},
    },
};

// One line covers a member whether it is a single value or an array, as the count is worked out
// from the type: int[3] would give size 4 and count 3, a plain int size 4 and count 0.
const JsonTable<tCurveParam> curves{
    "curve_list",
    {
        {"Id", &tCurveParam::id},
        {"Curve", &tCurveParam::curve},
    },
};

// Table asserts that records are trivially copyable and of standard layout. Text therefore has to
// be held as const char* or RecordText; a std::string member would stop the build.
const JsonTable<tDNAParam> dna{
    "dna_list3",
    {
        {"Id", &tDNAParam::id},
        {"Enable", &tDNAParam::enable},
        {"Name", &tDNAParam::name},
        {"Text", &tDNAParam::text},
        {"Rare", &tDNAParam::rare},
        {"InheritanceRate", &tDNAParam::inheritanceRate},
        {"AbilityId", &tDNAParam::abilityId},
        {"Overlap", &tDNAParam::overlap},
        {"LimitCount", &tDNAParam::limitCount},
        {"Timing", &tDNAParam::timing},
        {"Rate", &tDNAParam::rate},
        {"Interval", &tDNAParam::interval},
    },
};

// The 176 bytes include padding. A member widened into padding keeps the total, so passing the
// size check does not prove that the layout is unchanged.
const ImageTable<tFeedingParam, 176> feedings{
    "feeding_list",
    {
        {"Id", &tFeedingParam::id},
        {"Items", &tFeedingParam::items},
        {"Steps", &tFeedingParam::steps},
        {"Curve", &tFeedingParam::curve},
        {"SpecialItems", &tFeedingParam::specialItems},
        {"SpecialSteps", &tFeedingParam::specialSteps},
        {"SpecialCurve", &tFeedingParam::specialCurve},
    },
};

// The choice of template also chooses the file: this is "txp/bondbonus_list.xtb", while a
// JsonTable would mean "txp/bondbonus_list.json" and drop the size check.
const ImageTable<tBondBonusParam, 24> bondBonuses{
    "bondbonus_list",
    {
        {"Id", &tBondBonusParam::id},
        {"ItemId", &tBondBonusParam::itemId},
        {"Count", &tBondBonusParam::count},
    },
};

}  // namespace
