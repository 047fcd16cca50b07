// What the key schedule of the published Blowfish starts from.
#pragma once

#include <cstdint>

namespace netBlowFish {

extern const uint32_t kPublishedTable[18 + 4 * 256];

}  // namespace netBlowFish
