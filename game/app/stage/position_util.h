// Places nodes by the edges of the screen, or beside another node.
#pragma once

#include "engine/scene/node.h"

namespace CAppPosUtil {

// Edges and middles, one of each direction: kRight | kTop. Without any a point counts from the lower left
// corner.
enum nEdge : unsigned { kLeft = 1, kRight = 2, kCenterX = 4, kTop = 8, kBottom = 0x10, kCenterY = 0x20 };

// So far inwards from the edges of the screen, or away from its middle. `content` names the edges of the node
// that come to lie there; with 0 it is the node's anchor.
void Pos(Node* node, Vec2 point, unsigned edges, unsigned content = 0);
// From another node's place to the right and up.
void Pos(Node* node, Vec2 point, const Node* reference, unsigned content = 0);
Vec2 CalcAnchorOffset(const Node* node, unsigned edges, unsigned content);
// Scales the node to a size. A side of 0 keeps its own.
void Scl(Node* node, Size size);

}  // namespace CAppPosUtil
