/*
 * Looks up characters in the player's decks by slot id.
 */
#include "game/data/user/chara/deck.h"

#include <algorithm>

const Fields<tUserDeckData> tUserDeckData::kFields = {{"s1", &tUserDeckData::slotIds}};

// Asking for -1 finds the first empty position, so IsDeckMember(-1) is true as soon as a deck has
// a gap.
int tUserDeckData::IsSetSlotNo(int slotId) const {
    auto found = std::find(slotIds.begin(), slotIds.end(), slotId);
    return found == slotIds.end() ? -1 : static_cast<int>(found - slotIds.begin());
}

tUserDeckData tUserDeck::DeckData(int deck) const {
    return deck >= 0 && deck < static_cast<int>(decks.size()) ? decks[deck] : tUserDeckData();
}

bool tUserDeck::IsDeckMember(int slotId) const {
    return std::any_of(decks.begin(), decks.end(),
                       [&](const tUserDeckData& deck) { return deck.IsSetSlotNo(slotId) >= 0; });
}

// deckExt and isDeckChanged are left as they are.
void tUserDeck::clear() {
    decks.clear();
    deckLimit = 0;
}
