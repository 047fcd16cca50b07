/*
 * The list of partners is made in three steps: CollectRecords gathers the friends, RefineRecords
 * drops the unwanted ones and SortRecords puts the rest in order. The last two take the list by
 * value, so a caller can keep the full one and derive from it again. Fee and progress are packed
 * into each option value when collecting, and SortKey unpacks them.
 */
#include "game/breed/partners/partner_order.h"

#include "game/breed/rules.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/user/chara/breed.h"

namespace nsMenu::nsBreed {
namespace {

using tCandidate = CFriendSort::tSortData;

// Null also for one whose creature is unknown.
const tCharaParam* FindCharaParam(const tCandidate& one) {
    const auto helper = one.GetData()->Chara_Combat();
    const tCharaParam* record = helper ? helper->FindParam() : nullptr;
    return record && record->FindBaseParam() ? record : nullptr;
}

bool HasPlayedSinceBreeding(const tFriendData& player) {
    // One time later than lbValue is enough; an equal one is not. As the comparison is signed, an
    // lbValue of 0xFFFFFFFF counts as -1 and lies before a time of 0.
    auto isLater = [&](uint32_t time) { return int32_t(player.lbValue) < int32_t(time); };
    return isLater(player.lastLoginTime) || isLater(player.suTime) || isLater(player.buTime);
}

int SortKey(const tCandidate& one, unsigned sortType) {
    constexpr int kSign = tBreedBitParam::kMiracleMutation;  // the highest bit, which so comes first
    const tOptionDetail detail = gValueToDetail(one.OptionValue());
    switch (sortType) {
        case kByRarity:
            return FindCharaParam(one)->rare;
        case kByElement:
            return FindCharaParam(one)->FindBaseParam()->element;
        case kByCost:
            return detail.fee;
        case kByProgress:
            // Extends the sign from kSign: kSign + 1 becomes 1 - kSign, while 1 stays 1.
            return static_cast<int>(detail.progress ^ kSign) - kSign;
        default:
            return 0;
    }
}

}  // namespace

tCandidates CollectRecords(Time now) {
    tCandidates all;
    CFriendSort::CopyListAllFriends(all);
    // Must come before the option values and any SortKey, which both use the creature without a
    // check for null.
    std::erase_if(all,
                  [](auto& one) { return !HasPlayedSinceBreeding(*one.GetData()) || !FindCharaParam(one); });
    // Without a creature in sendSlotId the friends are still listed, their option values
    // untouched.
    if (const auto own = tUserChara::Instance().GetUserCharaBySlotId(tUserBreed::Instance().sendSlotId))
        for (tCandidate& one : all)
            one.OptionValue(
                gCreateOptionValue(now, *own, *one.GetData()->Chara_Combat(), one.GetFriendType()));
    return all;
}

tCandidates RefineRecords(tCandidates records, uint32_t word) {
    std::erase_if(records, [word](const tCandidate& one) {
        // One shared bit is enough to be left out. The mask keeps a high element out of the
        // rarities: element 9 would give bit 13, which is rarity 1.
        const uint32_t bits =
            tRefine::Bit(tRefine::kFriendType, one.GetFriendType()) |
            (tRefine::Bit(tRefine::kElement, SortKey(one, kByElement)) & ((1 << tRefine::kRarity) - 1)) |
            tRefine::Bit(tRefine::kRarity, SortKey(one, kByRarity));
        return bits & word & tRefine::kOffered;
    });
    return records;
}

tCandidates SortRecords(tCandidates records, unsigned sortType, unsigned orderType) {
    std::ranges::stable_sort(records, {}, [=](const tCandidate& one) {
        // Keys are negated instead of the list being reversed, so two equal fees keep their order
        // when descending too.
        const int key = SortKey(one, sortType);
        return orderType == kDescending ? -key : key;
    });
    return records;
}

}  // namespace nsMenu::nsBreed
