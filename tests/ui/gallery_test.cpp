// The toolkit on a few pages, used with a finger. VEXA_PICTURES names a folder to look at them.
#include "engine/input/event_dispatcher.h"
#include "engine/ui/layout_file.h"
#include "game/ui/bind.h"
#include "game/ui/index_view.h"
#include "game/ui/look.h"
#include "game/ui/number.h"
#include "game/ui/rounded_bar.h"
#include "game/ui/scroll_list.h"
#include "game/ui/text.h"
#include "tests/support/screen.h"
#include "tests/support/test_folder.h"

namespace {

using namespace CAppUIUtil;

struct Gallery : ScreenTest {
    Widget* show(const std::string& layout) {
        Widget* root = loadLayoutFile(folder.write("layout.json", layout));
        scene->addChild(root);
        return root;
    }
    void touch(TouchPhase phase, float x, float y) { EventDispatcher::get().touch(phase, 0, {x, y}); }
    void pass(float seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) Engine::get().advance();
    }

    TestFolder folder;
};

TEST_F(Gallery, BarsDigitsAndTexts) {
    Widget* root = show(R"({"panel": "root", "background": "#18203a", "children": [
        {"bar": "bar_*", "repeat": 8, "pos": [340, 1080], "step": [0, -40], "size": [480, 26]},
        {"text": "percent_*", "repeat": 8, "pos": [30, 1080], "step": [0, -40], "align": "left", "font_size": 24},
        {"image": "digit_*", "repeat": 3, "pic": "num_10.png", "pos": [120, 700], "step": [200, 0]},
        {"image": "img_*", "repeat": 3, "pic": "hole_bk.png", "size": [8, 8], "color": "#f55",
         "pos": [120, 670], "step": [200, 0]},
        {"text": "txt_1", "pos": [320, 600], "font_size": 34},
        {"text": "txt_2", "pos": [320, 520], "width": 560},
        {"button": "button_*", "repeat": 3, "pos": [110, 420], "step": [210, 0], "caption": "Look *"},
        {"text": "txt_3", "pos": [320, 340], "string": "left, middle and right keep their dots", "font_size": 22}
    ]})");
    const float percents[] = {0, 1, 3, 6, 12, 50, 99, 100};
    for (int i = 0; i < 8; ++i) {
        std::string number = std::to_string(i + 1);
        auto* bar = UIRoundedLoadingBar::create(GetLoadingBar(root, "bar_" + number), true);
        nsUIRoundedLoadingBar::TexturePreset_01(bar);
        bar->setPercent(percents[i]);
        SetText(root, "percent_" + number, std::to_string(static_cast<int>(percents[i])) + "%");
    }
    UINumber numbers[3];
    for (int i = 0; i < 3; ++i) {
        numbers[i].Initialize(GetImage(root, "digit_" + std::to_string(i + 1)), 5,
                              static_cast<UINumber::tAlignment>(i), false, true);
        numbers[i].SetValue(2048);
    }
    SetText(root, 1, "Level $c{YELLOW}12$c{WHITE}, $c{RED}3 hours$c{WHITE} left $fNEW", true);
    SetText(root, 2,
            "Words in several colours may $c{GREEN}break their lines$c{WHITE} wherever they have to.", true);
    SetButtonBright(GetButton(root, 2), false);
    SetButtonState(GetButton(root, 3), nButtonState::Focused);
    showFrame();
    EXPECT_NE(at(330, 1080 - 7 * 40), at(330, 1080)) << "a full bar and an empty one";
}

TEST_F(Gallery, AListIsFlickedAndCaughtAgain) {
    Widget* root = show(R"({"panel": "root", "background": "#18203a", "children": [
        {"scroll": "scroll", "pos": [40, 100], "size": [520, 900], "background": "#00000050", "children": [
            {"panel": "panel_1", "size": [520, 100], "children": [
                {"image": "", "pic": "window01.png", "slice": 20, "size": [510, 94]},
                {"image": "img_icon", "pic": "star.png", "pos": [60, 50]},
                {"text": "txt", "pos": [120, 50], "align": "left"},
                {"button": "button_1", "caption": "Go", "pos": [430, 50], "size": [120, 56]}
            ]}
        ]},
        {"slider": "slider_1", "pos": [595, 550], "size": [880, 16]}
    ]})");
    ScrollView* view = GetScrollView(root, "scroll");
    std::vector<Widget*> rows = CreateList(view, GetWidget(root, "panel_1"), 60, GetSlider(root, "slider_1"));
    std::string log;
    for (size_t i = 0; i < rows.size(); ++i) {
        SetText(rows[i], 0, "Row " + std::to_string(i + 1));
        SetButton2(rows[i], 1, nullptr, [&log, i] { log += std::to_string(i + 1) + " "; });
    }
    // On a button: the list takes the finger over, and the button isn't pressed.
    touch(TouchPhase::Began, 470, 350);
    for (int i = 1; i <= 6; ++i) {
        pass(1 / 60.0f);
        touch(TouchPhase::Moved, 470, 350 + 40.0f * i);
    }
    touch(TouchPhase::Ended, 470, 590);
    EXPECT_EQ(log, "");
    pass(0.3f);
    float gliding = view->getInnerPosition().y;
    pass(0.1f);
    EXPECT_GT(view->getInnerPosition().y, gliding + 20) << "it glides on";
    touch(TouchPhase::Began, 200, 600);
    float caught = view->getInnerPosition().y;
    pass(0.3f);
    EXPECT_EQ(view->getInnerPosition().y, caught) << "until a finger holds it";
    touch(TouchPhase::Ended, 200, 600);
    pass(0.1f);
    showFrame();

    Widget* row = rows[12];
    Vec2 button = GetButton(row, 1)->toWorld({60, 28});
    touch(TouchPhase::Began, button.x, button.y);
    touch(TouchPhase::Ended, button.x, button.y);
    EXPECT_EQ(log, "13 ");
}

TEST_F(Gallery, PagesTurnRoundAndRound) {
    Widget* root = show(R"({"panel": "root", "background": "#18203a", "children": [
        {"scroll": "scroll", "pos": [70, 500], "size": [500, 260], "direction": "horizontal", "children": [
            {"panel": "panel_1", "size": [500, 260], "children": [
                {"image": "img", "pic": "window01.png", "slice": 20, "size": [490, 250]}, {"text": "txt", "font_size": 60}
            ]}
        ]}
    ]})");
    auto* view = CGameTool::IndexView::CreateByScrollView(
        GetScrollView(root, "scroll"), "panel_1", 3,
        [](Layout* page, int i) { SetText(page, 0, "Banner " + std::to_string(i + 1)); }, true);
    pass(0.1f);
    view->MoveToOffset(-1, true, true);
    pass(0.05f);
    showFrame();
    pass(0.3f);
    EXPECT_EQ(view->GetCurrentIndex(), 2);
}

}  // namespace
