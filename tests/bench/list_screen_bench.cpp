// A list screen comes and goes, against the bare widgets that it shows.
#include <filesystem>
#include <fstream>

#include "engine/scene/engine.h"
#include "game/app/stage/screen.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/text.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

// The view is 900 high and a row 100, so ten rows are enough to fill it. The yardstick makes only
// these.
constexpr unsigned kRows = 100, kRowsInView = 10;
// The process id keeps two runs at the same time from writing to one file.
const std::string kLayout =
    std::filesystem::temp_directory_path() / ("list" + std::to_string(getpid()) + ".json");

// Used by both sides, so that their texts cost the same. Row 73 reads "Lv.23".
void fill(Layout* panel, unsigned index) {
    CAppUIUtil::SetText(panel, "txt_name", "Row " + std::to_string(index));
    CAppUIUtil::SetText(panel, "txt_level", "Lv." + std::to_string(index % 50));
}

// There are no records behind the rows: the screen gets only their number, and each panel is
// filled from its index.
struct Rows : TMenuSelection<int> {
    const char* GetJsonPath() const override { return kLayout.c_str(); }
    unsigned CollectRecords(Time) override { return kRows; }
    void BuildProductPanel(Layout* panel, unsigned index) override { fill(panel, index); }
};
// Makes the screen known under the name that openAndClose pushes.
const CSceneFactoryMethod kScene("bench_list", ISceneFactoryMethod<TScreenScene<Rows>>);

struct Game {
    Game() {
        // The stream is a temporary and closes at the end of this statement, so the file is
        // complete before anything reads it.
        std::ofstream(kLayout) << R"({"panel": "root", "children": [
            {"scroll": "scroll", "size": [600, 900], "children": [
                {"panel": "panel_1", "size": [600, 100], "children": [
                    {"image": "img_window", "pic": "window01.png", "slice": 28, "size": [590, 96]},
                    {"image": "img_icon", "pic": "star.png"}, {"text": "txt_name"}, {"text": "txt_level"},
                    {"button": "button_1", "caption": "Go"}]}]},
            {"button": "button_back", "caption": "Back"}]})";
        BenchGame::Get();
    }
    ~Game() { std::filesystem::remove(kLayout); }

    // With the frames that its animation takes.
    static void frames(int count) {
        for (int i = 0; i < count; ++i) Engine::get().advance();
    }
    // The ten frames and the three are the same in makeAndDropWidgets, so a difference comes from
    // the screen and not from the number of frames.
    static void openAndClose() {
        CSceneManager::SafePush("bench_list");
        frames(10);
        CSceneManager::SafePop();
        frames(3);
    }
    static void makeAndDropWidgets() {
        RefPtr<Layout> canvas = CAppTool::pWidgetLayout("UI/canvas.json", 1);
        Layout* list = CAppTool::pWidgetLayout(kLayout, 0);
        canvas->addChild(list);
        // Held by a reference of its own while the rows are cloned from it.
        RefPtr<Layout> model = CAppUIUtil::GetLayout(list, "panel_1");
        for (unsigned i = 0; i < kRowsInView; ++i) {
            auto* panel = static_cast<Layout*>(model->clone());
            fill(panel, i);
            CAppUIUtil::GetScrollView(list, "scroll")->addChild(panel);
        }
        CSceneManager::AddToStable(canvas.get());
        frames(10);
        canvas->removeFromParent();
        frames(3);
    }
};

void ListScreen(benchmark::State& state) {
    // Static, so the file is written once even if the benchmark is called several times, and
    // removed when the program ends.
    static Game game;
    // The first ones fill caches and lists.
    for (int i = 0; i < 1000; ++i) Game::openAndClose();
    double before = heapInUse();
    for (int i = 0; i < 1000; ++i) Game::openAndClose();
    // What 1,000 visits have left behind. The limit of 4,096 bytes is about 4 a visit, so even a
    // block of 16 bytes lost each time would exceed it.
    state.counters["bytes_left"] = heapInUse() - before;
    compare(state, Game::openAndClose, Game::makeAndDropWidgets);
    limits(state, {{"ratio", 1.6}, {"bytes_left", kNextToNothing}});
}
BENCHMARK(ListScreen)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(1000);

}  // namespace
