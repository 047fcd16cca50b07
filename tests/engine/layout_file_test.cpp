// Layouts as people write them.
#include "engine/ui/layout_file.h"

#include "engine/base/missing.h"
#include "engine/ui/scroll_view.h"
#include "tests/support/screen.h"
#include "tests/support/test_folder.h"

namespace {

struct LayoutFile : ScreenTest {
    // Clears the notes first, so that `missing::list()` afterwards tells of this text alone. The
    // same path is written over each time, and the notes begin with it.
    Widget* load(const std::string& text) {
        missing::clear();
        return loadLayoutFile(folder.write("layout.json", text));
    }
    template <class Kind = Widget>
    static Kind* get(Node* root, const std::string& name) {
        // The leading "//" searches at every depth, and the name is read as a pattern. Gives the
        // first match, or null if there is none or it is of another kind. Where a name occurs more
        // than once, as txt_name does, start from the nearest parent whose name is unique.
        std::vector<Node*> found = root->search("//" + name);
        return found.empty() ? nullptr : dynamic_cast<Kind*>(found[0]);
    }

    TestFolder folder;
};

TEST_F(LayoutFile, AScreenOfAllKinds) {
    Widget* root = load(R"({
        "panel": "root", "background": "#102040", "children": [
            {"image": "img_window", "pic": "window01.png", "slice": 20, "size": [600, 1000], "children": [
                {"text": "txt_title", "string": "Settings", "pos": [300, 950], "font_size": 44, "color": "#fd5"},
                {"text": "txt_name", "string": "Left at 40", "pos": [40, 880], "align": "left"},
                {"text": "txt_long", "string": "Words that need more than one line break where they must.",
                 "pos": [300, 800], "width": 400},
                {"button": "button_*", "repeat": 6, "columns": 2, "caption": "Slot *", "pos": [180, 680],
                 "step": [240, -80]},
                {"bar": "bar_exp", "percent": 70, "pos": [300, 440], "size": [500, 20]},
                {"checkbox": "checkbox_*", "repeat": 5, "pos": [200, 390], "step": [50, 0], "from": 0},
                {"scroll": "scroll", "pos": [40, 60], "size": [480, 280], "inner": [480, 600],
                 "background": "#00000060", "children": [
                    {"use": "row", "repeat": 6, "pos": [0, 500], "step": [0, -100], "name": "panel_*"}
                ]},
                {"slider": "slider_1", "pos": [550, 200], "size": [250, 14], "percent": 20}
            ]}
        ],
        "parts": {
            "row": {"panel": "", "size": [480, 94], "background": "#ffffff30", "children": [
                {"image": "img_icon", "pic": "star.png", "pos": [50, 47]},
                {"text": "txt_name", "string": "Row *", "pos": [100, 47], "align": "left"},
            ]}
        }
    })");
    ASSERT_TRUE(root);
    // The comma after the last child of "row" is there on purpose: it has to be read without a
    // note.
    EXPECT_EQ(missing::list(), std::set<std::string>());
    scene->addChild(root);
    showFrame();

    // The root gives no size and gets that of the screen, and img_window, which gives no place,
    // lands at half of it.
    EXPECT_EQ(root->getContentSize(), (Size{640, 1136}));
    EXPECT_EQ(get(root, "img_window")->getPosition(), (Vec2{320, 568})) << "in the middle of its parent";
    // Copies are counted from 1 and fill the columns first. Number 4 is the second in the second
    // row: 180 + 240 = 420 and 680 - 80 = 600. Its number also replaces the star in the caption.
    EXPECT_EQ(get(root, "button_4")->getPosition(), (Vec2{420, 600}));
    EXPECT_EQ(get<TextBMFont>(get(root, "button_4"), "caption")->getString(), "Slot 4");
    // "from" moves the count, so the first of the five is number 0.
    EXPECT_TRUE(get(root, "checkbox_0"));
    EXPECT_EQ(get<ScrollView>(root, "scroll")->getInnerSize(), (Size{480, 600}));
    // Two steps below the first: 500 - 2 * 100 = 300. The star in a text inside the part takes the
    // number of the copy that uses it, hence "Row 3".
    EXPECT_EQ(get(root, "panel_3")->getPosition(), (Vec2{0, 300}));
    EXPECT_EQ(get<TextBMFont>(get(root, "panel_3"), "txt_name")->getString(), "Row 3");
    EXPECT_EQ(get<LoadingBar>(root, "bar_exp")->getPercent(), 70);
}

