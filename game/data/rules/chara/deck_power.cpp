/*
 * Adds up the final strength and hit points of a deck. The overloads for a friend and for a deck
 * number only gather the characters and leave the sum to the first one.
 */
#include "game/data/rules/chara/deck_power.h"

#include <climits>

#include "game/data/rules/chara/original_status.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/people/friend.h"

namespace nsColosseum::Helper {

int CalcDeckPower(const Records<tUserCharaOne>& charas) {
    int64_t power = 0;
    for (auto& chara : charas) {
        if (!chara) continue;
        CCharaOriginalStatus status(*chara);
        // Fills the boosts from the character's DNA, so it comes before the final values are read.
        status.CalcDNAParamForMenu();
        power += int64_t{status.Strength_Final()} + status.HitPoint_Final();
    }
    // The 64-bit sum is capped here, so a huge total can't turn negative in the int.
    return std::min<int64_t>(power, INT_MAX);
}

int CalcDeckPower(const tFriendData& player) {
    return CalcDeckPower({player.Chara_Colosseum(0), player.Chara_Colosseum(1), player.Chara_Colosseum(2)});
}

int CalcDeckPower(int deck) {
    return CalcDeckPower(tUserChara::Instance().GetUserCharas(tUserDeck::Instance().DeckData(deck).slotIds));
}

}  // namespace nsColosseum::Helper
