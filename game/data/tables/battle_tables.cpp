/*
 * Describes how the master data for battles is laid out: each table ties the name of a list to a
 * record type, and each column name to the member it belongs to. The tables stand alone as
 * constants in an unnamed namespace, so code elsewhere can't refer to them by name. Members are
 * checked by the compiler but column names are plain text, so a misspelt column still builds. A
 * new member needs its own line here to be tied to a column.
 */
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/quest/field_effect_param.h"
#include "game/data/tables/table_description.h"

namespace {

using tSet = tEnemyWaveParam::tSet;
using tCondition = tFieldEffectParam::tCondition;

// The two columns of one condition, shared by five fields of the field effects below. It has to
// stand above that table, because constants of one file are initialized from top to bottom and the
// table reads this list while it is built. Both columns carry a -1, which the others in this file
// don't.
const std::vector<Field<tCondition>> condition = {
    {"Type", &tCondition::type, -1},
    {"Compare", &tCondition::compare, -1},
};

// The Id is what a wave's set names as its enemy, and what FindBossEnemyParam looks up. Column and
// member names differ in capitals here and there, as with DNA and dna, so copy the column from the
// data and not from the member.
const JsonTable<tEnemyParam> enemies{
    "enemy_list2",
    {
        {"Id", &tEnemyParam::id},
        {"Enable", &tEnemyParam::enable},
        {"SourceChara", &tEnemyParam::sourceChara},
        {"LibraryChara", &tEnemyParam::libraryChara},
        {"Name", &tEnemyParam::name},
        {"Costume", &tEnemyParam::costume},
        {"Type", &tEnemyParam::type},
        {"Level", &tEnemyParam::level},
        {"Scale", &tEnemyParam::scale},
        {"Hp", &tEnemyParam::hp},
        {"AttackPoint", &tEnemyParam::attackPoint},
        {"AbnormalAttackPoint", &tEnemyParam::abnormalAttackPoint},
        {"AttackCount", &tEnemyParam::attackCount},
        {"AtkWait", &tEnemyParam::atkWait},
        {"Critical", &tEnemyParam::critical},
        {"AttackType", &tEnemyParam::attackType},
        {"AttackRange", &tEnemyParam::attackRange},
        {"MoveSpeed", &tEnemyParam::moveSpeed},
        {"BodyWeight", &tEnemyParam::bodyWeight},
        {"SearchRange", &tEnemyParam::searchRange},
        {"SpAtkId", &tEnemyParam::spAtkId},
        {"SpAtkPoint", &tEnemyParam::spAtkPoint},
        {"SpAtkHpCondition", &tEnemyParam::spAtkHpCondition},
        {"SpChargePoint", &tEnemyParam::spChargePoint},
        {"DNA", &tEnemyParam::dna},
        {"Personality", &tEnemyParam::personality},
        {"AbnormalAttackRate", &tEnemyParam::abnormalAttackRate},
        {"AbnormalRegistPoint", &tEnemyParam::abnormalRegistPoint},
    },
};

// Sets is a nested list: the inner columns describe one tSet and belong to its members, not to
// those of the wave. Some names differ, as Enemy goes with enemyId and Location with locationId.
// The order of the sets matters to the rules: the first set of a stage's last wave is where its
// boss is looked for.
const ImageTable<tEnemyWaveParam, 488> waves{
    "enemywave_list",
    {
        {"Id", &tEnemyWaveParam::id},
        {"Sets",
         &tEnemyWaveParam::sets,
         {
             {"Enemy", &tSet::enemyId},
             {"Count", &tSet::count},
             {"Location", &tSet::locationId},
             {"DropGold", &tSet::dropGold},
             {"DropId", &tSet::dropId},
             {"DropCount", &tSet::dropCount},
         }},
    },
};

const ImageTable<tEnemyLocationParam, 16> locations{
    "enemylocation_list",
    {
        {"Id", &tEnemyLocationParam::id},
        {"X", &tEnemyLocationParam::x},
        {"Y", &tEnemyLocationParam::y},
    },
};

// Element, Assign, AttackType, AttackRange and Rare are each a condition with its own Type and
// Compare, so a column added to the shared list reaches all five. The Type of the effect itself is
// a different member from the Type inside a condition.
const JsonTable<tFieldEffectParam> fieldEffects{
    "fieldeffect_list",
    {
        {"Id", &tFieldEffectParam::id},
        {"Content", &tFieldEffectParam::content},
        {"Simple", &tFieldEffectParam::simple},
        {"Dna", &tFieldEffectParam::dna},
        {"Character", &tFieldEffectParam::character},
        {"Type", &tFieldEffectParam::type},
        {"Element", &tFieldEffectParam::element, condition},
        {"Assign", &tFieldEffectParam::assign, condition},
        {"AttackType", &tFieldEffectParam::attackType, condition},
        {"AttackRange", &tFieldEffectParam::attackRange, condition},
        {"Rare", &tFieldEffectParam::rare, condition},
    },
};

// HasPlusAbility and PlusAbility are separate columns, so neither follows from the other here.
const ImageTable<tAbilityParam, 88> abilities{
    "ability_list",
    {
        {"Id", &tAbilityParam::id},
        {"Script", &tAbilityParam::script},
        {"Kind", &tAbilityParam::kind},
        {"TargetParam", &tAbilityParam::targetParam},
        {"HealBasis", &tAbilityParam::healBasis},
        {"IsRate", &tAbilityParam::isRate},
        {"Amount", &tAbilityParam::amount},
        {"EffectRow", &tAbilityParam::effectRow},
        {"DamageCase", &tAbilityParam::damageCase},
        {"Condition", &tAbilityParam::condition},
        {"ConditionRange", &tAbilityParam::conditionRange},
        {"ConditionRow", &tAbilityParam::conditionRow},
        {"ConditionThreshold", &tAbilityParam::conditionThreshold},
        {"Comparison", &tAbilityParam::comparison},
        {"EffectRange", &tAbilityParam::effectRange},
        {"HasPlusAbility", &tAbilityParam::hasPlusAbility},
        {"PlusAbility", &tAbilityParam::plusAbility},
        {"PlusBuff", &tAbilityParam::plusBuff},
    },
};

// The five columns from Condition to Comparison bear the same names as those of the abilities but
// belong to another record, so a change to one table doesn't carry over to the other.
const ImageTable<tBuffParam, 80> buffs{
    "buff_list",
    {
        {"Id", &tBuffParam::id},
        {"Name", &tBuffParam::name},
        {"Script", &tBuffParam::script},
        {"Type", &tBuffParam::type},
        {"AbilityId", &tBuffParam::abilityId},
        {"Time", &tBuffParam::time},
        {"Interval", &tBuffParam::interval},
        {"Condition", &tBuffParam::condition},
        {"ConditionRange", &tBuffParam::conditionRange},
        {"ConditionRow", &tBuffParam::conditionRow},
        {"ConditionThreshold", &tBuffParam::conditionThreshold},
        {"Comparison", &tBuffParam::comparison},
    },
};

// BuffIds is tied to its member as a whole, without inner columns such as the sets of a wave have.
const ImageTable<tSpAttackParam, 80> specialAttacks{
    "spattack_list",
    {
        {"Id", &tSpAttackParam::id},
        {"Name", &tSpAttackParam::name},
        {"Text", &tSpAttackParam::text},
        {"Script", &tSpAttackParam::script},
        {"BuffIds", &tSpAttackParam::buffIds},
        {"Subject", &tSpAttackParam::subject},
        {"Trigger", &tSpAttackParam::trigger},
        {"Cure", &tSpAttackParam::cure},
        {"StunPoint", &tSpAttackParam::stunPoint},
        {"PoisonPoint", &tSpAttackParam::poisonPoint},
        {"Count", &tSpAttackParam::count},
        {"Amount", &tSpAttackParam::amount},
        {"StrengthRate", &tSpAttackParam::strengthRate},
        {"AbsorptionRate", &tSpAttackParam::absorptionRate},
    },
};

}  // namespace
