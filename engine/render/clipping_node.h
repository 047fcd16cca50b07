// Shows its children only where the stencil covers something.
#pragma once

#include "engine/scene/node.h"

class ClippingNode : public Node {
public:
    static ClippingNode* create(Node* stencil = nullptr);
    bool init() override { return Node::init(); }
    bool init(Node* stencil);

    // Lies in this node's space without being its child. Without one everything is shown.
    Node* getStencil() const { return stencil_.get(); }
    // Shown is what lies where the stencil's alpha times its opacity is above this (0 to 1).
    void setAlphaThreshold(float threshold) { threshold_ = threshold; }

    void visit(Renderer* renderer, const Mat4& parent, uint32_t parentFlags) override;

private:
    RefPtr<Node> stencil_;
    float threshold_ = 0;
};
