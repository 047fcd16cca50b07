/*
 * Checks the scene tree without drawing: the order of children, search by pattern, the way from
 * local to world coordinates, cascading colours and weak pointers. A test builds a small tree,
 * changes one thing at a time and looks at the result after each step, so the later expectations
 * depend on the calls before them. One test splits a matrix into its parts without any node.
 */
#include <gtest/gtest.h>

#include "engine/scene/node.h"

namespace {

std::string order(const Node& node) {
    std::string result;
    for (auto& child : node.getChildren()) result += child->getName();
    return result;
}

TEST(Node, KeepsChildrenInDrawingOrder) {
    RefPtr<Node> parent = Node::create();
    // Sorted by z, with equals in the order they were added: d at -5, b at 0, then a and c at 1.
    for (auto [name, z] : {std::pair{"a", 1}, {"b", 0}, {"c", 1}, {"d", -5}})
        parent->addChild(Node::create(), z, name);
    EXPECT_EQ(order(*parent), "dbac");
    parent->getChildByName("a")->setLocalZOrder(1);
    EXPECT_EQ(order(*parent), "dbac") << "the same value moves nothing";
    // A child that comes to a new z goes behind those already there, so b follows a and c.
    // `moveAmongEquals` with true then puts it before them.
    parent->getChildByName("b")->setLocalZOrder(1);
    EXPECT_EQ(order(*parent), "dacb");
    parent->moveAmongEquals(parent->getChildByName("b"), true);
    EXPECT_EQ(order(*parent), "dbac");
}

TEST(Node, FindsByPattern) {
    RefPtr<Node> root = Node::create();
    Node* panel = Node::create();
    root->addChild(panel, 0, "panel_frame_a1");
    root->addChild(Node::create(), 0, "panel_frame_");
    panel->addChild(Node::create(), 0, "img_score_digit_3");
    // Without "//" only direct children are searched, and the whole name has to match:
    // "panel_frame_" fails because the + asks for at least one more character. The root itself is
    // not among the three found by "//.*".
    EXPECT_EQ(root->search("panel_frame_[[:alnum:]]+"), std::vector{panel});
    EXPECT_TRUE(root->search("img_score_digit_[[:digit:]]").empty());
    EXPECT_EQ(root->search("//img_score_digit_[[:digit:]]").size(), 1u);
    EXPECT_EQ(root->search("//.*").size(), 3u);
    // A pattern that cannot be read finds nothing and must not throw.
    EXPECT_TRUE(root->search("//(").empty());
}

TEST(Node, ConvertsThroughScaledTurnedAndMirroredParents) {
    RefPtr<Node> parent = Node::create();
    parent->setPosition(100, 50);
    parent->setRotation(90);  // clockwise
    parent->setScale(-2, 2);
    Node* child = Node::create();
    child->setContentSize({10, 20});
    child->setAnchorPoint({0.5f, 0.5f});
    child->setPosition(7, 3);
    parent->addChild(child);

    // The anchor lies at the child's position (7, 3). The parent's scale makes it (-14, 6), a
    // quarter turn clockwise (6, 14), and the parent's position (106, 64).
    Vec2 anchor = child->toWorldFromAnchor({});
    EXPECT_NEAR(anchor.x, 106, 1e-3);
    EXPECT_NEAR(anchor.y, 64, 1e-3);
    Vec2 back = child->toLocal(child->toWorld({3, 4}));
    EXPECT_NEAR(back.x, 3, 1e-3);
    EXPECT_NEAR(back.y, 4, 1e-3);
}

TEST(Node, OwnTransformHoldsUntilAPlaceIsSet) {
    RefPtr<Node> node = Node::create();
    node->setContentSize({10, 10});
    node->setAnchorPoint({0.5f, 0.5f});
    node->setTransform(Mat4::translation(30, 0));
    // The given matrix stands in for position and anchor alike: 1 + 30 = 31, with no half width
    // taken off.
    EXPECT_EQ(node->toWorld({1, 1}), (Vec2{31, 1}));
    Mat4 shift = Mat4::translation(5, 5);
    node->setAdditionalTransform(&shift);
    EXPECT_EQ(node->toWorld({1, 1}), (Vec2{36, 6}));
    node->setPosition(0, 0);
    // Setting a place drops the node's own matrix but not the additional one. The anchor takes off
    // 5, half the size, and the shift adds 5 again, so (1, 1) stays where it is.
    EXPECT_EQ(node->toWorld({1, 1}), (Vec2{1, 1}));
}

TEST(Node, ColourCascadesOnlyWhereSwitchedOn) {
    RefPtr<Node> parent = Node::create();
    Node* child = Node::create();
    parent->addChild(child);
    parent->setOpacity(128);
    parent->setColor({0, 255, 0});
    EXPECT_EQ(child->getDisplayedOpacity(), 255);
    parent->setCascadeOpacityEnabled(true);
    parent->setCascadeColorEnabled(true);
    EXPECT_EQ(child->getDisplayedOpacity(), 128);
    EXPECT_EQ(child->getDisplayedColor(), (Color3{0, 255, 0}));
    // The parent's share goes into the displayed value only. The child's own stays 255, which is
    // how switching the cascade off can bring it back.
    EXPECT_EQ(child->getOpacity(), 255);
    parent->setCascadeOpacityEnabled(false);
    EXPECT_EQ(child->getDisplayedOpacity(), 255);
}

TEST(Mat4, DecomposesWhatItWasComposedOf) {
    // An eighth of a turn about z: the sine and cosine of 22.5 degrees. Scaling stands last in the
    // product and so acts first, the order that `decompose` has to undo.
    Quaternion turn{0, 0, 0.38268343f, 0.92387953f};
    Mat4 matrix = Mat4::translation(1, 2, 3) * Mat4::rotation(turn) * Mat4::scaling(2, 3, 4);
    Vec3 place, scale;
    Quaternion found;
    ASSERT_TRUE(matrix.decompose(&place, &found, &scale));
    EXPECT_EQ(place, (Vec3{1, 2, 3}));
    EXPECT_NEAR(scale.y, 3, 1e-5);
    EXPECT_NEAR(found.z, turn.z, 1e-5);
    EXPECT_NEAR(found.w, turn.w, 1e-5);
}

TEST(Node, IsForgottenByThoseWhoOnlyWatchIt) {
    // `adopt` takes over the reference a new node is born with, so the count is 1. The weak
    // pointers add nothing to it, and clearing `node` ends the object.
    RefPtr<Node> node = RefPtr<Node>::adopt(new Node);
    WeakPtr<Node> watched(node.get());
    WeakPtr<Node> copy = watched;
    EXPECT_EQ(copy.get(), node.get());
    EXPECT_EQ(node->getReferenceCount(), 1u);
    node = nullptr;
    EXPECT_FALSE(watched || copy);
}

}  // namespace
