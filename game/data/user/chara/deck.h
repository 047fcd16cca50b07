#pragma once

#include <array>
#include <map>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

// The slot ids of a deck's three characters; -1 is an empty position.
struct tUserDeckData {
    std::array<int, 3> slotIds{-1, -1, -1};

    static const Fields<tUserDeckData> kFields;

    // The position that holds the character, or -1.
    int IsSetSlotNo(int slotId) const;
};

// A deck of any length, as the tower knows them.
struct tDeckData {
    std::vector<int> slotIds;
};

struct tUserDeck : UserSection<tUserDeck> {
    std::map<unsigned, tDeckData> deckExt;
    std::vector<tUserDeckData> decks;
    int deckLimit = 0;           // decks that the player may use
    bool isDeckChanged = false;  // edited and not sent yet

    // Empty for a deck that the player doesn't have.
    tUserDeckData DeckData(int deck) const;
    bool IsDeckMember(int slotId) const;
    void clear();
};
