// What a breeding costs and what may come of it.
#pragma once

#include <string>
#include <vector>

#include "game/app/base/text/text.h"
#include "game/data/ids.h"
#include "game/data/user/people/friend.h"

struct tCampaignParam;
struct tEventParam;

namespace nsMenu::nsBreed {

// The server's word on a breeding, in tUserBreed::stateValue.
enum eBreedResponse : uint32_t { BreedSuccess, NotFoundAlien, NotFoundCache, NotYetBreed, FraudFinish };
// The key of the text that tells a failure.
const char* ResponseKey(uint32_t response);

// In tUserBreed::sendSlotId while no alien of the player's is chosen.
inline constexpr int kNoAlien = -1;
// In tUserBreed::matchState: how the last partner was found.
enum eBreedKind { kByLocation = 0, kChosen = 1, kNotYet = 100 };

// Who stands in both lists is a real friend here.
tFriend::eFriendType gFriendTypeByIdType(const std::string& userId);
std::string gFriendTypeById(const std::string& userId);

struct tBreedBitParam {
    enum eBreedProgress : unsigned {
        kSameElement = 1,
        kCross = 2,
        kEvolution = 4,
        kSpecial = 8,  // an event has a lot for this pair
        kMiracleMutation = 16,
    };

    // For the alien that the player has chosen and the partner's helper; 0 without a choice.
    static unsigned CalcFee(const tFriendData& partner);
    // Bits of eBreedProgress.
    static unsigned GetEvolution(Time now, const tUserCharaOne& own, const tUserCharaOne& partner);
    static bool IsSpeceial(Time now, const tUserCharaOne& own, const tUserCharaOne& partner);
    static bool Is_Bit_On(unsigned value, unsigned bits) { return value & bits; }
    static unsigned Bit_On(unsigned value, unsigned bits) {
        return Is_Bit_On(value, bits) ? value : value | bits;
    }
};

// The fee for any two; 0 when one of them is of no known kind.
unsigned gCalculateCost(const tUserCharaOne& own, const tUserCharaOne& partner, tFriend::eFriendType type);

// Fee and outcome in one number, as a list of players keeps it for each of them.
int gCreateOptionValue(Time now, const tUserCharaOne& own, const tUserCharaOne& partner,
                       tFriend::eFriendType type);
struct tOptionDetail {
    int fee;
    unsigned progress;
};
tOptionDetail gValueToDetail(int value);

inline constexpr auto& gToLower = CAppTool::ToLower;
std::string gNameByCharaId(const std::string& charaId);

}  // namespace nsMenu::nsBreed

// Which events and campaigns about breeding the player has seen.
struct CBreedTrait {
    static int ToUniqueNumber(const char* id) { return NumberBehindPrefix(id); }
    // Of tCampaignParam and tEventParam: those that run and have to do with breeding.
    template <class Record>
    static std::vector<const Record*> SelectRecords(Time now);
    static void Memorize(Time now);
    static bool HasNewItem(Time now);
    static void Save();
};

template <>
std::vector<const tCampaignParam*> CBreedTrait::SelectRecords(Time now);
template <>
std::vector<const tEventParam*> CBreedTrait::SelectRecords(Time now);
