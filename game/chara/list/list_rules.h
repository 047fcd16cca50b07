// Who may be picked from a list of aliens, and who has been.
#pragma once

#include <vector>

struct tUserCharaOne;

// What a list marks and refuses.
struct tListDesign {
    enum eBit : unsigned {
        kAnyDeck = 0x1,  // marks the members of all decks; with kStates it refuses them
        kOneDeck = 0x4,  // marks those of one deck
        kStates = 0x800,
        kNoSellOnly = 0x2000,
        kMultiSelect = 0x4000,
        kNoLocked = 0x20000 | kStates,
        kNoParents = 0x40000 | kStates,
    };
    enum eType : unsigned {
        kPlain = kAnyDeck,
        kDeck = kOneDeck | kNoSellOnly,
        kBreed = kNoParents | kNoSellOnly,
        kAwake = kAnyDeck | kNoLocked | kNoParents,
        kGeneric = kMultiSelect | kNoSellOnly,
        kSell = kAwake | kMultiSelect,
    };

    unsigned bits = kPlain;
    int deck = 0;  // with kOneDeck

    bool Has(unsigned all) const { return (bits & all) == all; }
    bool IsMarkedMember(int slotId) const;
    bool IsPermitTap(const tUserCharaOne& chara) const;
};

// The picked aliens by their slots, in the order of picking.
class CCharaPicks {
public:
    CCharaPicks() = default;
    // Those beyond the limit take the last place from each other.
    CCharaPicks(const std::vector<int>& slotIds, int limit);

    const std::vector<int>& SlotIds() const { return slotIds_; }
    unsigned Limit() const { return limit_; }
    bool IsFull() const { return slotIds_.size() >= limit_; }
    // From 1; 0 for one that isn't picked.
    int NumberOf(int slotId) const;

    bool Add(int slotId);
    // The later ones move up.
    bool Remove(int slotId) { return std::erase(slotIds_, slotId) > 0; }
    void Clear() { slotIds_.clear(); }

private:
    std::vector<int> slotIds_;
    unsigned limit_ = 0;
};

namespace nsCharaSellCheck {

int TotalPrice(const std::vector<int>& slotIds);
// Whether the player should think twice.
bool HasRare(const std::vector<int>& slotIds);
// Leaves the sale in tUserSouvenir, with the items that it is expected to bring.
void PrepareRequest(const std::vector<int>& slotIds, int total);

}  // namespace nsCharaSellCheck
