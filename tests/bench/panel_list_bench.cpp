// A list of 10,000 rows against one of 100.
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "game/ui/list/panel_list.h"
#include "tests/bench/compare.h"

namespace {

struct List : CScrollPaneListMenu {
    explicit List(unsigned count) : rows(count) {
        view->setContentSize({600, 900});
        scene->addChild(view.get());
        RefPtr<Layout> row = Layout::create();
        row->setContentSize({600, 90});
        row->addChild(Button::create());
        row->addChild(TextBMFont::create("Row"));
        // The row's children are the button, then the text; PanelSetting_Unique() reaches the text
        // as child 1, so this order must stay.
        Initialize(view.get(), row.get());
        RefreshList(rows);
    }
    void PanelSetting_Unique(unsigned index, Layout* panel) override {
        static_cast<TextBMFont*>(panel->getChildren()[1].get())->setString("Row " + std::to_string(index));
    }

    // Down the list for five seconds: a new row every third frame.
    void scroll() {
        // Both lists take turns in one engine, so each run has to show its own scene and start
        // again from the top.
        Engine::get().runScene(scene.get());
        view->jumpToTop();
        // 250 steps of 30 make 7500. A hundred rows of 90 are 9000 high, and 900 of that is in
        // view, so even the short list has 8100 to scroll and does not stop at its end.
        for (int i = 0; i < 250; ++i) {
            view->scrollToPosition(view->getInnerPosition() + Vec2{0, 30}, 0, false);
            Engine::get().advance();
        }
    }

    const unsigned rows;
    RefPtr<Scene> scene = Scene::create();
    RefPtr<ScrollView> view = ScrollView::create();
};

void ScrollLongList(benchmark::State& state) {
    List longList(10000), shortList(100);
    compare(
        state, [&] { longList.scroll(); }, [&] { shortList.scroll(); });
    // The lists are locals, so the engine has to let go of their scene before they are destroyed.
    Engine::get().runScene(nullptr);
    limits(state, {{"ratio", kTheSame}});
}
BENCHMARK(ScrollLongList)->UseManualTime()->Unit(benchmark::kMicrosecond);

// The constructor has filled each list once already, so this times filling it again.
void OpenLongList(benchmark::State& state) {
    List longList(10000), shortList(100);
    compare(
        state, [&] { longList.RefreshList(10000); }, [&] { shortList.RefreshList(100); });
    limits(state, {{"ratio", kTheSame}});
}
BENCHMARK(OpenLongList)->UseManualTime()->Unit(benchmark::kMicrosecond);

}  // namespace
