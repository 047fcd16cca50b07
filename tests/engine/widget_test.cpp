/*
 * Clones a layout that has a child widget, a plain node and a user object, and compares the copy
 * with its model. The child widget comes along with its z order, looks, flags and click function;
 * the plain node and the user object stay behind. Position, size and scale are compared together
 * through the bounding box.
 */
#include <gtest/gtest.h>

#include "engine/ui/widgets.h"

namespace {

TEST(Widget, ACopyHasTheLooksFlagsAndFunctionsOfItsModelAndItsChildWidgets) {
    RefPtr<Layout> model = Layout::create();
    Layout* item = Layout::create();
    model->addChild(item, 3, "item");
    model->addChild(Node::create(), 0, "parameter");
    model->setUserObject(Node::create());
    item->setPosition(7, 9);
    item->setContentSize({30, 40});
    item->setScale(2, 3);
    item->setFlippedX(true);
    item->setBright(false);
    item->setEnabled(false);
    item->setBackground(Layout::Background::Solid);
    item->setBackgroundOpacity(12);
    Widget* sender = nullptr;
    item->setClickFunction([&](Widget* widget) { sender = widget; });

    RefPtr<Widget> copy = model->clone();
    EXPECT_EQ(copy->getUserObject(), nullptr);
    ASSERT_EQ(copy->getChildrenCount(), 1u) << "only widgets are copied";
    auto* twin = dynamic_cast<Layout*>(copy->getChildByName("item"));
    ASSERT_TRUE(twin);
    EXPECT_EQ(twin->getLocalZOrder(), 3);
    EXPECT_EQ(twin->getBoundingBox(), item->getBoundingBox());
    EXPECT_EQ(twin->getScaleX(), 2);
    EXPECT_TRUE(twin->isFlippedX());
    EXPECT_FALSE(twin->isBright() || twin->isEnabled());
    EXPECT_EQ(twin->getBackgroundOpacity(), 12);
    // Both widgets' functions set the same captured variable, so the argument shows who was
    // clicked.
    twin->getClickFunction()(twin);
    EXPECT_EQ(sender, twin);
}

}  // namespace
