// Which goods there are at a time, in what order, and what the player can do with them.
//
// `Product` is tShopGemParam, tShopGoldParam, tShopShipParam or tShopVarietyParam. More of CShopTrait:
// texts.h, and game/data/rules/products.h for any reward.
#pragma once

#include <algorithm>
#include <map>
#include <optional>
#include <set>

#include "game/data/master/goods/shop_param.h"
#include "game/data/rules/products.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/menu/menu_trait.h"

template <class Product>
using Products = std::vector<const Product*>;

// The variety goods of the lineup files that were read, by path. Selected goods point into it.
using tLineupDocuments = std::map<std::string, std::vector<tShopVarietyParam>>;

namespace CShopTrait {

// --- What is on sale (TShopSelection::SelectRecords) ---
// Gems and gold that are sold out are left out.
template <class Product>
Products<Product> SelectRecords(Time now);
template <>
Products<tShopGemParam> SelectRecords(Time now);
template <>
Products<tShopGoldParam> SelectRecords(Time now);
template <>
Products<tShopShipParam> SelectRecords(Time now);

template <class Product>
Products<Product> SelectRecords(Time now, tLineupDocuments& documents) {
    return SelectRecords<Product>(now);
}
// The goods of all running lineups, each with its lineup's banner, event and group. Of a random lineup only
// those that the server has drawn; of a file that can't be read, none.
template <>
Products<tShopVarietyParam> SelectRecords(Time now, tLineupDocuments& documents);

// Whether the sale of goods that were listed has ended meanwhile.
template <class Product>
bool IsExpired(const Product* goods, Time now) {
    return !CGameTool::MenuData::IsEnableEvent(goods->eventId, now);
}
bool IsExpired(const tShopVarietyParam* goods, Time now);

// Purchases that are left; none without a limit.
std::optional<int> RestCount(const char* id, int limit);

// --- Order ---
// The names in a text of the table, such as ";bdg_best". An empty one stands for goods without a badge.
std::vector<std::string> BadgeNames(const char* key);

template <class Product>
bool StableCompare(const Product* a, const Product* b) {
    return a->priority > b->priority;
}

// By priority, then by the order of "ShopBadges". Goods with a badge that it doesn't name are not listed.
template <class Product>
Products<Product> SortRecords(const Products<Product>& records) {
    Products<Product> sorted;
    for (const std::string& badge : BadgeNames("ShopBadges")) {
        std::ranges::copy_if(records, std::back_inserter(sorted),
                             [&](auto* one) { return one->badge == badge; });
    }
    std::ranges::stable_sort(sorted, StableCompare<Product>);
    return sorted;
}

// What a list shows.
template <class Product>
Products<Product> ListRecords(Time now, tLineupDocuments& documents) {
    return SortRecords(SelectRecords<Product>(now, documents));
}

// Whether both hold the same goods.
template <class Product>
bool IsConsistent(const Products<Product>& a, const Products<Product>& b) {
    auto ids = [](const Products<Product>& records) {
        std::set<std::string_view> all;
        for (auto* record : records) all.insert(record->id);
        return all;
    };
    return ids(a) == ids(b);
}

// --- Marks ---
template <class Product>
bool HasLimitedItem(const Products<Product>& records) {
    std::vector<std::string> limited = BadgeNames("ShopLimitedBadges");
    return std::ranges::any_of(records,
                               [&](auto* one) { return std::ranges::count(limited, one->badge.str()) > 0; });
}

inline constexpr const char* mIdentifier = "shop";  // the list of what the player has seen
// The code of the id's third letter, followed by its digits.
int ToUniqueNumber(const char* id);
inline constexpr auto kNumberOf = [](const auto* record) { return ToUniqueNumber(record->id); };

// One record, or any of a list.
template <class Records>
bool IsNewItem(const Records& records) {
    return CMenuTrait::IsNewItem(mIdentifier, records, kNumberOf);
}
template <class Records>
void Memorize(const Records& records) {
    CMenuTrait::Memorize(mIdentifier, records, kNumberOf);
}
inline void Save() { CMenuTrait::Save(mIdentifier); }

// --- Variety goods ---
constexpr int kNormalGroup = 0, kRandomGroup = 1;  // 2 to 5 belong to events
const char* ToGroupText(const tShopVarietyParam* goods);
bool IsExchangeable(const tShopVarietyParam* goods);
// How many of the item to pay with the player lacks; 0 also when there is no such item.
unsigned ComputeShortage(const tShopVarietyParam* goods);
// Owned already, or sold out.
bool HasAquiredMark(const tShopVarietyParam* goods);

// --- Whether the player would hold more than he may ---
bool IsMaxPossession(const tShopGoldParam* goods);
bool IsMaxPossession(const tShopVarietyParam* goods);

}  // namespace CShopTrait
