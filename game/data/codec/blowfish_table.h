// What every key schedule of the game's Blowfish starts from: 18 words of P-array, then four S-boxes. Stored
// files, save data and the resource server depend on these values.
#pragma once

#include <cstdint>

extern const uint32_t kBlowfishTable[18 + 4 * 256];
