/*
 * Draws the stencil between beginStencil and beginStencilContent, and the node with its children
 * between that and endStencil.
 */
#include "engine/render/clipping_node.h"

#include "engine/render/renderer.h"

ClippingNode* ClippingNode::create(Node* stencil) { return makeRef<ClippingNode>(stencil); }

bool ClippingNode::init(Node* stencil) {
    stencil_ = stencil;
    return Node::init();
}

void ClippingNode::visit(Renderer* renderer, const Mat4& parent, uint32_t parentFlags) {
    if (!isVisible()) return;
    if (!stencil_) return Node::visit(renderer, parent, parentFlags);
    renderer->beginStencil(threshold_);
    // The stencil is no child, so this node's transform has to be multiplied in here.
    stencil_->visit(renderer, parent * getTransform(), kMoved);
    renderer->beginStencilContent();
    Node::visit(renderer, parent, parentFlags);
    renderer->endStencil();
}
