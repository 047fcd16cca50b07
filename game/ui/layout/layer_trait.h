// Carries a height from the screen that opens another one to the new screen, so that it lands at the right
// place among the open ones.
#pragma once

#include "engine/scene/node.h"

namespace CLayerTrait {

// The parameter that does nothing else. Any node will do: its local z-order counts.
class CInitParam : public Node {
public:
    static CInitParam* create() { return makeRef<CInitParam>(); }
    static CInitParam* Create(const Node* node) { return Create(node ? node->getLocalZOrder() : 0); }
    static CInitParam* Create(int zOrder) {
        CInitParam* param = create();
        param->setLocalZOrder(zOrder);
        return param;
    }
};

// When the dialog enters the screen, its scene moves to the dialog's z-order. Replaces what the dialog would
// have done on entering. A parameter that is no node changes nothing.
void SetCallback(Node* dialog, Ref* param);
void SetCallback(Node* dialog, int zOrder);

}  // namespace CLayerTrait