TEST_F(LayoutFile, MistakesAreLeftOutAndNoted) {
    Widget* root = load(R"({"panel": "root", "children": [
        {"buton": "a"},
        {"text": "b", "sting": "x", "pos": "here", "color": "#12", "opacity": 300},
        {"use": "nothing"},
        {"image": "c", "percent": 5}
    ]})");
    ASSERT_TRUE(root);
    // A widget without a known kind and a use of an unknown part are dropped. "b" and "c" stay, as
    // a key that is misspelt, malformed, out of range or foreign to the kind costs only that key.
    EXPECT_EQ(root->getChildrenCount(), 2u);
    std::string file = "layout: " + folder.path() + "layout.json: ";
    EXPECT_EQ(missing::list(), (std::set<std::string>{file + "a widget has no kind", file + "b.sting",
                                                      file + "b.pos", file + "b.color", file + "b.opacity",
                                                      file + "use nothing", file + "c.percent"}));
}

TEST_F(LayoutFile, BrokenFilesGiveNothing) {
    // Besides broken JSON there is sound JSON that is no widget, such as "7" and "{}", and a part
    // that is nothing but itself. The 100000 brackets would use up the stack of a reader that
    // calls itself for each level without a limit.
    const std::string broken[] = {
        "",
        "[]",
        "{",
        "{}",
        "7",
        R"({"panel": "a", "children": [)",
        R"({"node": "a"})",
        R"({"use": "a", "parts": {"a": {"use": "a"}}})",
        std::string(100000, '['),
    };
    for (auto& text : broken) EXPECT_EQ(load(text), nullptr) << text.substr(0, 50);
    EXPECT_EQ(loadLayoutFile("UI/no such file.json"), nullptr);

    // One that would hold itself for ever, and one that would fill the memory.
    const char* const endless[] = {
        R"({"panel": "a", "children": [{"use": "b"}],
            "parts": {"b": {"panel": "b", "children": [{"use": "b"}, {"use": "b"}]}}})",
        R"({"panel": "a", "children": [{"panel": "b", "repeat": 2000000000}]})"};
    for (const char* text : endless) {
        // Unlike the broken texts these still give a widget: building stops at a limit and leaves
        // a note. In the first each "b" holds two more, which makes over a million after twenty
        // levels.
        EXPECT_TRUE(load(text));
        EXPECT_TRUE(missing::list().count("layout: " + folder.path() + "layout.json: too large"));
    }
}

TEST_F(LayoutFile, WhoUsesAPartMayChangeWhatLiesInIt) {
    // "with" changes what the part brings, by name: a string renames it, null leaves it out, an
    // object sets its keys. So the part's txt_a becomes txt_1, while the txt_a among the children
    // given at the use keeps its name.
    Widget* root = load(R"({"panel": "root", "children": [
        {"use": "card", "name": "first", "size": [300, 200], "children": [{"text": "txt_a", "string": "own"}],
         "with": {"txt_a": "txt_1", "txt_b": null, "button": {"pos": [1, 2]}, "caption": {"name": "txt_2"}}},
        {"use": "card", "name": "second", "with": {"txt_misspelt": null}}
    ], "parts": {
        "card": {"panel": "", "size": [100, 100], "children": [
            {"scroll": "inside", "fill": [10, 20, 30, 40], "children": [
                {"text": "txt_a", "string": "part", "at": "top_right", "pos": [-5, -6]}, {"text": "txt_b"}]},
            {"button": "button", "at": "top", "size": [80, 40], "caption": "Far too long for this button"}]}
    }})");
    Widget* first = get(root, "first");
    // "fill" holds the margins left, top, right and bottom. Of 300 by 200 remain 300 - 10 - 30 =
    // 260 and 200 - 20 - 40 = 140, and the lower left corner is at (10, 40). The size given at the
    // use counts here, not the 100 by 100 of the part.
    EXPECT_EQ(get(first, "inside")->getContentSize(), (Size{260, 140}));
    EXPECT_EQ(get<ScrollView>(first, "inside")->getInnerSize(), (Size{260, 140}));
    EXPECT_EQ(get(first, "inside")->getPosition(), (Vec2{10, 40}));
    // "at" picks the point of the parent from which "pos" counts: (260 - 5, 140 - 6).
    EXPECT_EQ(get(first, "txt_1")->getPosition(), (Vec2{255, 134}));
    EXPECT_EQ(get<TextBMFont>(first, "txt_a")->getString(), "own");
    EXPECT_FALSE(get(first, "txt_b"));
    EXPECT_EQ(get(first, "button")->getPosition(), (Vec2{1, 2}));
    // The caption is too long for a button 80 wide and is narrowed to 60. The copy has to carry
    // that along.
    EXPECT_NEAR(get(first, "txt_2")->clone()->getContentSize().width, 60, 0.1);

    Widget* second = get(root, "second");
    EXPECT_TRUE(get(second, "txt_b"));
    // The second use keeps the part's own size, whose top middle is (50, 100); the changes made
    // for the first must not show here.
    EXPECT_EQ(get(second, "button")->getPosition(), (Vec2{50, 100}));
    ASSERT_EQ(missing::list().size(), 1u);
    // A name that fits nothing in the part is noted under the name of the widget that uses it.
    EXPECT_TRUE(missing::list().begin()->ends_with("second.with txt_misspelt"));
    missing::clear();
}

}  // namespace
