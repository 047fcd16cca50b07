/*
 * Answers whether the player has a character, ship or background by testing one bit in a set of
 * 32-bit words. Lookups by id first turn the id into its number and then take the same path as
 * lookups by number, ending in IsFlagOn().
 */
#include "game/data/user/chara/library.h"

#include <algorithm>
#include <cstdlib>

#include "game/data/ids.h"

const Fields<tSpaceShipClassStatus> tSpaceShipClassStatus::kFields = {{"id", &tSpaceShipClassStatus::classId},
                                                                      {"bpt", &tSpaceShipClassStatus::bpt},
                                                                      {"spt", &tSpaceShipClassStatus::spt},
                                                                      {"up", &tSpaceShipClassStatus::up}};

namespace {

template <class Words>
bool IsFlagOn(const Words& words, unsigned number) {
    // Number 70 is bit 6 of word 2. A number past the last word counts as not collected, so an
    // empty backgroundFlags answers false to everything.
    return number / 32 < words.size() && words[number / 32] >> number % 32 & 1;
}

unsigned NumberOf(const std::string& id) { return NumberBehindPrefix(id.c_str()); }

}  // namespace

bool tUserLibrary::IsFlagOnByChara(unsigned number) const { return IsFlagOn(charaFlags, number); }
bool tUserLibrary::IsFlagOnByDiscoveredChara(unsigned number) const {
    return IsFlagOn(discoveredFlags, number);
}
bool tUserLibrary::IsFlagOnByShip(unsigned number) const { return IsFlagOn(shipFlags, number); }
bool tUserLibrary::IsFlagOnByBackGround(unsigned number) const { return IsFlagOn(backgroundFlags, number); }

bool tUserLibrary::HasChara(const std::string& id) const { return IsFlagOnByChara(NumberOf(id)); }
bool tUserLibrary::IsDiscoveredChara(const std::string& id) const {
    return IsFlagOnByDiscoveredChara(NumberOf(id));
}
bool tUserLibrary::HasShip(const std::string& id) const { return IsFlagOnByShip(NumberOf(id)); }
bool tUserLibrary::HasBackGround(const std::string& id) const { return IsFlagOnByBackGround(NumberOf(id)); }

void tUserLibrary::SpaceshipListIdSort() {
    // Compares numbers, not text, so 10 comes after 9 even without leading zeros. Entries with
    // equal numbers keep their order.
    std::stable_sort(classUps.begin(), classUps.end(),
                     [](auto& a, auto& b) { return NumberOf(a.classId) < NumberOf(b.classId); });
}

// The fixed arrays are zeroed and the background list is emptied; either way every number then
// reads as off.
void tUserLibrary::clear() {
    chara_clear();
    discoveredChara_clear();
    ship_clear();
    background_clear();
}
