/*
 * Finds nodes in a scene tree, walks whole subtrees and converts positions between nodes. The tag
 * searches hand a small test to the general ones, and the cascade setters reach every descendant
 * through CallFuncAllChildren and foreach. Positions go by way of world space.
 */
#include "game/app/stage/nodes.h"

#include "engine/action/actions.h"
#include "engine/action/easing.h"

namespace CAppTool {

Node* find(Node* node, const NodeTest& test) {
    // A null node comes back as it is, so a search that starts from nothing ends in null without
    // calling the test.
    if (!node || test(node)) return node;
    for (auto& child : node->getChildren())
        if (Node* found = find(child.get(), test)) return found;
    return nullptr;
}

Node* SeekNodeByTag(Node* node, int tag) {
    return find(node, [tag](Node* each) { return each->getTag() == tag; });
}

Node* findChild(Node* node, const NodeTest& test) {
    for (auto& child : node->getChildren())
        if (test(child.get())) return child.get();
    return nullptr;
}

Node* findChildByTag(Node* node, int tag) {
    return findChild(node, [tag](Node* child) { return child->getTag() == tag; });
}

void foreach(Node* node, const std::function<void(Node*, int)>& visit, int depth) {
    visit(node, depth);
    // Taken after the visit, so children that the visitor adds to this node are walked too.
    const Node::Children children = node->getChildren();  // the visitor may change them
    for (auto& child : children) foreach(child.get(), visit, depth + 1);
}

void CallFuncAllChildren(Node* node, const std::function<void(Node*)>& visit) {
    foreach(node, [&](Node* each, int) { visit(each); });
}

void SetCascadeColorEnabled(Node* node, bool enabled) {
    CallFuncAllChildren(node, [enabled](Node* each) { each->setCascadeColorEnabled(enabled); });
}

void SetCascadeOpacityEnabled(Node* node, bool enabled) {
    CallFuncAllChildren(node, [enabled](Node* each) { each->setCascadeOpacityEnabled(enabled); });
}

Vec2 toWorld(const Node* node) {
    // A position counts in the parent's space, so the parent converts it; without a parent it is
    // already the world position.
    return node->getParent() ? node->getParent()->toWorld(node->getPosition()) : node->getPosition();
}

Vec2 toNode(const Node* node, const Node* target) { return target->toLocal(toWorld(node)); }

void ZOrder(Node* node, int zOrder) {
    if (node->getParent()) node->setLocalZOrder(zOrder);
}

IntervalAction* CreateEaseAction(int type, IntervalAction* action) {
    if (!action || type == 0) return action;
    // A number out of range gives null, not the unbent action.
    return type > 0 && type <= kEaseForms ? Ease::create(type, action) : nullptr;
}

}  // namespace CAppTool
