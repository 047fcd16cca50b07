/*
 * Decides which aliens a list marks and refuses, keeps the picked ones in order, and prepares a
 * sale. IsPermitTap leaves its deck rule to IsMarkedMember, so what is refused for a deck is what
 * is marked for it. The sale functions take slot ids and look the aliens up in tUserChara anew; a
 * null result adds nothing to the price, the rarity or the expected items. PrepareRequest writes
 * into the one tUserSouvenir, so it clears the lists there before it fills them.
 */
#include "game/chara/list/list_rules.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/chara/souvenir.h"

bool tListDesign::IsMarkedMember(int slotId) const {
    const tUserDeck& decks = tUserDeck::Instance();
    return Has(kAnyDeck) ? decks.IsDeckMember(slotId)
                         : Has(kOneDeck) && decks.DeckData(deck).IsSetSlotNo(slotId) >= 0;
}

bool tListDesign::IsPermitTap(const tUserCharaOne& chara) const {
    auto* record = chara.FindParam();
    if (Has(kNoSellOnly) && record && record->IsSellOnly()) return false;
    if (Has(kNoLocked) && chara.lockValue == 1) return false;
    if (Has(kNoParents) && tUserBreedMachine::Instance().IsParent(chara.slotId)) return false;
    // Both bits must be set. kBreed gets kStates through kNoParents but lacks kAnyDeck, so deck
    // members can be tapped there.
    return !(Has(kAnyDeck | kStates) && IsMarkedMember(chara.slotId));
}

CCharaPicks::CCharaPicks(const std::vector<int>& slotIds, int limit) : limit_(std::max(limit, 0)) {
    // Negative ids and duplicates are skipped. With a limit of 2, {5, 7, 9} ends as 5, 9: Add
    // refuses 9 because the list is full, NumberOf doesn't find it, and it overwrites 7. Asking
    // for a limit above 0 keeps back() off an empty list.
    for (int slotId : slotIds)
        if (slotId >= 0 && !Add(slotId) && limit_ > 0 && !NumberOf(slotId)) slotIds_.back() = slotId;
}

int CCharaPicks::NumberOf(int slotId) const {
    auto place = std::ranges::find(slotIds_, slotId);
    return place == slotIds_.end() ? 0 : place - slotIds_.begin() + 1;
}

bool CCharaPicks::Add(int slotId) {
    if (IsFull() || NumberOf(slotId)) return false;
    slotIds_.push_back(slotId);
    return true;
}

namespace nsCharaSellCheck {

int TotalPrice(const std::vector<int>& slotIds) {
    // Summed in 64 bits and capped at the end, so a large sale can't wrap round to a negative
    // price.
    int64_t total = 0;
    for (auto& chara : tUserChara::Instance().GetUserCharas(slotIds))
        if (chara) total += chara->GetSellValue();
    return std::min<int64_t>(total, INT32_MAX);
}

bool HasRare(const std::vector<int>& slotIds) {
    return std::ranges::any_of(tUserChara::Instance().GetUserCharas(slotIds), [](auto& chara) {
        auto* record = chara ? chara->FindParam() : nullptr;
        return record && record->rare > 1;
    });
}

void PrepareRequest(const std::vector<int>& slotIds, int total) {
    tUserSouvenir& sale = tUserSouvenir::Instance();
    sale.sendSlotIds.clear();
    for (int slotId : slotIds)
        sale.sendSlotIds += (sale.sendSlotIds.empty() ? "" : ",") + std::to_string(slotId);
    sale.sendTotal = total;
    sale.sendCount = slotIds.size();

    sale.sellChecks.clear();
    for (auto& chara : tUserChara::Instance().GetUserCharas(slotIds)) {
        auto* record = chara ? chara->FindParam() : nullptr;
        auto* item = record ? record->FindAwakeItemParam() : nullptr;
        int count = item ? record->FindGrowthParam()->itemCntBySell : 0;
        if (count == 0) continue;
        // One entry for each item: two aliens that bring 2 and 3 of the same one leave a single
        // entry of 5.
        auto entry = std::ranges::find(sale.sellChecks, item->id, &tUserSouvenir::tSellCheckSaver::itemId);
        if (entry == sale.sellChecks.end())
            sale.sellChecks.push_back({item->id, count});
        else
            entry->count += count;
    }
}

}  // namespace nsCharaSellCheck
