/*
 * Selects the goods on sale from the master tables and the variety lineup files, then answers
 * questions about one record by comparing it with the player's purchases, items and library.
 * Selection drops what can't be listed and writes each lineup's data into the cached variety
 * records, which the later questions about their group rely on. What a random lineup offers and
 * when it ends rest on the state in tShop. Purchase limits go through RestCount, possession limits
 * of items through wouldExceedLimit.
 */
#include "game/shop/rules.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/emblem_param.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/profile_background_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/goods/buy_count.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/status.h"
#include "game/ui/layout/string_trait.h"

using CGameTool::MenuData::NumMergedItem;

namespace CShopTrait {

namespace {

// An empty RestCount never equals 0, so goods without a limit don't sell out.
template <class Product>
bool isSoldOut(const Product* goods) {
    return RestCount(goods->id, static_cast<int>(goods->limitCount)) == 0;
}

// Null when the file can't be read; the next call tries again.
std::vector<tShopVarietyParam>* queryDocument(tLineupDocuments& documents, const std::string& path) {
    // Map nodes don't move, so pointers into one document stay valid while others are added.
    if (auto found = documents.find(path); found != documents.end()) return &found->second;
    auto [records, isGood] = CResourceData::mpInstance->Parse<tShopVarietyParam>(path);
    return isGood ? &(documents[path] = std::move(records)) : nullptr;
}

// The lineup's priority above the record's own, which stays in the low half however often this is done.
int toPriority(const tShopLineupParam& lineup, const tShopVarietyParam& goods) {
    // Lineup 2 and record 5 give 2 * 65536 + 5 = 131077; masking that on the next call gives 5
    // again.
    return static_cast<int>(static_cast<unsigned>(lineup.priority) << 16 | (goods.priority & 0xffff));
}

bool isDrawn(const tShopLineupParam& lineup, const tShopVarietyParam& goods) {
    auto& lineups = tShop::Instance().lineups;
    auto drawn = std::ranges::find_if(lineups, [&](auto& one) { return one.lineupId == lineup.id; });
    return drawn != lineups.end() && drawn->goodsIds.contains(goods.id);
}

// Filling up to the limit exactly is allowed: with limit 100 and 95 held, 5 more pass and 6 don't.
// An unknown item never exceeds.
bool wouldExceedLimit(const char* itemId, int more) {
    const tItemParam* item = tItemParam::Find(itemId);
    return item && item->limit < int64_t{NumMergedItem(itemId)} + more;
}

// None for what is no ship and no background.
std::optional<bool> isInLibrary(const char* id) {
    if (tSpaceshipParam::IsValid(id)) return tUserLibrary::Instance().HasShip(id);
    if (tProfileBackgroundParam::IsValid(id)) return tUserLibrary::Instance().HasBackGround(id);
    return std::nullopt;
}

}  // namespace

// --- What is on sale ---

template <>
Products<tShopGemParam> SelectRecords(Time now) {
    constexpr unsigned kOnlyWhenOffered = 1, kNeverListed = 32;
    auto isOffered = [now](const tShopGemParam* goods) {
        return std::ranges::any_of(tShop::Instance().limitedGoods, [&](const tLimitedGoods& offer) {
            return offer.goodsId == goods->id && offer.limitTime >= now;
        });
    };
    auto records = tShopGemParam::Select(now);
    // An offer still counts at its limitTime itself. A never-listed record goes even when it is
    // offered.
    std::erase_if(records, [&](const tShopGemParam* goods) {
        return goods->IsEnabled(kNeverListed) || (goods->IsEnabled(kOnlyWhenOffered) && !isOffered(goods)) ||
               isSoldOut(goods);
    });
    return records;
}

template <>
Products<tShopGoldParam> SelectRecords(Time now) {
    auto records = tShopGoldParam::Select(now);
    std::erase_if(records, isSoldOut<tShopGoldParam>);
    return records;
}

template <>
Products<tShopShipParam> SelectRecords(Time now) {
    return tShopShipParam::Select(now);
}

template <>
Products<tShopVarietyParam> SelectRecords(Time now, tLineupDocuments& documents) {
    Products<tShopVarietyParam> records;
    for (const tShopLineupParam* lineup : tShopLineupParam::Select(now)) {
        if (!lineup->variety) continue;
        auto* document = queryDocument(documents, FormatText("json/shop/variety/%s.json", lineup->variety));
        if (!document) continue;
        for (tShopVarietyParam& goods : *document) {
            // Written on every call, as the cached record keeps what an earlier call put there.
            goods.banner = lineup->banner;
            goods.eventId = lineup->eventId;
            goods.group = lineup->group;
            goods.priority = toPriority(*lineup, goods);
            if (!goods.id || goods.enable <= 0) continue;
            if (goods.group != kRandomGroup || isDrawn(*lineup, goods)) records.push_back(&goods);
        }
    }
    return records;
}

// With limit 3, a count of 5 is clamped to 3 and leaves 0, never a negative rest.
std::optional<int> RestCount(const char* id, int limit) {
    if (limit <= 0) return std::nullopt;
    return limit - std::clamp(tBuyCount::Instance().Count(id), 0, limit);
}

// --- Order and marks ---

std::vector<std::string> BadgeNames(const char* key) {
    return CStringTrait::Split(tStringParam::Value(key), CStringTrait::Pattern{";"});
}

// "abA07" gives "65" + "07", so 6507. The first two letters don't count, and a text under three
// characters gives 0.
int ToUniqueNumber(const char* text) {
    std::string id = text;
    if (id.size() < 3) return 0;
    return CStringTrait::Convert<int>(std::to_string(static_cast<unsigned char>(id[2])) + id.substr(3));
}

// --- Variety goods ---

const char* ToGroupText(const tShopVarietyParam* goods) {
    return goods->group == kNormalGroup ? "Normal" : goods->group == kRandomGroup ? "Random" : "Event";
}

// Random goods end together at lineupNext. The explicit template argument reaches the event check;
// a plain call would pick this overload again and never end.
bool IsExpired(const tShopVarietyParam* goods, Time now) {
    if (goods->group == kRandomGroup) return now >= tShop::Instance().lineupNext;
    return IsExpired<tShopVarietyParam>(goods, now);
}

// Asks for the item first because ComputeShortage answers 0 for an unknown one too.
bool IsExchangeable(const tShopVarietyParam* goods) {
    return tItemParam::Find(goods->expendableId) && ComputeShortage(goods) == 0;
}

// A price of 10 with 7 held gives 3; with 12 held the signed difference of -2 becomes 0 before it
// turns unsigned.
unsigned ComputeShortage(const tShopVarietyParam* goods) {
    if (!tItemParam::Find(goods->expendableId)) return 0;
    return std::max<int64_t>(0, int64_t{goods->expendableCount} - NumMergedItem(goods->expendableId));
}

// Ships and backgrounds go by ownership alone, even when their limit is used up; what isInLibrary
// doesn't know falls back to isSoldOut.
bool HasAquiredMark(const tShopVarietyParam* goods) {
    if (tEmblemParam::IsValid(goods->productId)) return tUserStatus::Instance().HasEmblem(goods->productId);
    return isInLibrary(goods->productId).value_or(isSoldOut(goods));
}

bool IsMaxPossession(const tShopGoldParam* goods) {
    return wouldExceedLimit(nsItemId::kGold, goods->gainCount);
}

// The kind of product picks the rule. For characters the player's card limit decides, whichever
// character it is; a ship or background is full once owned.
bool IsMaxPossession(const tShopVarietyParam* goods) {
    if (tItemParam::IsValid(goods->productId)) return wouldExceedLimit(goods->productId, goods->productCount);
    if (tCharaParam::IsValid(goods->productId)) return tUserStatus::Instance().IsExcessCardExtendLimit();
    return isInLibrary(goods->productId).value_or(false);
}

}  // namespace CShopTrait
