/*
 * Turns a point given from screen edges, or from another node, into a node position. The point is
 * first converted to lower left coordinates, then CalcAnchorOffset shifts it so that the wanted
 * edge of the node lies there. Sizes are taken with the node's scale, so scale the node before
 * placing it.
 */
#include "game/app/stage/position_util.h"

#include "game/app/stage/screen.h"

namespace CAppPosUtil {
namespace {

// How far the node moves inwards so that its near edge, its middle or its far edge lies on the line.
float Inwards(unsigned content, unsigned middle, unsigned far, float length) {
    return content & far ? length : content & middle ? length / 2 : 0;
}

}  // namespace

Vec2 CalcAnchorOffset(const Node* node, unsigned edges, unsigned content) {
    Size size = node->getContentSize();
    float width = size.width * node->getScaleX(), height = size.height * node->getScaleY();
    Vec2 offset;
    if (edges & kLeft) offset.x = Inwards(content, kCenterX, kRight, width);
    // Inwards from the right is to the left, hence the minus: a node 100 wide with kLeft moves by
    // -100, with kCenterX by -50, with kRight not at all.
    if (edges & kRight) offset.x = -Inwards(content, kCenterX, kLeft, width);
    if (edges & kBottom) offset.y = Inwards(content, kCenterY, kTop, height);
    if (edges & kTop) offset.y = -Inwards(content, kCenterY, kBottom, height);
    return offset;
}

void Pos(Node* node, Vec2 point, unsigned edges, unsigned content) {
    auto [width, height] = CAppTool::WinSize();
    // In a window 640 wide, 10 from the right becomes 630.
    if (edges & kRight) point.x = width - point.x;
    if (edges & kCenterX) point.x += width / 2;
    if (edges & kTop) point.y = height - point.y;
    if (edges & kCenterY) point.y += height / 2;
    node->setPosition(point + CalcAnchorOffset(node, edges, content));
}

void Pos(Node* node, Vec2 point, const Node* reference, unsigned content) {
    // Counting from the left and bottom makes the offset point right and up, like the point
    // itself.
    node->setPosition(reference->getPosition() + point + CalcAnchorOffset(node, kLeft | kBottom, content));
}

void Scl(Node* node, Size size) {
    Size own = node->getContentSize();
    // The scale is set afresh, not multiplied: 200 wanted of a node 50 wide gives 4, and a side of
    // 0 goes back to 1.
    node->setScale(size.width > 0 ? size.width / own.width : 1,
                   size.height > 0 ? size.height / own.height : 1);
}

}  // namespace CAppPosUtil
