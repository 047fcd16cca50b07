/*
 * Works out what breeding two aliens costs and which outcomes the pair allows, and tracks which
 * breeding events and campaigns the player has seen. The fee multiplies the own alien's growth fee
 * by a factor for the partner's rarity and a discount for friends, while the outcome is a set of
 * bits. Both can be packed into one int and split again with the same shift and mask. Marking and
 * testing news go through one helper, and the two lists it touches in the save data are the ones
 * written out at the end.
 */
#include "game/breed/rules.h"

#include "game/app/base/numbers.h"
#include "game/app/base/text/texts.h"
#include "game/data/device/save_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/special_breed_param.h"
#include "game/data/master/event/campaign_trait.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/chara/breed.h"

namespace nsMenu::nsBreed {
namespace {

// Five bits hold each flag of eBreedProgress, the highest being 16, so the mask is 31. A further
// flag needs a wider field, or packing cuts it off.
constexpr int kProgressBits = 5, kProgressMask = (1 << kProgressBits) - 1;

float discountOf(tFriend::eFriendType type) {
    if (type != tFriend::Normal && type != tFriend::Real) return 1;
    // The constant is the percentage still to be paid: 80 gives a factor of 0.8.
    return tConstParam::Value(
               type == tFriend::Real ? "breedDiscountRateRealFriend" : "breedDiscountRateFriend", 1) *
           0.01f;
}

// In single precision and in this order, or the server comes to another price.
unsigned feeOf(const tUserCharaOne& own, unsigned partnerRarity, tFriend::eFriendType type) {
    const tCharaParam* record = own.FindParam();
    const tGrowthParam* growth = record ? record->FindGrowthParam() : nullptr;
    const tRareParam* rarity = tRareParam::Find(partnerRarity);
    // Missing master data makes the fee 0. Otherwise a growth fee of 1000, a correction of 1.5 and
    // a rate of 80 give 1200.
    if (!growth || !rarity) return 0;
    return CAppTool::NearInt(static_cast<float>(growth->fee) * rarity->feeCorrect * discountOf(type));
}

bool canEvolve(const tUserCharaOne& own, const tCharaParam& record) {
    const tRareParam* rarity = record.FindRareParam();
    return rarity && own.level >= rarity->levelLimit && record.evoId;
}

}  // namespace

const char* ResponseKey(uint32_t response) {
    switch (response) {
        case NotFoundAlien:
            return "BreedResponse_NotFoundAlien";
        case NotFoundCache:
            return "BreedResponse_NotFoundCache";
        case FraudFinish:
            return "BreedResponse_FraudFinish";
        // BreedSuccess and unknown numbers land here too, so the key means something only after a
        // failure.
        default:
            return "BreedResponse_NotYetBreed";
    }
}

// Of somebody in both lists this says Real, and `tFriend::Find` Normal.
tFriend::eFriendType gFriendTypeByIdType(const std::string& userId) {
    const tFriend& known = tFriend::Instance();
    if (tFriend::Find(known.realFriends, userId)) return tFriend::Real;
    return tFriend::Find(known.friends, userId) ? tFriend::Normal : tFriend::Guest;
}

std::string gFriendTypeById(const std::string& userId) {
    constexpr const char* kNames[] = {gCommonText_FriendType_Normal, gCommonText_FriendType_Real,
                                      gCommonText_FriendType_Guest};
    // The enum's value is the index, so the names must stay in the order of tFriend's values.
    return kNames[gFriendTypeByIdType(userId)];
}

unsigned tBreedBitParam::CalcFee(const tFriendData& partner) {
    auto own = tUserChara::Instance().GetUserCharaBySlotId(tUserBreed::Instance().sendSlotId);
    if (!own) return 0;
    auto helper = partner.Chara_Combat();
    // Without a helper the rarity 0 is looked up, whereas gCalculateCost returns 0 at once for a
    // partner without a record.
    const tCharaParam* record = helper ? helper->FindParam() : nullptr;
    return feeOf(*own, record ? record->rare : 0, gFriendTypeByIdType(partner.userId));
}

unsigned gCalculateCost(const tUserCharaOne& own, const tUserCharaOne& partner, tFriend::eFriendType type) {
    const tCharaParam* record = partner.FindParam();
    return record ? feeOf(own, record->rare, type) : 0;
}

// At most one other bit joins kSpecial, and the order of the tests ranks them: evolution hides a
// miracle mutation, which hides kSameElement. An evolving alien with a partner of its own element
// and a lot for the pair gives 8 | 4 = 12.
unsigned tBreedBitParam::GetEvolution(Time now, const tUserCharaOne& own, const tUserCharaOne& partner) {
    const unsigned special = IsSpeceial(now, own, partner) ? kSpecial : 0u;
    const tCharaParam *mine = own.FindParam(), *theirs = partner.FindParam();
    if (!mine || !theirs || !mine->FindBaseParam() || !theirs->FindBaseParam()) return special;

    if (mine->FindBaseParam()->element != theirs->FindBaseParam()->element)
        return mine->assign ? special : special | kCross;
    if (canEvolve(own, *mine)) return special | kEvolution;
    return special | (tUserChara::CheckMiracleMutation(own) ? kMiracleMutation : kSameElement);
}

bool tBreedBitParam::IsSpeceial(Time now, const tUserCharaOne& own, const tUserCharaOne& partner) {
    return std::ranges::any_of(tSpecialbreedlotParam::Select(now), [&](auto* lot) {
        return lot->IsCheckCharaId(own.charaId.c_str(), partner.charaId.c_str());
    });
}

int gCreateOptionValue(Time now, const tUserCharaOne& own, const tUserCharaOne& partner,
                       tFriend::eFriendType type) {
    // A fee of 1200 with progress 12 becomes 1200 * 32 + 12 = 38412, and gValueToDetail splits
    // that into 1200 and 12. Fees must stay below 2^26, or they reach the sign bit.
    return (tBreedBitParam::GetEvolution(now, own, partner) & kProgressMask) |
           gCalculateCost(own, partner, type) << kProgressBits;
}

tOptionDetail gValueToDetail(int value) {
    return {value >> kProgressBits, static_cast<unsigned>(value & kProgressMask)};
}

std::string gNameByCharaId(const std::string& charaId) {
    const tCharaParam* record = tCharaParam::Find(charaId.c_str());
    return record ? record->GetName() : "";
}

}  // namespace nsMenu::nsBreed

