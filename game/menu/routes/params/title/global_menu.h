#pragma once

#include "engine/base/ref.h"

// What the scene "glmenu" is opened with: whether its bars start hidden.
class CGlobalMenuParam : public Ref {
public:
    static CGlobalMenuParam* create(bool startHidden = false) {
        return makeRef<CGlobalMenuParam>(startHidden);
    }
    bool init(bool hidden) {
        startHidden = hidden;
        return true;
    }

    bool startHidden = false;
};
