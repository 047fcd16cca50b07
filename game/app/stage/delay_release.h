// Nodes that can end themselves from inside their own functions.
#pragma once

#include "engine/input/layer.h"

template <class Base>
class TDelayRelease : public Base {
public:
    // Leaves its parent in the next frame.
    void DelayRelease() {
        this->scheduleOnce("DelayRelease", [this](float) { this->removeFromParent(); });
    }
};

class CAppDelayReleaseNode : public TDelayRelease<Node> {};
class CAppDelayReleaseLayer : public TDelayRelease<Layer> {};
