#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

// A spaceship that has just come, with the class it brings.
struct tSpaceShipClassStatus {
    std::string classId;
    uint32_t bpt = 0;
    uint32_t spt = 0;
    uint32_t up = 0;

    static const Fields<tSpaceShipClassStatus> kFields;
};

// What the player has collected: a bit for each number. Numbers beyond a set ask its last word.
struct tUserLibrary : UserSection<tUserLibrary> {
    std::array<uint32_t, 40> charaFlags{};
    std::array<uint32_t, 40> discoveredFlags{};
    std::array<uint32_t, 4> shipFlags{};
    std::vector<uint32_t> backgroundFlags;
    std::vector<tSpaceShipClassStatus> classUps;

    bool IsFlagOnByChara(unsigned number) const;
    bool IsFlagOnByDiscoveredChara(unsigned number) const;
    bool IsFlagOnByShip(unsigned number) const;
    bool IsFlagOnByBackGround(unsigned number) const;
    // The same by id: three letters and the number.
    bool HasChara(const std::string& id) const;
    bool IsDiscoveredChara(const std::string& id) const;
    bool HasShip(const std::string& id) const;
    bool HasBackGround(const std::string& id) const;

    bool IsNewGetSpaceShip() const { return !classUps.empty(); }
    void SpaceshipListIdSort();

    void chara_clear() { charaFlags = {}; }
    void discoveredChara_clear() { discoveredFlags = {}; }
    void ship_clear() { shipFlags = {}; }
    void background_clear() { backgroundFlags.clear(); }
    void spaceshipclass_clear() { classUps.clear(); }
    void clear();  // everything but the class-ups
};
