// The toolkit on a few pages, used with a finger. VEXA_PICTURES names a folder to look at them.
#include "engine/input/event_dispatcher.h"
#include "engine/ui/layout_file.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/effect/arc_strip.h"
#include "game/ui/effect/point_route.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/index_view.h"
#include "game/ui/list/panel_list.h"
#include "game/ui/widget/edit_box.h"
#include "game/ui/widget/number.h"
#include "game/ui/widget/paged_label.h"
#include "game/ui/widget/radar_chart.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/ui/widget/telop.h"
#include "tests/support/screen.h"
#include "tests/support/test_folder.h"

namespace {

using namespace CAppUIUtil;

// Real frames on a screen that can be read back: tests move a finger, let time pass and compare
// single pixels.
struct Gallery : ScreenTest {
    Widget* show(const std::string& layout) {
        // The loader wants a file, so the JSON goes through the test folder first. The same file
        // name serves again for another layout.
        Widget* root = loadLayoutFile(folder.write("layout.json", layout));
        scene->addChild(root);
        return root;
    }
    void touch(TouchPhase phase, float x, float y) { EventDispatcher::get().touch(phase, 0, {x, y}); }
    void pass(float seconds) {
        // Rounds to whole frames, so that 1 / 60 s is exactly one step and 0.3 s are 18, whatever
        // the float product comes to.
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
    // Repeated widgets are numbered from 1, so percents[0] belongs to bar_1.
    for (int i = 0; i < 8; ++i) {
        std::string number = std::to_string(i + 1);
        auto* bar = UIRoundedLoadingBar::create(GetLoadingBar(root, "bar_" + number), true);
        nsUIRoundedLoadingBar::TexturePreset_01(bar);
        bar->setPercent(percents[i]);
        SetText(root, "percent_" + number, std::to_string(static_cast<int>(percents[i])) + "%");
    }
    UINumber numbers[3];
    // The three alignments in turn. The small squares stand at the same 120, 320 and 520 as the
    // digits and mark the point from which each number is laid out.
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
    // The eighth bar, at 1080 - 280 = 800, is at 100 percent and the first at 0, so their middles
    // must differ in colour.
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
        {"slider": "slider_1", "rotation": 90, "pos": [595, 550], "size": [880, 16]}
    ]})");
    ScrollView* view = GetScrollView(root, "scroll");
    struct Rows : CScrollPaneListMenu {
        void PanelSetting_Unique(unsigned index, Layout* row) override {
            std::string number = std::to_string(index + 1);
            SetText(row, 0, "Row " + number);
            // The number is copied into the callback, since the button is pressed long after this
            // call has ended.
            SetButton2(row, 1, nullptr, [this, number] { log += number + " "; });
        }
        std::string log;
    } rows;
    // Holds the row that serves as a pattern; taking it out of the tree could otherwise destroy it
    // before Initialize gets it.
    RefPtr<Layout> panel = GetLayout(root, "panel_1");
    panel->removeFromParent();
    rows.Initialize(view, panel.get(), GetSlider(root, "slider_1"));
    rows.RefreshList(1000);
    // On a button: the list takes the finger over, and the button isn't pressed.
    touch(TouchPhase::Began, 470, 350);
    for (int i = 1; i <= 6; ++i) {
        pass(1 / 60.0f);
        touch(TouchPhase::Moved, 470, 350 + 40.0f * i);
    }
    touch(TouchPhase::Ended, 470, 590);
    EXPECT_EQ(rows.log, "");
    pass(0.3f);
    // Measured some time after the finger has left, so further movement can only come from
    // gliding.
    float gliding = view->getInnerPosition().y;
    pass(0.1f);
    EXPECT_GT(view->getInnerPosition().y, gliding + 20) << "it glides on";
    touch(TouchPhase::Began, 200, 600);
    // Read right after the touch: the list has to stop at once, not slow down.
    float caught = view->getInnerPosition().y;
    pass(0.3f);
    EXPECT_EQ(view->getInnerPosition().y, caught) << "until a finger holds it";
    touch(TouchPhase::Ended, 200, 600);
    pass(0.1f);

    auto press = [&] {
        // The button is 120 by 56, so {60, 28} is its middle. The place is worked out anew for
        // every press, because it depends on where the list has come to rest.
        Vec2 button = GetButton(rows.FindPanelByNo(12), 1)->toWorld({60, 28});
        touch(TouchPhase::Began, button.x, button.y);
        touch(TouchPhase::Ended, button.x, button.y);
    };
    // Shows that this press does reach row 12, which is labelled 13. Without it the silence under
    // the dialog would prove nothing.
    press();
    EXPECT_EQ(rows.log, "13 ");
    CCommonDialog* dialog = CCommonDialog::create(CCommonDialog::nType::Double,
                                                  CCommonDialog::kAnimeIn | CCommonDialog::kAutoRelease);
    dialog->BodyText("A dialog lies over the list,\nand nothing under it is pressed.");
    dialog->ButtonText(CCommonDialog::nButton::First, "Yes");
    dialog->ButtonText(CCommonDialog::nButton::Second, "No");
    scene->addChild(dialog);
    // Pressed once while the dialog is still coming in and once after half a second; the list must
    // hear neither.
    press();
    pass(0.5f);
    press();
    EXPECT_EQ(rows.log, "13 ");
    showFrame();
}

