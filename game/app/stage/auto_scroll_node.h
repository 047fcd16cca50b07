// Moves so that a point of its own stays in sight, as a camera would.
#pragma once

#include "engine/scene/node.h"

class CAppAutoScrollNode : public Node {
public:
    static CAppAutoScrollNode* create() { return makeRef<CAppAutoScrollNode>(); }

    // Where the followed point is to be seen.
    void Setup(Vec2 origin, bool moveNow);
    // Follows only what leaves this circle; 0 follows every step.
    void ScrollArea(float radius) { radius_ = radius; }
    // Where the node itself may be: a box, or so far around the origin.
    void ScrollLimit(const Rect& limit) { limit_ = limit; }
    void ScrollLimit(Size margin);

    void Target(Vec2 point);
    void Target(const Node* node);
    // From the point that was followed last.
    float DistanceForCenter(const Node* node) const;

private:
    Vec2 origin_, target_;
    Rect limit_{-5000, -5000, 10000, 10000};
    float radius_ = 0;
};
