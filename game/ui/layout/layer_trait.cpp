/*
 * Gives a dialog its z-order at once and passes it to the dialog's parent when the dialog enters.
 */
#include "game/ui/layout/layer_trait.h"

namespace CLayerTrait {

void SetCallback(Node* dialog, Ref* param) {
    if (auto* node = dynamic_cast<Node*>(param)) SetCallback(dialog, node->getLocalZOrder());
}

void SetCallback(Node* dialog, int zOrder) {
    if (!dialog) return;
    dialog->setLocalZOrder(zOrder);
    dialog->setOnEnter([dialog] {
        Node* scene = dialog->getParent();
        // Read on entering, so a z-order changed in between counts.
        if (scene && scene->getParent()) scene->setLocalZOrder(dialog->getLocalZOrder());
    });
}

}  // namespace CLayerTrait
