// The list of a player with 1,000 aliens against that of one with 50.
#include "engine/scene/engine.h"
#include "engine/ui/scroll_view.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/chara/list/list_view.h"
#include "game/data/user/chara/chara.h"
#include "game/ui/layout/find.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

// Its entries are made and sorted beforehand: chara_list_bench.cpp measures that.
class AlienList {
public:
    // Copies the player's aliens in turn, so that with 7 of them entry 9 is a copy of number 2
    // under slot 9. The game has to run before the aliens are looked up, and there must be at
    // least one, as their number is the divisor.
    explicit AlienList(int count) {
        BenchGame::Get();
        auto& kinds = tUserChara::Instance().charas;
        for (int i = 0; i < count; ++i) {
            // A copy, because the new slot number would otherwise be written into the player's own
            // alien.
            auto chara = std::make_shared<tUserCharaOne>(*kinds[i % kinds.size()]);
            chara->slotId = i;
            entries_.emplace_back(chara, chara->FindParam());
        }
    }

    // Builds a new layout at every call and drops the reference to the last one. The frame at the
    // end belongs to the cost of opening.
    void Open() {
        root_ = CAppTool::pWidgetLayout("UI/charalist_top_2.json", 1);
        CSceneManager::AddToStable(root_.get());
        auto* list = CCharaListOperator::create(root_.get(), {});
        root_->addChild(list);
        list->Show(entries_, CCharaSort::tSortListType::Level);
        Engine::get().advance();
    }

    // The layout lives on in root_ until the next Open.
    void Close() { root_->removeFromParent(); }

    // A row and a half down and up again, alone on the screen.
    void Scroll() {
        CSceneManager::AddToStable(root_.get());
        ScrollView* view = CAppUIUtil::GetScrollView(root_.get(), "scroll");
        // The inner position at which the list shows its first row: a view 900 high over rows
        // 2,000 high gives -1,100, and adding 165 moves the rows up.
        Vec2 top{0, view->getContentSize().height - view->getInnerSize().height};
        for (Vec2 place : {top + Vec2{0, 165}, top}) {
            view->scrollToPosition(place, 0.25f, false);
            for (int frame = 0; frame < 16; ++frame) Engine::get().advance();
        }
        // root_ keeps the list, so the next Scroll can put the same one back without building it.
        root_->removeFromParent(false);
    }

private:
    CCharaListOperator::tEntries entries_;
    RefPtr<Layout> root_;
};

void AlienListOpens(benchmark::State& state) {
    AlienList many(1000), few(50);
    auto visit = [](AlienList& list) {
        return [&list] {
            list.Open();
            list.Close();
        };
    };
    compare(state, visit(many), visit(few));
    limits(state, {{"ratio", 1.5}});
}
BENCHMARK(AlienListOpens)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(100);

void AlienListScrolls(benchmark::State& state) {
    AlienList many(1000), few(50);
    // Opens each list and scrolls it once before the clock runs, so that the work of the first
    // time is left out. Scroll ends by taking its list off the screen, so the second is opened
    // without the first.
    for (AlienList* list : {&many, &few}) {
        list->Open();
        list->Scroll();
    }
    compare(
        state, [&] { many.Scroll(); }, [&] { few.Scroll(); });
    limits(state, {{"ratio", kTheSame}});
}
BENCHMARK(AlienListScrolls)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(100);

}  // namespace
