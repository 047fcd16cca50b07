// Finding nodes and asking where they are.
#pragma once

#include <functional>

#include "engine/scene/node.h"

class IntervalAction;

namespace CAppTool {

// --- Finding. The first one in drawing order, or null ---
using NodeTest = std::function<bool(Node*)>;
// The node itself or a descendant.
Node* find(Node* node, const NodeTest& test);
Node* SeekNodeByTag(Node* node, int tag);
// Among the children alone.
Node* findChild(Node* node, const NodeTest& test);
Node* findChildByTag(Node* node, int tag);

// --- The node and all its descendants, each before its children ---
void foreach(Node* node, const std::function<void(Node*, int depth)>& visit, int depth = 0);
void CallFuncAllChildren(Node* node, const std::function<void(Node*)>& visit);
void SetCascadeColorEnabled(Node* node, bool enabled);
void SetCascadeOpacityEnabled(Node* node, bool enabled);

// --- Places; of a box its origin counts, its size stays ---
// Where the node's position lies, in the world and in another node.
Vec2 toWorld(const Node* node);
Vec2 toNode(const Node* node, const Node* target);
// From the node's own space and back.
inline Vec2 toWorld(const Node* node, Vec2 point) { return node->toWorld(point); }
inline Vec2 toLocal(const Node* node, Vec2 world) { return node->toLocal(world); }
inline Rect toWorld(const Node* node, const Rect& box) { return {toWorld(node, box.origin()), box.size()}; }
inline Rect toLocal(const Node* node, const Rect& box) { return {toLocal(node, box.origin()), box.size()}; }

// A node without a parent stays as it is.
void ZOrder(Node* node, int zOrder);

// Bends the progress of an action: 0 leaves it as it is, 1 to 30 are the curves of engine/action/easing.h.
// Null without an action and for any other number.
IntervalAction* CreateEaseAction(int type, IntervalAction* action);

}  // namespace CAppTool
