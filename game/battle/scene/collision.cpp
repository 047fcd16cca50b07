/*
 * Settles overlaps in a single pass over the pairs, so a later push can bring an earlier pair
 * together again.
 */
#include "game/battle/scene/collision.h"

#include <cmath>

#include "game/app/base/dice.h"

namespace nsBattle::nsScene {
namespace {

void separate(tBody& a, tBody& b) {
    Vec2 apart = a.centre - b.centre;
    // Without this, equal centres would give no direction to push in.
    if (apart == Vec2{}) apart = {CAppTool::RandArea(-1, 1), CAppTool::RandArea(-1, 1)};
    float reach = a.radius + b.radius, squared = apart.dot(apart);
    if (squared >= reach * reach) return;

    Vec2 push = apart.normalized() * (reach - std::sqrt(squared));
    float weights = a.weight + b.weight;
    // Weights 1 and 3 move a by 0.75 of the overlap and b by 0.25.
    float share = weights > 0 ? 1 - a.weight / weights : 0.5f;
    a.centre += push * share;
    b.centre -= push * (1 - share);
}

}  // namespace

void gCollision(std::span<tBody> bodies) {
    for (size_t i = 0; i < bodies.size(); ++i) {
        for (size_t j = i + 1; j < bodies.size(); ++j) separate(bodies[i], bodies[j]);
    }
}

}  // namespace nsBattle::nsScene
