// The player's decks as screens edit them, with the list of characters to choose from. Changes go into the
// player's state at once; the server learns of them by a request.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/data/lists/chara_sort.h"

struct tUserChara;
struct tUserDeck;

class CCharaDeckUtil {
public:
    static constexpr int kDecks = 10;
    static constexpr int kSlots = 3;

    struct tDeckOne {
        std::array<std::shared_ptr<tUserCharaOne>, kSlots> slots;  // null: empty
        bool exists = false;                                       // the player may have fewer decks
    };

    // Without characters every query answers nothing.
    CCharaDeckUtil(tUserChara* characters, tUserDeck* decks) { Refresh(characters, decks); }
    virtual ~CCharaDeckUtil() = default;
    // Takes over what replies have changed.
    void Refresh(tUserChara* characters, tUserDeck* decks);
    void Terminate() { ready_ = false; }

    // Numbers beyond the ends count as the ends.
    const tDeckOne* GetDeckData(int deck) const;
    std::shared_ptr<tUserCharaOne> GetDeckCharaData(int deck, int slot) const;
    std::shared_ptr<tUserCharaOne> GetCharaData(int slotId) const;

    // Nothing happens for a deck that the player doesn't have, an unknown slot or an unknown character.
    void SwapeDeckSlot(int deck, int a, int b);
    void SetCharaInDeckSlot(int deck, int slot, int slotId);

    int GetCurrentDeckNo() const;
    void SetCurrentDeckNo(int deck);

    // The server knows the decks now: the leader of the one that was looked at last is lent to others.
    static void OnDecksSent();

    int SortType() const { return sortType_; }
    void SetSortPriority(int type);
    void SetNextSortPriority() { sortType_ = (sortType_ + 1) % 16; }
    void ReverseSortOrder() { sortOrder_ = sortOrder_ == 1 ? 0 : 1; }
    void CharaListSort() { CCharaSort::Sort(entries_, sortType_); }
    const std::vector<CCharaSort::tSortNode>& Entries() const { return entries_; }
    void CreateNarrowDownList(std::vector<CCharaSort::tSortNode>* list,
                              const CCharaSort::tNarrowDownType& filter) const;

private:
    // Whether the slot can be written.
    bool IsSlot(int deck, int slot) const;
    void Put(int deck, int slot, const std::shared_ptr<tUserCharaOne>& chara);

    bool ready_ = false;
    tUserChara* characters_ = nullptr;
    tUserDeck* userDecks_ = nullptr;
    std::array<tDeckOne, kDecks> decks_;
    int sortType_ = 0;
    int sortOrder_ = 0;
    std::vector<CCharaSort::tSortNode> entries_;
};