namespace {

// Ids are reduced to plain numbers, so events and campaigns need separate lists: an event and a
// campaign that both come to 12 would otherwise count as one.
constexpr const char *kSeenEvents = "breed_event", *kSeenCampaigns = "breed_campaign";

tLookData& seen(const char* list) { return CSaveData::mpInstance->Refer<tLookData>(list); }

// Calls the function with each running event and campaign: its list of seen ones, and its number there.
void forEachNews(Time now, const std::function<void(tLookData&, int)>& function) {
    for (auto* event : CBreedTrait::SelectRecords<tEventParam>(now))
        function(seen(kSeenEvents), CBreedTrait::ToUniqueNumber(event->id));
    for (auto* campaign : CBreedTrait::SelectRecords<tCampaignParam>(now))
        function(seen(kSeenCampaigns), CBreedTrait::ToUniqueNumber(campaign->id));
}

}  // namespace

// Record is deduced from the return type. The header declares both specializations, which the
// calls in forEachNews above need.
template <>
std::vector<const tCampaignParam*> CBreedTrait::SelectRecords(Time now) {
    constexpr int kBreedingCampaign = 3;
    return CCampaignTrait::Select(now, 1 << kBreedingCampaign);
}

template <>
std::vector<const tEventParam*> CBreedTrait::SelectRecords(Time now) {
    const auto lots = tSpecialbreedlotParam::Select(now);
    auto events = tEventParam::Select(now);
    // An event stays only if a lot selected for the same moment carries its id and the menu has it
    // enabled.
    std::erase_if(events, [&](const tEventParam* event) {
        return std::ranges::none_of(lots, [&](auto* lot) { return lot->eventId == event->id; }) ||
               !CGameTool::MenuData::IsEnableEvent(event->id, now);
    });
    return events;
}

void CBreedTrait::Memorize(Time now) {
    forEachNews(now, [](tLookData& list, int number) { list.Looked(number); });
}

bool CBreedTrait::HasNewItem(Time now) {
    bool isNew = false;
    // Visits all the news without stopping at the first new one; with nothing running the answer
    // is false.
    forEachNews(now, [&](tLookData& list, int number) { isNew |= !list.IsLooked(number); });
    return isNew;
}

void CBreedTrait::Save() {
    if (!CSaveData::mpInstance) return;
    for (const char* list : {kSeenEvents, kSeenCampaigns}) seen(list).Write(false);
}
