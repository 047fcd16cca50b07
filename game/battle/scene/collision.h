// Fighters who overlap push each other apart.
#pragma once

#include <span>

#include "engine/base/math.h"

namespace nsBattle::nsScene {

struct tBody {
    Vec2 centre;
    float radius, weight;
};

// Pair by pair, in the order of the list; later pairs see what earlier ones have moved. Together the two move
// as far as they overlap, the lighter one more.
void gCollision(std::span<tBody> bodies);

}  // namespace nsBattle::nsScene
