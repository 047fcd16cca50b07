/*
 * Describes the tables of gachas, their details and banners, and the rewards for logging in. Each
 * constant stores a description under its record type, while the TableDescription it inherits from
 * stays unfilled and private. A description is therefore reached through TableDescription::Get and
 * not through these objects.
 */
#include "game/data/master/goods/gacha_param.h"
#include "game/data/master/goods/loginbonus_param.h"
#include "game/data/tables/table_description.h"

namespace {

const JsonTable<tGachaParam> gachas{
    "gacha_list2",
    {
        {"Id", &tGachaParam::id},
        {"EventId", &tGachaParam::eventId},
        {"Enable", &tGachaParam::enable},
        {"Kind", &tGachaParam::kind},
        {"Name", &tGachaParam::name},
        {"Resource", &tGachaParam::resource},
        {"ButtonTexture", &tGachaParam::buttonTexture},
        {"DetailVisible", &tGachaParam::detailVisible},
        {"Priority", &tGachaParam::priority},
    },
};

// GachaId is described like any other value: nothing at this level ties it to the Id of a gacha or
// checks that one exists.
const JsonTable<tGachaDetailParam> details{
    "gachadetail_list2",
    {
        {"Id", &tGachaDetailParam::id},
        {"GachaId", &tGachaDetailParam::gachaId},
        {"Enable", &tGachaDetailParam::enable},
        {"Category", &tGachaDetailParam::category},
        {"Name", &tGachaDetailParam::name},
        {"UseItem", &tGachaDetailParam::useItem},
        {"UseCount", &tGachaDetailParam::useCount},
        {"LotCount", &tGachaDetailParam::lotCount},
        {"LimitCount", &tGachaDetailParam::limitCount},
        {"NextCount", &tGachaDetailParam::nextCount},
        {"S4Count", &tGachaDetailParam::s4Count},
        {"S5Count", &tGachaDetailParam::s5Count},
        {"BonusId", &tGachaDetailParam::bonusId},
        {"BonusCount", &tGachaDetailParam::bonusCount},
        {"Deals", &tGachaDetailParam::deals},
        {"Decision", &tGachaDetailParam::decision},
        {"BannerId", &tGachaDetailParam::bannerId},
        {"Direction", &tGachaDetailParam::direction},
    },
};

// The home tables have a constant called banners too. Both can exist because each is in an unnamed
// namespace, and they fill different slots because their record types differ.
const JsonTable<tGachaBannerParam> banners{
    "gachabanner_list2",
    {
        {"Id", &tGachaBannerParam::id},
        {"Enable", &tGachaBannerParam::enable},
        {"Version", &tGachaBannerParam::version},
        {"Picture", &tGachaBannerParam::picture},
        {"CharaId", &tGachaBannerParam::charaId},
    },
};

// A new member that does not fit into existing padding raises the size above 48 and stops the
// build; one that does fit goes unnoticed.
const ImageTable<tLoginbonusRewardParam, 48> loginBonuses{
    "loginbonus_reward_list",
    {
        {"Id", &tLoginbonusRewardParam::id},
        {"LoginBonusId", &tLoginbonusRewardParam::loginBonusId},
        {"Type", &tLoginbonusRewardParam::type},
        {"RewardId", &tLoginbonusRewardParam::rewardId},
        {"Count", &tLoginbonusRewardParam::count},
        {"Day", &tLoginbonusRewardParam::day},
        {"Interval", &tLoginbonusRewardParam::interval},
    },
};

}  // namespace
