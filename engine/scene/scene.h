// The top node. One scene runs at a time; the game runs one for good and puts its root node into it.
#pragma once

#include "engine/scene/node.h"

class Scene : public Node {
public:
    static Scene* create();
    bool init() override;
};
