/*
 * Describes the tables of items and of the shop, and recalculates the priority in two of them.
 * Variety and lineups pass a function along with their fields; the description keeps it as finish,
 * to be run on a record that has been read. It shifts signed priorities so that they start at 0,
 * and for lineups adds a multiple of 4096 that depends on the group. Because it rewrites the field
 * in place, it must run only once per record: in variety, 0 becomes 2048, and a second run would
 * turn that back into 0.
 */
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/tables/table_description.h"

namespace {

using tBonus = tShopShipParam::tBonus;

// The tables hold -2048 to 2047; the records hold 0 to 4095.
int orderWithinBand(int priority) { return (priority + 2048u) % 4096; }

const JsonTable<tItemParam> items{
    "item_list2",
    {
        {"Id", &tItemParam::id},
        {"Ver", &tItemParam::ver},
        {"Enable", &tItemParam::enable},
        {"Type", &tItemParam::type},
        {"Element", &tItemParam::element},
        {"Name", &tItemParam::name},
        {"ShortName", &tItemParam::shortName},
        {"SellPrice", &tItemParam::sellPrice},
        {"Limit", &tItemParam::limit},
        {"Resource", &tItemParam::resource},
        {"Flavor", &tItemParam::flavor},
        {"Unit", &tItemParam::unit},
        {"LibNo", &tItemParam::libNo},
    },
};

const JsonTable<tUseItemParam> useItems{
    "useitem_list",
    {
        {"Id", &tUseItemParam::id},
        {"Ver", &tUseItemParam::ver},
        {"Enable", &tUseItemParam::enable},
        {"Value", &tUseItemParam::value},
        {"Item", &tUseItemParam::item},
        {"Count", &tUseItemParam::count},
    },
};

// Without a finish function, a Priority of -5 stays -5 here, while in the variety table it becomes
// 2043. The two are on different scales and cannot be compared directly.
const JsonTable<tShopGemParam> gems{
    "shopgem_list4",
    {
        {"Id", &tShopGemParam::id},
        {"EventId", &tShopGemParam::eventId},
        {"Enable", &tShopGemParam::enable},
        {"Name", &tShopGemParam::name},
        {"NameUpper", &tShopGemParam::nameUpper},
        {"NameLower", &tShopGemParam::nameLower},
        {"Icon", &tShopGemParam::icon},
        {"Badge", &tShopGemParam::badge},
        {"Tray", &tShopGemParam::tray},
        {"Banner", &tShopGemParam::banner},
        {"ShortcutIcon", &tShopGemParam::shortcutIcon},
        {"Share1Id", &tShopGemParam::share1Id},
        {"Share1Count", &tShopGemParam::share1Count},
        {"Priority", &tShopGemParam::priority},
        {"SalePriority", &tShopGemParam::salePriority},
        {"Flags", &tShopGemParam::flags},
        {"LimitCount", &tShopGemParam::limitCount},
        {"Cost", &tShopGemParam::cost},
        {"GainCount", &tShopGemParam::gainCount},
        {"GainFreeCount", &tShopGemParam::gainFreeCount},
        {"FreeRiseCount", &tShopGemParam::freeRiseCount},
        {"FreeRiseMax", &tShopGemParam::freeRiseMax},
        {"RegularDays", &tShopGemParam::regularDays},
        {"RegularCount", &tShopGemParam::regularCount},
        {"BonusId", &tShopGemParam::bonusId},
        {"BonusCount", &tShopGemParam::bonusCount},
    },
};

const JsonTable<tShopGoldParam> gold{
    "shopgold_list2",
    {
        {"Id", &tShopGoldParam::id},
        {"EventId", &tShopGoldParam::eventId},
        {"Enable", &tShopGoldParam::enable},
        {"Name", &tShopGoldParam::name},
        {"NameUpper", &tShopGoldParam::nameUpper},
        {"NameLower", &tShopGoldParam::nameLower},
        {"Icon", &tShopGoldParam::icon},
        {"Badge", &tShopGoldParam::badge},
        {"Priority", &tShopGoldParam::priority},
        {"Flags", &tShopGoldParam::flags},
        {"LimitCount", &tShopGoldParam::limitCount},
        {"Cost", &tShopGoldParam::cost},
        {"GainCount", &tShopGoldParam::gainCount},
        {"BonusId", &tShopGoldParam::bonusId},
        {"BonusCount", &tShopGoldParam::bonusCount},
    },
};

// The braces after bonus list the members of tBonus, so this Id is the bonus's own and separate
// from the record's. The 120 bytes cover the whole record, bonus included.
const ImageTable<tShopShipParam, 120> ships{
    "shopship_list2",
    {
        {"Id", &tShopShipParam::id},
        {"EventId", &tShopShipParam::eventId},
        {"Enable", &tShopShipParam::enable},
        {"Name", &tShopShipParam::name},
        {"NameUpper", &tShopShipParam::nameUpper},
        {"Priority", &tShopShipParam::priority},
        {"Icon", &tShopShipParam::icon},
        {"Badge", &tShopShipParam::badge},
        {"Cost", &tShopShipParam::cost},
        {"Spaceship", &tShopShipParam::spaceshipId},
        {"Bonus", &tShopShipParam::bonus, {{"Id", &tBonus::id}, {"Count", &tBonus::count}}},
    },
};

// Adding 2048 as an unsigned number keeps the remainder from turning negative: -2048 gives 0, -1
// gives 2047 and 2047 gives 4095. Values beyond that range wrap and lose their order, as 2048
// gives 0 again.
const JsonTable<tShopVarietyParam> variety{
    "shopvariety_list",
    {
        {"Id", &tShopVarietyParam::id},
        {"ProductId", &tShopVarietyParam::productId},
        {"ProductCount", &tShopVarietyParam::productCount},
        {"ExpendableId", &tShopVarietyParam::expendableId},
        {"ExpendableCount", &tShopVarietyParam::expendableCount},
        {"Name", &tShopVarietyParam::name},
        {"Catchphrase", &tShopVarietyParam::catchphrase},
        {"Badge", &tShopVarietyParam::badge},
        {"Banner", &tShopVarietyParam::banner},
        {"EventId", &tShopVarietyParam::eventId},
        {"LimitType", &tShopVarietyParam::limitType},
        {"LimitCount", &tShopVarietyParam::limitCount},
        {"Group", &tShopVarietyParam::group},
        {"Enable", &tShopVarietyParam::enable},
        {"OnlyStock", &tShopVarietyParam::onlyStock},
        {"Priority", &tShopVarietyParam::priority},
    },
    [](tShopVarietyParam& record) { record.priority = orderWithinBand(record.priority); },
};

// The lambda must not capture anything, because Table takes a plain function pointer. It reads
// group as well as priority, so both have to be filled in before it runs.
const JsonTable<tShopLineupParam> lineups{
    "shoplineup_list",
    {
        {"Id", &tShopLineupParam::id},
        {"EventId", &tShopLineupParam::eventId},
        {"Variety", &tShopLineupParam::variety},
        {"Banner", &tShopLineupParam::banner},
        {"Group", &tShopLineupParam::group},
        {"Enable", &tShopLineupParam::enable},
        {"Priority", &tShopLineupParam::priority},
    },
    [](tShopLineupParam& record) {
        // Group 1 gets band 2, groups 2 to 5 get band 1, and any other value, 0 and negative ones
        // included, gets band 0.
        int band = record.group == 1 ? 2 : record.group >= 2 && record.group <= 5 ? 1 : 0;
        // Each band is 4096 wide, exactly the range orderWithinBand returns, so bands never
        // overlap: 0 to 4095, 4096 to 8191 and 8192 to 12287. Group 3 with priority 2047 gives
        // 8191, still below group 1 with -2048, which gives 8192. A narrower factor would let
        // priorities spill into the next band.
        record.priority = 4096 * band + orderWithinBand(record.priority);
    },
};

}  // namespace