TEST_F(Gallery, ChartsBandsAndTypedTexts) {
    Widget* root = show(R"({"panel": "root", "background": "#18203a", "children": [
        {"image": "frame", "pic": "window01.png", "slice": 28, "size": [560, 70], "pos": [320, 1080], "children": [
            {"scroll": "ticker", "direction": "horizontal", "pos": [20, 5], "size": [520, 60], "children": [
                {"text": "txt", "pos": [0, 30], "anchor": [0, 0.5]}]}]},
        {"image": "frame", "pic": "window01.png", "slice": 28, "size": [560, 70], "pos": [320, 990], "children": [
            {"field": "textfield_name", "string": "Name your alien"}]}
    ]})");
    CreateTelop(GetScrollView(root, "ticker"), "txt",
                "News that are longer than their place run to and fro for ever.", 100);
    EditBox* box = CreateEditBox(root, "textfield_name", "Momo");
    // The box is opened by a real touch in its middle before anything is typed.
    touch(TouchPhase::Began, 320, 990);
    touch(TouchPhase::Ended, 320, 990);
    box->type(" II");

    const Color4F red{0.95f, 0.28f, 0.51f, 0.8f}, yellow{0.97f, 0.78f, 0.14f, 0.8f}, white;
    for (auto [axes, x] : {std::pair{3, 170.0f}, {5, 470.0f}}) {
        auto* chart = CRadarChartUI::create(axes);
        chart->setPosition(x, 770);
        // Values from 0 to 10 spread over a length of 130, so a 10 reaches the very end of its
        // axis.
        chart->SetBaseParamAll(0, 10, 130);
        chart->SetColor(0, red, 0, white);
        chart->SetColor(1, yellow, 4, white);
        for (int axis = 0; axis < axes; ++axis) {
            chart->SetParam(0, axis, 10);
            // Even axes get 8 and odd ones 3, which gives the second shape its spikes.
            chart->SetParam(1, axis, axis % 2 ? 3.0f : 8.0f);
        }
        chart->Make();
        root->addChild(chart);
    }

    auto* talk = LabelAttributedBMFont::createWithBMFont(
        "UI/font_01.fnt", {"Stars are far away,\nand starlight is older than you."}, HAlign::Left, 560);
    talk->addKeyWord("Stars", Color3::kYellow);
    talk->addKeyWord("starlight", {120, 200, 255});
    talk->setAnchorPoint({0, 0});
    talk->setPosition(60, 480);
    // About fifty characters at 0.02 s each are out after roughly one second, well within the 1.5
    // s that pass below.
    talk->setDispSec(0.02f);
    talk->start();
    root->addChild(talk);

    auto* band = CTextureLay::create({120, 100}, {520, 100}, 40, "UI/marker.png");
    // Creation can fail, and the next line would then use a null pointer.
    ASSERT_TRUE(band);
    band->setPosition(320, 568);
    root->addChild(band);

    auto* stars = CPointRouteLayer::create();
    stars->setPosition(320, 150);
    stars->AddPoint({300, 200}, 4, 8);
    root->addChild(stars);
    for (int i = 0; i < 12; ++i) {
        auto* star = CPointRouteNode::create();
        star->addChild(ImageView::create("star.png", PictureSource::Frame));
        stars->AddMoveNode(star, {3, 2, 4});
    }
    pass(1.5f);
    showFrame();
    // The chart with three axes has its centre at (170, 770). 90 above it the axis is covered by
    // the shape; at 135, past the length of 130, the colour is the background's again, as at the
    // left edge.
    EXPECT_NE(at(170, 860), at(30, 860)) << "the chart's upward axis";
    EXPECT_EQ(at(170, 770 + 135), at(30, 860)) << "beyond its end";
    EXPECT_EQ(talk->getString().back(), '.');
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
    // One step back from page 0 comes round to the last of the three, 2. The picture is taken
    // after 0.05 s, while the pages are still moving.
    view->MoveToOffset(-1, true, true);
    pass(0.05f);
    showFrame();
    pass(0.3f);
    EXPECT_EQ(view->GetCurrentIndex(), 2);
}

}  // namespace
