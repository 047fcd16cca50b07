// The root of everything on the screen, and the update that everything else hangs on. It runs before any
// other update of the frame.
#pragma once

#include "engine/scene/node.h"

class CStable : public Node {
public:
    static CStable* create() { return makeRef<CStable>(); }
    // From the moment that start-up has made the scene manager.
    static CStable* Instance();
    static CStable* pInstance() { return Instance(); }

    // From the next frame on.
    void start() { scheduleUpdate(-10000); }
    void update(float time) override;
};
