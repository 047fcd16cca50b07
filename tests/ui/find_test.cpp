/*
 * Looks widgets up by name, number and kind in small trees built from JSON, where tags tell
 * widgets of the same name apart. The finders differ in how deep they go, whether the root counts
 * and whether a failure is noted in the list of missing things. The last tests turn to hit areas
 * and to widgets that a registry holds outside the tree.
 */
#include "game/ui/layout/find.h"

#include "engine/base/missing.h"
#include "game/ui/layout/widget_trait.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CAppUIUtil;

struct Finding : UiTest {};

TEST_F(Finding, TheFirstOfANameInTheTreeWins) {
    Widget* root = show(R"({"panel": "root", "children": [
        {"node": "", "children": [{"text": "txt_1", "tag": 1}]},
        {"panel": "a", "children": [{"text": "txt_1", "tag": 2}]},
        {"text": "txt_1", "tag": 3}
    ]})");
    // The search goes down into panel "a" before it looks at the next sibling, so 2 comes before
    // 3. getWidgetByName takes the direct child instead.
    EXPECT_EQ(GetText(root, "txt_1")->getTag(), 2) << "below a plain node nobody looks";
    EXPECT_EQ(getWidgetByName(root, "txt_1")->getTag(), 3);
    // The root now shares its name with a child and is found first.
    root->setName("a");
    EXPECT_EQ(GetWidget(root, "a"), root);

    missing::clear();
    EXPECT_EQ(GetLayout(root, "txt_1"), nullptr);
    EXPECT_EQ(GetButton(root, "button_9"), nullptr);
    EXPECT_EQ(GetTextOrNull(root, "txt_9"), nullptr);
    EXPECT_EQ(GetText(nullptr, "txt_1"), nullptr);
    // A wrong kind and an absent name are both noted, under the root's new name. GetTextOrNull and
    // a null root leave no entry.
    EXPECT_EQ(missing::list(),
              (std::set<std::string>{"widget: txt_1 in a is of another kind", "widget: button_9 in a"}));
}

TEST_F(Finding, ByNumber) {
    Widget* root = show(R"({"panel": "root", "children": [
        {"text": "txt", "tag": 1}, {"text": "txt_0", "tag": 2}, {"text": "txt_1", "tag": 3},
        {"image": "button"}, {"button": "button_0", "tag": 4}
    ]})");
    // Number 0 tries the bare name first, so "txt" wins over "txt_0".
    EXPECT_EQ(GetText(root, 0)->getTag(), 1);
    EXPECT_EQ(GetText(root, 1)->getTag(), 3);
    EXPECT_EQ(GetButton(root, 0)->getTag(), 4) << "the bare name belongs to another kind";
    GetText(root, 1)->setName("");
    EXPECT_EQ(GetText(root, -1), nullptr) << "not the first one without a name";
}

TEST_F(Finding, ByKind) {
    Widget* root = show(R"({"panel": "root", "children": [
        {"scroll": "scroll", "children": [{"panel": "a", "children": [{"button": "b", "tag": 5}]}]},
        {"button": "c", "tag": 6}
    ]})");
    using namespace CWidgetTrait;
    EXPECT_EQ(Select<Button>(root).size(), 2u);
    // The scroll view counts as a Layout too, which makes two with panel "a".
    EXPECT_EQ(Select<Layout>(root).size(), 2u) << "not the root itself";
    EXPECT_EQ(Select<Button>(root, [](Button* button) { return button->getTag() == 5; }).size(), 1u);
    // Only direct children are searched here, and "b" lies deeper.
    EXPECT_EQ(FindFromChild<Button>(root, "b"), nullptr);
    // The result has one entry for each name, in the order asked, and null for "b", which is a
    // button.
    std::vector<Layout*> found = Find<Layout>(root, {"a", "b", "scroll"});
    EXPECT_TRUE(found.size() == 3 && found[0] && !found[1] && found[2]);
    EXPECT_FALSE(TryExecute<Button>(root, "a", [](Button*) { ADD_FAILURE(); }));
}

TEST_F(Finding, PointsOnAWidget) {
    Widget* root = show(R"({"panel": "root", "children": [
        {"image": "a", "size": [100, 50], "pos": [200, 200], "scale": 3, "anchor": [0, 1]}]})");
    Widget* widget = GetWidget(root, "a");
    // The anchor is the upper left corner, so the area runs from 200 to 300 across and from 150 to
    // 200 upwards, edges included. With its scale it would reach 500.
    EXPECT_TRUE(Collide(widget, {300, 200}));
    EXPECT_FALSE(Collide(widget, {301, 200})) << "its scale doesn't count";
    EXPECT_TRUE(Collide(widget, {200, 150}));
}

TEST_F(Finding, WidgetsHeldOutsideTheTreeStopWhenTheyAreLetGo) {
    // The reference keeps the panel alive after the registry has let go, so that it can still be
    // asked about its schedule.
    RefPtr<Layout> panel = Layout::create();
    panel->schedule("key", [](float) {});
    CWidgetTrait::Registry<Layout> registry;
    EXPECT_TRUE(CWidgetTrait::Manage(registry, panel.get()));
    // A panel that is already held is refused the second time.
    EXPECT_FALSE(CWidgetTrait::Manage(registry, panel.get()));
    EXPECT_TRUE(panel->isScheduled("key"));
    registry.clear();
    EXPECT_FALSE(panel->isScheduled("key"));
}

}  // namespace
